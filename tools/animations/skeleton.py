"""Turns a pose into the places of the ten joints. The figure faces left; y points down and the ground is at 100."""
import math
from dataclasses import dataclass

ANKLE_HEIGHT = 88  # Of a foot that stands on the ground.


def turned(x, y, degrees):
    sin, cos = math.sin(math.radians(degrees)), math.cos(math.radians(degrees))
    return x * cos - y * sin, x * sin + y * cos


@dataclass
class Skeleton:
    """Where head and limbs are fixed to the body. Of each pair the near one comes first."""

    origin: tuple  # The body at rest.
    head: tuple  # The head's centre, from the body.
    head_offset: tuple  # From the neck joint to the head, as in the variant's springConfig.xml.
    shoulders: tuple
    hips: tuple
    arm_length: float  # An arm that is shorter than this bends: maxDist in the variant's drawLimbConfig.xml.
    on_all_fours: bool = False  # The hands are placed like feet.

    def joints(self, pose):
        """Returns x, y and rotation for each joint."""
        forward, up, lean = pose["body"]
        body = (self.origin[0] - forward, self.origin[1] - up)

        def on_body(point):
            x, y = turned(*point, -lean)
            return body[0] + x, body[1] + y

        head_x, head_y = on_body(self.head)
        forward, up, nod = pose["head"]
        neck = (head_x - forward - self.head_offset[0], head_y - up - self.head_offset[1], -nod)
        joints = {"body": (*body, -lean), "neck": neck}
        for side, shoulder, hip in zip("12", self.shoulders, self.hips):
            if not self.on_all_fours:
                shoulder = self.twisted(shoulder, pose["hand" + side][0])
            joints["arm" + side] = (*on_body(shoulder), 0)
            joints["leg" + side] = (*on_body(hip), 0)
            joints["foot" + side] = self.foot(hip, *pose["foot" + side])
            if self.on_all_fours:
                joints["hand" + side] = self.foot(shoulder, *pose["hand" + side])
            else:
                joints["hand" + side] = self.hand(on_body(shoulder), *pose["hand" + side])
        return joints

    def twisted(self, shoulder, swing):
        """A shoulder comes round when its arm reaches across the body."""
        x, y = shoulder
        across = max(0, math.sin(math.radians(swing if x > 0 else -swing)))
        return x * (1 - 0.65 * across), y + 5 * across

    def foot(self, hip, forward, up, toes_up):
        return self.origin[0] + hip[0] - forward, ANKLE_HEIGHT - up, toes_up

    def hand(self, shoulder, swing, reach, twist):
        """The hand carries on the line of the forearm, which turns forward as the elbow bends."""
        x, y = turned(0, reach, swing)
        bend = 90 * max(0, 1 - reach / self.arm_length)
        return shoulder[0] + x, shoulder[1] + y, swing + 1.4 * bend + twist


HUMAN = Skeleton(origin=(0, 0), head=(-3, -104), head_offset=(-17, -72),
                 shoulders=((24, -20), (-22, -22)), hips=((13, 36), (-13, 36)), arm_length=60)
DOG = Skeleton(origin=(0, 26), head=(-42, -72), head_offset=(-40, -55),
               shoulders=((-14, 22), (-32, 20)), hips=((52, 20), (34, 22)), arm_length=40, on_all_fours=True)
