"""Gives every race the colours that its owner can roll. The first palette of a skin is its own look; the others turn it
along the rainbow, each with a few choices for every area, which go well with each other."""
import colorsys

# name: degrees along the rainbow, share of the strength that is left, how much lighter
THEMES = {"mint": (150, 0.85, 0.02), "berry": (300, 0.95, 0), "sky": (200, 0.9, 0.03), "sun": (45, 1, 0.03), "snow": (210, 0.4, 0.36),
          "night": (250, 0.55, -0.16)}


def tuned(color, turn, strength, lighter, least=0):
    """Coats that are nearly white take a little of the colour, too."""
    hue, light, strong = colorsys.rgb_to_hls(*(int(color[i:i + 2], 16) / 255 for i in (1, 3, 5)))
    strong = max(strong, least)
    light = min(0.96, max(0.07, light + lighter * (1 - abs(2 * light - 1))))
    return "#" + "".join(f"{round(part * 255):02x}" for part in colorsys.hls_to_rgb((hue + turn / 360) % 1, light, strong * strength))


def palette(own, name, turn, strength, lighter):
    """The coat and all that glows keep together; markings may also stand against them."""
    def choices(color, area):
        turns = (turn, turn + 25) if area != 2 else (turn, turn + 180, turn + 90)
        return [tuned(color, each, strength, lighter, 0.5 if area > 7 else 0) for each in turns]
    return {"name": name, "colors": [choices(area[0], i) if area else [] for i, area in enumerate(own["colors"])],
            "colors_Top": [choices(area[0], i) if area else [] for i, area in enumerate(own["colors_Top"])]}


def palettes(own):
    return [{"name": "own"} | own] + [palette(own, name, *theme) for name, theme in THEMES.items()]
