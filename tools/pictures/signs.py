#!/usr/bin/env python3
"""signs.py OUT: in its effects a skill's picture is the drawing of its icon, two thirds as large and without the ground."""
import re
import sys
from pathlib import Path

ICONS = Path(__file__).parent.parent.parent / "content/pictures/GameplayIcons/skills"
OUT = Path(sys.argv[1]) / "pictures/effects/signs"

OUT.mkdir(parents=True)
for icon in ICONS.glob("*.svg"):
    drawing = icon.read_text()
    number = re.search("SkillIcons/([0-9]+)", drawing)[1]
    drawing = re.sub(r' data-also=[^ \n>]*|<rect [^>]*url\(#g\)[^>]*>| clip-path="url\(#r\)"', "", drawing)
    (OUT / f"{number}.svg").write_text(drawing.replace('svg" width="150" height="150"', 'svg" width="100" height="100" viewBox="0 0 150 150"'))
