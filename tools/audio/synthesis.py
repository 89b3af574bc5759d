"""What sounds are made of: sines, noise, and a room around them. Everything here is a list of samples."""

import math
import random

from ogg_files import RATE


def hertz(note):
    """The frequency of a note such as "F#4"; numbers are frequencies already."""
    if not isinstance(note, str):
        return note
    key = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}[note[0]]
    key += {"#": 1, "b": -1}.get(note[1], 0)
    return 440 * 2 ** ((key - 9) / 12 + int(note[-1]) - 4)


def mix(*parts):
    """Adds up (start in seconds, samples[, gain])."""
    result = []
    for start, samples, *gain in parts:
        gain, first = (gain or [1])[0], int(start * RATE)
        result += [0.0] * (first + len(samples) - len(result))
        for i, sample in enumerate(samples, first):
            result[i] += gain * sample
    return result


def play(instrument, notes, step, gains=None):
    """The notes one after the other, each ringing on."""
    notes = notes.split()
    gains = gains or [1] * len(notes)
    return mix(*((i * step, instrument(note), gains[i]) for i, note in enumerate(notes)))


def shape(samples, attack, release):
    """Fades in and out over these seconds."""
    attack, release = int(attack * RATE), int(release * RATE)
    samples, last = list(samples), len(samples) - 1
    for i in range(min(attack, len(samples))):
        samples[i] *= 0.5 - 0.5 * math.cos(math.pi * i / attack)
    for i in range(min(release, len(samples))):
        samples[last - i] *= 0.5 - 0.5 * math.cos(math.pi * i / release)
    return samples


def struck(note, partials, attack=0.002):
    """A struck or plucked thing. Each partial is (ratio, level, seconds until it has faded by 60 dB)."""
    frequency = hertz(note)
    result = [0.0] * int(max(seconds for _, _, seconds in partials) * RATE)
    for ratio, level, seconds in partials:
        if frequency * ratio > 11000:
            continue
        turn = 2 * math.pi * frequency * ratio / RATE
        fade = 10 ** (-3 / (seconds * RATE))
        a, b = 2 * fade * math.cos(turn), -fade * fade
        now, after = 0.0, level * fade * math.sin(turn)
        for i in range(int(seconds * RATE)):
            result[i] += now
            now, after = after, a * after + b * now
    return shape(result, attack, 0.005)


def noise(seconds, low, high=None, width=0.7, seed=1):
    """Soft noise around a frequency that glides from low to high."""
    chance, high = random.Random(seed), high or low
    count = int(seconds * RATE)
    band = slow = soft = 0.0
    result = []
    for i in range(count):
        pitch = low * (high / low) ** (i / count)
        speed = 2 * math.sin(math.pi * pitch / RATE)
        slow += speed * band
        band += speed * (chance.uniform(-1, 1) - slow - width * band)
        soft += speed * (band - soft)
        result.append(1.4 * width * soft)
    return result


def blown(notes, seconds, partials, attack=0.03, release=0.08, vibrato=0.0, flutter=0.0):
    """A held tone that glides evenly through the notes."""
    path = [hertz(note) for note in notes.split()]
    count, phase, result = int(seconds * RATE), 0.0, []
    for i in range(count):
        time = i / RATE
        place = i / count * (len(path) - 1)
        step = min(int(place), len(path) - 2) if len(path) > 1 else 0
        part = 0.5 - 0.5 * math.cos(math.pi * (place - step))
        pitch = path[step] * (path[min(step + 1, len(path) - 1)] / path[step]) ** part
        phase += pitch * (1 + vibrato * math.sin(34 * time)) / RATE
        level = 1 - flutter * (0.5 + 0.5 * math.sin(2 * math.pi * 27 * time))
        result.append(level * sum(loud * math.sin(2 * math.pi * phase * (k + 1))
                                  for k, loud in enumerate(partials) if loud))
    return shape(result, attack, release)


def voice(notes, seconds, opening, flutter=0.0):
    """Someone hums with a closed mouth that opens and shuts: `opening` is its lowest and highest tone."""
    buzz = blown(notes, seconds, [1 / (k + 1) for k in range(16)], 0.04, 0.12, 0.008, flutter)
    count, band, slow, result = len(buzz), 0.0, 0.0, []
    for i, sample in enumerate(buzz):
        pitch = opening[0] + (opening[1] - opening[0]) * math.sin(math.pi * i / count)
        speed = 2 * math.sin(math.pi * pitch / RATE)
        slow += speed * band
        band += speed * (sample - slow - 0.45 * band)
        result.append(slow + 0.5 * band)
    return result


def room(samples, amount=0.18, seconds=0.5):
    """A small warm room around a sound."""
    dry = samples + [0.0] * int(seconds * RATE)
    wet = [0.0] * len(dry)
    for delay in (1309, 1511, 1733, 1999):
        fade = 10 ** (-3 * delay / (seconds * RATE))
        line, damped = [0.0] * delay, 0.0
        for i, sample in enumerate(dry):
            echo = line[i % delay]
            damped += 0.45 * (echo - damped)
            line[i % delay] = sample + fade * damped
            wet[i] += echo
    return [a + amount * b for a, b in zip(dry, wet)]
