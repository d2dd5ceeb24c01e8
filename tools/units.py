"""Runs a clang tool on the code that build/dev compiles, as batches join it: headers are read once for some 25 files."""
import json
import os
import re
import subprocess
from concurrent.futures import ThreadPoolExecutor

ROOT = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
# Our own headers, precompiled, would hide what is missing. All flags of optimization share one file.
STANDARD = ["-w", "-include-pch", "Standard.pch", "-Xclang", "-fno-validate-pch"]


def units_with(word):
    """Those whose sources hold the word, and for each header with it at least one that includes it. All, if it is empty."""
    units = [entry["file"] for entry in json.load(open(f"{ROOT}/build/dev/compile_commands.json"))]
    texts = {}  # of all sources of a unit
    for unit in units:
        own = open(unit).read()
        texts[unit] = own + "".join(open(f"{ROOT}/{source}").read() for source in re.findall(r'#include "(.+?\.cpp)"', own))
    chosen = {unit for unit, text in texts.items() if word in text}
    headers = run(["git", "-C", ROOT, "grep", "-l", "-e", word, "--", "*.h"]).split()
    for header in headers:
        users = [unit for unit, text in texts.items() if f'"{header}"' in text]
        if users and not chosen.intersection(users):
            chosen.add(users[0])
    return chosen


def run_on_units(command, word=""):
    """The output of each run on a unit that the word concerns, errors included."""
    options = ["-p", f"{ROOT}/build/dev"] + [f"--extra-arg={option}" for option in STANDARD]
    with ThreadPoolExecutor(os.cpu_count()) as pool:
        return list(pool.map(lambda unit: run(command + options + [unit]), units_with(word)))


def run(command):
    return subprocess.run(command, stdout=subprocess.PIPE, stderr=subprocess.STDOUT, text=True).stdout
