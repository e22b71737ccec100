"""The tropical island. A parrot repeats every phrase with one wrong note, and the band takes it seriously: it goes where
the wrong note leads. In the last verse the steel drum has learnt the mistake, and the parrot corrects it."""
from music import MOTIF, Tune
from orchestra import (BASS, CLARINET, FLUTE, GUITAR, HORN, KALIMBA, MARIMBA, PIZZICATO, RECORDER, STEEL_DRUM, STRINGS, TIMPANI,
                       VIBRAPHONE)
from synth import recipe

PARROT = MOTIF.replace("A5", "Bb5")
HIGHER = "F5*.5 G5*.5 C6 A5*.5 D6*.5 C6 "
TAIL = "F5*.5 E5*.5 D5 E5*2 "

SONG = MOTIF + TAIL + "-*8 " + HIGHER + "G5*.5 E5*.5 D5 E5*2 -*8 "
ECHO = "-*8 " + PARROT + TAIL + "-*8 " + HIGHER.replace("A5", "Ab5") + "G5*.5 E5*.5 B4 D5*2 "
SONG_CHORDS = "C G+C C7 C7 F C Fm6 G "

SAIL = "E5*1.5 D5*.5 C5 E5 G5*1.5 E5*.5 B4*2 A5*1.5 G5*.5 F5 A5 G5*3 - " \
       "F5*1.5 E5*.5 D5 F5 E5*1.5 D5*.5 C5 E5 D5 F5 A5*.5 G5*.5 F5 G5*3 - "
SAIL_CHORDS = "Am Em F C Dm Am Dm G "

LESSON = PARROT + TAIL + "-*8 " + HIGHER + "E5*.5 G5*.5 A5 G5*2 A5*.5 G5*.5 F5 D5*.5 E5*.5 D5 C5*3 - "
ANSWER = "-*8 " + MOTIF + TAIL
LESSON_CHORDS = "C7 F+C C G+C F C Dm+G C "

REST_CHORDS = "C F Am G C F C G "


@recipe("music/tropical")
def tropical():
    """Four in the afternoon, below big leaves."""
    tune = Tune(104, 4, SONG_CHORDS + SAIL_CHORDS + LESSON_CHORDS + REST_CHORDS, up=-7)
    tune.melody(STEEL_DRUM, SONG, .8, -.2)
    tune.melody(MARIMBA, SONG, .7, -.3)
    tune.melody(RECORDER, ECHO, .9, .4)
    tune.melody(FLUTE, SAIL, .9, .2, bar=8)
    tune.second(CLARINET, SAIL, .55, -.3, bar=8)
    tune.melody(STEEL_DRUM, LESSON, 1, -.2, bar=16)
    tune.second(MARIMBA, LESSON, .5, -.1, bar=16)
    tune.melody(RECORDER, ANSWER, .9, .4, bar=16)
    tune.melody(MARIMBA, "-*8 " + MOTIF + "-*12 " + MOTIF, .7, -.3, bar=24)
    tune.accompany(GUITAR, "0.5:chord 1.5:chord 2:chord 3:chord 3.5:chord", .45, "D3", .25)
    tune.accompany(BASS, "0:bass 1.5:5 3:1", .42, "A1")
    tune.accompany(STRINGS, "0:chord", .22, "A3", -.2, bar=8, bars=8)
    tune.drums("0:shaker .5:shaker 1:shaker 1.5:shaker 2:shaker 2.5:shaker 3:shaker 3.5:shaker", .16, .35)
    tune.drums("0:lowconga 1.5:conga 2:mutedconga 3:conga 3.5:conga", .28, -.3)
    return tune.in_room(.2)


@recipe("music/tropical_indoors")
def indoors():
    """The same island from a hammock: the parrot dozes."""
    tune = Tune(84, 4, SONG_CHORDS + SAIL_CHORDS + REST_CHORDS, up=-7)
    tune.melody(GUITAR, SONG, 1, -.1)
    tune.melody(VIBRAPHONE, ECHO, .55, .4)
    tune.melody(VIBRAPHONE, SAIL, .8, .2, bar=8)
    tune.melody(GUITAR, "-*8 " + MOTIF + "-*12 " + MOTIF, .6, -.1, bar=16)
    tune.accompany(GUITAR, "0:1 1:5 2:8 3:3", .5, "F3", .2)
    tune.accompany(BASS, "0:bass 2.5:5", .4, "A1")
    tune.accompany(STRINGS, "0:chord", .3, "F3", -.2)
    return tune.in_room(.3, 1.8)


ASK = "A4*.5 C5*.5 E5 D5*.5 G5*.5 E5 "


@recipe("music/tropical_puzzle")
def puzzle():
    """The motif in minor asks, and the clock leaves time to think. Once somebody nearly has it."""
    tune = Tune(92, 4, "Am Am C E7 Am Am Dm E7 F G C Am Dm Dm E7 E7 Am Am C E7 Am Dm+E7 Am Am ", up=-7)
    first = ASK + "-*4 " + ASK + "E5*.5 D5*.5 B4 G#4*2 " + ASK + "-*4 "
    tune.melody(PIZZICATO, first + "F5*.5 E5*.5 D5 A4*2 B4*3 - ", 1, -.1)
    tune.melody(KALIMBA, "-*8 " + MOTIF + "E5*3 - D5*.5 F5*.5 A5 F5*2 -*4 B4*.5 D5*.5 E5 B4*2", .8, .3, bar=8)
    tune.melody(PIZZICATO, first[:-4] + "F5*.5 E5*.5 D5 B4*.5 G#4*.5 B4 A4*3 - ", 1, -.1, bar=16)
    tune.accompany(MARIMBA, "1:chord 2.5:chord", .3, "F3", .25)
    tune.accompany(BASS, "0:bass 3:5", .4, "A1")
    tune.accompany(STRINGS, "0:chord", .2, "C3", -.2, bar=8, bars=8)
    tune.drums("0:lowblock 1:block 2:lowblock 3:block", .12, .3)
    return tune.in_room(.3, 1.8)


def in_minor(notes):
    return notes.replace("E5", "Eb5").replace("A5", "Bb5")


@recipe("music/tropical_storm")
def storm():
    """The weather station: the verse under black clouds, which the timpani find exciting."""
    verse = in_minor(SONG)
    clouds = "Ab5*1.5 G5*.5 F5 Ab5 G5*3 - F5*1.5 Eb5*.5 D5 F5 Eb5*3 - " \
             "Ab5*1.5 Bb5*.5 C6 Ab5 G5*1.5 F5*.5 Eb5 G5 F5*1.5 D5*.5 B4 D5 G5*3 - "
    song_chords = "Cm G+Cm Cm G+Cm Fm G+Cm Fm6 G "
    tune = Tune(112, 4, song_chords + "Fm Cm G7 Cm Fm Cm G7 G " + song_chords + "Cm Fm Cm G Cm Fm G G ", up=-7)
    tune.melody(STEEL_DRUM, verse, .7, -.2)
    tune.melody(MARIMBA, verse, .7, -.3)
    tune.melody(RECORDER, "-*8 " + in_minor(MOTIF + TAIL), .7, .4)
    tune.melody(CLARINET, clouds, 1, .2, bar=8)
    tune.second(HORN, clouds, .5, -.3, bar=8)
    tune.melody(FLUTE, verse, .9, .2, bar=16)
    tune.second(MARIMBA, verse, .5, -.3, bar=16)
    tune.melody(MARIMBA, "-*8 " + in_minor(MOTIF) + "-*12 ", .6, -.3, bar=24)
    tune.accompany(PIZZICATO, "0:1 .5:5 1:8 1.5:5 2:3 2.5:5 3:8 3.5:5", .4, "D3", .25)
    tune.accompany(TIMPANI, "0:bass 2.5:5 3:bass", .4, "E2")
    tune.accompany(STRINGS, "0:chord", .25, "A3", -.2)
    tune.drums("0:shaker .5:shaker 1:shaker 1.5:shaker 2:shaker 2.5:shaker 3:shaker 3.5:shaker", .14, .35)
    return tune.in_room(.25)
