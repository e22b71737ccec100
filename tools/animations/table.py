"""Reads a table of key poses and fills in the frames between the keys. README.md explains the format."""
from dataclasses import dataclass, field

CHANNELS = ("body", "head", "hand1", "hand2", "foot1", "foot2")


class TableError(Exception):
    pass


def slope(before, here, after):
    """The speed at a key: none where the motion turns or holds, so that it never overshoots what the table says."""
    if before is None or after is None:
        return 0
    arriving = (here[1] - before[1]) / (here[0] - before[0])
    leaving = (after[1] - here[1]) / (after[0] - here[0])
    return 2 * arriving * leaving / (arriving + leaving) if arriving * leaving > 0 else 0


def interpolate(keys, frame):
    """The value at a frame on a smooth curve through the keys, which are pairs of frame and value, in order."""
    padded = [None, *keys, None]
    for before, start, end, after in zip(padded, padded[1:], padded[2:], padded[3:]):
        if start[0] <= frame < end[0]:
            span = end[0] - start[0]
            t = (frame - start[0]) / span
            tangents = slope(before, start, end) * (1 - t) - slope(start, end, after) * t
            return start[1] + (end[1] - start[1]) * t * t * (3 - 2 * t) + span * t * (1 - t) * tangents
    return keys[-1][1]


@dataclass
class Animation:
    name: str
    length: int
    loops: bool
    rest: dict
    keys: dict = field(default_factory=dict)  # By channel and frame: three numbers.
    labels: dict = field(default_factory=dict)  # By frame.
    events: dict = field(default_factory=dict)  # By frame: a list of methods with their arguments.

    def pose_at(self, frame):
        return {channel: self.channel_at(channel, frame) for channel in CHANNELS}

    def channel_at(self, channel, frame):
        keys = self.keys.get(channel, {0: self.rest[channel]})
        if self.loops:
            keys = {at + turn * self.length: values for at, values in keys.items() for turn in (-2, -1, 0, 1, 2)}
        else:
            keys = {0: self.rest[channel], **keys}
        return [interpolate([(at, keys[at][i]) for at in sorted(keys)], frame) for i in range(3)]

    def add(self, frame, words, poses):
        if not 0 <= frame < self.length:
            raise ValueError(f"there is no frame {frame} in {self.length} frames")
        match words:
            case ["label", name]:
                self.labels[frame] = name
            case ["mouth", part]:
                self.events.setdefault(frame, []).append(("setPart", "mouth", part))
            case ["eyes", state, *pupils]:
                self.events.setdefault(frame, []).append(("setEyes", state, *pupils))
            case _:
                for channel, values in channels_of(words, poses).items():
                    self.keys.setdefault(channel, {})[frame] = values


def channels_of(words, poses):
    """What one entry sets: a named pose, or one channel. Numbers that are left out are 0."""
    name, *numbers = words
    if name in poses and not numbers:
        return poses[name]
    if name not in CHANNELS or len(numbers) > 3:
        raise ValueError(f'"{" ".join(words)}" is neither a pose nor a channel with up to three numbers')
    return {name: [float(number) for number in numbers] + [0] * (3 - len(numbers))}


def frames_of(text):
    """Reads "4", "4,9" or "4-20/8", which is every eighth frame from 4 to 20."""
    for piece in text.split(","):
        span, _, step = piece.partition("/")
        first, _, last = span.partition("-")
        yield from range(int(first), int(last or first) + 1, int(step or 1))


def read_line(line, poses, animations):
    start, _, rest = line.partition(":")
    entries = [entry.split() for entry in rest.split(";") if entry.strip()]
    match start.split():
        case ["pose", name]:
            poses[name] = {channel: values for words in entries for channel, values in channels_of(words, poses).items()}
        case ["loop" | "once" as kind, name, length]:
            if len(poses.get("rest", ())) != len(CHANNELS):
                raise ValueError('the pose "rest" must come first and set every channel')
            animations.append(Animation(name, int(length), kind == "loop", poses["rest"]))
        case [frames] if animations and entries:
            for frame in frames_of(frames):
                for words in entries:
                    animations[-1].add(frame, words, poses)
        case _:
            raise ValueError("this is no pose, no animation and no key")


def read(path):
    """Returns the animations of a file."""
    poses, animations = {}, []
    for number, line in enumerate(path.read_text().splitlines(), 1):
        line = line.partition("#")[0].strip()
        try:
            if line:
                read_line(line, poses, animations)
        except ValueError as error:
            raise TableError(f"{path}:{number}: {error}") from None
    for animation in animations:
        if not animation.loops:
            animation.events.setdefault(animation.length - 1, []).append(("stop",))
    return animations
