"""The animals of the farm, and what washes them."""
import numpy as np
from effects import WOOD, bubble, meow, rush
from synth import after, chance, curve, recipe, sine, soft, struck, times, voice


def call(seconds, pitch, mouth, loudness, breath=0.0, trembling=(0, 0)):
    """What a throat says: `pitch` and `loudness` over time, the first two places of its `mouth`, and how fast and how much
    it trembles."""
    t = times(seconds)
    speed, depth = trembling
    tremble = np.sin(2 * np.pi * speed * t)
    formants = [(curve(t, *place), width, loud) for place, width, loud in zip(mouth, (260, 420), (1, .6))]
    sound = voice(curve(t, *pitch) * (1 + .08 * depth * tremble), formants, t, breath)
    return soft(sound / np.abs(sound).max() * curve(t, *loudness) * (1 + depth * tremble) / (1 + depth), .02, .06)


@recipe("effects/cow_01")
def cow():
    """The mouth opens slowly, and closes again."""
    return call(1.5, ((0, 118), (.5, 150), (1.1, 138), (1.5, 100)),
                (((0, 240), (.5, 520), (1.5, 280)), ((0, 700), (.5, 1000), (1.5, 750))),
                ((0, .2), (.35, 1), (1.1, .9), (1.5, 0)), .04)


@recipe("effects/sheep_01", 235, .9)
@recipe("effects/goat_01", 340, .7)
def bleat(pitch, seconds):
    return call(seconds, ((0, pitch * .95), (.15, pitch * 1.08), (seconds, pitch * .85)),
                (((0, 500), (.1, 780), (seconds, 700)), ((0, 1500), (.1, 1900), (seconds, 1750))),
                ((0, .3), (.08, 1), (seconds * .8, .8), (seconds, 0)), .08, (8.5, .55))


@recipe("effects/horse_01")
def horse():
    """A neigh that comes down in waves, and a snort."""
    neigh = call(1.25, ((0, 620), (.12, 980), (.5, 820), (1.25, 380)),
                 (((0, 900), (.2, 1300), (1.25, 700)), ((0, 2200), (.3, 2500), (1.25, 1600))),
                 ((0, .3), (.1, 1), (.9, .7), (1.25, 0)), .2, (11, .4))
    return after((0, neigh), (1.3, .35 * rush(.35, 700, ((0, 0), (.05, 1), (.35, 0)))))


@recipe("effects/dog_01")
def dog():
    woof = call(.2, ((0, 330), (.05, 420), (.2, 230)), (((0, 500), (.06, 900), (.2, 450)), ((0, 1100), (.06, 1500), (.2, 1000))),
                ((0, .3), (.03, 1), (.12, .7), (.2, 0)), .15)
    return after((0, woof), (.32, .9 * woof))


@recipe("effects/duck_01")
def duck():
    quack = call(.17, ((0, 230), (.05, 260), (.17, 200)), (((0, 900), (.17, 1000)), ((0, 1700), (.17, 1500))),
                 ((0, 0), (.03, 1), (.17, 0)), .1)
    return after((0, quack), (.24, .9 * quack), (.46, .7 * quack))


@recipe("effects/chicken_01")
def chicken():
    """It clucks, and is proud of something."""
    def cluck(seconds, pitch):
        return call(seconds, ((0, pitch), (seconds * .4, pitch * 1.3), (seconds, pitch * .9)),
                    (((0, 800), (seconds, 1100)), ((0, 1900), (seconds, 2300))), ((0, 0), (.02, 1), (seconds, 0)), .1)
    return after((0, cluck(.09, 420)), (.2, cluck(.09, 440)), (.38, cluck(.08, 430)), (.55, cluck(.42, 560)))


recipe("effects/cat_01")(meow)


@recipe("effects/washer_01")
def washer():
    """Brushes that turn, water, and bubbles."""
    brushes = sum(rush(2.2, middle, ((0, 0), (.3, 1), (1.8, 1), (2.2, 0))) for middle in (900, 2400))
    t = times(2.2)
    foam = ((at, .3 * bubble(chance.uniform(300, 900))) for at in chance.uniform(.2, 2, 24))
    motor = soft(sine(curve(t, (0, 60), (.4, 95), (1.8, 95), (2.2, 60)), t), .2, .3)
    return after((0, struck(300, WOOD, .15)), (0, brushes * (1 + .6 * np.sin(2 * np.pi * 5 * t))), (0, .5 * motor), *foam)
