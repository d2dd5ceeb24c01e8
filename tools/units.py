"""Runs a clang tool on the code that build/dev compiles, as batches join it: headers are read once for some 25 files."""
import json
import os
import subprocess
from concurrent.futures import ThreadPoolExecutor

ROOT = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
# Precompiled headers of our own would hide what a source has forgotten to include. All optimisation levels share one file.
STANDARD = ["-w", "-include-pch", "Standard.pch", "-Xclang", "-fno-validate-pch"]


def run_on_units(command):
    """The output of each run, errors included."""
    units = {entry["file"] for entry in json.load(open(f"{ROOT}/build/dev/compile_commands.json"))}
    options = ["-p", f"{ROOT}/build/dev"] + [f"--extra-arg={option}" for option in STANDARD]
    with ThreadPoolExecutor(os.cpu_count()) as pool:
        return list(pool.map(lambda unit: run(command + options + [unit]), units))


def run(command):
    return subprocess.run(command, stdout=subprocess.PIPE, stderr=subprocess.STDOUT, text=True).stdout
