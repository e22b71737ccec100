"""The band of the arts centre. Each of the six plays the motif in its own way, on five notes that go with each other however
they overlap: a child may start the same player again and again."""
from music import MOTIF, Tune
from orchestra import BASS, GLOCKENSPIEL, PIANO, TRUMPET, VIOLIN, Instrument
from synth import recipe

ELECTRIC_GUITAR = Instrument(30, "E2", "E6", shrill=2200)
HARMONICA = Instrument(23, "C4", "C7", shrill=2500)
SAXOPHONE = Instrument(67, "Ab2", "Eb5", shrill=2500)

CALL = MOTIF + "A5*.5 G5*.5 E5 D5*.5 E5*.5 C5 "


def solo():
    return Tune(120, 4, "C C C", up=-5, swing=.62).in_room(.2)


@recipe("effects/piano_01")
def piano():
    return solo().melody(PIANO, CALL, 1).accompany(PIANO, "0:1 1:5 1.5:chord 2:1 3:5 3.5:chord", .6, "C3", bars=2)


@recipe("effects/violin_01")
def violin():
    return solo().melody(VIOLIN, "G5*2 A5*.5 G5*.5 E5*1 G5*2 E5*.5 D5*.5 C5*1.5", 1, hold=1)


@recipe("effects/electric_guitar_01")
def electric_guitar():
    return solo().melody(ELECTRIC_GUITAR, CALL, 1, up=-12).accompany(ELECTRIC_GUITAR, "0:1 0.02:5 2:1 2.02:5", .5, "G2", bars=2)


@recipe("effects/drumming_01")
def drums():
    beat = "0:kick 0:hat 1:snare 1:hat 1.5:kick 2:kick 2:hat 3:snare 3:hat 3.5:hat "
    roll = "4:kick 4:hat 5:snare 5.5:snare 6:snare 6.25:snare 6.5:snare 6.75:snare 7:kick 7:cymbal"
    return solo().drums(beat + roll, 1, bars=2)


@recipe("effects/harmonica_01")
def harmonica():
    return solo().melody(HARMONICA, CALL, 1).second(HARMONICA, CALL, .7)


@recipe("effects/saxophone_01")
def saxophone():
    return solo().melody(SAXOPHONE, "C5*.5 D5*.5 G5*1.5 E5*.5 A5*.5 G5*1 A5*.5 G5*.5 E5*.5 D5*.5 C5*1.5", 1, up=-12, hold=1)


@recipe("effects/L6JazzMusic")
def song():
    """One after another joins in. At the end all play the motif, and it gets its seventh note."""
    tune = Tune(132, 4, "C Am F G C Am F G C Am F+G C C C", up=-5, swing=.62)
    tune.melody(PIANO, MOTIF + "A5*.5 G5*.5 E5 D5*.5 E5*.5 C5 ", 1, -.3)
    tune.melody(SAXOPHONE, "F5*.5 A5*.5 C6*1.5 A5*.5 C6*1 B5*.5 A5*.5 G5*1.5 D5*.5 G5*1", 1, .3, bar=2, up=-12)
    tune.melody(VIOLIN, "E5*2 G5*1 C6*1 C6*.5 B5*.5 A5*2 E5*1", 1, -.2, bar=4)
    tune.melody(HARMONICA, "F5*.5 G5*.5 A5 C6 A5 G5*.5 A5*.5 B5 D6 B5", 1, .2, bar=6)
    for player, side, up in (ELECTRIC_GUITAR, -.4, -12), (SAXOPHONE, .4, -12), (VIOLIN, .1, 0), (HARMONICA, -.1, 0):
        tune.melody(player, MOTIF + "E5*.5 G5*.5 A5 C5*.5 E5*.5 A5 F5*.5 A5*.5 G5*.5 B5*.5 D6*.5 B5*.5 C6*1 -*1 C6*.25 C6*.25 "
                            "-*.5 C6*2", .7, side, bar=8, up=up)
    tune.melody(GLOCKENSPIEL, "C6*.25 E6*.25 G6*.25 C7*2", .2, .3, bar=12)
    tune.accompany(BASS, "0:bass 1:3 2:5 3:3", .5, "A1", bars=11)
    tune.accompany(BASS, "0:bass 1.5:bass 2:bass", .5, "A1", bar=11, bars=1)
    tune.accompany(PIANO, "0:chord 1.5:chord 3.5:chord", .4, "G3", -.3, bar=2, bars=10)
    tune.accompany(ELECTRIC_GUITAR, "1:chord 3:chord", .25, "G3", .3, bar=4, bars=4, hold=.3)
    tune.drums("0:ride 1:ride 1.5:ride 2:ride 3:ride 3.5:ride 1:pedal 3:pedal", .2, bars=11)
    tune.drums("0:kick 1:snare 2:kick 2.5:kick 3:snare", .25, bar=4, bars=7)
    tune.drums("0:kick 0:cymbal 1.5:snare 2:kick 2:cymbal", .3, bar=11, bars=1)
    return tune.in_room(.25, 1.6)


@recipe("effects/toot_01")
def toot():
    """Somebody comes out of a trumpet."""
    tune = Tune(150, 4, "C", up=-5).melody(TRUMPET, "G4*.4 C5*1", 1)
    return tune.in_room(.2)
