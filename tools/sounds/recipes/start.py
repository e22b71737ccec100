"""The start screen and the world map."""
from effects import CHIME, WOOD, notes, rush
from music import Tune, bass, bells, flute, harp, marimba, strings
from synth import Loop, after, chance, recipe, struck


@recipe("music/harbour")
def harbour():
    """The start screen: a bright morning, and a boat that is ready to go."""
    verse = "D5*.5 G5 G5*.5 B5 G5 A5*.5 G5*.5 E5 G5*2 D5*.5 G5 G5*.5 B5 D6 C6*.5 B5*.5 A5*3 " \
            "B5*.5 D6 B5*.5 G5 B5 C6*.5 B5*.5 A5*.5 G5*.5 E5*2 D5*.5 G5 B5*.5 A5 F#5 G5*3 -"
    middle = "E5*1.5 G5*.5 C6*2 B5*1.5 A5*.5 G5*2 A5*1.5 B5*.5 C6 E6 D6*3 - " \
             "E6*1.5 D6*.5 C6*2 D6*1.5 B5*.5 G5*2 A5 B5 C6 A5 D6*2 A5 F#5"
    tune = Tune(116, 4, "G C G D G C G+D G C G Am D C G Am D G C G D G C G+D G")
    tune.melody(marimba, verse, .5, -.15).melody(flute, middle, .17, .2, bar=8).melody(harp, middle, .16, -.3, bar=8, up=-1)
    tune.melody(marimba, verse, .42, -.15, bar=16).melody(bells, verse, .1, .35, bar=16)
    tune.accompany(harp, "1:chord 1.5:chord 2.5:chord 3:chord", .1, 3, .25).accompany(bass, "0:1 1.5:5 2:8 3:5", .38, 2)
    return tune.shake(.5, .04).in_room(.22)


@recipe("music/voyage")
def voyage():
    """The world map: a waltz for a blimp."""
    verse = "G4 C5 E5 G5*2 E5 A5*2 F5 G5*3 E5 G5 C6 B5*2 G5 A5 G5 F5 D5*3 " \
            "G4 C5 E5 G5*2 C6 D6*2 C6 A5*3 G5 C6 E5 F5*2 D5 C5*3 -*3"
    chords = "C C F C C Em F G C C Dm F C G C C "
    tune = Tune(138, 3, chords * 2).melody(flute, verse, .19, -.15).melody(bells, verse, .17, .3, bar=16)
    tune.melody(strings, verse, .05, -.2, bar=16, up=-1).accompany(bass, "0:1", .4, 2)
    return tune.accompany(harp, "0:1 1:chord 2:chord", .13, 4, .25).in_room(.35, 1.8)


@recipe("ambient/shore")
def shore():
    """Small waves run up a beach."""
    place = Loop(16)
    for at, pan in ((0, -.4), (4.4, .4), (8.1, -.1), (12.3, .5)):
        place.add(at, rush(6.5, 520, ((0, 0), (2, 1), (3.5, .5), (6.5, 0))), .3, pan)
        place.add(at + 1.7, rush(4, 2600, ((0, 0), (.6, 1), (4, 0))), .07, -pan)
    return place


@recipe("effects/roll_dice_01")
def dice():
    return after(*((at, (1 - at * 1.6) * struck(chance.uniform(900, 1700), WOOD, .1)) for at in (0, .09, .16, .24, .29, .35, .39)))


@recipe("effects/change_colors_01")
def colors():
    return after((0, .4 * rush(.25, 3000, ((0, 0), (.1, 1), (.25, 0)))), (.03, .6 * notes(CHIME, (659, 880, 1109, 1319), .04, .4)))


@recipe("effects/points_ping_02d")
def points():
    return notes(CHIME, (784, 1175, 1568), .09, .8)
