"""Writes lists of samples as the game's OGG files, and measures how loud they are."""

import argparse
import functools
import math
import multiprocessing
import shutil
import subprocess
import sys
import tempfile
import wave
from array import array
from pathlib import Path

CONTENT = Path(__file__).resolve().parents[2] / "content"
RATE = 44100
HIGHEST_PEAK = 10 ** (-3 / 20)


def weighted(samples):
    """As loud as ears find each frequency (ITU-R BS.1770)."""
    turn = math.tan(math.pi * 1681.974450955533 / RATE)
    q, high = 0.7071752369554196, 10 ** (3.999843853973347 / 20)
    middle = high ** 0.4996667741545416
    scale = 1 + turn / q + turn * turn
    shelf = ((high + middle * turn / q + turn * turn) / scale, 2 * (turn * turn - high) / scale,
             (high - middle * turn / q + turn * turn) / scale,
             2 * (turn * turn - 1) / scale, (1 - turn / q + turn * turn) / scale)
    turn, q = math.tan(math.pi * 38.13547087602444 / RATE), 0.5003270373238773
    scale = 1 + turn / q + turn * turn
    cut = (1, -2, 1, 2 * (turn * turn - 1) / scale, (1 - turn / q + turn * turn) / scale)
    for b0, b1, b2, a1, a2 in (shelf, cut):
        x1 = x2 = y1 = y2 = 0.0
        result = []
        for x in samples:
            y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2
            x2, x1, y2, y1 = x1, x, y1, y
            result.append(y)
        samples = result
    return samples


def write_ogg(channels, path, quality=4):
    """Encodes lists of samples, one a channel, as OGG Vorbis."""
    with tempfile.TemporaryDirectory() as folder:
        plain = str(Path(folder, "plain.wav"))
        together = array("h", bytes(2 * len(channels) * len(channels[0])))
        for i, samples in enumerate(channels):
            together[i::len(channels)] = array("h", (round(32767 * sample) for sample in samples))
        if sys.byteorder == "big":
            together.byteswap()
        with wave.open(plain, "wb") as file:
            file.setnchannels(len(channels))
            file.setsampwidth(2)
            file.setframerate(RATE)
            file.writeframes(together.tobytes())
        for command in (
                ["ffmpeg", "-v", "error", "-y", "-i", plain, "-c:a", "libvorbis", "-q:a", str(quality),
                 "-fflags", "+bitexact", "-flags", "+bitexact", str(path)],
                ["oggenc", "-Q", "-q", str(quality), "--serial", "1", "-o", str(path), plain]):
            if shutil.which(command[0]) and subprocess.run(command).returncode == 0:
                return
        raise RuntimeError("Encoding OGG Vorbis needs ffmpeg or oggenc (vorbis-tools).")


def run(about, kind, names, make, **more):
    """Makes what the command line names, or everything. `more` are further options with their defaults."""
    parser = argparse.ArgumentParser(description=about, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("--out", type=Path, default=CONTENT / kind,
                        help="the folder for the files (default: the game's)")
    for option, value in more.items():
        parser.add_argument("--" + option, default=value)
    parser.add_argument("names", nargs="*", metavar="NAME", help="make only these")
    options = parser.parse_args()
    for name in options.names:
        if name not in names:
            parser.error(f"there is no {name} among the {kind}")
    options.out.mkdir(parents=True, exist_ok=True)
    with multiprocessing.Pool(3) as pool:
        for line in pool.imap(functools.partial(make, options), options.names or names):
            print(line, flush=True)
