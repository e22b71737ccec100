"""What drives, lifts and hums."""
import numpy as np
from effects import WOOD, rush, sweep
from synth import Loop, after, band, below, chance, curve, filtered, noise, recipe, sine, soft, struck, times


def engine(seconds, speed, roughness=.3):
    """`speed`: its strokes in a second, over time."""
    t = times(seconds)
    phase = 2 * np.pi * np.cumsum(curve(t, *speed)) / len(t) * seconds
    strokes = sum(np.sin(k * phase + k) / k ** .8 for k in (1, 2, 3, 4, 6))
    return filtered(strokes * (1 + roughness * noise(seconds, below(60))), below(600))


@recipe("effects/engine_churn_01")
def churn():
    """The starter tries three times, and gives up."""
    t = times(.6)
    turn = soft(engine(.6, ((0, 16), (.5, 13), (.6, 9))) * (1 + .8 * np.sin(2 * np.pi * 7 * t)), .02, .08)
    return after((0, turn), (.75, .9 * turn), (1.5, .7 * turn), (2.1, .5 * sweep(120, 55, .4, 6)))


@recipe("effects/bus_01")
def bus():
    """It starts, and drives away."""
    drive = engine(3, ((0, 22), (.5, 34), (1.2, 26), (2.2, 46), (3, 52)))
    return soft(drive * curve(times(3), (0, .2), (.3, 1), (1.6, .8), (3, 0)), .02, .3)


@recipe("effects/snowmobile")
def snowmobile():
    return soft(engine(2.2, ((0, 45), (.6, 95), (2.2, 120)), .5) * curve(times(2.2), (0, .3), (.4, 1), (2.2, 0)), .02, .3)


@recipe("effects/elevator")
def elevator():
    t = times(1.4)
    hum = sine(curve(t, (0, 90), (.3, 140), (1.1, 140), (1.4, 95)), t) + .3 * sine(curve(t, (0, 180), (.3, 280), (1.1, 280), (1.4, 190)), t)
    return after((0, .5 * struck(420, WOOD, .15)), (0, soft(hum, .1, .2)), (1.35, struck(1047, [(1, 1, 6), (2, .25, 9)], .7)))


@recipe("effects/zap")
def zap():
    """Electricity, or a laser that meets somebody."""
    t = times(.35)
    buzz = np.sign(np.sin(2 * np.pi * 95 * t)) * noise(.35, band(2200, 1))
    return soft(after((0, .6 * buzz * np.exp(-7 * t)), (0, .7 * sweep(1500, 240, .22, 9))), .002, .05)


@recipe("effects/steam")
def steam():
    return rush(.8, 3200, ((0, 0), (.05, 1), (.3, .6), (.8, 0)))


@recipe("effects/metal_door")
def metal_door():
    """It slides, and locks."""
    return after((0, .5 * rush(.5, 700, ((0, 0), (.1, 1), (.45, .8), (.5, 0)))), (.48, struck(190, [(1, 1, 9), (2.4, .6, 14), (4.1, .4, 20)], .6)))


@recipe("ambient/laboratory")
def laboratory():
    """Machines that hum, and one that thinks in beeps."""
    place, t = Loop(12), times(12)
    for f, pan in ((100, -.4), (150, .4), (200, 0)):
        place.add(0, np.sin(2 * np.pi * f * t) * (.8 + .2 * np.sin(2 * np.pi * t / 6)), .05, pan)
    place.add(0, noise(12, band(500, 1)), .06)
    for at in (1, 1.25, 1.75, 5, 7.5, 7.75, 10):
        place.add(at, struck(chance.choice([880, 988, 1175, 1319]), [(1, 1, 18)], .3), .02, .5)
    return place.in_room(.2, .8)
