#!/usr/bin/env python3
"""Makes the game's sound effects out of decaying sines and filtered noise.

    tools/audio/make_sounds.py [--out FOLDER] [NAME ...]

Needs Python 3.8 or later, and ffmpeg or oggenc for the OGG files. Without names it makes every sound anew.
A new sound is one more function under @sound: mix instruments at their times, in G pentatonic
(G A B D E), so that it fits the music and the other sounds. Everything here is a list of samples.
"""

import math
import random

from ogg_files import HIGHEST_PEAK, RATE, run, weighted, write_ogg
from synthesis import blown, mix, noise, play, room, shape, struck, voice

# LUFS of the loudest 400 ms, heard from two loudspeakers.
LOUDNESS = -18  # most sounds
BEHIND = -21  # what only accompanies something
OFTEN = -24  # what one hears again and again
WORK = -27  # what a full restaurant does by itself, every second
VOICE = -32  # of who speaks, below the letters that appear

SOUNDS = {}


def sound(loudness=LOUDNESS):
    """Registers a function as the sound of its name."""
    def register(function):
        SOUNDS[function.__name__] = (function, loudness)
        return function
    return register


# --- Instruments ---

def tap(note):
    """A finger on a small wooden bar: the interface."""
    return struck(note, [(1, 1, 0.16), (3.9, 0.16, 0.05), (9.2, 0.04, 0.02)], 0.003)


def marimba(note):
    return struck(note, [(1, 1, 0.7), (3.93, 0.2, 0.2), (9.2, 0.04, 0.05)], 0.003)


def celesta(note):
    """Ideas and research."""
    return struck(note, [(1, 1, 1.1), (2, 0.14, 0.7), (4.05, 0.14, 0.3)], 0.003)


def harp(note):
    """Growth: improvements and levels."""
    return struck(note, [(k, k ** -1.7, 1.3 / k ** 0.8) for k in range(1, 8)], 0.003)


def coin(note):
    """Money."""
    return struck(note, [(1, 1, 0.42), (1.53, 0.5, 0.34), (2.28, 0.3, 0.2), (3.1, 0.12, 0.1)], 0.002)


def bell(note):
    """The bell on the counter: orders."""
    return struck(note, [(1, 1, 1.5), (2.01, 0.3, 0.9), (2.74, 0.25, 0.6), (5.3, 0.06, 0.2)], 0.002)


def knock(pitch):
    """A hammer on a beam: building."""
    return mix((0, struck(pitch, [(1, 1, 0.16), (1.6, 0.7, 0.12), (2.7, 0.45, 0.08), (4.4, 0.2, 0.05)])),
               (0, shape(noise(0.02, 1800), 0.001, 0.018), 0.5))


def horn(notes, seconds=0.3):
    """Quests."""
    return blown(notes, seconds, [1, 0.55, 0.3, 0.14, 0.06], 0.03, 0.14, 0.003)


def whistle(notes, seconds=0.2):
    """Staff."""
    breath = shape(noise(seconds, 2500), 0.03, 0.1)
    return mix((0, blown(notes, seconds, [1, 0.06], 0.03, 0.07, 0.008)), (0, breath, 0.05))


def drop(pitch, rise=1.9, seconds=0.09):
    """A bubble or a drop of water."""
    phase, result = 0.0, []
    for i in range(int(seconds * RATE)):
        part = i / (seconds * RATE)
        phase += pitch * rise ** part / RATE
        result.append(math.sin(2 * math.pi * phase) * math.exp(-4 * part))
    return shape(result, 0.004, 0.02)


def air(low, high, seconds=0.22):
    """Something light moves."""
    return shape(noise(seconds, low, high, 0.9), seconds * 0.45, seconds * 0.5)


def scatter(make, count, seconds, seed, gains=(0.4, 1)):
    """Many small sounds at random times, denser at the start. `make` gets the source of chance."""
    chance = random.Random(seed)
    return mix(*((seconds * chance.random() ** 1.4, make(chance), chance.uniform(*gains))
                 for _ in range(count)))


def grain(chance):
    return shape(noise(0.035, chance.uniform(1300, 2800), None, 0.6, chance.random()), 0.004, 0.03)


def droplet(chance):
    return drop(chance.choice([620, 740, 830, 990, 1110, 1240]), 1.6, 0.07)


def leaf(chance):
    return shape(noise(0.06, chance.uniform(1200, 2800), None, 0.8, chance.random()), 0.015, 0.04)


def coins(notes, step=0.06):
    return play(coin, notes, step)


def sparkle(seed=5):
    return scatter(lambda chance: celesta(chance.choice(["D6", "G6", "A6", "B6", "D7"])), 7, 0.4, seed,
                   (0.1, 0.25))


# --- Interface ---

@sound(OFTEN)
def ui_button_click():
    return mix((0, tap("D5")), (0, tap("G4"), 0.4))


@sound(OFTEN)
def ui_toggle_on():
    return play(tap, "G4 D5", 0.07)


@sound(OFTEN)
def ui_toggle_off():
    return play(tap, "D5 G4", 0.07)


@sound(BEHIND)
def PopupOpen():
    return room(mix((0, air(400, 1500), 0.8), (0.06, play(tap, "D4 A4 D5", 0.045), 0.8)), 0.1, 0.3)


@sound(BEHIND)
def PopupClose():
    return room(mix((0, air(1500, 400), 0.8), (0.03, play(tap, "D5 A4 D4", 0.045), 0.8)), 0.1, 0.3)


def projector(times):
    """The first pictures of a film run past."""
    return mix(*((time, tap(1150 if i % 2 else 900), 0.5) for i, time in enumerate(times)))


@sound()
def VideoForRewardPopupOpen():
    return room(mix((0, projector([0, 0.11, 0.2, 0.27, 0.33, 0.38])), (0.42, play(celesta, "D5 A5 B5", 0.07))))


@sound()
def VideoForRewardPopupClose():
    return room(mix((0, play(celesta, "B5 D5", 0.07), 0.8), (0.1, projector([0, 0.05, 0.11, 0.19, 0.3]))), 0.1)


@sound()
def WelcomebackOpen():
    """The bell over the restaurant's door, and a warm room behind it."""
    door = mix((0, bell("B5")), (0.28, bell("G5")))
    return room(mix((0, door), (0.55, play(harp, "G3 D4 B4", 0.05), 0.45)), 0.25, 0.8)


@sound(-30)
def dialog_typing():
    """Long enough for a long line; the game stops it with the last letter."""
    chance, time, parts = random.Random(3), 0.0, []
    while time < 8:
        parts.append((time, tap(chance.choice([440, 494, 523, 587])), chance.uniform(0.5, 1)))
        time += chance.uniform(0.07, 0.11)
    return mix(*parts)


@sound(OFTEN)
def dialog_appear():
    return drop(210, 2.7, 0.2)


@sound(OFTEN)
def dialog_disappear():
    return drop(520, 0.4, 0.2)


# --- Money ---

@sound(-28)
def money_arrives():
    """Comes ten times in a second and a half."""
    return coin("G6")


@sound()
def ClaimMoneyReward():
    return room(coins("D6 G6 E6 A6 G6 B6 D7", 0.065), 0.12)


@sound()
def WarehouseSellProduct():
    """The drawer of a till springs open."""
    drawer = mix((0, knock(210), 0.9), (0.03, air(600, 1800, 0.16), 0.8), (0.17, knock(260), 0.7))
    return room(mix((0, drawer), (0.18, bell("D6"), 0.5), (0.26, coins("G6 B6 D7", 0.08), 0.6)), 0.12)


# --- Building ---

@sound()
def ZoneBuildStarted():
    hammer = mix((0, knock(330), 0.9), (0.14, knock(370), 0.8), (0.28, knock(294), 0.9))
    return room(mix((0, hammer), (0.28, struck(147, [(1, 1, 0.3)], 0.006), 0.5)), 0.2, 0.4)


@sound()
def ZoneBuildFinished():
    return room(mix((0, knock(294)), (0.11, knock(370)), (0.27, play(marimba, "G4 D5", 0.12), 0.8)), 0.14)


@sound()
def ZoneBuildCompleted():
    roll = play(marimba, "G3 D4 G4 B4 D5 G5", 0.055)
    return room(mix((0, knock(294)), (0.1, roll), (0.45, marimba("B5"), 0.7), (0.45, sparkle())), 0.2, 0.6)


# --- Growth ---

@sound()
def UpgradePurchased():
    return room(play(harp, "G4 B4 D5 G5", 0.065, [0.6, 0.7, 0.8, 1]), 0.18)


@sound()
def player_level_up():
    run = play(harp, "G4 A4 B4 D5 E5 G5 A5 B5", 0.062)
    chord = mix(*((0.02 * i, harp(note)) for i, note in enumerate("G3 D4 B4 G5 D6".split())))
    return room(mix((0, run, 0.55), (0.55, chord, 0.7), (0.6, horn("G4", 0.7), 0.12),
                    (0.6, horn("D5", 0.7), 0.1), (0.6, sparkle(8))), 0.25, 0.9)


@sound()
def InnovationCompleted():
    return room(mix((0, play(celesta, "D5 A5 E6", 0.1)), (0.3, sparkle(2))), 0.22, 0.7)


@sound()
def QualityResearchCompleted():
    """A new taste: a hot pan under the celesta."""
    pan = shape(noise(0.5, 4200, 3000, 0.9), 0.03, 0.44)
    return room(mix((0, pan, 0.5), (0.12, play(celesta, "E5 G5 B5 D6", 0.09))), 0.2, 0.6)


# --- Quests ---

def stamp():
    return mix((0, knock(170)), (0, air(700, 300, 0.07), 0.6))


@sound()
def QuestCompleted():
    return room(mix((0, stamp()), (0.15, horn("D4", 0.17), 0.5), (0.3, horn("G4", 0.4), 0.5),
                    (0.3, horn("B4", 0.4), 0.35)), 0.18)


@sound()
def QuestClaimed():
    return room(mix((0, horn("G4", 0.16), 0.5), (0.14, horn("D5", 0.35), 0.45), (0.14, horn("B4", 0.35), 0.35),
                    (0.24, coins("G6 B6 D7", 0.07), 0.5)), 0.18)


# --- Staff ---

@sound()
def EmployeeHired():
    return room(mix((0, whistle("D5 G5", 0.16)), (0.19, whistle("G5 D6 D6", 0.28))), 0.15)


@sound()
def EmployeeFired():
    """A sigh, and the door falls shut softly."""
    return room(mix((0, whistle("D5 B4", 0.25)), (0.28, whistle("B4 E4", 0.4)), (0.7, knock(150), 0.6)), 0.15)


@sound()
def premium_employee_purchased():
    calls = mix((0, whistle("D5 G5", 0.14)), (0.16, whistle("G5 B5", 0.14)), (0.32, whistle("B5 D6 D6", 0.45)))
    return room(mix((0, calls), (0.32, play(harp, "G4 B4 D5 G5", 0.04), 0.6), (0.4, sparkle(4))), 0.22, 0.7)


# --- Garden ---

@sound(BEHIND)
def GardenToolSeedGrab():
    return mix((0, scatter(grain, 6, 0.06, 1), 0.8), (0.13, scatter(grain, 8, 0.07, 2)))


@sound()
def GardenToolSeedUse():
    return mix((0, scatter(grain, 26, 0.38, 2)), (0.3, drop(390, 1.5, 0.1), 0.35))


@sound(BEHIND)
def GardenToolWaterGrab():
    can = struck(690, [(1, 1, 0.22), (1.47, 0.8, 0.18), (2.3, 0.5, 0.14), (3.7, 0.2, 0.08)])
    return mix((0, can, 0.6), (0.1, drop(430, 2.2), 0.7), (0.2, drop(560, 2.2), 0.6))


@sound()
def GardenToolWaterUse():
    pour = shape(noise(0.6, 1500, 1100, 1.1), 0.12, 0.4)
    return mix((0, pour, 0.22), (0.02, scatter(droplet, 24, 0.55, 3)))


@sound(BEHIND)
def GardenToolHarvestGrab():
    snip = shape(noise(0.045, 2400), 0.004, 0.04)
    return mix((0, snip, 0.7), (0, tap(880), 0.3), (0.09, snip), (0.09, tap(1050), 0.4))


@sound()
def GardenToolHarvestUse():
    """Leaves rustle, the fruit comes off and falls into the basket."""
    return mix((0, scatter(leaf, 9, 0.16, 4)), (0.17, drop(300, 2.4, 0.1), 1.2), (0.33, knock(200), 0.5))


@sound()
def GardenToolError():
    return play(lambda note: struck(note, [(1, 1, 0.2), (2, 0.4, 0.15), (3, 0.15, 0.1)], 0.005), "E4 E4", 0.13)


@sound(BEHIND)
def FishingFarmToolSeedGrab():
    return mix((0, air(900, 500, 0.25), 0.5),
               (0.02, drop(420, 2.6)), (0.09, drop(610, 2.4), 0.8), (0.15, drop(480, 2.6)))


@sound()
def FishingFarmToolSeedUse():
    plops = [(0, 520), (0.09, 440), (0.17, 590), (0.27, 390)]
    return mix((0.02, air(1800, 700, 0.3), 0.35), *((time, drop(pitch, 2.2, 0.12)) for time, pitch in plops))


@sound(BEHIND)
def FishingFarmToolHarverstGrab():
    return mix((0, air(500, 1900, 0.2)), (0.14, drop(600), 0.5))


@sound()
def FishingFarmToolHarvestUse():
    """A fish leaves the water and flaps twice."""
    flap = mix((0, shape(noise(0.05, 700), 0.004, 0.045)), (0, drop(260, 0.7, 0.06), 0.6))
    return mix((0, air(600, 2400, 0.3), 0.9), (0.05, scatter(droplet, 12, 0.4, 6), 0.6),
               (0.36, flap), (0.47, flap, 0.8))


# --- The restaurant ---

@sound(WORK)
def cooking_sizzle():
    crackle = scatter(grain, 60, 1.3, 7, (0.1, 0.6))
    return mix((0, shape(noise(1.5, 3000, 2200, 1.0), 0.12, 1.1), 0.5), (0.05, crackle, 0.7),
               (0, struck(520, [(1, 1, 0.2), (2.4, 0.4, 0.14)]), 0.3))


@sound(WORK)
def cooking_chop():
    def cut(pitch):
        return mix((0, struck(pitch, [(1, 1, 0.07), (2.2, 0.5, 0.05)])),
                   (0, shape(noise(0.03, 3600), 0.002, 0.026), 0.5))
    pitches = [620, 600, 640, 610, 650, 540]
    return mix(*((0.13 * i, cut(pitch), 1 - 0.1 * (i % 2)) for i, pitch in enumerate(pitches)))


@sound(WORK)
def cooking_pot():
    def bubble(chance):
        return drop(chance.uniform(190, 420), 1.7, 0.1)
    return mix((0, scatter(bubble, 34, 1.5, 9)), (0, shape(noise(1.6, 700, None, 1.2), 0.4, 0.9), 0.08))


@sound(WORK)
def order_placed():
    return mix((0, bell("E6")), (0, tap("E5"), 0.4))


@sound(WORK)
def order_served():
    """A plate is set down, and the bell calls twice."""
    plate = struck(1480, [(1, 1, 0.12), (1.7, 0.6, 0.1), (2.9, 0.3, 0.06)])
    return mix((0, plate, 0.5), (0, knock(240), 0.4), (0.12, bell("E6"), 0.8), (0.27, bell("E6")))


@sound()
def customer_angry():
    """Mrr-mrrr."""
    return mix((0, voice("G3 F3", 0.22, (380, 850), 0.55)), (0.26, voice("F3 D3 C3", 0.42, (380, 1050), 0.65)))


@sound(WORK)
def customer_happy():
    """Mm-hm!"""
    return mix((0, voice("D4 D4", 0.16, (380, 520))), (0.18, voice("G4 B4 B4", 0.3, (420, 900))))


# --- Ossery, as he begins to speak ---

@sound(VOICE)
def ossery_happy():
    """Ah-hah!"""
    return mix((0, voice("G3 A3", 0.14, (420, 900))), (0.17, voice("D4 B3", 0.26, (460, 1100))))


@sound(VOICE)
def ossery_happy_again():
    """Mm-hm-hm."""
    return mix(*((0.15 * i, voice(notes, 0.13, (380, 760))) for i, notes in enumerate(("B3 A3", "A3 G3", "G3 A3"))))


@sound(VOICE)
def ossery_surprised():
    """Oh!"""
    return voice("G3 E4 D4", 0.34, (380, 1250))


@sound(VOICE)
def ossery_surprised_again():
    """Hm? Oh."""
    return mix((0, voice("A3 D4", 0.16, (380, 620))), (0.22, voice("E4 B3", 0.24, (420, 1050))))


@sound(VOICE)
def ossery_sad():
    """Ohh..."""
    return voice("D4 B3 G3", 0.5, (360, 760))


@sound(VOICE)
def ossery_sad_again():
    """Mm. Mmm."""
    return mix((0, voice("A3 G3", 0.2, (340, 560))), (0.28, voice("G3 E3", 0.34, (340, 600))))


# --- Cars ---

def motor(times, pitch=98):
    return mix(*((time, struck(pitch, [(1, 1, 0.12), (2, 0.9, 0.1), (3.1, 0.7, 0.08), (5.2, 0.5, 0.06)], 0.006),
                  gain) for time, gain in times))


@sound(WORK)
def car_engine_on():
    times, time = [], 0.0
    while time < 1.5:
        times.append((time, min(1, 0.4 + 2 * time) * min(1, 1.8 * (1.55 - time))))
        time += 0.085 - 0.04 * min(1, time * 2)
    return motor(times)


@sound(WORK)
def car_engine_off():
    return motor([(0.05 * i + 0.006 * i * i, 1 - 0.1 * i) for i in range(9)], 92)


@sound(WORK)
def car_door():
    return mix((0, tap(700), 0.3), (0.12, knock(140)), (0.13, struck(82, [(1, 1, 0.18)]), 0.8))


# --- Finishing ---

def loudest(samples):
    """The loudness of the loudest 400 ms in LUFS, played from both loudspeakers."""
    block = RATE // 40
    padding = [0.0] * (16 * block)
    squares = [y * y for y in weighted(padding + samples + padding)]
    blocks = [sum(squares[i:i + block]) for i in range(0, len(squares), block)]
    most = max(sum(blocks[i:i + 16]) for i in range(len(blocks) - 15)) / (16 * block)
    return -0.691 + 10 * math.log10(2 * most)


def finish(samples, loudness):
    """Takes away rumble and sharpness, trims, fades the ends and sets the loudness."""
    low = soft = 0.0
    result = []
    for sample in samples:
        low += 0.008 * (sample - low)  # below 60 Hz
        soft += 0.75 * (sample - low - soft)  # above 9 kHz
        result.append(soft)
    quiet = 0.001 * max(map(abs, result))
    while abs(result[-1]) < quiet:
        result.pop()
    silence = [0.0] * 256  # room for what the encoder smears
    result = silence + shape(result, 0.001, min(0.08, 0.3 * len(result) / RATE)) + silence
    gain = 10 ** ((loudness - loudest(result)) / 20)
    gain = min(gain, HIGHEST_PEAK / max(map(abs, result)))
    return [gain * sample for sample in result]


def make_sound(options, name):
    function, loudness = SOUNDS[name]
    samples = finish(function(), loudness)
    write_ogg([samples], options.out / (name + ".ogg"))
    peak = 20 * math.log10(max(map(abs, samples)))
    return f"{name:30} {len(samples) / RATE:5.2f} s {loudest(samples):6.1f} LUFS {peak:6.1f} dB"


if __name__ == "__main__":
    run(__doc__, "sounds", SOUNDS, make_sound)
