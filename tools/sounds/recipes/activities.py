"""The learning games. A mistake sounds soft and a little funny, never harsh."""
from effects import CHIME, WOOD, bubble, notes, rush, sweep
from synth import after, chance, curve, recipe, sine, soft, struck, times, voice


@recipe("effects/activity_right")
def right():
    return notes(CHIME, (1047, 1568), .08, .45)


@recipe("effects/activity_wrong")
def wrong():
    return after((0, soft(sweep(330, 290, .14, 6))), (.15, soft(sweep(262, 200, .26, 7))))


@recipe("effects/activity_passed")
def passed():
    fanfare = notes(CHIME, (523, 659, 784, 1047, 784), .13, .7)
    return after((0, fanfare), (.68, .6 * notes(CHIME, (523, 784, 1047, 1319), .015, 1.4)))


@recipe("effects/activity_failed")
def failed():
    """It falls, and then rises like a question: once more?"""
    return notes(CHIME, (659, 587, 523, 587), .22, .8)


@recipe("effects/activity_tick")
def tick():
    return struck(1200, WOOD, .08)


@recipe("effects/activity_flip")
def flip():
    return after((0, rush(.12, 3000, ((0, 0), (.05, 1), (.12, 0)))), (.1, .4 * struck(640, WOOD, .1)))


@recipe("effects/activity_quack")
def quack():
    t = times(.17)
    beak = [(curve(t, (0, 700), (.05, 1150), (.17, 900)), 260, 1), (2300 + 0 * t, 400, .7)]
    call = soft(voice(curve(t, (0, 300), (.17, 230)), beak, t), .01, .04)
    return after((.15, call), (.37, .8 * call))


@recipe("effects/activity_pop")
def pop():
    return after((0, bubble(520)), (.04, .4 * bubble(800)))


@recipe("effects/activity_creak")
def creak():
    return after(*((i * .022 - i * i * .0003, struck(300 + 9 * i, WOOD, .05)) for i in range(20)))


@recipe("effects/activity_splash")
def splash():
    drops = ((chance.uniform(.2, .9), .3 * bubble(chance.uniform(300, 700))) for _ in range(8))
    return after((0, rush(.9, 1500, ((0, 0), (.04, 1), (.3, .4), (.9, 0)))), (0, sweep(220, 70, .2, 12)), *drops)


@recipe("effects/activity_beep", 523, .2)
@recipe("effects/activity_go", 1047, .5)
def signal(frequency, seconds):
    t = times(seconds)
    return soft(sine(frequency, t) + .2 * sine(2 * frequency, t), .005, .08)


@recipe("effects/activity_swerve")
def swerve():
    return rush(.25, 1400, ((0, 0), (.1, 1), (.25, 0)))


@recipe("effects/activity_boost")
def boost():
    t = times(.7)
    pitch = curve(t, (0, 90), (.5, 230), (.7, 240))
    engine = sum(sine(pitch * k, t) / k for k in range(1, 7)) * curve(t, (0, .4), (.2, .5), (.7, 0))
    return after((0, soft(engine)), (0, .5 * right()))


@recipe("effects/activity_skid")
def skid():
    t = times(.45)
    squeal = sine(curve(t, (0, 900), (.45, 620)) + 40 * sine(34, t), t) * curve(t, (0, .3), (.45, 0))
    return after((0, soft(squeal)), (.2, wrong()))
