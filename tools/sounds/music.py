"""The game's tunes. Each is a loop: its last bar leads into its first.

A melody is a line of notes, "E5 G5*.5 -": a beat each, unless told otherwise; "-" is a rest. Chords last a bar, or
a part of it ("F+G").
"""
import numpy as np
from synth import Loop, RATE, band, chance, curve, noise, recipe, sine, soft, struck, times

STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def pitch(name):
    """Of "C4", "F#5", "Bb3"."""
    step = STEPS[name[0]] + name.count("#") - name.count("b")
    return 440 * 2 ** ((step - 9) / 12 + int(name[-1]) - 4)


def chord(name):
    """The root's steps above C, and the three notes: "Dm" is 2 and (2, 5, 9)."""
    root = STEPS[name[0]] + ("#" in name) - ("b" in name)
    return root, (root, root + (3 if name.endswith("m") else 4), root + 7)


# --- instruments: what one note sounds like

def marimba(f, _=0):
    return struck(f, [(1, 1, 5), (3.93, .25, 16), (9.6, .06, 40)], 1.2)


def harp(f, _=0):
    dying = 1.1 + f / 400
    return struck(f, [(k, np.sin(k * .9) ** 2 / k ** 1.2, dying * (.6 + .4 * k)) for k in range(1, 11)], 2.2)


def bells(f, _=0):
    return struck(f, [(1, 1, 2.4), (2, .3, 3.5), (3.01, .16, 6), (5.4, .05, 12)], 2.4)


def bass(f, _=0):
    return struck(f, [(1, 1, 3), (2, .6, 5), (3, .25, 9), (4, .1, 14)], 1.2, .006)


def held(f, seconds, partials, attack, trembling):
    t = times(seconds + .12)
    wave = f * (1 + trembling * np.sin(2 * np.pi * 5.2 * t) * curve(t, (0, 0), (.35, 1)))
    return soft(sum(loud * sine(wave * k, t) for k, loud in enumerate(partials, 1)), attack, .14)


def flute(f, seconds):
    breath = soft(noise(seconds + .12, band(f * 2, .5)), .03, .14)
    return held(f, seconds, (1, .28, .1, .03), .05, .004) + .03 * breath


def strings(f, seconds):
    partials = [1 / k ** 1.3 for k in range(1, 9)]
    return held(f * 1.002, seconds, partials, .18, .004) + held(f * .998, seconds, partials, .2, .005)


# --- playing

class Tune(Loop):
    def __init__(self, speed, beats, chords):
        """`speed`: beats a minute; `beats`: in a bar."""
        self.beat, self.beats, self.chords = 60 / speed, beats, chords.split()
        super().__init__(len(self.chords) * beats * self.beat)

    def melody(self, instrument, notes, loud, pan=0.0, bar=0, up=0):
        at = bar * self.beats
        for note in notes.split():
            name, _, length = note.partition("*")
            length = float(length or 1)
            if name != "-":
                sound = instrument(pitch(name) * 2 ** up, length * self.beat)
                self.add(at * self.beat, sound, loud * chance.uniform(.88, 1), pan)
            at += length
        return self

    def accompany(self, instrument, pattern, loud, octave=4, pan=0.0):
        """`pattern`: what is played when in a bar, "0:1 1:chord 2:5". 1, 3 and 5 are notes of the chord, 8 is 1 again
        above."""
        for bar, names in enumerate(self.chords):
            names = names.split("+")
            for entry in pattern.split():
                at, what = entry.split(":")
                root, notes = chord(names[int(float(at) / self.beats * len(names))])
                places = notes if what == "chord" else [{"1": notes[0], "3": notes[1], "5": notes[2], "8": root + 12}[what]]
                for i, step in enumerate(places):
                    sound = instrument(440 * 2 ** ((step - 9) / 12 + octave - 4), self.beat * self.beats)
                    when = (bar * self.beats + float(at)) * self.beat + i * .014 # strummed
                    self.add(when, sound, loud * chance.uniform(.85, 1), pan)
        return self

    def shake(self, every, loud, pan=.3, middle=7000):
        for i in range(int(len(self.chords) * self.beats / every)):
            grain = soft(noise(.07, band(middle, .6)) * np.exp(-times(.07) * 50), .004, .02)
            self.add(i * every * self.beat, grain, loud * (1 if i % 2 else .55), pan)
        return self


@recipe("music/meadow")
def meadow():
    """The first scene: a morning between the mill and the house."""
    verse = "E5 G5 G5*.5 A5*.5 G5 E5 C5 E5*2 F5 A5 A5*.5 B5*.5 A5 G5*3 - " \
            "E5 G5 C6*1.5 B5*.5 A5 G5 E5*2 F5 E5 D5 E5*.5 D5*.5 "
    middle = "A5*1.5 G5*.5 F5 A5 G5*1.5 F5*.5 E5 G5 F5*1.5 E5*.5 D5 F5 E5 D5 G5*2 "
    below_it = "C5*2 E5*2 C5*4 A4*2 F5*2 D5*4 C5*2 E5*2 C5*4 A4*2 B4*2 G4*4"
    tune = Tune(104, 4, "C Am F G C Am Dm+G C F C Dm G C Am F G C Am F+G C")
    tune.melody(marimba, verse + "C5*3 -", .5, -.15)
    tune.melody(flute, middle, .17, .2, bar=8).melody(marimba, middle, .22, -.2, bar=8)
    tune.melody(marimba, verse + "C5*2 G4*.5 A4*.5 B4", .46, -.15, bar=12)
    tune.melody(bells, verse, .07, .4, bar=12, up=1).melody(flute, below_it, .1, .25, bar=12)
    tune.accompany(harp, "1:chord 2.5:chord 3:chord", .12, 4, .25).accompany(bass, "0:1 2:5", .42, 2)
    return tune.shake(.5, .035).in_room(.22)


@recipe("music/QuorventiaTheme")
def happy():
    """The game's own theme."""
    theme = "G5 E5*.5 G5*.5 C6 G5 A5 F5*.5 A5*.5 C6*2 B5 G5*.5 B5*.5 D6 B5 C6*3 - " \
            "G5 E5*.5 G5*.5 C6 G5 A5 F5*.5 A5*.5 D6*2 C6 B5*.5 A5*.5 G5 B5 C6*2 G5 G5"
    tune = Tune(126, 4, "C F G C C Dm G C").melody(flute, theme, .2, -.1).melody(bells, theme, .16, .3)
    tune.accompany(harp, "1:chord 2:chord 3:chord 3.5:chord", .13, 4, .3).accompany(bass, "0:1 1.5:1 2:5", .42, 2)
    return tune.shake(.5, .05).in_room(.2)


@recipe("music/gq_video_romantic_loop")
def sad():
    """A slow waltz."""
    song = "A5*2 G5 F5*2 C5 D5*2 F5 E5*3 G5*2 F5 E5*2 C5 D5*2 E5 F5*3 A5*2 Bb5 C6*2 A5 G5*2 F5 D5*3 C5*2 F5 E5*2 G5 F5*3 C5*3"
    tune = Tune(92, 3, "F Dm Bb C C Am Bb F F Am Gm Bb F C F F").melody(strings, song, .1, .1, up=-1)
    tune.melody(flute, song, .13, -.2).accompany(harp, "0:1 .5:5 1:8 1.5:5 2:3 2.5:5", .22, 3, -.2)
    return tune.in_room(.4, 2.2)


@recipe("music/Sneaky_Suspense")
def sneaky():
    """Somebody is up to something."""
    steps = "A4*.5 -*.5 C5*.5 -*.5 E5*.5 -*.5 D#5*.5 E5*.5 D5*.5 -*.5 C5*.5 -*.5 B4 - " \
            "A4*.5 -*.5 C5*.5 -*.5 E5*.5 -*.5 G5*.5 F#5*.5 F5 E5*.5 -*.5 E4 -"
    tune = Tune(112, 4, "Am E Am E Am Dm E Am").melody(marimba, steps, .4, -.2).melody(harp, steps, .3, .2, bar=4, up=-1)
    tune.melody(marimba, steps, .3, -.2, bar=4)
    tune.accompany(bass, "0:1 1:3 2:5 3:3", .5, 2).accompany(harp, "1.5:chord 3.5:chord", .07, 4, .3)
    return tune.shake(1, .05, -.3, 2600).in_room(.3)


@recipe("music/poseidon_realm")
def deep():
    """Under water."""
    tune = Tune(66, 4, "D E D Bm G A").accompany(strings, "0:chord", .035, 3)
    tune.accompany(harp, "0:1 .5:3 1:5 1.5:8 2:5 2.5:3 3:5 3.5:3", .26, 4, -.2).accompany(bass, "0:1", .4, 2)
    tune.melody(bells, "F#6*3 E6 G#5*4 A5*2 F#5*2 D6*3 C#6 B5*2 D6*2 C#6*4", .13, .35)
    return tune.in_room(.6, 3)
