"""The stars of the film island's wildlife set. Each says thank you for lunch."""
from effects import rush
from recipes.farm import call
from synth import after, recipe


@recipe("effects/lion_01")
def lion():
    """A yawn that would like to be a roar."""
    return call(1.2, ((0, 95), (.35, 150), (.8, 120), (1.2, 70)),
                (((0, 300), (.4, 780), (1.2, 320)), ((0, 800), (.4, 1250), (1.2, 800))),
                ((0, .1), (.3, 1), (.8, .8), (1.2, 0)), .3, (26, .5))


@recipe("effects/monkey_01")
def monkey():
    """Ooh, ooh, aah, aah!"""
    def shout(pitch, low, high):
        return call(.15, ((0, pitch * .8), (.06, pitch * 1.2), (.15, pitch)), (((0, low * .8), (.06, low)), ((0, high),)),
                    ((0, 0), (.03, 1), (.1, .8), (.15, 0)), .15)
    ooh, aah = shout(420, 480, 1000), shout(640, 950, 1700)
    return after((0, .7 * ooh), (.2, .8 * ooh), (.42, aah), (.6, aah))


@recipe("effects/giraffe_01")
def giraffe():
    """Says nothing. One hears only the leaves."""
    bite = rush(.13, 2600, ((0, 0), (.01, 1), (.05, .35), (.08, .6), (.13, 0)))
    return after(*((.24 * number, loud * bite) for number, loud in enumerate((1, .8, .9, .6))))


@recipe("effects/elephant_01")
def elephant():
    """A trumpet that goes up, and trembles."""
    return call(1.1, ((0, 260), (.12, 470), (.6, 560), (1.1, 400)),
                (((0, 700), (.15, 1150), (1.1, 850)), ((0, 1800), (.2, 2400), (1.1, 1900))),
                ((0, .2), (.08, 1), (.8, .8), (1.1, 0)), .2, (30, .3))
