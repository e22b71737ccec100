"""Sounds out of sines and noise. A sound is an array of samples at RATE; its loudest may be any size."""
import numpy as np

RATE = 44100
chance = np.random.default_rng(6)


recipes = {}


def recipe(name, *arguments):
    """Registers a function as the maker of content/sound/<name>.mp3. It is called with `arguments`."""
    def register(function):
        if name in recipes:
            raise ValueError(f"the sound {name} has two recipes")
        recipes[name] = lambda: function(*arguments)
        return function
    return register


def times(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def curve(t, *points):
    """Straight lines through (time, value) points."""
    return np.interp(t, *zip(*points))


def sine(frequency, t):
    """`frequency` may change over time."""
    return np.sin(2 * np.pi * np.cumsum(frequency * np.ones_like(t)) / RATE)


def struck(frequency, partials, seconds=2.0, attack=0.002):
    """What rings and dies away. Each partial: multiple of the frequency, loudness, how fast it dies."""
    t = times(seconds)
    tone = sum(loud * np.exp(-dying * t) * np.sin(2 * np.pi * frequency * multiple * t)
               for multiple, loud, dying in partials if frequency * multiple < 15000)
    return soft(tone, attack, 0.05)


def soft(sound, attack=0.003, release=0.02):
    """Fades in and out, so that no sound begins or ends with a click."""
    ramp = np.ones(len(sound))
    begin, end = int(attack * RATE), int(release * RATE)
    ramp[:begin] = np.sin(np.linspace(0, np.pi / 2, begin)) ** 2
    ramp[len(ramp) - end:] *= np.cos(np.linspace(0, np.pi / 2, end)) ** 2
    return sound * ramp


def filtered(sound, gain):
    """`gain` tells for each frequency how much of it is left. Wraps around: a loop stays one."""
    spectrum = np.fft.rfft(sound, axis=0)
    factors = gain(np.maximum(np.fft.rfftfreq(len(sound), 1 / RATE), 1))
    return np.fft.irfft((spectrum.T * factors).T, len(sound), axis=0)


def band(middle, width=1.0):
    """Passes what lies around `middle`; `width` in octaves."""
    return lambda f: np.exp(-(np.log2(f / middle) / width) ** 2)


def below(limit):
    return lambda f: 1 / (1 + (f / limit) ** 4)


def noise(seconds, gain):
    sound = filtered(chance.standard_normal(int(seconds * RATE)), gain)
    return sound / np.abs(sound).max()


def voice(pitch, formants, t, breath=0.0):
    """A throat: harmonics of `pitch`, loud where a formant is. Each formant: frequency over time, width, loudness."""
    sound = np.zeros_like(t)
    phase = 2 * np.pi * np.cumsum(pitch) / RATE
    for harmonic in range(1, 60):
        frequency = pitch * harmonic
        loud = sum(gain * np.exp(-((frequency - place) / width) ** 2) for place, width, gain in formants)
        sound += np.where(frequency < 12000, loud, 0) * np.sin(phase * harmonic) / harmonic ** 0.5
    return sound + breath * noise(len(t) / RATE, band(2500)) if breath else sound


def after(*parts):
    """Sounds that begin at given seconds, together: after((0, a), (0.2, b))."""
    whole = np.zeros(max(int(at * RATE) + len(sound) for at, sound in parts))
    for at, sound in parts:
        begin = int(at * RATE)
        whole[begin:begin + len(sound)] += sound
    return whole


class Loop:
    """A stereo buffer without an end: what rings beyond it goes on at its beginning."""

    def __init__(self, seconds):
        self.samples = np.zeros((int(round(seconds * RATE)), 2))

    def add(self, at, sound, loud=1.0, pan=0.0):
        places = (int(round(at * RATE)) + np.arange(len(sound))) % len(self.samples)
        sides = np.cos((pan + 1) * np.pi / 4), np.sin((pan + 1) * np.pi / 4)
        np.add.at(self.samples, places, loud * np.outer(sound, sides))

    def in_room(self, wet=0.25, seconds=1.4):
        """Adds the echo of a small hall."""
        t = np.arange(len(self.samples)) / RATE
        echo = chance.standard_normal((len(t), 2)) * np.exp(-t * 6.9 / seconds)[:, None] * (t < seconds)[:, None]
        echo = filtered(echo, lambda f: below(3500)(f) * f / (f + 250))
        echo /= np.sqrt((echo ** 2).sum(axis=0))
        wetness = np.fft.irfft(np.fft.rfft(self.samples, axis=0) * np.fft.rfft(echo, axis=0), len(t), axis=0)
        self.samples += wet * wetness
        return self

    def samples_for_loop(self):
        """Still for an instant at the seam: packing and playing may each bend the outermost samples a little."""
        return self.samples * soft(np.ones(len(self.samples)), .004, .012)[:, None]
