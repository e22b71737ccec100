"""The family island's toy factory and mall."""
from effects import CHIME, WOOD, bubble, notes, rush, thump
from music import Tune, bass, bells, flute, harp, marimba
from synth import Loop, chance, recipe, struck


@recipe("music/toy_factory")
def toy_factory():
    """A march for wind-up toys."""
    verse = "C5*.5 E5*.5 G5*.5 E5*.5 C6 G5 A5*.5 F5*.5 A5*.5 C6*.5 G5*2 F5*.5 D5*.5 F5*.5 A5*.5 G5 E5 D5 G5 D5*2 " \
            "C5*.5 E5*.5 G5*.5 E5*.5 C6 G5 A5*.5 F5*.5 A5*.5 C6*.5 E6*2 D6 B5 G5 B5 C6*3 -"
    tune = Tune(112, 4, "C F+C Dm+C G C F+C G C " * 2)
    tune.melody(bells, verse, .22, -.2).melody(marimba, verse, .45, .2, bar=8).melody(flute, verse, .08, -.3, bar=8)
    tune.accompany(marimba, "1:chord 3:chord", .13, 4, .25).accompany(bass, "0:1 2:5", .38, 2)
    return tune.shake(.5, .035).in_room(.2)


@recipe("music/mall")
def mall():
    """A stroll past shop windows."""
    verse = "A5*1.5 G5*.5 F5 C5 D5*1.5 F5*.5 A5*2 Bb5*1.5 A5*.5 G5 D5 E5*3 - " \
            "A5*1.5 C6*.5 A5 F5 D5*1.5 F5*.5 Bb5*2 G5*1.5 A5*.5 G5 E5 F5*3 -"
    tune = Tune(104, 4, "F Dm Gm C F Bb C F " * 2)
    tune.melody(flute, verse, .17, -.15).melody(marimba, verse, .42, .2, bar=8)
    tune.accompany(harp, "0:chord 1.5:chord 3:chord", .1, 3, .25).accompany(bass, "0:1 1.5:5 2:5 3.5:1", .36, 2)
    return tune.shake(.5, .04).in_room(.3)


@recipe("ambient/machines")
def machines():
    """Gears tick, a press thumps, and a valve lets off steam."""
    place = Loop(8)
    for tick in range(16):
        place.add(tick / 2, struck(520 if tick % 2 else 700, WOOD, .12), .07, .4)
    for at in (0, 2, 4, 6):
        place.add(at, thump(), .14, -.3)
    place.add(5, rush(1.2, 3200, ((0, 0), (.1, 1), (1.2, 0))), .05, -.5)
    return place


@recipe("ambient/shoppers")
def shoppers():
    """The fountain, footsteps far away, and the chime of the lift."""
    place = Loop(14)
    for at in range(0, 14, 2):
        place.add(at, rush(4, 1800, ((0, 0), (2, 1), (4, 0))), .05, 0)
    for _ in range(30):
        place.add(chance.uniform(0, 14), bubble(chance.uniform(500, 1100)), .03, chance.uniform(-.3, .3))
    for step in range(8):
        place.add(2 + step * .45, struck(chance.uniform(300, 360), WOOD, .1), .04, step / 7 - .5)
    place.add(10, notes(CHIME, (988, 784), .35, 1.2), .04, -.6)
    return place


@recipe("effects/gust")
def gust():
    return rush(2.5, 700, ((0, 0), (.5, 1), (1.2, .6), (2.5, 0)))
