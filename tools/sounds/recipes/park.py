"""The family island's market, fair and park."""
from effects import WOOD, rush
from music import Tune, bass, bells, flute, harp, marimba, strings
from synth import Loop, after, below, chance, curve, noise, recipe, sine, soft, struck, times


@recipe("music/market")
def market():
    """A busy morning between the stalls."""
    verse = "A4*.5 D5*.5 F#5 F#5*.5 E5*.5 D5 B4*.5 D5*.5 G5 G5*2 A5*.5 G5*.5 F#5 D5 F#5 E5*3 - " \
            "A4*.5 D5*.5 F#5 F#5*.5 G5*.5 A5 B5*.5 A5*.5 G5 B4*2 A4 C#5*.5 E5*.5 G5 E5 D5*3 -"
    tune = Tune(112, 4, "D G D A D G A D " * 2).melody(harp, verse, .4, -.15).melody(flute, verse, .17, .2, bar=8)
    tune.accompany(marimba, "1:chord 3:chord 3.5:chord", .1, 4, .25).accompany(bass, "0:1 2:5", .38, 2)
    return tune.shake(.5, .04).in_room(.2)


@recipe("music/fair")
def fair():
    """The merry-go-round's waltz."""
    verse = "C5 F5 A5 C6*2 A5 Bb5 A5 G5 E5*3 C5 E5 G5 Bb5*2 G5 A5 G5 F5 C5*3 " \
            "C5 F5 A5 C6*2 A5 D6*2 Bb5 G5*3 A5 C6 A5 G5 Bb5 E5 F5*3 -*3"
    tune = Tune(160, 3, "F F C C C C F F F F Bb Gm F C F F " * 2).melody(flute, verse, .18, -.15)
    tune.melody(bells, verse, .2, .25, bar=16).melody(flute, verse, .1, -.2, bar=16, up=-1)
    return tune.accompany(bass, "0:1", .42, 2).accompany(marimba, "1:chord 2:chord", .12, 4, .2).in_room(.25)


@recipe("music/park")
def park():
    """A stroll under trees."""
    verse = "E5 G5 C6*1.5 B5*.5 A5 E5 A5*2 F5 A5 C6 A5 G5*3 - E5 G5 C6*1.5 D6*.5 E6 C6 A5*2 F5 A5 G5 D5 C5*3 -"
    tune = Tune(96, 4, "C Am F G C Am F+G C " * 2).melody(flute, verse, .17, -.15).melody(marimba, verse, .4, .2, bar=8)
    return tune.accompany(harp, "0:1 1:5 2:8 3:5", .2, 3, .25).accompany(bass, "0:1", .34, 2).in_room(.3)


@recipe("music/cave")
def cave():
    """Crystals in the dark: curious, not frightening."""
    verse = "E5*2 A5*2 C6*3 A5 G5*2 E5*2 D5*4 E5*2 A5*2 C6*2 D6*2 B5*2 G5*2 A5*4"
    tune = Tune(76, 4, "Am F C G Am F G Am").melody(bells, verse, .2, .2).melody(strings, verse, .03, -.2, up=-1)
    return tune.accompany(harp, "0:1 1.5:5 3:8", .2, 3, -.2).in_room(.5, 2.6)


def murmur(place, seconds, loudness):
    for _ in range(2 * seconds):
        swell = rush(1.6, chance.uniform(300, 700), ((0, 0), (.6, 1), (1.6, 0)))
        place.add(chance.uniform(0, seconds), swell, loudness, chance.uniform(-.7, .7))
    return place


def drop(frequency):
    t = times(.14)
    return soft(sine(frequency * curve(t, (0, 1), (.14, 1.8)), t) * curve(t, (0, 1), (.14, 0)) ** 3)


@recipe("ambient/market")
def market_crowd():
    """Distant voices, and crates that are put down."""
    place = murmur(Loop(14), 14, .08)
    for at in (1.2, 1.4, 6, 9.5, 9.75):
        place.add(at, struck(chance.uniform(200, 320), WOOD, .2), .12, chance.uniform(-.6, .6))
    return place


@recipe("ambient/fair")
def fair_crowd():
    """Distant voices, and a prize bell."""
    place = murmur(Loop(16), 16, .08)
    for at in (4, 4.2, 12):
        place.add(at, bells(1760), .04, .5)
    return place


@recipe("ambient/brook")
def brook():
    place = Loop(10)
    for at in range(0, 10, 2):
        place.add(at, rush(4, 1800, ((0, 0), (2, 1), (4, 0))), .1, .2)
    for _ in range(50):
        place.add(chance.uniform(0, 10), drop(chance.uniform(500, 1300)), .03, chance.uniform(-.4, .6))
    return place


@recipe("ambient/drips")
def drips():
    place = Loop(12)
    for at in (.5, 2.9, 4.1, 7, 9.6):
        sound, pan = drop(chance.uniform(700, 1200)), chance.uniform(-.7, .7)
        for echo in range(3):
            place.add(at + .28 * echo, sound, .2 * .35 ** echo, pan * (-1) ** echo)
    return place


@recipe("effects/balloon_rise")
def balloon_rise():
    t = times(1.6)
    return soft(sine(curve(t, (0, 400), (1.6, 1100)) * (1 + .015 * sine(6, t)), t), .1, .6)


@recipe("effects/chair_lift")
def chair_lift():
    hum = soft(noise(5, below(180)), .5, 1)
    return after((0, .3 * hum), *((.3 + .55 * k, .5 * struck(330 + 40 * (k % 2), WOOD, .15)) for k in range(8)))


@recipe("effects/stone_set")
def stone_set():
    return after((0, struck(240, WOOD, .2)), (.05, .4 * struck(360, WOOD, .15)))


@recipe("effects/stone_door")
def stone_door():
    t = times(2.5)
    return soft(noise(2.5, below(260)) * (1 + .4 * sine(11, t)), .2, .5)


@recipe("effects/firework")
def firework():
    t = times(.8)
    bang = soft(noise(.8, below(500)) * curve(t, (0, 1), (.8, 0)) ** 5)
    crackle = ((chance.uniform(.25, 1), .25 * struck(chance.uniform(2000, 4500), WOOD, .08)) for _ in range(18))
    return after((0, bang), *crackle)
