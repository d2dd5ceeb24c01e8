from creature import Creature
from pieces import *


# Spread out, the wings are a face: two eyes above, a row of teeth below, the moth itself is its nose.
def wing(name, x, flip):
    return part(name, x, 400, "Body",
        area("c3",
            put("0,40 120,60 240,110 300,190! 250,190 262,260! 206,222 190,300! 146,240 110,310! 84,240 40,280! 20,180", x, 400,
                flip, 1),
            mark("c1",
                put("30,110! 70,190! 90,120! 126,210! 146,130! 186,200! 200,140! 236,176! 240,130! 130,84!", x, 400, flip, 1)),
            shade=18),
        area("c9",
            put("0,50 20,-100 110,-240 200,-330 320,-380! 310,-310 372,-290! 330,-220 380,-160! 326,-120 350,-30! 270,20 120,70",
                x, 400, flip, 1),
            mark("c3", put("250,-420! 420,-400! 420,0! 340,-30! 310,-120 290,-220 300,-300", x, 400, flip, 1))
            + mark("c10", put("60,-60! 90,-170 190,-220 270,-150! 240,-60 150,-20", x, 400, flip, 1))
            + mark("c7", put("150,-50 130,-120 170,-190 200,-120 190,-50", x, 400, flip, 1))
            + mark("#fff", disc(x + flip * 152, 400 - 140, 11)), shade=24),
        line(9, put("44,-110! 120,-190! 290,-180!", x, 400, flip, 1)), line(5, put("20,20 100,10 240,-20", x, 400, flip, 1)))


def feeler(x, flip):
    return area("c2",
        put("0,10! 0,-60 40,-130 110,-160! 96,-130! 122,-120! 86,-100! 100,-80! 64,-76! 70,-50! 36,-48! 24,10!", x, 190, flip, 1),
        shade=6, w=7)


def view(behind):
    wings = [wing("WingRight", 376, 1), wing("WingLeft", 284, -1)]
    mood = dict(slant=.34, open=.8, iris="#f04a5a", dark="#1c0c20", glint="#ffc0c0", brow=0)
    return [
        wings if not behind else [],
        part("Tail", 330, 560, "Body",
            area("c2", "276,490 330,470 384,490 392,580 360,690 330,760! 300,690 268,580",
                mark("c3", "230,540! 330,560 430,540! 430,570! 330,590 230,570!",
                    "240,610! 330,626 420,610! 420,640! 330,656 240,640!", "260,680! 330,690 400,680! 400,706! 330,716 260,706!"),
                shade=20)),
        part("ArmRight", 390, 470, "Body", line(14, "380,470 430,500 420,550")),
        part("ArmLeft", 270, 470, "Body", line(14, "280,470 230,500 240,550")),
        part("Body", 330, 520, "Figure", area("c1", cloud(330, 440, 112, 84, 11, 0, .78), shade=20)),
        wings if behind else [],
        part("EarRight", 376, 200, "Head", feeler(372, 1)),
        part("EarLeft", 284, 200, "Head", feeler(288, -1)),
        part("Head", 330, 410, "Body",
            area("c2", "220,320 226,240 330,186 434,240 440,320 400,390 330,420 260,390",
                mark("c3", "290,170! 370,170! 354,240 330,276! 306,240"), shade=24,
                gloss="240,280 252,242 286,214 268,246 256,286")),
        [eye(232, 318, 16, 36, **mood), part("Mouth", 244, 370, "Head", line(6, "236,372 252,376 266,370"))] if behind else [*mouths(312,
                374, 32, fang=True), eyes([(272, 312, 29, 36), (374, 310, 33, 39)], **mood)],
    ]


creature = Creature(name="Dreadwing", note="Gloomoth grown; spread out, its wings are what you forgot to fear.",
    colors=dict(c9=("#4a2f7a", "#8a5fc8"), c1="#f4ecff", c2="#a894c8", c3="#2a1a48", c7="#160c22", c10=("#f0603a", "#ffd04a")),
    density=400, feet=(330, 800), head=dict(small=dict(EarLeft=.8, EarRight=.8)), view=view)
