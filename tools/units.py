"""Runs a clang tool on all code that build/dev compiles, as the unity build joins it: headers are read once for 8 files."""
import json
import os
import subprocess
from concurrent.futures import ThreadPoolExecutor

ROOT = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))


def run_on_units(command):
    """The output of each run, errors included."""
    units = [entry["file"] for entry in json.load(open(f"{ROOT}/build/dev/compile_commands.json"))]
    units = [unit for unit in units if "/dev/headers/" not in unit]
    with ThreadPoolExecutor(os.cpu_count()) as pool:
        return list(pool.map(lambda unit: run(command + ["-p", f"{ROOT}/build/dev", "--extra-arg=-w", unit]), units))


def run(command):
    return subprocess.run(command, stdout=subprocess.PIPE, stderr=subprocess.STDOUT, text=True).stdout
