"""Turns text into speech with the neural voice model."""
import base64
import json
import re
import subprocess
from functools import lru_cache
from pathlib import Path

import numpy as np

RATE = 24000
SPEED = 0.92  # A little slower than natural, for learners. Vowels break below 0.85.
ACCENTS = {"en": "en-us", "br": "en-gb"}
LEAD = "And now, the next word..."
PAUSE_MARKS = ';:,.!?"()…—'

# The model has letters of its own for some sounds. espeak-ng joins the two halves of a diphthong with U+200D.
LETTERS = [(r"ʔˌ?n̩", "tn"), ("e\u200d?ə", "ɛː"), ("a\u200dɪ", "I"), ("a\u200dʊ", "W"), ("e\u200dɪ", "A"), ("ɔ\u200dɪ", "Y"),
           ("o\u200dʊ", "O"), ("ə\u200dʊ", "Q"), ("d\u200dʒ", "ʤ"), ("t\u200dʃ", "ʧ"), ("ə\u200dl", "ᵊl"), ("o", "ɔ"),
           ("ɚ", "əɹ"), ("[rʁ]", "ɹ"), ("x", "k"), ("ɐ", "ə"), ("ʔ", "t"), (r"(\S)\u0329", r"ᵊ\1"), ("[\u200d\u0303ʲ]", "")]
ACCENT_LETTERS = {"en": [("ɜː(?!ɹ)", "ɜɹ"), ("ɪə", "iə"), ("ː", "")], "br": [("iə", "ɪə")]}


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
            command = ["espeak-ng", "-q", "--ipa=3", "-v", ACCENTS[language], "--", part.strip()]
            sounds = " ".join(subprocess.run(command, check=True, capture_output=True, text=True).stdout.split())
            for pattern, letter in LETTERS + ACCENT_LETTERS[language]:
                sounds = re.sub(pattern, letter, sounds)
            parts.append(sounds)
    return "".join(parts).strip()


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


class Voices:
    """One running model. A voice is a file in the model's folder "voices"."""

    def __init__(self, folder):
        self.folder = Path(folder)
        self.tokens = json.loads((self.folder / "tokens.json").read_text())
        self.model = subprocess.Popen(["node", Path(__file__).parent / "model.mjs", self.folder / "model.onnx"],
                                      stdin=subprocess.PIPE, stdout=subprocess.PIPE, text=True)
        self.styles, self.lead_ends = {}, {}

    def close(self):
        self.model.stdin.close()
        self.model.wait()

    def style(self, voice, length):
        if voice not in self.styles:
            self.styles[voice] = np.fromfile(self.folder / "voices" / f"{voice}.bin", np.float32).reshape(-1, 256)
        return self.styles[voice][min(length, len(self.styles[voice]) - 1)]

    def say(self, voice, text, language):
        """Returns the samples of a sentence."""
        sounds = phonetic(text, language)
        if unknown := set(sounds) - set(self.tokens):
            raise ValueError(f"cannot speak {' '.join(sorted(unknown))} in: {text}")
        tokens = [self.tokens[sound] for sound in sounds]
        order = {"tokens": [0, *tokens, 0], "style": self.style(voice, len(tokens)).tolist(), "speed": SPEED}
        print(json.dumps(order), file=self.model.stdin, flush=True)
        answer = self.model.stdout.readline()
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
