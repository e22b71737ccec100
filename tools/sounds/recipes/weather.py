"""Wind, rain, thunder, snow and fire."""
import numpy as np
from effects import rush
from synth import Loop, after, band, below, chance, curve, filtered, noise, recipe, sine, soft, struck, times


@recipe("effects/lightning_strike_01")
def lightning():
    """A crack, and thunder that rolls away."""
    t = times(2.4)
    roll = filtered(noise(2.4, below(260)), below(400)) * np.exp(-1.6 * t) * (1 + .5 * np.sin(2 * np.pi * (3 * t - .4 * t ** 2)))
    crack = after(*((at, loud * rush(.09, 2600, ((0, 1), (.02, .6), (.09, 0)))) for at, loud in ((0, 1), (.05, .6), (.12, .8))))
    return after((0, crack), (.03, 1.6 * soft(roll, .01, .4)))


@recipe("effects/step_snow_1", 1500)
@recipe("effects/step_snow_2", 1250)
def snow(middle):
    """Snow creaks when it is pressed."""
    grains = ((at, chance.uniform(.3, 1) * rush(.02, middle * chance.uniform(.7, 1.6), ((0, 1), (.02, 0))))
              for at in np.sort(chance.uniform(0, .11, 16)))
    return after((0, .6 * rush(.13, middle / 2, ((0, 0), (.03, 1), (.13, 0)))), *grains)


@recipe("effects/step_sand_1", 2400)
@recipe("effects/step_sand_2", 2000)
def sand(middle):
    return rush(.14, middle, ((0, 0), (.03, 1), (.14, 0)))


def gusts(place, seconds, middle, loud):
    """Wind on both sides, in whole waves, so that it has no seam."""
    t = times(seconds)
    for pan, phase in ((-.6, 0), (.6, 2)):
        strength = .55 + .3 * np.sin(4 * np.pi * t / seconds + phase) + .15 * np.sin(10 * np.pi * t / seconds + 2 * phase)
        place.add(0, noise(seconds, band(middle, .8)) * strength, loud, pan)
    return place


@recipe("ambient/arctic_wind")
def arctic_wind():
    """Wind over a white plain, which now and then finds a hole to whistle in."""
    place = gusts(Loop(20), 20, 380, .3)
    for at, length, f, pan in ((2, 4, 620, -.5), (9, 5, 540, .4), (15, 4, 700, .1)):
        t = times(length)
        whistle = noise(length, band(f, .06)) * np.sin(np.pi * t / length) ** 2
        place.add(at, whistle, .05, pan)
    return place


@recipe("ambient/jungle")
def jungle():
    """Cicadas, leaves, and a frog who is answered."""
    place = gusts(Loop(18), 18, 900, .05)
    t = times(18)
    for pan, f, pulse in ((-.7, 4100, 12), (.7, 4600, 15)):
        sing = noise(18, band(f, .05)) * (.6 + .4 * np.sin(2 * np.pi * pulse * t)) * (.5 + .5 * np.sin(4 * np.pi * t / 18 + pan))
        place.add(0, sing, .035, pan)
    for at, f, pan in ((2, 520, -.6), (2.5, 520, -.6), (4.2, 430, .6), (4.7, 430, .6), (11, 520, -.6), (11.5, 520, -.6), (13, 430, .6)):
        s = times(.16)
        place.add(at, soft(sine(f * curve(s, (0, .9), (.16, 1.25)), s) * (1 + np.sin(2 * np.pi * 45 * s)), .02, .05), .035, pan)
    return place.in_room(.4, 1)


@recipe("ambient/rain")
def rain():
    """Rain on leaves, and distant thunder."""
    place = gusts(Loop(16), 16, 2600, .1)
    for at in chance.uniform(0, 16, 260):
        place.add(at, rush(.03, chance.uniform(1200, 4500), ((0, 1), (.03, 0))), chance.uniform(.03, .12), chance.uniform(-.9, .9))
    t = times(5)
    place.add(6, noise(5, below(140)) * np.sin(np.pi * t / 5) ** 2, .3, -.3)
    return place


@recipe("ambient/campfire")
def campfire():
    place = Loop(12)
    place.add(0, noise(12, band(260, 1)), .08)
    for at in chance.uniform(0, 12, 90):
        crackle = struck(chance.uniform(900, 3200), [(1, 1, 120), (2.3, .5, 160)], .05)
        place.add(at, crackle, chance.uniform(.02, .14), chance.uniform(-.4, .4))
    return place
