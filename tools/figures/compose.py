#!/usr/bin/env python3
"""compose.py: puts the meshes of the trainers together from tools/figures/pieces. `@name key=value` stands for that piece,
at the present depth, with its $key replaced; `$key|standard` where a value may be missing."""
import pathlib, re
home = pathlib.Path(__file__).parent
out = home.parent.parent / "content/figures"

def piece(name, values, indent):
    name = re.sub(r"\$(\w+)", lambda m: values[m[1]], name)
    lines = []
    if indent and (home / "pieces" / f"{name}.piece").read_text().startswith("form"): lines.append(indent + "visual")
    for line in (home / "pieces" / f"{name}.piece").read_text().splitlines():
        line = re.sub(r"\$(\w+)(?:\|([^\s\]]+))?", lambda m: values.get(m[1], m[2] or "$" + m[1]), line)
        if not line.strip(): continue
        body = line.strip()
        depth = indent + line[: len(line) - len(line.lstrip())]
        if body.startswith("@"):
            words = body[1:].split()
            lines += piece(words[0], dict(values) | dict(w.split("=", 1) for w in words[1:]), depth)
        else:
            lines.append(depth + line.strip())
    return lines

for file in (home / "pieces").glob("Trainer*.piece"):
    (out / f"{file.stem}.mesh").write_text("\n".join(piece(file.stem, {}, "")) + "\n")
