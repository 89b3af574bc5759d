#!/usr/bin/env python3
"""Plays the game's music from the scores below and writes it as OGG Vorbis.

    tools/audio/make_music.py [--soundfont FILE] [--out FOLDER] [NAME ...]

Needs FluidSynth, the soundfont Fluid R3 (Debian: fluid-soundfont-gm) and what make_sounds.py needs.
A score is bars of "note:beats" ("-" rests), chords by name and patterns for guitar, bass and drums.
A loop is played three times over and cut from the middle, so its end rings into its beginning.
"""

import math
import random
import subprocess
import tempfile
from array import array
from pathlib import Path

from ogg_files import HIGHEST_PEAK, RATE, run, weighted, write_ogg

LOUDNESS = -22  # LUFS: below the sound effects
SEAM = 0.04  # seconds over which a loop's end passes into its beginning

KEYS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
CHORDS = {  # the bass note, its fifth, and four notes from low to high
    "G": "G2 D3 B3 D4 E4 A4", "Em": "E2 B2 G3 B3 D4 E4", "Am": "A2 E3 G3 C4 E4 A4", "D": "D3 A2 A3 C4 E4 G4",
    "C": "C3 G2 A3 D4 E4 G4", "Bm": "B2 F#2 A3 D4 F#4 A4",
    # plain ones for the festival
    "g": "G2 D3 B3 D4 G4 B4", "c": "C3 G2 C4 E4 G4 C5", "d": "D3 A2 A3 D4 F#4 A4", "em": "E3 B2 B3 E4 G4 B4",
    "am": "A2 E3 C4 E4 A4 C5",
    # over other basses, for one that walks down
    "D/F#": "F#2 D3 A3 D4 E4 A4", "G/B": "B2 D3 G3 D4 G4 A4",
}
DRUMS = 9


def key(note):
    return KEYS[note[0]] + (note[1] == "#") + 12 * int(note[-1]) + 12


class Piece:
    """Collects notes in beats and plays them through FluidSynth."""

    def __init__(self, tempo, bars, seed):
        self.beat = 60 / tempo
        self.beats = 4 * bars
        self.chance = random.Random(seed)
        self.notes = []  # (seconds, seconds, channel, key, velocity)
        self.channels = {}

    def instrument(self, program, volume=90, side=64, room=50):
        """A new voice by General MIDI number; `side` from 0 (left) to 127."""
        channel = [i for i in range(16) if i != DRUMS][len(self.channels)]
        self.channels[channel] = (program, volume, side, room)
        return channel

    def drums(self, program, volume=80):
        self.channels[DRUMS] = (program, volume, 64, 40)

    def note(self, channel, beat, beats, pitch, velocity):
        late = self.chance.uniform(0, 0.012)
        velocity = round(velocity + self.chance.uniform(-5, 5))
        self.notes.append((beat * self.beat + late, beats * self.beat * 0.96, channel, pitch,
                           max(1, min(127, velocity))))

    def melody(self, channel, bar, text, velocity, octave=0):
        beat = 4 * bar
        for token in text.replace("|", " ").split():
            name, beats = token.split(":")
            if name != "-":
                accent = 4 if beat % 2 == 0 else 0
                self.note(channel, beat, float(beats), key(name) + 12 * octave, velocity + accent)
            beat += float(beats)

    def pattern(self, channel, bar, chords, hits, velocity):
        """For each bar's chord the hits (beat, beats, which notes, louder): 0 and 1 are the bass."""
        for i, chord in enumerate(chords.split()):
            pitches = [key(note) for note in CHORDS[chord].split()]
            for beat, beats, which, louder in hits:
                for strum, one in enumerate(which):
                    self.note(channel, 4 * (bar + i) + beat + 0.02 * strum, beats, pitches[one], velocity + louder)

    def beat_drums(self, bar, bars, hits):
        """Each bar the hits (drum, velocity, beats)."""
        for i in range(bars):
            for drum, velocity, beats in hits:
                for beat in beats:
                    self.note(DRUMS, 4 * (bar + i) + beat, 0.2, drum, velocity)

    def midi(self, times):
        """A MIDI file in which one tick is a millisecond."""
        events = []
        for channel, (program, volume, side, room) in self.channels.items():
            events += [(0, 0, bytes([0xB0 | channel, control, value]))
                       for control, value in ((7, volume), (10, side), (91, room), (93, 0))]
            events.append((0, 0, bytes([0xC0 | channel, program])))
        for turn in range(times):
            for start, length, channel, pitch, velocity in self.notes:
                start += turn * self.beats * self.beat
                events.append((round(1000 * start), 2, bytes([0x90 | channel, pitch, velocity])))
                events.append((round(1000 * (start + length)), 1, bytes([0x80 | channel, pitch, 0])))
        track, now = bytearray(b"\0\xff\x51\x03" + (1000000).to_bytes(3, "big")), 0
        for time, _, message in sorted(events):
            wait, now = time - now, time
            amount = [wait & 127]
            while wait := wait >> 7:
                amount.insert(0, wait & 127 | 128)
            track += bytes(amount) + message
        track += b"\xa0\x00\xff\x2f\x00"  # the last notes ring for four more seconds
        return (b"MThd" + (6).to_bytes(4, "big") + b"\0\0\0\1" + (1000).to_bytes(2, "big") +
                b"MTrk" + len(track).to_bytes(4, "big") + bytes(track))

    def play(self, soundfont, times):
        """The left and the right samples."""
        with tempfile.TemporaryDirectory() as folder:
            score, played = Path(folder, "score.mid"), Path(folder, "played.raw")
            score.write_bytes(self.midi(times))
            subprocess.run(["fluidsynth", "-ni", "-q", "-r", str(RATE), "-g", "0.5", "-C", "0", "-R", "1",
                            "-o", "synth.reverb.room-size=0.6", "-o", "synth.reverb.damp=0.5",
                            "-o", "synth.reverb.level=0.6", "-o", "synth.reverb.width=0.8",
                            "-O", "float", "-T", "raw", "-F", str(played), soundfont, str(score)],
                           check=True, stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL)
            samples = array("f", played.read_bytes())
        return [samples[0::2], samples[1::2]]

    def loop(self, soundfont):
        length, fade = round(self.beats * self.beat * RATE), int(SEAM * RATE)
        start = length - fade  # a little before the first note, in the quiet
        result = []
        for samples in self.play(soundfont, 3):
            turn = samples[start:start + length]
            for i in range(fade):
                part = (i + 1) / fade
                turn[length - fade + i] += part * (samples[start - fade + i] - turn[length - fade + i])
            result.append(turn)
        return result

    def once(self, soundfont):
        result = self.play(soundfont, 1)
        last = max(i for side in result for i in range(0, len(side), 100) if abs(side[i]) > 0.0005)
        fade = RATE // 2
        for side in result:
            del side[last:]
            for i in range(fade):
                side[-1 - i] *= i / fade
        return result


# --- The scores. All share a small theme: up through the chord, one step back. ---

def day():
    """A morning in the restaurant: nylon guitar, marimba, flute."""
    piece = Piece(84, 36, 1)
    guitar = piece.instrument(24, 76, 24)
    answer = piece.instrument(24, 72, 104)
    marimba = piece.instrument(12, 104, 74)
    bass = piece.instrument(32, 92, 64, 20)
    flute = piece.instrument(73, 72, 56, 70)
    strings = piece.instrument(49, 46, 70, 80)
    celesta = piece.instrument(8, 74, 88, 70)
    piece.drums(40, 110)

    first = "G Em Am D G Em C D "
    second = "C Bm Am G C Bm Am D "
    theme = """-:.5 B4:.5 D5:.5 G5:1 F#5:.5 D5:1 | E5:1.5 D5:.5 B4:1 -:1 |
        -:.5 C5:.5 E5:.5 A5:1 G5:.5 E5:1 | D5:2 -:1 A4:.5 B4:.5 |
        D5:1 B4:.5 D5:.5 G5:1 A5:1 | B5:1.5 G5:.5 E5:1 -:1 |
        -:.5 G5:.5 E5:.5 D5:.5 E5:.5 D5:.5 B4:1 | A4:2.5 -:1.5"""
    picked = [(0, 1, [2], 6), (0.5, 1, [3], 0), (1, 1, [4], 0), (1.5, 1.5, [5], 3),
              (2, 1, [3], 2), (2.5, 1, [4], 0), (3, 1, [5], 1), (3.5, 0.5, [3], -4)]
    walk = [(0, 1.4, [0], 6), (1.5, 0.5, [0], -8), (2, 1.4, [1], 0), (3.5, 0.45, [1], -10)]

    piece.pattern(guitar, 0, "G C G D " + first + first + second + "G Em Am D G Em C", picked, 56)
    piece.pattern(answer, 0, "G C G D " + first + first + second + "G Em Am D G Em C", picked, 50)
    piece.pattern(guitar, 35, "D", [(0, 4, [2], 4), (0.5, 3.5, [3], 0), (1, 3, [4], 0), (1.5, 2.5, [5], 0),
                                    (2, 2, [3], -2), (3, 1, [4], -6)], 54)
    piece.pattern(bass, 2, "G D " + first + first + second + "G Em Am D G Em C", walk, 64)
    piece.pattern(bass, 35, "D", [(0, 3.8, [0], 0)], 60)
    piece.melody(marimba, 4, theme, 70)
    piece.melody(marimba, 12, theme, 68)
    piece.melody(flute, 12, """B5:4 | B5:2 A5:1 -:1 | E5:4 | A5:2 G5:1 -:1 | B5:3 A5:1 | E5:3 -:1 | E5:2 G5:2 |
        A5:3 -:1""", 56)
    piece.melody(flute, 20, """E5:1.5 G5:.5 B5:2 | A5:1.5 F#5:.5 D5:2 | C5:1 E5:1 G5:1 E5:1 | F#5:1 D5:1 B4:2 |
        E5:1.5 G5:.5 B5:1 C6:1 | A5:1 F#5:1 D5:1 -:1 | E5:.5 D5:.5 C5:1 E5:1 A5:1 | G5:1 E5:1 D5:1.5 -:.5""", 68)
    piece.pattern(strings, 20, second, [(0, 4, [2, 3, 5], 0)], 50)
    piece.pattern(marimba, 20, second, [(0.5, 0.5, [4], 0), (1.5, 0.5, [5], 0), (2.5, 0.5, [4], 0),
                                        (3.5, 0.5, [5], 0)], 40)
    piece.melody(marimba, 28, theme, 70)
    piece.melody(celesta, 28, """-:4 | -:2.5 B5:.5 G5:.5 E5:.5 | -:4 | -:1 A5:.5 B5:.5 D6:1 -:1 | -:4 |
        -:2 D6:.5 B5:.5 G5:1 | -:4 | -:1 D5:.5 E5:.5 A5:1 -:1""", 56)
    shaker = (70, 34, [0.5, 1, 1.5, 2.5, 3, 3.5])
    piece.beat_drums(2, 10, [shaker, (37, 30, [1, 3])])
    piece.beat_drums(12, 23, [shaker, (37, 34, [1, 2.5]), (36, 42, [0, 2])])
    piece.beat_drums(35, 1, [(70, 30, [0.5, 1, 1.5, 2.5, 3])])
    return piece


def evening():
    """The lamps are lit: electric piano, vibraphone, a recorder, brushes."""
    piece = Piece(72, 32, 2)
    piano = piece.instrument(4, 50, 52, 60)
    vibes = piece.instrument(11, 127, 76, 80)
    bass = piece.instrument(32, 70, 64, 20)
    recorder = piece.instrument(74, 60, 58, 80)
    guitar = piece.instrument(24, 93, 90, 60)
    strings = piece.instrument(49, 33, 64, 90)
    piece.drums(40, 88)

    first = "G G Em Em C Bm Am D "
    second = "Em Bm C G Am Bm C D "
    theme = """-:1 B4:1 D5:1 G5:1 | F#5:3 D5:1 | E5:2 D5:1 B4:1 | G4:3 -:1 |
        -:1 C5:.67 E5:.33 G5:1 B5:1 | A5:2 F#5:1 D5:1 | C5:1 E5:1 A5:1.67 G5:.33 | E5:2 D5:1 -:1"""
    laid = [(0, 2.6, [2, 3, 4, 5], 0), (2.67, 1.2, [3, 4, 5], -10)]
    steps = [(0, 1.9, [0], 4), (2, 1.6, [1], 0), (3.67, 0.3, [1], -12)]

    piece.pattern(piano, 0, "G C G D " + first + second + first + "G C Am", laid, 50)
    piece.pattern(piano, 31, "D", [(0, 3.9, [2, 3, 4, 5], 0), (2.67, 1.2, [5], -8)], 48)
    piece.pattern(bass, 2, "G D " + first + second + first + "G C Am", steps, 62)
    piece.pattern(bass, 31, "D", [(0, 3.8, [0], 0)], 58)
    piece.melody(vibes, 4, theme, 62)
    piece.melody(recorder, 12, """G4:1.67 A4:.33 B4:2 | D5:1.67 B4:.33 A4:2 | G4:1 B4:1 E5:1 D5:1 | B4:3 -:1 |
        C5:1.67 B4:.33 A4:1 E5:1 | D5:1 F#5:1 A5:2 | G5:1.67 E5:.33 D5:1 B4:1 | A4:3 -:1""", 64)
    piece.pattern(strings, 12, second, [(0, 4, [2, 3, 4], 0)], 48)
    piece.melody(vibes, 12, "-:4 | -:4 | -:4 | -:1 D5:.67 F#5:.33 A5:2 | -:4 | -:4 | -:4 | -:1 E5:.67 A5:.33 C6:2", 46)
    piece.melody(vibes, 20, theme, 60)
    piece.melody(guitar, 20, """-:4 | -:1 A4:.67 B4:.33 D5:2 | -:4 | -:1 B4:.67 D5:.33 E5:1 B4:1 | -:4 | -:4 |
        -:4 | -:2 A4:.67 C5:.33 E5:1""", 58)
    piece.pattern(strings, 20, first, [(0, 4, [3, 5], 0)], 40)
    piece.melody(vibes, 28, "-:1 B4:1 D5:1 A5:1 | G5:3 -:1 | -:1 C5:1 E5:1 B5:1 | A5:2 -:2", 54)
    piece.beat_drums(2, 29, [(42, 44, [0, 1, 1.67, 2, 3, 3.67]), (40, 56, [1, 3]), (36, 36, [0, 2])])
    piece.beat_drums(31, 1, [(42, 38, [0, 1, 2, 3])])
    return piece


def noon():
    """The tables are full: pan pipes and kalimba sway in threes."""
    piece = Piece(84, 36, 5)
    guitar = piece.instrument(24, 72, 30)
    pipes = piece.instrument(75, 78, 54, 70)
    kalimba = piece.instrument(108, 127, 92, 60)
    bass = piece.instrument(32, 80, 64, 20)
    flute = piece.instrument(73, 52, 78, 80)
    strings = piece.instrument(49, 46, 64, 90)
    celesta = piece.instrument(8, 70, 96, 80)
    piece.drums(40, 104)

    first = "G Bm C D Em C Am D "
    second = "C D Bm Em C D G D "
    theme = """D5:.67 B4:.33 D5:1 G5:1.67 F#5:.33 | D5:1 F#5:.67 A5:.33 F#5:1 D5:1 |
        E5:.67 G5:.33 B5:1 A5:.67 G5:.33 E5:1 | A5:2.67 F#5:.33 D5:1 |
        G5:.67 F#5:.33 E5:1 B4:1.67 D5:.33 | E5:1 D5:.67 E5:.33 G5:1 E5:1 |
        C5:.67 E5:.33 A5:1 G5:.67 E5:.33 C5:1 | D5:3 -:1"""
    song = """G5:1.67 A5:.33 B5:1 G5:1 | A5:1.67 G5:.33 F#5:2 | D5:.67 F#5:.33 A5:1 B5:1 F#5:1 | G5:2 E5:1 B4:1 |
        E5:.67 G5:.33 C6:1 B5:.67 A5:.33 G5:1 | A5:1 F#5:.67 G5:.33 A5:1 D5:1 | G5:3 -:1 |
        -:1 A4:.67 B4:.33 D5:1 F#5:1"""
    sway = [(0, 0.9, [2], 6), (0.67, 0.6, [3, 4], -4), (1, 0.9, [5], 0), (1.67, 0.6, [4], -6),
            (2, 0.9, [3], 4), (2.67, 0.6, [4, 5], -4), (3, 0.9, [3], 0), (3.67, 0.3, [4], -8)]
    steps = [(0, 1.6, [0], 6), (1.67, 0.3, [0], -10), (2, 1.6, [1], 0), (3.67, 0.3, [1], -10)]
    whole = "G C " + first + first + second + first + "G"

    piece.pattern(guitar, 0, whole, sway, 54)
    piece.pattern(guitar, 35, "C", [(0, 3, [2], 4), (0.33, 2.6, [3], 0), (0.67, 2.3, [4], 0), (1, 2, [5], 0)], 52)
    piece.pattern(bass, 2, whole[4:], steps, 62)
    piece.pattern(bass, 35, "C", [(0, 3, [0], 0)], 58)
    piece.melody(kalimba, 0, "D5:.67 B4:.33 D5:1 G5:2 | E5:.67 D5:.33 E5:1 G5:2", 58)
    piece.melody(pipes, 2, theme, 66)
    piece.melody(kalimba, 10, theme, 72)
    piece.melody(flute, 10, """B5:3 -:1 | A5:3 -:1 | G5:2 E5:2 | F#5:3 -:1 | B5:2 G5:2 | G5:3 -:1 | E5:2 C5:2 |
        F#5:3 -:1""", 52)
    piece.pattern(strings, 10, first, [(0, 4, [2, 3], 0)], 40)
    piece.melody(pipes, 18, song, 70)
    piece.pattern(strings, 18, second, [(0, 4, [2, 3, 5], 0)], 48)
    piece.pattern(kalimba, 18, second, [(0.67, 0.3, [4], 0), (1.67, 0.3, [5], 0), (2.67, 0.3, [4], 0),
                                        (3.67, 0.3, [5], 0)], 44)
    piece.melody(pipes, 26, theme, 66)
    piece.melody(celesta, 26, """-:4 | -:4 | -:4 | -:2 A5:.67 D6:.33 A5:1 | -:4 | -:4 | -:4 | -:1 F#5:.67 A5:.33 D6:2""", 56)
    piece.melody(kalimba, 34, "D5:.67 B4:.33 D5:1 B5:2 | E5:.67 D5:.33 E5:1 G5:1 -:1", 58)
    shaker = (70, 34, [0, 0.67, 1, 1.67, 2, 2.67, 3, 3.67])
    piece.beat_drums(2, 8, [shaker])
    piece.beat_drums(10, 24, [shaker, (37, 32, [1, 3]), (36, 40, [0, 2])])
    piece.beat_drums(34, 1, [shaker])
    return piece


def night():
    """The last guests stay: a harp under the lanterns, and a bass that walks down."""
    piece = Piece(68, 28, 6)
    harp = piece.instrument(46, 70, 34, 80)
    vibes = piece.instrument(11, 127, 80, 80)
    bass = piece.instrument(32, 66, 64, 20)
    recorder = piece.instrument(74, 62, 56, 90)
    strings = piece.instrument(49, 44, 70, 90)
    guitar = piece.instrument(24, 84, 92, 70)
    piece.drums(40, 70)

    first = "G D/F# Em Bm C G/B Am D "
    second = "Em Bm C G Am Em C D "
    theme = """-:1 D5:1 G5:1 B5:1 | A5:3 F#5:1 | G5:2 E5:1 B4:1 | D5:3 -:1 |
        -:1 C5:.5 E5:.5 G5:1 E5:1 | D5:2 B4:1 D5:1 | C5:1 E5:1 A5:1 G5:1 | F#5:3 -:1"""
    song = """E5:1.5 F#5:.5 G5:2 | F#5:1.5 E5:.5 D5:2 | E5:1 G5:1 C6:1 B5:1 | G5:3 -:1 |
        A5:1.5 G5:.5 E5:1 C5:1 | B4:1 E5:1 G5:2 | E5:1 D5:1 C5:1 E5:1 | D5:3 -:1"""
    waves = [(0, 3.8, [2], 4), (0.5, 1.9, [3], 0), (1, 0.9, [4], 0), (1.5, 2.4, [5], 2), (2, 0.9, [4], 0),
             (2.5, 0.9, [3], 0), (3, 0.9, [4], -2), (3.5, 0.45, [3], -6)]
    steps = [(0, 3, [0], 4), (3, 0.9, [1], -10)]
    whole = "G C " + first + second + first + "G"

    piece.pattern(harp, 0, whole, waves, 54)
    piece.pattern(harp, 27, "C", [(0, 3, [2], 4), (0.5, 2.5, [3], 0), (1, 2, [4], 0), (1.5, 1.5, [5], 0)], 50)
    piece.pattern(bass, 1, whole[2:], steps, 60)
    piece.pattern(bass, 27, "C", [(0, 3, [0], 0)], 56)
    piece.melody(vibes, 2, theme, 68)
    piece.melody(recorder, 10, song, 62)
    piece.pattern(strings, 10, second, [(0, 4, [2, 3, 4], 0)], 46)
    piece.melody(vibes, 18, theme, 66)
    piece.melody(guitar, 18, """-:4 | -:4 | -:2 B4:1 G4:1 | -:1 A4:.5 B4:.5 D5:2 | -:4 | -:4 | -:4 |
        -:1 A4:.5 C5:.5 D5:2""", 56)
    piece.pattern(strings, 18, first, [(0, 4, [3, 5], 0)], 42)
    piece.melody(vibes, 26, "-:1 D5:1 G5:2 | -:1 E5:1 G5:1 -:1", 52)
    piece.beat_drums(10, 16, [(42, 36, [1, 3]), (36, 30, [0])])
    return piece


def festival():
    """Lanterns and stalls in the street: accordion, ocarina, glockenspiel, clapping."""
    piece = Piece(120, 52, 3)
    guitar = piece.instrument(24, 67, 44, 40)
    accordion = piece.instrument(21, 73, 84, 50)
    ocarina = piece.instrument(79, 80, 58, 50)
    flute = piece.instrument(73, 72, 72, 60)
    bells = piece.instrument(9, 104, 90, 60)
    marimba = piece.instrument(12, 96, 40, 50)
    bass = piece.instrument(32, 91, 64, 20)
    plucked = piece.instrument(45, 84, 76, 60)
    piece.drums(0, 111)

    first = "g c g d em c d g "
    second = "c g am em c g am d "
    theme = """B4:.5 D5:.5 G5:.5 D5:.5 F#5:.5 D5:.5 B4:1 | C5:.5 E5:.5 G5:.5 E5:.5 A5:1 G5:1 |
        B5:1 G5:.5 D5:.5 G5:1 B4:1 | A4:.5 B4:.5 C5:.5 D5:.5 A5:1.5 -:.5 |
        G5:.5 F#5:.5 E5:.5 G5:.5 B5:1 E5:1 | A5:.5 G5:.5 E5:.5 C5:.5 G5:1 E5:1 |
        D5:.5 F#5:.5 A5:.5 F#5:.5 C6:.5 B5:.5 A5:1 | G5:1 D5:.5 B4:.5 G5:1 -:1"""
    song = """E5:1 E5:.5 G5:.5 C6:1 B5:.5 A5:.5 | B5:1 G5:1 D5:2 | C5:1 C5:.5 E5:.5 A5:1 G5:.5 F#5:.5 |
        G5:1 E5:1 B4:2 | E5:.5 G5:.5 C6:1 E5:.5 G5:.5 C6:1 | D5:.5 G5:.5 B5:1 D5:.5 G5:.5 B5:1 |
        C5:.5 E5:.5 A5:.5 E5:.5 C6:.5 A5:.5 E5:1 | F#5:1 A5:1 D5:1 -:1"""
    chops = [(1, 0.3, [2, 3, 4, 5], 4), (1.5, 0.25, [3, 4, 5], -10), (3, 0.3, [2, 3, 4, 5], 4),
             (3.5, 0.25, [3, 4, 5], -8)]
    steps = [(0, 0.8, [0], 6), (2, 0.8, [1], 0)]
    whole = "g c g d " + first + first + second + "g c am d " + first + second + "g c am"

    piece.pattern(guitar, 0, whole, chops, 62)
    piece.pattern(bass, 0, whole, steps, 70)
    piece.pattern(marimba, 0, "g c g d", [(0, 0.4, [2], 4), (0.5, 0.4, [4], 0), (1, 0.4, [5], 0), (1.5, 0.4, [4], 0),
                                          (2, 0.4, [3], 2), (2.5, 0.4, [4], 0), (3, 0.4, [5], 0)], 56)
    piece.melody(ocarina, 4, theme, 70)
    piece.melody(ocarina, 12, theme, 68)
    piece.melody(flute, 12, """D5:2 B4:2 | E5:2 C5:2 | D5:4 | F#5:2 D5:2 | B4:2 E5:2 | E5:2 G5:2 | F#5:2 A5:2 |
        G5:3 -:1""", 62)
    piece.pattern(accordion, 12, first, [(0, 3.6, [2, 3, 4], 0)], 54)
    piece.melody(flute, 20, song, 74)
    piece.pattern(accordion, 20, second, [(0, 1.8, [2, 4], 0), (2, 1.8, [3, 5], 0)], 56)
    piece.pattern(plucked, 28, "g c am d", [(0, 0.4, [2], 4), (0.5, 0.4, [3], 0), (1.5, 0.4, [4], 4), (2, 0.4, [3], 0),
                                            (3, 0.4, [5], 4)], 72)
    piece.melody(marimba, 32, theme, 74)
    piece.melody(bells, 32, theme, 44)
    piece.pattern(plucked, 32, first, [(0.5, 0.4, [4], 0), (2.5, 0.4, [5], 0)], 58)
    piece.melody(ocarina, 40, song, 68)
    piece.melody(flute, 40, song, 66)
    piece.pattern(accordion, 40, second, [(0, 1.8, [2, 4], 0), (2, 1.8, [3, 5], 0)], 56)
    piece.melody(bells, 40, "G6:1 -:3 | D6:1 -:3 | E6:1 -:3 | B5:1 -:3 | G6:1 -:3 | D6:1 -:3 | E6:1 -:3 | D6:1 -:3", 40)
    piece.melody(marimba, 48, """B4:.5 D5:.5 G5:.5 D5:.5 F#5:.5 D5:.5 B4:1 | C5:.5 E5:.5 G5:.5 E5:.5 A5:1 G5:1 |
        A5:.5 G5:.5 E5:.5 C5:.5 E5:1 A4:1 | D5:1 A4:.5 B4:.5 C5:.5 D5:1 -:.5""", 66)
    piece.pattern(guitar, 51, "d", [(0, 0.8, [2, 3, 4, 5], 0)], 64)
    piece.pattern(bass, 51, "d", [(0, 0.9, [0], 0), (2, 0.9, [1], 0)], 68)

    clapping = (39, 40, [1, 3])
    jingling = (54, 32, [0.5, 1.5, 2.5, 3.5])
    drum = [(36, 56, [0, 2]), (37, 40, [1, 2.5, 3])]
    piece.beat_drums(2, 10, drum + [jingling])
    piece.beat_drums(12, 16, drum + [jingling, clapping])
    piece.beat_drums(28, 4, [(39, 46, [1, 2.5, 3]), (36, 60, [0, 1.5])])
    piece.beat_drums(32, 19, drum + [jingling, clapping])
    piece.beat_drums(51, 1, [(36, 56, [0, 2]), (39, 42, [1, 2, 2.5]), jingling])
    return piece


def success():
    """The harp runs up for a second, then everybody joins in."""
    piece = Piece(120, 3, 4)
    harp = piece.instrument(46, 100, 50, 70)
    horns = piece.instrument(60, 66, 70, 80)
    marimba = piece.instrument(12, 100, 56, 60)
    bells = piece.instrument(9, 104, 84, 70)
    strings = piece.instrument(45, 90, 64, 60)
    bass = piece.instrument(32, 100, 64, 30)
    run = "G3 A3 B3 D4 E4 G4 A4 B4 D5 E5 G5 A5".split()
    for i, note in enumerate(run):
        piece.note(harp, i / 6, 2.4 - i / 6, key(note), 44 + 3 * i)
    tune = "-:2 D5:.5 G5:.5 F#5:.5 A5:.5 | B5:.5 D6:3"
    piece.melody(marimba, 0, tune, 82)
    piece.melody(bells, 0, tune, 64)
    piece.melody(harp, 0, tune, 70)
    for beat, beats, notes in ((2, 0.9, "C3 C4 E4 G4"), (3, 0.9, "D3 C4 F#4 A4"), (4.5, 3.2, "G2 B3 D4 G4 B4")):
        low, *high = notes.split()
        piece.note(bass, beat, beats, key(low), 78)
        for note in high:
            piece.note(horns, beat, beats, key(note), 66)
            piece.note(strings, beat, beats, key(note), 70)
    for i, note in enumerate("G4 B4 D5 A5 B5 D6 G6".split()):
        piece.note(harp, 4.5 + 0.08 * i, 3, key(note), 66)
    return piece


def loudness(sides):
    """The loudness of a whole piece in LUFS; pauses don't count (ITU-R BS.1770)."""
    block, power = RATE // 10, []
    for side in map(weighted, sides):
        power.append([sum(y * y for y in side[i:i + block]) / block for i in range(0, len(side) - block, block)])
    power = [sum(parts) for parts in zip(*power)]
    power = [sum(power[i:i + 4]) / 4 for i in range(len(power) - 3)]
    for gate in (1e-7, None):
        gate = gate or 0.1 * sum(power) / len(power)
        power = [one for one in power if one > gate]
    return -0.691 + 10 * math.log10(sum(power) / len(power))


PIECES = {  # how to finish each and at which quality to write it
    "day": (day, Piece.loop, 1.5), "evening": (evening, Piece.loop, 1.5), "festival": (festival, Piece.loop, 1.5),
    "noon": (noon, Piece.loop, 1.5), "night": (night, Piece.loop, 1.5), "success": (success, Piece.once, 3),
}


def make_song(options, name):
    compose, render, quality = PIECES[name]
    sides = [list(side) for side in render(compose(), options.soundfont)]
    wanted = LOUDNESS if render == Piece.loop else -18
    gain = 10 ** ((wanted - loudness(sides)) / 20)
    highest = max(max(map(abs, side)) for side in sides)
    gain = min(gain, HIGHEST_PEAK / highest)
    write_ogg([[gain * sample for sample in side] for side in sides], options.out / (name + ".ogg"), quality)
    return f"{name:10} {len(sides[0]) / RATE:6.2f} s, peak {20 * math.log10(gain * highest):5.1f} dB"


if __name__ == "__main__":
    run(__doc__, "music", PIECES, make_song, soundfont="/usr/share/sounds/sf2/FluidR3_GM.sf2")
