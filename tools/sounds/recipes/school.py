"""The pet show and the school."""
import numpy as np
from music import Tune, bass, bells, flute, harp, held, marimba, pitch
from synth import Loop, after, band, curve, noise, recipe, sine, soft, struck, times


def phrase(instrument, notes, beat):
    """Plays notes one beat apart; "C4+E4" sounds together."""
    return after(*[(i * beat, instrument(pitch(note))) for i, notes in enumerate(notes.split()) for note in notes.split("+")])


@recipe("effects/piano")
def piano():
    def key(f):
        return struck(f, [(k * (1 + .0004 * k * k), .8 ** k, 1.8 + .7 * k) for k in range(1, 10)], 1.3)
    return phrase(key, "C4+C3 E4 G4 C5 G4+G3 B4 C5+E4+G4+C3", .2)


@recipe("effects/guitar")
def guitar():
    def strum(notes):
        return phrase(harp, notes, .022)
    g, c, d = strum("G2 B2 D3 G3 B3 G4"), strum("C3 E3 G3 C4 E4"), strum("D3 A3 D4 F#4")
    return soft(after((0, g), (.4, c), (.6, c), (.8, d), (1.2, g))[:len(times(2.4))], release=.4)


@recipe("effects/violin")
def violin():
    bowed = [abs(np.sin(k * .55)) / k ** .8 for k in range(1, 15)]
    notes = [(0, "D5", .3), (.3, "F#5", .3), (.6, "E5", .15), (.75, "G5", .25), (1, "A5", 1)]
    return after(*[(at, held(pitch(note), seconds, bowed, .06, .009)) for at, note, seconds in notes])


@recipe("effects/drum")
def drum():
    t = times(.4)

    def beat(f):
        skin = sine(curve(t, (0, f * 1.7), (.05, f)), t) * np.exp(-t * 13)
        return soft(skin + .5 * noise(.4, band(2500, 1.5)) * np.exp(-t * 26), .001)
    return after(*[(at, beat(f)) for at, f in ((0, 120), (.3, 190), (.45, 190), (.6, 120), (.9, 190), (1, 190), (1.1, 190), (1.2, 100))])


@recipe("effects/cage_door")
def cage_door():
    latch = [(1, 1, 45), (2.76, .6, 60), (5.4, .3, 80)]
    return after((0, struck(900, latch, .15)), (.07, struck(1250, latch, .2)))


@recipe("ambient/school_clock")
def school_clock():
    room = Loop(8)
    for second in range(8):
        room.add(second + .25, struck(1500 if second % 2 else 1200, [(1, 1, 110), (2.3, .4, 160)], .1), .3, -.3)
    return room.in_room(.5)


@recipe("music/pet_show")
def pet_show():
    """A trot round the ring."""
    call = "C5*.5 F5*.5 F5*.5 G5*.5 A5 F5 D5*.5 F5*.5 Bb5 A5*.5 G5*.5 F5 "
    first = call + "A5*.5 G5*.5 F5*.5 A5*.5 C6 A5 G5 E5 C5 - " + call + "G5*.5 A5*.5 G5 E5 C5 F5*2 - - "
    middle = "D5 F5 A5*2 Bb5 A5 F5*2 A5 F5 C5 F5 G5*3 - D5 F5 A5*2 Bb5 D6 Bb5*2 C6 G5 E5 G5 F5*3 -"
    tune = Tune(120, 4, "F Bb F C F Bb C F Dm Bb F C Dm Bb C F")
    tune.melody(marimba, first, .5, -.15).melody(flute, middle, .2, .2, bar=8)
    tune.accompany(bass, "0:1 2:5", .4, 2).accompany(harp, "1:chord 3:chord", .1, 4, .25).shake(.5, .03)
    return tune.in_room()


@recipe("music/school_day")
def school_day():
    """A skipping song in three beats."""
    call = "D5 G5 B5 A5*2 F#5 E5 G5 C6 B5*3 "
    first = call + "C6 B5 A5 B5 G5 D5 E5 A5 G5 F#5*3 "
    second = call + "E5 G5 C6 B5 G5 D5 A5 F#5 D5 G5*3"
    tune = Tune(126, 3, "G D C G Am G Am D G D C G C G D G")
    tune.melody(bells, first, .26, -.2).melody(flute, second, .18, .2, bar=8).melody(marimba, second, .2, -.2, bar=8)
    tune.accompany(bass, "0:1", .4, 2).accompany(harp, "1:chord 2:chord", .09, 3, .25)
    return tune.in_room()
