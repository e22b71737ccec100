"""Short sounds: what is pressed, won, broken, or lives."""
import numpy as np
from synth import (Loop, after, band, below, chance, curve, filtered, noise, recipe, sine, soft, struck, times, voice)

WOOD = [(1, 1, 45), (2.7, .3, 90), (5.2, .1, 160)]
GLASS = [(1, 1, 9), (2.76, .6, 14), (5.4, .35, 22), (8.9, .2, 35)]
BELL = [(1, 1, 3), (2, .5, 4), (2.4, .35, 5), (3, .3, 7), (4.5, .2, 10), (5.3, .1, 14)]
CHIME = [(1, 1, 6), (2, .25, 9), (3.01, .2, 14)]


def notes(partials, frequencies, gap, seconds=.6):
    return after(*((i * gap, struck(f, partials, seconds)) for i, f in enumerate(frequencies)))


def sweep(begin, end, seconds, dying=0.0):
    t = times(seconds)
    return soft(sine(begin * (end / begin) ** (t / seconds), t) * np.exp(-dying * t))


def thump(seconds=.25):
    return sweep(160, 50, seconds, 14)


def rush(seconds, middle, shape):
    """Air or water that passes; `shape`: its loudness over time."""
    return soft(noise(seconds, band(middle, .9)) * curve(times(seconds), *shape))


# --- buttons, cards, prizes

@recipe("effects/ui_button_click")
def click():
    return after((0, struck(760, WOOD, .14)), (.012, .5 * struck(1140, WOOD, .12)))


@recipe("effects/GUI_onClick")
def click_bright():
    return after((0, .8 * struck(900, WOOD, .14)), (.02, .35 * struck(1800, CHIME, .3)))


@recipe("effects/ui_close_cancel")
def cancel():
    return after((0, struck(620, WOOD, .16)), (.075, struck(415, WOOD, .2)))


@recipe("effects/ui_roll_over")
def roll_over():
    return struck(1500, WOOD, .08)


@recipe("effects/ui_open_bag")
def open_bag():
    return after((0, rush(.3, 2600, ((0, 0), (.08, 1), (.3, 0)))), (.16, .5 * struck(520, WOOD, .15)))


@recipe("effects/ui_knock_over_items")
def knock_over():
    return after(*((at, chance.uniform(.4, 1) * struck(chance.uniform(350, 1100), WOOD, .2))
                   for at in (0, .07, .12, .2, .26, .37, .5)))


@recipe("effects/card_get")
def card():
    return after((0, .5 * rush(.18, 3500, ((0, 0), (.05, 1), (.18, 0)))), (.1, .5 * notes(CHIME, (784, 988, 1319), .07)))


@recipe("effects/cloth_flap_02")
def cloth():
    return after(*((at, rush(.12, 1100, ((0, 0), (.02, 1), (.12, 0)))) for at in (0, .13)))


@recipe("effects/ping01")
def ping():
    return struck(1319, CHIME, .9)


@recipe("effects/got_star")
def star():
    return notes(CHIME, (784, 988, 1175, 1568, 1976), .085, 1)


@recipe("effects/npc_click_01")
def tap_person():
    return after((0, sweep(420, 640, .07, 8)), (.07, .7 * sweep(640, 820, .07, 14)))


@recipe("effects/balloon_pop_01", 1)
@recipe("effects/balloon_pop_02", 1.2)
@recipe("effects/balloon_pop_03", .85)
def balloon(high):
    return after((0, rush(.09, 1800 * high, ((0, 1), (.015, .7), (.09, 0)))), (0, .8 * sweep(700 * high, 180 * high, .08, 25)))


# --- things and animals

@recipe("effects/bells_01")
def ringing():
    return notes(BELL, (660, 880, 660, 1047), .28, 1.6)


@recipe("effects/buzzer_02")
def buzzer():
    t = times(.55)
    return soft(sum(sine(f * k, t) / k for f in (117, 119.5) for k in range(1, 16, 2)), .005, .04)


@recipe("effects/camera_01")
def camera():
    shutter = rush(.03, 4200, ((0, 1), (.03, 0)))
    motor = soft(noise(.35, band(1500, .35)) * (1 + np.sin(2 * np.pi * 46 * times(.35))), .05, .1)
    return after((0, shutter), (0, struck(900, WOOD, .06)), (.09, .8 * shutter), (.1, .18 * motor))


@recipe("effects/cannon_shot_01")
def cannon():
    t = times(1.5)
    blast = filtered(noise(1.5, below(900)), below(700)) * np.exp(-5 * t)
    return np.tanh(2.5 * soft(2 * blast + 1.2 * sine(45 + 70 * np.exp(-14 * t), t) * np.exp(-4 * t), .001, .3))


@recipe("effects/cat_meow_01")
def meow():
    t = times(.75)
    pitch = curve(t, (0, 480), (.18, 690), (.45, 640), (.75, 400)) * (1 + .012 * np.sin(2 * np.pi * 6 * t))
    mouth = [(curve(t, (0, 500), (.25, 1150), (.5, 1000), (.75, 500)), 420, 1),
             (curve(t, (0, 2700), (.25, 2000), (.75, 1100)), 500, .7), (3600 + 0 * t, 700, .25)]
    return soft(voice(pitch, mouth, t) * curve(t, (0, .2), (.15, 1), (.5, .8), (.75, 0)), .03, .08)


@recipe("effects/bear_growl_01")
def growl():
    t = times(1.3)
    pitch = curve(t, (0, 78), (.4, 96), (1.3, 62)) * (1 + .05 * np.sin(2 * np.pi * 23 * t))
    mouth = [(curve(t, (0, 320), (.5, 620), (1.3, 350)), 220, 1), (1150 + 0 * t, 350, .4)]
    rough = 1 + .6 * np.sin(2 * np.pi * 27 * t + 2 * np.sin(2 * np.pi * 3 * t))
    return soft(np.tanh(voice(pitch, mouth, t, .5) * rough) * curve(t, (0, 0), (.25, 1), (.8, .8), (1.3, 0)), .05, .2)


@recipe("effects/being_swallowed")
def gulp():
    return after((0, sweep(420, 150, .16, 4)), (.17, .9 * sweep(130, 420, .12, 3)), (.34, .4 * bubble(320)), (.46, .3 * bubble(410)))


def bubble(f):
    return soft(sweep(f, f * 1.9, chance.uniform(.05, .11), 12), .004, .02)


@recipe("effects/bathroom_toilet_flush_01")
def flush():
    water = rush(2.6, 900, ((0, 0), (.25, 1), (1.5, .8), (2.6, 0))) + .7 * rush(2.6, 260, ((0, 0), (.6, 1), (2.6, 0)))
    drain = ((at, .35 * bubble(chance.uniform(140, 380))) for at in np.sort(chance.uniform(1.1, 2.4, 26)))
    return after((0, .5 * struck(300, WOOD, .15)), (.05, water), *drain)


@recipe("effects/icicle_fall_hit_01")
def icicle():
    shards = ((at, chance.uniform(.1, .4) * struck(chance.uniform(1800, 4200), GLASS, .4))
              for at in np.sort(chance.uniform(.02, .35, 9)))
    return after((0, struck(1250, GLASS, .6)), (0, .6 * thump()), *shards)


# --- places: loops

def bird(song, f):
    """`song`: for each note its length and how far it rises."""
    parts, at = [], 0
    for seconds, rise in song:
        t = times(seconds)
        parts.append((at, soft(sine(f * rise ** (t / seconds) * (1 + .02 * np.sin(2 * np.pi * 28 * t)), t), .012, .025)))
        at += seconds + .045
    return after(*parts)


@recipe("ambient/birds")
def birds():
    """Wind in the grass; now and then a bird answers another."""
    place = Loop(18)
    t = times(18)
    for pan, phase in ((-.6, 0), (.6, 2)): # whole waves, so that the wind has no seam
        breeze = noise(18, band(420, 1.1)) * (.6 + .25 * np.sin(2 * np.pi * t / 9 + phase) + .15 * np.sin(2 * np.pi * t / 6))
        place.add(0, breeze, .09, pan)
    tit, finch = [(.09, 1.1), (.13, .82)] * 3, [(.05, 1.3)] * 5 + [(.2, .6)]
    for at, song, f, loud, pan in ((1.2, tit, 4300, .09, -.7), (3.1, tit, 4300, .05, .5), (6.4, finch, 3100, .07, .7),
                                   (9.6, tit, 4600, .06, -.3), (12.2, finch, 3300, .05, -.8), (15.3, tit, 4300, .08, .2)):
        place.add(at, bird(song, f), loud, pan)
    return place.in_room(.5, 1.2)


@recipe("ambient/bubbling")
def bubbling():
    place = Loop(6)
    for at in chance.uniform(0, 6, 90):
        place.add(at, bubble(chance.uniform(180, 900)), chance.uniform(.1, .5), chance.uniform(-.6, .6))
    place.add(0, noise(6, band(300, .8)), .05)
    return place.in_room(.2, .5)
