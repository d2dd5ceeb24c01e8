from creature import Creature
from pieces import *


# Its head is a lock, and the lock is open.
def shackle():
    return part("Crest", 430, 230, "Head",
        area("c10",
            "478,260! 478,130 436,40 330,4 224,40 182,130 182,176! 232,176! 232,136 262,78 330,54 398,78 428,136 428,260!",
            shade=18, gloss="206,110 232,60 290,30 250,70 222,120"))


def hole(x, y, size=1):
    return mark("c7", put("-13,0 -17,-18 0,-34 17,-18 13,0! 20,44! -20,44!", x, y, size))


# As large as its head: the ring lies about x, y, the bit above it.
def key(x, y, turn):
    def at(shape):
        return put(shape, x, y, 1, 1, turn)

    return (area("c10", at("-15,-40! -15,-236! 70,-236! 70,-204! 48,-204! 48,-188! 70,-188! 70,-156! 15,-156! 15,-40!"), shade=10)
        + area("c10", Holed(disc(x, y, 66), [disc(x, y, -30, 30)]), shade=14))


def tail():
    return part("Tail", 390, 640, "Body",
        area("c9", "350,620 420,620 470,650 520,640 540,600! 580,610 580,670 520,710 430,710 350,690", shade=14), key(580, 560, 12))


def view(behind):
    mood = dict(slant=.1, open=.8, iris="#e04ab0", dark="#2a1040", glint="#ffd0f4", brow=.8)
    return [
        [] if behind else tail(),
        part("Body", 330, 640, "Figure",
            area("c9", "236,470 330,440 424,470 446,560 430,640 400,700 340,730 280,700! 300,680 250,650 220,560",
                "" if behind else hole(330, 566, 1.3), shade=26)),
        shackle(),
        part("Head", 330, 470, "Body",
            area("c9", "166,340 176,236 230,208 330,200 430,208 484,236 494,340 480,440 430,470 330,478 230,470 180,440",
                mark("c2", "180,360 230,304 330,314 430,304 480,360 440,490 220,490") if not behind else hole(330, 320, 2),
                shade=28, gloss="192,320 198,254 240,230 224,270 216,322")),
        [eye(184, 350, 17, 36, **mood), part("Mouth", 200, 420, "Head", line(6, "186,420 204,426 222,420"))] if behind else [
            mouths(296, 422, 32, fang=True, side=18), eyes([(248, 354, 33, 38), (380, 352, 37, 41)], **mood)],
        part("ArmRight", 430, 520, "Body", area("c9", "420,494 480,470 520,490 506,530 430,550", shade=10)),
        part("ArmLeft", 230, 520, "Body", area("c9", "240,494 180,480 140,510 160,546 230,550", shade=10)),
        tail() if behind else [],
    ]


creature = Creature(name="Mindle", note="a lock that opened itself; the key it keeps anyway.",
    colors=dict(c9=("#c04a9a", "#f4a0dc"), c2="#ffe0f4", c3="#5a2f8a", c7="#2f1450", c10=("#f0a82a", "#ffe27a")), density=450,
    feet=(330, 770), head=dict(small=dict(Crest=.8)), view=view)
