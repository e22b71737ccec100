from music import Tune
from orchestra import PIANO, Instrument
from synth import recipe


def tune():
    return Tune(120, 4, "C F G C ")


@recipe("music/rests")
def rests():
    return tune().melody(PIANO, "- - - - ")  # wrong: this part has no notes


@recipe("music/kazoo")
def kazoo():
    return tune().melody(KAZOO, "C5 ")  # wrong: name 'KAZOO' is not defined


@recipe("music/ufo")
def ufo():
    return tune().melody(Instrument(129, "C2", "C6"), "C5 ")  # wrong: the orchestra has no instrument 129


@recipe("music/gong")
def gong():
    return tune().drums("0:gong")  # wrong: 'gong'


@recipe("music/slow")  # wrong: music/slow lasts 96 s, but may last 79
def slow():
    return Tune(20, 4, "C " * 8)


@recipe("music/new")  # wrong: music/new.mp3 has not been made
def new():
    return tune().melody(PIANO, "C5 ")
