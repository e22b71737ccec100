"""The ice island. A penguin looks for the South Pole at the North Pole, so its motif stands on its head. At the end it meets
another one, who has the motif the right way up: both fit together."""
from music import MOTIF, Tune
from orchestra import (ACCORDION, BASS, BASSOON, BRUSHES, CELESTA, CLARINET, FLUTE, GUITAR, HARP, HORN, PIZZICATO,
                       STRINGS)
from synth import recipe

SOUTH = "E5*.5 D5*.5 A4*2 C5*.5 G4*.5 A4*2 "
NORTH = "C5*.5 D5*.5 G5*2 E5*.5 A5*.5 G5*2 "
SKATING = SOUTH + "G4 C5 E5 D5*3 " + SOUTH + "F5 E5 D5 G5*3 " \
          "A5*.5 G5*.5 D5*2 F5*.5 C5*.5 D5*2 E5 G5 C6 A5*3 A5 G5 F5 D5 E5 F5 E5 D5*2 C5*3 "
SKATING_CHORDS = "Am F C G Am F Dm G Dm Dm C Am F G C C "
IS_THIS_IT = "D4 F4 A4 B4*2 - -*6 D4 F4 A4 B4*2 - "
NO = "-*7 E5 C5 A4*2 - -*7 E5 C5 A4*2 - "
LOOKING = "A4 C5 F5 D5*2 B4 G4 B4 E5 C5*2 A4 F4 A4 D5 B4*2 G4 C5*3 D5*2 - "


@recipe("music/ice")
def ice():
    """Skating on a pink morning."""
    tune = Tune(120, 3, SKATING_CHORDS + "Dm G C Am Dm E Am Am F G Em Am Dm G C G "
                "C6 C6 Dm G C6 C6 G C Am F C G Am F Dm G ", up=-4)
    tune.melody(CELESTA, SKATING, .8, -.2)
    tune.melody(HARP, SKATING, .7, -.1)
    tune.second(CLARINET, SKATING, .4, .3)
    tune.melody(BASSOON, IS_THIS_IT, 1, -.3, bar=16, up=-12, hold=.6)
    tune.melody(CLARINET, NO, .8, .3, bar=16)
    tune.melody(FLUTE, LOOKING, .8, .1, bar=24)
    tune.second(CLARINET, LOOKING, .5, -.2, bar=24)
    tune.melody(FLUTE, NORTH + "F5 E5 D5 G5*3 " + NORTH + "F5 D5 B4 C5*3 ", .9, .3, bar=32)
    tune.melody(BASSOON, SOUTH + "D5 C5 A4 B4*3 " + SOUTH + "D5 B4 G4 E4*3 ", .8, -.3, bar=32, up=-12)
    tune.accompany(HARP, "0:1 .5:3 1:5 1.5:8 2:5 2.5:3", .5, "Ab3", .2, bar=32)
    tune.accompany(PIZZICATO, "0:bass", .5, "C2")
    tune.accompany(PIZZICATO, "1:chord 2:chord", .35, "Eb3", .2, bars=32)
    tune.accompany(STRINGS, "0:chord", .25, "Eb3", -.2)
    tune.drums("0:jingle 3:jingle 4:mutedtriangle 5:mutedtriangle", .08, .4)
    return tune.in_room(.3, 2)


@recipe("music/ice_indoors")
def indoors():
    """A stove as big as a car, and socks that dry."""
    tune = Tune(100, 3, SKATING_CHORDS * 2 + "C C Am Am F F G G ", up=-4)
    tune.melody(GUITAR, SKATING, 1, -.2)
    tune.melody(ACCORDION, SKATING, .9, .2, bar=16)
    tune.second(BASSOON, SKATING, .5, -.3, bar=16, up=-12)
    tune.melody(CELESTA, NORTH + "-*6 " + NORTH, .6, .3, bar=32)
    tune.accompany(GUITAR, "0:1 1:chord 2:chord", .45, "Eb3", .25)
    tune.accompany(BASS, "0:bass", .4, "A1")
    tune.accompany(STRINGS, "0:chord", .3, "Eb3", -.2, bar=16)
    return tune.in_room(.22)


@recipe("music/ice_puzzle")
def puzzle():
    """The laboratory and the caves: the penguin thinks aloud, and the clock leaves him time."""
    ask = "A4*.5 C5*.5 E5 D5*.5 G5*.5 E5 "
    thinks = ask + "-*4 F5*.5 E5*.5 D5 A4*2 B4*3 - " + ask + "-*4 F5*.5 E5*.5 D5 A4*2 C5*.5 B4*.5 A4*2 - "
    nearly = "-*8 " + MOTIF + "E5*3 - D5*.5 F5*.5 A5 F5*2 -*4 B4*.5 D5*.5 E5 B4*2 -*4 "
    song_chords = "Am F Dm E7 Am F Dm Am "
    tune = Tune(88, 4, song_chords + "F G C Am Dm Dm E7 E7 " + song_chords, up=-4)
    tune.melody(BASSOON, thinks, 1, -.2, up=-12, hold=.7)
    tune.melody(CELESTA, nearly, .8, .3, bar=8)
    tune.melody(PIZZICATO, thinks, 1, -.1, bar=16)
    tune.accompany(HARP, "0.5:chord 2.5:chord", .4, "Eb3", .25)
    tune.accompany(PIZZICATO, "0:bass 3:5", .45, "C2")
    tune.accompany(STRINGS, "0:chord", .22, "Eb3", -.2, bar=8, bars=8)
    tune.drums("0:lowblock 1:block 2:lowblock 3:block", .12, .3)
    return tune.in_room(.35, 2.2)


@recipe("music/ice_party")
def party():
    """Both penguins dance, and there are four beats in a bar."""
    south = "E5*.5 D5*.5 A4 C5*.5 G4*.5 A4 "
    verse = south + "A4*.5 C5*.5 F5 C5*2 " + MOTIF + "D5*.5 B4*.5 D5 G5*2 " \
        + south + "A4*.5 C5*.5 F5 A5*2 F5*.5 E5*.5 D5 B4*.5 D5*.5 G5 C5*3 - "
    middle = "A5*1.5 C6*.5 A5 F5 G5*1.5 B5*.5 G5 D5 E5*1.5 G5*.5 B5 G5 A5*3 - " \
             "A5*1.5 C6*.5 A5 F5 G5 F5 D5 B4 " + MOTIF + "C6*3 - "
    song_chords = "Am F C G Am F Dm+G C "
    tune = Tune(116, 4, song_chords + "F G Em Am F G C C " + song_chords + "C C F F Am Am G G ", up=-4)
    tune.melody(CLARINET, verse, .9, -.2)
    tune.melody(ACCORDION, verse, .6, .2)
    tune.melody(FLUTE, middle, .9, .2, bar=8)
    tune.second(CLARINET, middle, .5, -.3, bar=8)
    tune.melody(ACCORDION, verse, 1, .2, bar=16)
    tune.second(BASSOON, verse, .5, -.3, bar=16, up=-12)
    tune.melody(CELESTA, MOTIF + "-*12 " + "-*8 " + MOTIF.replace("C5", "A4"), .6, .3, bar=24)
    tune.accompany(GUITAR, "1:chord 3:chord 3.5:chord", .45, "Eb3", .25)
    tune.accompany(BASS, "0:bass 2:5 3:1", .45, "A1")
    tune.drums("0:kick 1:snare 2:kick 2.5:kick 3:snare", .2, kit=BRUSHES)
    tune.drums("0:jingle 1:jingle 2:jingle 3:jingle", .08, .4)
    return tune.in_room(.2)


@recipe("music/ice_sunrise")
def sunrise():
    """The sun comes up after a long night, and the motif stands upright."""
    song = MOTIF + "A5*2 E5*2 F5*.5 G5*.5 C6 A5*2 G5*4 B4*.5 D5*.5 G5 E5*2 A5*2 C6*2 A5*2 F5*2 D5*4 "
    tune = Tune(66, 4, "C Am F C Em F Dm G " * 2, up=-4)
    tune.melody(HORN, song, 1, -.2, up=-12)
    tune.melody(FLUTE, song, 1, .2, bar=8)
    tune.second(CLARINET, song, .5, -.3, bar=8)
    tune.accompany(HARP, "0:1 .5:5 1:8 1.5:3 2:5 2.5:8 3:5 3.5:3", .45, "Eb3", .25)
    tune.accompany(STRINGS, "0:chord", .45, "Eb3", -.2)
    tune.accompany(PIZZICATO, "0:bass", .35, "C2", bar=8)
    return tune.in_room(.4, 2.6)
