"""Turns text into speech with the neural voice model."""
import base64
import ctypes
import json
import re
import subprocess
import threading
from functools import lru_cache
from pathlib import Path

import numpy as np

espeak = ctypes.CDLL("libespeak-ng.so.1")
espeak.espeak_TextToPhonemes.restype = ctypes.c_char_p
espeak.espeak_TextToPhonemes.argtypes = [ctypes.POINTER(ctypes.c_char_p), ctypes.c_int, ctypes.c_int]
WITHOUT_SOUND, UTF8, IPA_WITH_JOINERS = 1, 1, 0x200D82
espeak.espeak_Initialize(WITHOUT_SOUND, 0, None, 0)
ESPEAK_LOCK = threading.Lock()

RATE = 24000
SPEED = 0.92  # A little slower than natural, for learners. Vowels break below 0.85.
ACCENTS = {"en": b"gmw/en-US", "br": b"gmw/en"}
LEAD = "And now, the next word..."
LONGEST = 509  # Letters, which the voices' tables have room for.
SPEAKABLE = r"[\w\s'’‘\"“”;:,.!?()…–—%&$£+-]"
PAUSE_MARKS = ';:,.!?"()…—'

# The model has letters of its own for some sounds. espeak-ng joins the two halves of a diphthong with U+200D.
LETTERS = [(r"ʔˌ?n̩", "tn"), ("e\u200d?ə", "ɛː"), ("a\u200dɪ", "I"), ("a\u200dʊ", "W"), ("e\u200dɪ", "A"), ("ɔ\u200dɪ", "Y"),
           ("o\u200dʊ", "O"), ("ə\u200dʊ", "Q"), ("d\u200dʒ", "ʤ"), ("t\u200dʃ", "ʧ"), ("ə\u200dl", "ᵊl"), ("o", "ɔ"),
           ("ɚ", "əɹ"), ("[rʁ]", "ɹ"), ("x", "k"), ("ɐ", "ə"), ("ʔ", "t"), (r"(\S)\u0329", r"ᵊ\1"), ("[\u200d\u0303ʲ]", "")]
ACCENT_LETTERS = {"en": [("ɜː(?!ɹ)", "ɜɹ"), ("ɪə", "iə"), ("ː", "")], "br": [("iə", "ɪə")]}


def ipa(text, language):
    """Returns the text in the letters of the International Phonetic Association."""
    rest, clauses = ctypes.c_char_p(text.encode()), []
    with ESPEAK_LOCK:
        espeak.espeak_SetVoiceByName(ACCENTS[language])
        while rest.value is not None:
            clauses.append(espeak.espeak_TextToPhonemes(ctypes.byref(rest), UTF8, IPA_WITH_JOINERS).decode().strip())
    return " ".join(clauses)


@lru_cache(None)
def phonetic(text, language):
    """Returns the text in the model's phonetic letters. What stands between slashes is phonetic already."""
    parts = []
    for part in re.findall(rf"/[^/]+/|[{PAUSE_MARKS}]+|[^/{PAUSE_MARKS}]+", text.replace("’", "'")):
        if part[0] == "/":
            parts.append(part.strip("/"))
        elif part[0] in PAUSE_MARKS:
            parts.append(part + " ")
        elif part.strip():
            sounds = ipa(part.strip(), language)
            for pattern, letter in LETTERS + ACCENT_LETTERS[language]:
                sounds = re.sub(pattern, letter, sounds)
            parts.append(sounds)
    return "".join(parts).strip()


@lru_cache(None)
def letters(folder):
    return json.loads((folder / "tokens.json").read_text())


def token_list(folder, text, language):
    """Returns the text as the model's numbers, or raises ValueError if it has signs that cannot be spoken."""
    written = re.sub(r"/[^/]+/", "", text)
    sounds = phonetic(text, language)
    if unknown := set(re.sub(SPEAKABLE, "", written, flags=re.ASCII)) | set(sounds) - set(letters(folder)):
        raise ValueError(f"cannot speak {' '.join(sorted(unknown))} in: {text}")
    if not set(sounds) - set(PAUSE_MARKS):
        raise ValueError(f"nothing to speak in: {text!r}")
    if len(sounds) > LONGEST:
        raise ValueError(f"too long to be spoken at once: {text}")
    return [letters(folder)[sound] for sound in sounds]


@lru_cache(None)
def styles(folder, voice):
    """Returns what makes up a voice, for each length of a text."""
    parts = [np.fromfile(folder / "voices" / f"{part}.bin", np.float32) for part in voice.split("+")]
    return np.mean(parts, axis=0).reshape(-1, 256)


def pauses(samples):
    """Returns the begin and end of each pause, in samples."""
    step = RATE // 200
    steps = samples[:len(samples) // step * step].reshape(-1, step)
    quiet = np.sqrt((steps ** 2).mean(axis=1)) < 0.006
    edges = np.flatnonzero(np.diff(np.concatenate([[False], quiet, [False]]).astype(int)))
    return edges.reshape(-1, 2) * step


def trimmed(samples):
    """Cuts the silence at both ends. A last "t" is quiet and comes after a short pause, so the limit is low."""
    loud = np.flatnonzero(np.abs(samples) > np.abs(samples).max() / 400)
    samples = samples[max(0, loud[0] - RATE // 50):loud[-1] + RATE // 25].copy()
    fade = np.linspace(0, 1, RATE // 100)
    samples[:len(fade)] *= fade
    samples[-len(fade):] *= fade[::-1]
    return samples


class Model:
    """The voice model, which runs in a process of its own. A voice is a file in the model's folder "voices", or several that
    are mixed: "af_heart+af_sarah"."""

    def __init__(self, folder, packages):
        self.folder = folder
        self.process = subprocess.Popen(["node", Path(__file__).with_name("model.mjs"), packages, folder / "model.onnx"],
                                        stdin=subprocess.PIPE, stdout=subprocess.PIPE, text=True)
        self.lead_ends = {}

    def close(self):
        self.process.stdin.close()
        self.process.wait()

    def say(self, voice, text, language):
        """Returns the samples of a sentence."""
        tokens = token_list(self.folder, text, language)
        order = {"tokens": [0, *tokens, 0], "style": styles(self.folder, voice)[len(tokens)].tolist(), "speed": SPEED}
        print(json.dumps(order), file=self.process.stdin, flush=True)
        answer = self.process.stdout.readline()
        if not answer:
            raise ValueError(f"the voice model ended at: {text}")
        return np.frombuffer(base64.b64decode(answer), np.float32)

    def say_word(self, voice, text, language):
        """Returns the samples of a single word. It is clearer as the end of a sentence, whose begin is cut off."""
        if voice not in self.lead_ends:
            self.lead_ends[voice] = pauses(self.say(voice, LEAD, language))[-1][0]
        samples = self.say(voice, f"{LEAD} {text}", language)
        near = [(end - begin, end) for begin, end in pauses(samples) if abs(begin - self.lead_ends[voice]) < RATE // 5]
        return samples[max(near)[1] - RATE // 50:] if near else self.say(voice, text, language)
