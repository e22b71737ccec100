"""The family island's station and home, and the steps and doors that all its scenes use."""
from effects import WOOD, rush, sweep, thump
from music import Tune, bass, bells, flute, harp, marimba, strings
from synth import Loop, after, curve, recipe, sine, soft, struck, times


@recipe("music/station")
def station():
    """A little train that is on time."""
    verse = "C5*.5 C5*.5 F5 A5 F5 G5*.5 A5*.5 G5 E5*2 C5*.5 C5*.5 E5 G5 E5 F5*.5 G5*.5 A5 F5*2 " \
            "D5*.5 D5*.5 F5 Bb5 F5 A5*.5 Bb5*.5 C6 A5*2 G5*.5 A5*.5 Bb5 G5 E5 F5*3 - "
    tune = Tune(120, 4, "F C C F Bb F C F " * 2).melody(marimba, verse, .5, -.15)
    tune.melody(flute, verse, .18, .2, bar=8).melody(bells, verse, .08, -.3, bar=8)
    tune.accompany(harp, "0.5:chord 1.5:chord 2.5:chord 3.5:chord", .1, 4, .25).accompany(bass, "0:1 1:5 2:1 3:5", .36, 2)
    return tune.shake(.5, .05).in_room(.2)


@recipe("music/home")
def home():
    """A slow afternoon with the family."""
    verse = "B4 D5 G5 B5*2 A5 G5 E5 C5 D5*3 E5 G5 C6 B5*2 G5 A5 B5 G5 A5*3 " \
            "B4 D5 G5 B5*2 D6 C6 B5 A5 E5*3 D5 G5 B5 A5*2 F#5 G5*3 -*3 "
    tune = Tune(126, 3, "G G C G C G Em D G G Am C G D G G " * 2).melody(marimba, verse, .45, -.15)
    tune.melody(flute, verse, .16, .2, bar=16).melody(strings, verse, .04, -.2, bar=16, up=-1)
    return tune.accompany(harp, "0:1 1:chord 2:chord", .12, 4, .25).accompany(bass, "0:1", .38, 2).in_room(.28)


@recipe("ambient/ticking")
def ticking():
    """A clock in a quiet room."""
    room = Loop(8)
    for second in range(8):
        room.add(second, struck(1100 if second % 2 else 850, WOOD, .1), .08, .2)
    return room


def chuff():
    return rush(.2, 700, ((0, 0), (.02, 1), (.2, 0)))


def whistle(seconds):
    t = times(seconds)
    return soft(sum(sine(f, t) for f in (587, 740, 880)) * curve(t, (0, 0), (.05, .2), (seconds - .1, .2), (seconds, 0)))


@recipe("effects/train_arr")
def train_arrives():
    beats = ((.14 * i + .007 * i * i, .6 * chuff()) for i in range(15))
    return after((0, whistle(.6)), *beats, (3.6, .4 * rush(1, 4000, ((0, 0), (.1, 1), (1, 0)))))


@recipe("effects/train_dep")
def train_leaves():
    beats = ((.7 + .42 * i - .012 * i * i, .6 * (1 - i / 17) * chuff()) for i in range(16))
    return after((0, whistle(.25)), (.3, whistle(.6)), *beats)


@recipe("effects/door_open")
def door_opens():
    return after((0, .6 * struck(900, WOOD, .08)), (.07, struck(420, WOOD, .15)), (.1, .2 * rush(.3, 900, ((0, 0), (.1, 1), (.3, 0)))))


@recipe("effects/step_stone_1", 1300)
@recipe("effects/step_stone_2", 1100)
def step_on_stone(pitch):
    return after((0, rush(.07, pitch, ((0, 0), (.005, 1), (.07, 0)))), (0, .4 * thump(.08)))


@recipe("effects/step_grass_1", 3000)
@recipe("effects/step_grass_2", 2400)
def step_on_grass(pitch):
    return rush(.12, pitch, ((0, 0), (.03, 1), (.12, 0)))


@recipe("effects/step_wood_1", 240)
@recipe("effects/step_wood_2", 205)
def step_on_wood(pitch):
    return struck(pitch, WOOD, .12)


@recipe("effects/boing")
def boing():
    return after((0, sweep(150, 480, .3, 7)), (0, .4 * thump(.1)))


@recipe("effects/mouse_squeak")
def squeak():
    return after(*((at, sweep(2300, 3200, .09, 10)) for at in (0, .14, .42, .56)))
