"""Finds what is to be spoken, and by whom."""
import re
import xml.etree.ElementTree as ElementTree
from functools import lru_cache
from pathlib import Path
from typing import NamedTuple

CONTENT = Path(__file__).resolve().parents[2] / "content"
LANGUAGES = ("en", "br")


class Line(NamedTuple):
    language: str
    voice: str
    text: str
    respelling: str = ""

    @property
    def spoken(self):
        text = self.respelling or re.sub(r"<[^>]*>", "", self.text)
        return text if text.endswith((".", "!", "?")) else text + "."


def rows(path, columns):
    """Yields the place and the cells of each row of a table."""
    for number, row in enumerate(path.read_text().splitlines(), 1):
        cells = [cell.strip() for cell in row.split("|")]
        if cells[0] and not cells[0].startswith("#"):
            if len(cells) not in columns:
                raise ValueError(f"{path}:{number}: expected {' or '.join(map(str, columns))} columns")
            yield f"{path}:{number}", cells


@lru_cache(None)
def cast():
    """Returns the model's voice and the shift in pitch, in cents, of each language and voice."""
    voices = {}
    for place, (name, *sources) in rows(CONTENT / "voices.txt", (3,)):
        for language, source in zip(LANGUAGES, sources):
            if not (match := re.fullmatch(r"([\w+]+)(?: +(-?\d+))?", source)):
                raise ValueError(f"{place}: expected a voice and its shift in pitch: {source}")
            voices[language, name] = match[1], int(match[2] or 0)
    return voices


def dialog_lines():
    for path in sorted(CONTENT.glob("data/**/dialog.xml")):
        for speaker in ElementTree.parse(path).getroot():
            for line in speaker.iterfind(".//*[@audioUrl]"):
                text = (line.text or "").strip()
                if not re.search(r"text\d", text):  # The text of a language key stands in a list.
                    voice = line.get("voice", speaker.get("voice", "woman"))
                    yield str(path), line.get("audioUrl"), (voice, text, line.get("respelling", ""))


def listed_lines():
    for path in sorted(CONTENT.glob("speech/*.txt")):
        for place, (name, *line) in rows(path, (3, 4)):
            yield place, name, line


def wanted_files():
    """Returns the line of each sound file."""
    found = [*dialog_lines(), *listed_lines()]
    lines = {name: line for _, name, line in found}
    for place, name, (voice, *_) in found:
        if (LANGUAGES[0], voice) not in cast():
            raise ValueError(f"{place}: no voice is called {voice!r}; {CONTENT / 'voices.txt'} lists them")
        if name.startswith("br:") and name.removeprefix("br:") not in lines:
            raise ValueError(f"{place}: {name} replaces no line")
    return {CONTENT / "sound/speech" / language / name: Line(language, *lines.get(f"{language}:{name}", line))
            for name, line in lines.items() if not name.startswith("br:") for language in LANGUAGES}
