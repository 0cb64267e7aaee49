"""Makes all sounds and music from sums. Run by art/build; writes OUT/sounds/*.ogg.

Sounds of the world are mono, so that they can come from a place; music and weather are stereo and close into loops.
Wood, glass and brass are damped tones, air and water are filtered noise, strings are plucked after Karplus and Strong.
"""
import os
import subprocess
import sys
import wave
import zlib

import numpy as np

RATE = 44100
MAKERS = {}


def sound(function):
    MAKERS[function.__name__] = function
    return function


class Dice(np.random.RandomState):
    def noise(self, seconds):
        return self.standard_normal(int(seconds * RATE))


# ---------------------------------------------------------------- means
def line(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def band(x, low, high, slope=1.0):
    """Lets through what lies between two frequencies; slope: how softly, in octaves."""
    f = np.fft.rfftfreq(len(x), 1 / RATE)
    f[0] = 1e-3
    edge = lambda at, up: 1 / (1 + 2.0 ** (np.clip((np.log2(at) - np.log2(f)) * (1 if up else -1) * 6 / slope, -60, 60)))
    return np.fft.irfft(np.fft.rfft(x) * edge(low, True) * edge(high, False), len(x))


def decay(t, half):
    return .5 ** (t / half)


def swell(t, attack, hold, half):
    """Rises smoothly, stays, dies away."""
    up = np.clip(t / attack, 0, 1)
    return up * up * (3 - 2 * up) * decay(np.maximum(t - attack - hold, 0), half)


def tones(t, pitch, parts, half):
    """A struck body: parts are (ratio, loudness, share of the half-life)."""
    return sum(a * np.sin(2 * np.pi * pitch * r * t) * decay(t, half * d) for r, a, d in parts)


WOOD = ((1, 1, 1), (2.7, .5, .55), (5.2, .25, .35), (8.1, .1, .2))
GLASS = ((1, 1, 1), (2.32, .45, .7), (4.25, .3, .45), (6.63, .12, .3))
BRASS = ((.5, .35, 1.2), (1, 1, 1), (1.19, .5, .9), (1.56, .3, .8), (2, .6, .6), (2.66, .35, .45), (3.9, .2, .3))


def put(into, x, at, gain=1.0):
    """Adds a sound at a moment; what runs past the end is cut."""
    i = int(at * RATE)
    n = min(len(x), len(into) - i)
    if n > 0:
        into[i:i + n] += x[:n] * gain
    return into


def moving(dice, seconds, way, width=.7, steps=14):
    """Noise whose pitch travels: way(0..1) gives the frequency."""
    out, t = np.zeros(int(seconds * RATE)), np.linspace(0, 1, int(seconds * RATE))
    centre = np.log2(np.array([way(x) for x in np.linspace(0, 1, 200)]))
    low, high = centre.min() - .4, centre.max() + .4
    now = np.interp(t, np.linspace(0, 1, 200), centre)
    for f in np.linspace(low, high, steps):
        out += band(dice.noise(seconds), 2 ** (f - .18), 2 ** (f + .18), .6) * np.exp(-((now - f) / width) ** 2 * 2)
    return out


def room(x, seconds=.5, wet=.2, dark=3500, seed=5):
    """Puts a sound into a room; stereo stays stereo."""
    dice = Dice(seed)
    if x.ndim == 2:
        return np.stack([room(x[0], seconds, wet, dark, seed), room(x[1], seconds, wet, dark, seed + 1)])
    t = line(seconds * 1.6)
    echo = band(dice.standard_normal(len(t)), 180, dark, 1.5) * decay(t, seconds / 5)
    echo[:int(.008 * RATE)] = 0
    n = len(x) + len(echo)
    size = 1 << (n - 1).bit_length()
    tail = np.fft.irfft(np.fft.rfft(x, size) * np.fft.rfft(echo / np.sqrt((echo ** 2).sum()), size), size)[:n]
    out = np.zeros(n)
    out[:len(x)] = x
    return out + tail * wet


def pluck(pitch, seconds, bright=.5, seed=1, damp=.996):
    """A plucked string."""
    n = max(8, int(RATE / pitch))
    buffer = Dice(seed).uniform(-1, 1, n)
    for _ in range(int((1 - bright) * 8)):
        buffer = (buffer + np.roll(buffer, 1)) / 2
    rounds = []
    for _ in range(int(seconds * pitch) + 2):
        rounds.append(buffer)
        buffer = damp * (buffer + np.roll(buffer, 1)) / 2
    raw = np.concatenate(rounds)
    want = np.arange(int(seconds * RATE)) * pitch * (n + .5) / RATE      # in tune: the buffer holds whole samples only
    x = np.interp(np.minimum(want, len(raw) - 2), np.arange(len(raw)), raw)
    t = line(seconds)[:len(x)]
    return x / (np.abs(x).max() + 1e-9) * np.clip(t / .002, 0, 1) * np.clip((seconds - t) / .05, 0, 1)


def flute(pitch, seconds, seed=1, breath=.05, bend=.0):
    """A wooden pipe with a little breath."""
    t = line(seconds)
    shake = 1 + .0035 * np.sin(2 * np.pi * 4.9 * t) * np.clip((t - .25) / .5, 0, 1) - bend * decay(t, .035)
    a = 2 * np.pi * pitch * np.cumsum(shake) / RATE
    body = np.sin(a) + .28 * np.sin(2 * a + .4) + .14 * np.sin(3 * a) + .04 * np.sin(4 * a)
    air = band(Dice(seed).noise(seconds), pitch * .9, pitch * 4, .8)[:len(t)]
    shape = swell(t, .07, 99, 1) * np.clip((seconds - t) / .12, 0, 1) ** 1.5
    return (body * .5 + air * breath) * shape * (1 + .12 * np.sin(2 * np.pi * 4.9 * t + 1) * np.clip((t - .25) / .5, 0, 1))


def pad(pitches, seconds, seed=1, soft=900):
    """Bowed strings far away."""
    t, dice = line(seconds), Dice(seed)
    out = np.zeros((2, len(t)))
    for p in pitches:
        for k in range(5):
            a = 2 * np.pi * p * (1 + .0016 * (k - 2) + .0004 * dice.randn()) * t + dice.uniform(0, 6.28)
            x = sum(np.sin(h * a) / h ** 1.25 for h in range(1, 7)) * (1 + .2 * np.sin(2 * np.pi * dice.uniform(.1, .35) * t + dice.uniform(0, 6)))
            side = .5 + .16 * (k - 2)
            out += np.stack([x * np.sqrt(1 - side), x * np.sqrt(side)])
    return np.stack([band(c, 60, soft, 1.8) for c in out]) / 8


def looped(x, seconds):
    """Folds what runs past the end back onto the beginning, so that the loop has no seam."""
    n = int(seconds * RATE)
    out = x[..., :n].copy()
    rest = x[..., n:]
    while rest.shape[-1]:
        m = min(n, rest.shape[-1])
        out[..., :m] += rest[..., :m]
        rest = rest[..., n:]
    return out


# ---------------------------------------------------------------- steps
def step(seed, weight, grit, wet=.0, soft=1.0):
    """Heel, sole and a little gravel."""
    dice, out = Dice(seed), np.zeros(int(.34 * RATE))
    t = line(.2)
    put(out, tones(t, 78 + 14 * dice.rand(), ((1, 1, 1), (1.7, .4, .6)), .022) * swell(t, .004 * soft, 0, .02), 0, weight)
    put(out, band(dice.noise(.2), 160, 1300, 1.2) * swell(t, .005 * soft, .004, .018), 0, .5 * weight)
    put(out, band(dice.noise(.2), 900, 5200, 1.2) * swell(t, .012, .01, .028) * (1 + .8 * band(dice.noise(.2), 20, 90) * 6), .045 + .02 * dice.rand(), grit)
    if wet:
        put(out, band(dice.noise(.2), 300, 2400, 1) * swell(t, .02, .01, .035), .03, wet)
        for _ in range(3):
            f, d = dice.uniform(500, 1100), line(.06)
            put(out, np.sin(2 * np.pi * (f * d + 2600 * d * d)) * swell(d, .004, 0, .012), dice.uniform(.05, .16), wet * .5)
    return out


def steps(name, count, gain, **how):
    for i in range(count):
        MAKERS[f'{name}{i + 1}'] = lambda i=i: (step(i * 7 + len(name), **how), gain)


steps('Step', 4, .3, weight=1.0, grit=.3, wet=.12)
steps('StepSprint', 4, .4, weight=1.3, grit=.42, wet=.2)
steps('StepCrouch', 4, .16, weight=.6, grit=.3, soft=2.5)


def crawl(seed):
    dice = Dice(seed)
    t = line(.5)
    rub = band(dice.noise(.5), 250, 2600, 1.4) * np.sin(np.pi * np.clip(t / .42, 0, 1)) ** 2 * (1 + 3 * band(dice.noise(.5), 8, 30))
    return put(rub * .5, tones(line(.2), 95, WOOD, .02), .3, .5), .26


def stroke(seed):
    dice = Dice(seed)
    x = moving(dice, .8, lambda u: 380 + 900 * np.sin(np.pi * u), .8) * np.sin(np.pi * np.linspace(0, 1, int(.8 * RATE))) ** 1.5
    for _ in range(9):
        f, d = dice.uniform(350, 1000), line(.09)
        put(x, np.sin(2 * np.pi * (f * d + dice.uniform(1500, 4200) * d * d)) * swell(d, .006, 0, .016), dice.uniform(.2, .68), .5 * dice.rand())
    return x, .34


for n in range(3):
    MAKERS[f'StepCrawl{n + 1}'] = lambda n=n: crawl(n + 3)
    MAKERS[f'StepSwim{n + 1}'] = lambda n=n: stroke(n + 11)


@sound
def Splash():
    dice = Dice(3)
    x = np.zeros(int(1.5 * RATE))
    t = line(1.2)
    put(x, band(dice.noise(1.2), 180, 3800, 1.5) * swell(t, .012, .03, .11), 0, 1)
    put(x, band(dice.noise(1.2), 900, 7000, 1.5) * swell(t, .09, .05, .14), .05, .5)
    put(x, tones(line(.3), 68, ((1, 1, 1), (1.6, .5, .7)), .05), 0, 1.2)
    for _ in range(26):
        f, d = dice.uniform(450, 1500), line(.1)
        put(x, np.sin(2 * np.pi * (f * d + dice.uniform(1500, 6000) * d * d)) * swell(d, .005, 0, .014), .12 + dice.rand() ** 1.6 * 1.05, .35 * dice.rand())
    return x, .6


# ---------------------------------------------------------------- fighting
def swing(seed, seconds, low, high, gain):
    dice, n = Dice(seed), int(seconds * RATE)
    shape = np.sin(np.pi * np.linspace(0, 1, n) ** 1.25) ** 2.4
    return moving(dice, seconds, lambda u: low + (high - low) * np.sin(np.pi * min(1, u * 1.1)) ** 2, .55) * shape, gain


for n, (s, lo, hi) in enumerate(((.3, 420, 2100), (.27, 500, 2500), (.33, 380, 1800))):
    MAKERS[f'Swing{n + 1}'] = lambda n=n, s=s, lo=lo, hi=hi: swing(n + 1, s, lo, hi, .42)
MAKERS['SwingHeavy'] = lambda: swing(9, .52, 180, 950, .55)


def body_hit(seed, pitch=92):
    dice, t = Dice(seed), line(.32)
    x = tones(t, pitch, ((1, 1, 1), (1.48, .6, .7), (2.3, .25, .5)), .034) * (1 - .25 * np.clip(t / .05, 0, 1))
    x += band(dice.noise(.32), 180, 1500, 1) * swell(t, .001, .004, .016) * .8
    return x + band(dice.noise(.32), 1200, 5200, 1) * swell(t, .0008, .001, .008) * .35


for n in range(3):
    MAKERS[f'HitBlow{n + 1}'] = lambda n=n: (room(body_hit(n + 2, 84 + 9 * n), .25, .1), .62)


@sound
def HitFlame():
    dice, t = Dice(4), line(.8)
    x = band(dice.noise(.8), 250, 3400, 1.4) * swell(t, .018, .03, .1) * (1 + 1.6 * band(dice.noise(.8), 15, 70) * 3)
    return put(x, body_hit(8), 0, .7), .55


@sound
def HitSoot():
    dice, t = Dice(6), line(.9)
    x = band(dice.noise(.9), 110, 900, 1.6) * swell(t, .03, .06, .14)
    return put(x, tones(line(.6), 55, ((1, 1, 1), (1.5, .5, .8)), .12), 0, 1.0), .55


@sound
def HitWood():
    x = tones(line(.4), 265, WOOD, .03)
    return room(put(x, band(Dice(3).noise(.05), 700, 5000) * decay(line(.05), .005), 0, .6), .25, .12), .55


@sound
def HitStone():
    dice, x = Dice(5), np.zeros(int(.6 * RATE))
    for at, f, g in ((0, 1750, 1), (.012, 2600, .6), (.11, 2050, .16), (.19, 2900, .08)):
        put(x, tones(line(.2), f, ((1, 1, 1), (1.53, .7, .8), (2.41, .5, .6)), .011), at, g)
    return room(put(x, band(dice.noise(.1), 300, 6000) * decay(line(.1), .008), 0, .8), .3, .15), .5


@sound
def Block():
    x = tones(line(.7), 410, BRASS, .07) * .5
    put(x, tones(line(.3), 190, WOOD, .035), 0, .9)
    return room(put(x, band(Dice(3).noise(.04), 1500, 8000) * decay(line(.04), .004), 0, .5), .3, .14), .55


@sound
def Bow():
    x = np.zeros(int(.75 * RATE))
    put(x, pluck(98, .5, .45, 3, .955), 0, .9), put(x, pluck(147, .35, .35, 5, .94), .002, .4)
    put(x, tones(line(.2), 310, WOOD, .014), 0, .6)
    return put(x, swing(4, .4, 900, 3400, 1)[0], .03, .16), .55


@sound
def BowDraw():
    dice, x = Dice(8), np.zeros(int(.55 * RATE))
    at = 0.0
    while at < .45:                                    # wood and string creak under load
        put(x, tones(line(.05), 240 + 420 * at + 40 * dice.rand(), WOOD, .006), at, .2 + at)
        at += .028 * (1.1 - at) + .006 * dice.rand()
    return x, .22


def shot(seed, weight, seconds=1.3):
    """Wax spark, powder and a long way for the echo."""
    dice, t = Dice(seed), line(seconds)
    x = band(dice.noise(seconds), 60, 6500, 1.6) * swell(t, .0006, .004, .02 * weight)
    x += band(dice.noise(seconds), 50, 900, 1.6) * swell(t, .002, .012, .055 * weight) * 1.3
    x += np.sin(2 * np.pi * (46 * t + 5.2 * (1 - np.exp(-t * 26)))) * decay(t, .07 * weight) * 1.5
    x = np.tanh(x * 1.6)
    put(x, tones(line(.3), 2100, GLASS, .02), 0, .14)
    return room(x, 1.0, .22, 2200, seed), .8


MAKERS['Flashlock1'] = lambda: shot(3, .7, .9)
MAKERS['Flashlock2'] = lambda: shot(5, .72, .9)
MAKERS['FlashlockHeavy'] = lambda: shot(9, 1.5)


@sound
def Reload():
    dice, x = Dice(4), np.zeros(int(1.75 * RATE))
    click = lambda f, g, at: put(x, tones(line(.14), f, ((1, 1, 1), (1.8, .6, .7), (3.1, .4, .5)), .007) + .6 * band(dice.noise(.14), 1500, 7000) * decay(line(.14), .004), at, g)
    click(900, .7, .12), click(1300, .5, .2)
    put(x, band(dice.noise(.3), 600, 3000) * np.sin(np.pi * np.linspace(0, 1, int(.3 * RATE))) ** 2, .38, .12)       # out of the pouch
    click(1650, .45, .82), click(700, .4, .86)
    put(x, band(dice.noise(.2), 400, 2600) * np.sin(np.pi * np.linspace(0, 1, int(.2 * RATE))), .98, .3)             # rammed home
    click(420, .8, 1.16), click(1100, .7, 1.46), click(760, .8, 1.5)
    return x, .42


@sound
def Empty():
    x = tones(line(.16), 1250, ((1, 1, 1), (1.8, .6, .7), (3.1, .4, .5)), .008)
    return put(x, tones(line(.1), 800, WOOD, .008), .035, .6), .3


def shimmer(seed, seconds, notes, half=.25):
    dice, x = Dice(seed), np.zeros(int(seconds * RATE))
    for i, f in enumerate(notes):
        put(x, tones(line(1.2), f * (1 + .002 * dice.randn()), GLASS, half), i * seconds * .55 / len(notes), .5 + .5 * dice.rand())
    return x


@sound
def Cast():
    """Lasts as long as the usual spell, and grows."""
    dice, t = Dice(6), line(1.6)
    grow = np.clip(t / 1.35, 0, 1) ** 1.6 * np.clip((1.6 - t) / .2, 0, 1)
    x = sum(np.sin(2 * np.pi * f * t + 2 * np.sin(2 * np.pi * (3 + i) * t)) for i, f in enumerate((147, 220, 294, 441))) * .16 * grow
    x += moving(dice, 1.6, lambda u: 500 * 2 ** (2.4 * u), .5) * grow * .5
    return room(x + shimmer(3, 1.6, (587, 698, 880, 1047, 1175, 1397, 1760))[:len(x)] * .14 * np.clip(t / 1.2, 0, 1), .6, .25), .42


@sound
def CastRelease():
    dice, t = Dice(7), line(.9)
    x = moving(dice, .9, lambda u: 2600 * .14 ** u, .7) * swell(t, .01, .05, .12)
    put(x, tones(line(.5), 92, ((1, 1, 1), (1.5, .5, .7)), .09), 0, 1.0)
    return room(put(x, shimmer(5, .6, (1175, 880, 587)), 0, .16), .7, .25), .55


@sound
def Heal():
    return room(shimmer(8, 1.1, (440, 523, 659, 880)), .9, .35), .36


# ---------------------------------------------------------------- death
@sound
def Death():
    """Breath goes, knees, then the rest of the weight."""
    dice, x = Dice(5), np.zeros(int(1.5 * RATE))
    t = line(.55)
    throat = 2 * np.pi * np.cumsum(168 - 90 * np.clip(t / .5, 0, 1)) / RATE
    voice = sum(np.sin(h * throat) * g for h, g in ((1, 1), (2, .8), (3, .65), (4, .5), (5, .3), (6, .2), (8, .08)))
    voice = band(voice, 260, 900, .9) * .7 + band(voice, 1000, 2200, .8) * .2 + band(dice.noise(.55), 300, 2600) * .35
    put(x, voice * swell(t, .03, .05, .1), 0, .8)
    put(x, body_hit(4, 70), .5, .7), put(x, body_hit(6, 58), .74, 1.0)
    put(x, band(dice.noise(.4), 250, 2400) * np.sin(np.pi * np.linspace(0, 1, int(.4 * RATE))) ** 2, .76, .25)
    return room(x, .35, .12), .5


@sound
def DeathCreature():
    """Wax gives way: a hiss, a sag, a last bubble."""
    dice, t = Dice(9), line(1.3)
    x = moving(dice, 1.3, lambda u: 3200 * .12 ** u, .6) * swell(t, .03, .1, .2)
    a = 2 * np.pi * np.cumsum(300 * .22 ** (t / 1.3) * (1 + .12 * np.sin(2 * np.pi * 19 * t))) / RATE
    x += band(np.sign(np.sin(a)) * .5 + np.sin(a), 90, 1500) * swell(t, .02, .12, .16) * .7
    for at in (.5, .72, .8, 1.0):
        d = line(.1)
        put(x, np.sin(2 * np.pi * (190 * d + 1700 * d * d)) * swell(d, .008, 0, .02), at, .6)
    return room(x, .4, .14), .5


# ---------------------------------------------------------------- things
def creak(seed, seconds, low, high, gain):
    dice, x, at = Dice(seed), np.zeros(int(seconds * RATE)), 0.0
    while at < seconds - .06:
        u = at / seconds
        put(x, tones(line(.06), (low + (high - low) * np.sin(np.pi * u)) * (1 + .05 * dice.randn()), WOOD, .0045), at, np.sin(np.pi * u) ** .6 * (.5 + .5 * dice.rand()))
        at += 1 / (38 + 42 * np.sin(np.pi * u)) * (1 + .25 * dice.randn())
    return x * gain


@sound
def DoorOpen():
    x = np.zeros(int(1.2 * RATE))
    put(x, tones(line(.15), 880, ((1, 1, 1), (1.8, .6, .7), (3.1, .4, .5)), .009), 0, .5)
    return room(put(x, creak(4, .95, 210, 430, .5), .12), .5, .16), .42


@sound
def DoorClose():
    x = np.zeros(int(1.0 * RATE))
    put(x, creak(6, .42, 260, 380, .35), 0), put(x, tones(line(.4), 96, WOOD, .05), .42, 1.1), put(x, body_hit(3, 120), .42, .6)
    return room(put(x, tones(line(.15), 760, ((1, 1, 1), (1.8, .6, .7)), .012), .47, .35), .5, .18), .55


@sound
def ChestOpen():
    x = np.zeros(int(.9 * RATE))
    put(x, tones(line(.2), 1150, BRASS, .016), 0, .4), put(x, tones(line(.2), 640, BRASS, .014), .07, .35)
    return room(put(x, creak(9, .55, 320, 560, .4), .14), .35, .14), .4


@sound
def PickUp():
    dice, t = Dice(3), line(.26)
    x = band(dice.noise(.26), 500, 3600) * np.sin(np.pi * np.clip(t / .2, 0, 1)) ** 2 * .5
    return put(x, tones(line(.2), 340, WOOD, .022), .1, .6), .34


@sound
def Coins():
    dice, x = Dice(2), np.zeros(int(.7 * RATE))
    for i in range(7):
        put(x, tones(line(.3), dice.uniform(2300, 4300), ((1, 1, 1), (1.47, .7, .8), (2.09, .4, .6)), .035), .045 * i + .03 * dice.rand(), .8 - .08 * i)
    return room(x, .3, .12), .3


@sound
def Equip():
    dice, x = Dice(7), np.zeros(int(.5 * RATE))
    put(x, band(dice.noise(.3), 300, 2200) * np.sin(np.pi * np.linspace(0, 1, int(.3 * RATE))) ** 2, 0, .5)
    return put(x, tones(line(.2), 1050, BRASS, .016), .2, .35), .34


@sound
def Drink():
    dice, x = Dice(4), np.zeros(int(1.0 * RATE))
    put(x, tones(line(.12), 420, ((1, 1, 1), (2.1, .5, .6)), .016), 0, .8)       # the cork
    for i in range(3):
        d = line(.16)
        put(x, np.sin(2 * np.pi * (230 * d + 900 * d * d)) * swell(d, .02, .01, .03) + .25 * band(dice.noise(.16), 300, 1500) * swell(d, .02, .01, .02), .28 + .2 * i, .7)
    return x, .34


@sound
def Eat():
    dice, x = Dice(5), np.zeros(int(.8 * RATE))
    for at in (0, .24, .47):
        for k in range(5):
            put(x, band(dice.noise(.05), 500, 4200) * decay(line(.05), .007), at + .013 * k + .01 * dice.rand(), .9 * dice.rand())
    return x, .3


def ring():
    x = tones(line(1.1), 1320, ((1, 1, 1), (1.51, .6, .8), (2.54, .5, .6), (3.7, .3, .4)), .12)
    return room(put(x, tones(line(.2), 210, WOOD, .02), 0, .9), .5, .16)


@sound
def Anvil():
    return ring(), .42


@sound
def Portal():
    dice, t = Dice(5), line(2.2)
    rise = np.sin(np.pi * np.clip(t / 2.2, 0, 1)) ** 1.4
    x = moving(dice, 2.2, lambda u: 300 * 2 ** (3.2 * np.sin(np.pi * u * .85)), .6) * rise * .7
    x += sum(np.sin(2 * np.pi * f * t + 1.5 * np.sin(2 * np.pi * .9 * t + i)) for i, f in enumerate((110, 165, 220, 330))) * .14 * rise
    return room(x + shimmer(2, 2.2, (440, 523, 659, 784, 880, 1047, 1319, 1568))[:len(x)] * .13, 1.2, .35), .5


@sound
def Explosion():
    dice, t = Dice(4), line(1.6)
    x = band(dice.noise(1.6), 40, 2600, 1.8) * swell(t, .004, .03, .13) + np.sin(2 * np.pi * (38 * t + 7 * (1 - np.exp(-t * 14)))) * decay(t, .16) * 1.4
    x = np.tanh(1.4 * x)
    for _ in range(22):
        put(x, band(dice.noise(.04), 900, 6000) * decay(line(.04), .005), .2 + 1.1 * dice.rand(), .2 * dice.rand())
    return room(x, .9, .2, 2400), .8


# ---------------------------------------------------------------- screens
@sound
def Hover():
    return tones(line(.09), 880, WOOD, .009) * .5, .13


@sound
def Click():
    x = tones(line(.14), 520, WOOD, .013)
    return put(x, tones(line(.08), 1240, WOOD, .006), .012, .4), .28


@sound
def Refuse():
    x = np.zeros(int(.36 * RATE))
    put(x, tones(line(.2), 233, WOOD, .03), 0, 1)
    return put(x, tones(line(.2), 196, WOOD, .035), .1, 1), .32


def tune(notes, seconds, half=.28, parts=GLASS, wet=.35):
    x = np.zeros(int(seconds * RATE))
    for at, f, g in notes:
        put(x, tones(line(seconds), f, parts, half), at, g)
    return room(x, 1.0, wet)


MAKERS['LevelUp'] = lambda: (tune([(0, 294, .8), (.11, 440, .8), (.22, 587, .8), (.36, 880, 1), (.36, 587, .6), (.36, 1175, .35)], 1.6), .5)
MAKERS['QuestDone'] = lambda: (tune([(0, 440, .8), (.14, 523, .8), (.28, 587, 1), (.46, 880, .9), (.46, 440, .5)], 1.5), .44)
MAKERS['QuestNew'] = lambda: (tune([(0, 587, .8), (.13, 440, .7), (.26, 523, .8)], 1.1), .36)
MAKERS['Message'] = lambda: (tune([(0, 1175, .7), (.08, 1568, .5)], .6, .1, wet=.2), .2)
# Gauge warnings: each gauge has a voice of its own, the critical one asks twice and lower.
MAKERS['HungerLow'] = lambda: (tune([(0, 196, 1), (.2, 165, .9)], .8, .05, WOOD, .15), .42)
MAKERS['HungerCritical'] = lambda: (tune([(0, 196, 1), (.13, 165, .9), (.3, 196, 1), (.43, 147, 1)], 1.0, .05, WOOD, .15), .5)
MAKERS['StaminaLow'] = lambda: (puffs((0, .34)), .3)
MAKERS['StaminaCritical'] = lambda: (puffs((0, .23, .46, .69)), .38)
MAKERS['HealthLow'] = lambda: (heart((0,)), .4)
MAKERS['HealthCritical'] = lambda: (heart((0, .62)), .45)
MAKERS['ThirstLow'] = lambda: (drips((0, .3)), .36)
MAKERS['ThirstCritical'] = lambda: (drips((0, .16, .42, .58)), .44)
# The HUD starts a warning again when it has ended. Silence fills each up to so many seconds.
PACES = {'HungerLow': 40, 'HungerCritical': 12, 'ThirstLow': 43, 'ThirstCritical': 13,
         'StaminaLow': 6, 'StaminaCritical': 3, 'HealthLow': 2.48, 'HealthCritical': 1.24}


def puffs(times):
    dice, x = Dice(3), np.zeros(int((times[-1] + .4) * RATE))
    for i, at in enumerate(times):
        d = line(.26)
        put(x, band(dice.noise(.26), 500 + 250 * (i % 2), 1800 + 500 * (i % 2), 1) * np.sin(np.pi * d / .26) ** 2, at, 1 - .25 * (i % 2))
    return x


def heart(times):
    x = np.zeros(int((times[-1] + .7) * RATE))
    for at in times:
        for k, f, g in ((0, 58, 1), (.19, 50, .8)):
            d = line(.3)
            put(x, np.sin(2 * np.pi * (f * d + 1.1 * (1 - np.exp(-d * 40)))) * swell(d, .008, .01, .04) + .3 * tones(d, 116, WOOD, .02), at + k, g)
    return x


def drips(times):
    x = np.zeros(int((times[-1] + .4) * RATE))
    for i, at in enumerate(times):
        d = line(.16)
        put(x, np.sin(2 * np.pi * ((720, 590)[i % 2] * d + 3300 * d * d)) * swell(d, .004, 0, .022), at, 1)
    return room(x, .5, .3)


# ---------------------------------------------------------------- loops
@sound
def Fire():
    seconds, dice = 6, Dice(8)
    n = seconds * RATE
    x = band(dice.standard_normal(n), 70, 700, 1.6) * (1 + .5 * band(dice.standard_normal(n), .4, 4) * 8).clip(.2, 2) * .5
    x += band(dice.standard_normal(n), 900, 4500, 1.6) * .06
    snaps = np.zeros(n + RATE)
    for _ in range(46):
        put(snaps, band(dice.noise(.03), 900, 7500) * decay(line(.03), .0016 + .004 * dice.rand()), dice.uniform(0, seconds), dice.rand() ** 2.2 * .5)
    return looped(np.concatenate([x, np.zeros(RATE)]) + snaps, seconds), .34


@sound
def Water():
    seconds, dice = 8, Dice(9)
    n = seconds * RATE
    x = band(dice.standard_normal(n), 150, 1300, 1.6) * (1 + band(dice.standard_normal(n), .2, 1.2) * 16).clip(.15, 2.2) * .4
    drops = np.zeros(n + RATE)
    for _ in range(40):
        f, d = dice.uniform(300, 900), line(.12)
        put(drops, np.sin(2 * np.pi * (f * d + dice.uniform(800, 3500) * d * d)) * swell(d, .01, 0, .02), dice.uniform(0, seconds), .35 * dice.rand())
    return looped(np.concatenate([x, np.zeros(RATE)]) + drops, seconds), .22


def bird(dice, kind):
    """A bittern's boom, a curlew's rising call."""
    if kind == 0:
        t = line(.7)
        return np.sin(2 * np.pi * (138 * t - 9 * t * t)) * swell(t, .12, .12, .1)
    x = np.zeros(int(1.8 * RATE))
    for i in range(4):
        t = line(.34)
        put(x, np.sin(2 * np.pi * (1150 * t + (500 + 160 * i) * t * t)) * np.sin(np.pi * t / .34) ** 2, .36 * i, .6 + .1 * i)
    return x


@sound
def Fog():
    """Wind over reeds, far water, now and then a bird."""
    seconds, dice = 24, Dice(12)
    n = seconds * RATE
    out = np.zeros((2, n + 4 * RATE))
    for c in (0, 1):
        gust = 1 + .9 * np.sin(2 * np.pi * np.arange(n) / n * 2 + c * .7) + .5 * np.sin(2 * np.pi * np.arange(n) / n * 5 + 1 + c)
        out[c, :n] += band(dice.standard_normal(n), 70, 420, 2) * gust.clip(.25, 3) * .5
        rustle = band(dice.standard_normal(n), 2200, 7000, 1.6) * (gust.clip(.2, 3) ** 1.8) * (1 + 5 * band(dice.standard_normal(n), 3, 12)).clip(.1, 3)
        out[c, :n] += rustle * .055
        out[c, :n] += band(dice.standard_normal(n), 25, 75, 1) * .55
    for at, kind, side, g in ((3.2, 0, .3, .3), (4.4, 0, .3, .34), (5.6, 0, .3, .28), (12.5, 1, .72, .05), (19.0, 1, .2, .035)):
        b = room(bird(dice, kind), 1.4, .9, 1800, kind + 3)
        put(out[0], b, at, g * np.sqrt(1 - side)), put(out[1], b, at, g * np.sqrt(side))
    return looped(out, seconds), .34


@sound
def Gulls():
    """Three of them, quarrelling from time to time."""
    seconds, dice = 20, Dice(21)
    out = np.zeros((seconds + 3) * RATE)
    for at, high, count in ((1.2, 1150, 3), (5.8, 980, 5), (6.5, 1240, 2), (12.4, 1080, 4), (16.9, 1180, 2)):
        for i in range(count):
            t = line(.34 - .03 * i)
            fall = high * (1 + .32 * np.sin(np.pi * np.clip(t / .3, 0, 1)) - .5 * t)
            cry = sum(np.sin(k * 2 * np.pi * np.cumsum(fall) / RATE) * g for k, g in ((1, 1), (2, .55), (3, .3))) * swell(t, .03, .14, .05)
            put(out, cry, at + i * (.36 + .04 * dice.rand()), .5 + .5 * dice.rand())
    return looped(room(out, 1.6, .5, 2600, 4)[:len(out)], seconds), .2


@sound
def Hammering():
    """As the smith strikes: twice, then a look at it."""
    seconds = 2.4
    out = np.zeros(int((seconds + 1.5) * RATE))
    for at, gain in ((.58, 1), (1.25, .8)):
        put(out, ring(), at, gain)
    return looped(out, seconds), .26


# ---------------------------------------------------------------- music
KEYS = dict(C=0, D=2, E=4, F=5, G=7, A=9, B=11)


def pitch(name):
    return 440 * 2 ** ((KEYS[name[0]] + (name[1] == '#') + 12 * (int(name[-1]) - 4) - 9) / 12)


def melody(text):
    """'A4 1.5 G4 .5 - 1': note and beats; - rests."""
    words, at, out = text.split(), 0.0, []
    for note, beats in zip(words[::2], words[1::2]):
        if note != '-':
            out.append((at, note, float(beats)))
        at += float(beats)
    return out


def place(mix, x, at, gain, side=.5):
    put(mix[0], x, at, gain * np.sqrt(1 - side) * 1.41), put(mix[1], x, at, gain * np.sqrt(side) * 1.41)


def drum(dice, deep):
    t = line(.5)
    x = np.sin(2 * np.pi * ((62 if deep else 110) * t + (1.3 if deep else .8) * (1 - np.exp(-t * 30)))) * decay(t, .07 if deep else .035)
    return x + band(dice.noise(.5), 300, 2600) * decay(t, .012) * (.16 if deep else .3)


CHORDS = dict(Dm=('D3', 'A3', 'D4', 'F4'), C=('C3', 'G3', 'C4', 'E4'), F=('F2', 'C3', 'A3', 'F4'), G=('G2', 'D3', 'B3', 'G4'), Am=('A2', 'E3', 'A3', 'C4'), Em=('E3', 'B3', 'E4', 'G4'))


@sound
def MusicCandlewharf():
    """For the town: a harp, a pipe and a drum around the candle. Three beats to the bar."""
    beat, dice = 60 / 96, Dice(4)
    first = 'A4 1 G4 .5 F4 .5 E4 1  D4 2 A3 1  D4 1 E4 1 F4 1  G4 1.5 F4 .5 E4 1  F4 1 G4 1 A4 1  C5 1.5 B4 .5 A4 1  G4 1 E4 1 C4 1  D4 2.5 - .5 '
    second = 'A4 1 D5 1.5 C5 .5  B4 1 G4 2  A4 1 C5 1.5 B4 .5  A4 1 E4 2  F4 1 A4 1 G4 .5 F4 .5  E4 1 G4 1 C4 1  E4 1 F4 .5 E4 .5 C4 1  D4 2.5 - .5 '
    chords = 'Dm Dm F C F Am C Dm'.split(), 'Dm G F Am F C Am Dm'.split()
    plan = ((None, 0), (first, 0), (first, 0), (second, 1), (second, 1), (first, 0))
    bars = 8 * len(plan)
    seconds = bars * 3 * beat
    mix = np.zeros((2, int((seconds + 5) * RATE)))
    for part, (tune_, which) in enumerate(plan):
        start = part * 24 * beat
        for bar, name in enumerate(chords[which]):
            notes, at = CHORDS[name], start + bar * 3 * beat
            for i, k in enumerate((0, 2, 1, 3, 2, 1)):
                late = .006 * dice.randn()
                place(mix, pluck(pitch(notes[k]), 2.4, .42, part * 50 + bar * 7 + i, .9965), max(0, at + i * beat / 2 + late), (.3 if i == 0 else .19) * dice.uniform(.85, 1.1), .34 + .07 * k)
            place(mix, pluck(pitch(notes[0]) / 2, 2.2, .2, bar + 3, .997), at, .25, .5)
            if part >= 2:
                place(mix, drum(dice, True), at, .2, .5)
                for k in (1, 2):
                    place(mix, drum(dice, False), at + k * beat, .07 * dice.uniform(.8, 1.2), .56)
            if part in (3, 4):
                p = pad([pitch(n) for n in notes[1:]], 3 * beat + .5, bar + 2, 800)
                e = np.clip(line(3 * beat + .5) / .5, 0, 1) * np.clip((3 * beat + .5 - line(3 * beat + .5)) / .5, 0, 1)
                for c in (0, 1):
                    put(mix[c], p[c] * e, at, .1)
        for at, note, beats in melody(tune_ or ''):
            f, long = pitch(note), beats * beat * .97
            if part in (2, 4):                          # the second time the harp joins in, an octave up
                place(mix, pluck(f * 2, 1.8, .55, int(f), .995), start + at * beat, .1, .66)
            place(mix, flute(f, long + .06, int(f) + part, .05, .012), start + at * beat, .22 + .02 * (part == 3), .6)
    return looped(room(mix, 1.9, .24, 3800, 3), seconds), .62


@sound
def MusicReedmoor():
    """For the moor: a drone, bells of glass, a pipe that answers itself out of the fog."""
    beat, dice = 60 / 60, Dice(7)
    seconds = 64 * beat
    mix = np.zeros((2, int((seconds + 7) * RATE)))
    grounds = (('D2', 'A2', 'D3'), ('C2', 'G2', 'E3'), ('F2', 'C3', 'A3'), ('D2', 'A2', 'F3'), ('G2', 'D3', 'B3'), ('F2', 'C3', 'A3'), ('A2', 'E3', 'C4'), ('D2', 'A2', 'D3'))
    for i, notes in enumerate(grounds):
        long = 8 * beat + 3
        t = line(long)
        e = np.sin(np.pi * np.clip(t / long, 0, 1)) ** .8
        p = pad([pitch(n) for n in notes], long, i + 5, 620)
        for c in (0, 1):
            put(mix[c], p[c] * e, i * 8 * beat, .3)
    calls = ((4, 'A4 2 G4 1 E4 1 D4 4'), (14, 'C5 1.5 B4 .5 A4 2 G4 3'), (24, 'A4 1 C5 1 D5 3 C5 1 A4 3'), (36, 'B4 2 A4 1 G4 1 D4 4'), (46, 'A4 1 G4 1 F4 2 E4 1 C4 3'), (56, 'E4 1 F4 1 E4 1 D4 4'))
    for start, text in calls:
        for at, note, beats in melody(text):
            x = flute(pitch(note), beats * beat * .98 + .1, int(pitch(note)), .1, .02)
            place(mix, x, (start + at) * beat, .14, .4)
            place(mix, band(x, 200, 1300, 1.5), (start + at + 2.5) * beat, .05, .8)       # the fog gives it back
    scale = [pitch(n) for n in ('D5', 'E5', 'G5', 'A5', 'C6', 'D6')]
    for i in range(26):
        at = 2.4 * i + 1.2 * dice.rand()
        place(mix, tones(line(3), scale[dice.randint(6)], GLASS, .5) * np.clip(line(3) / .004, 0, 1), at % seconds, .035 * dice.uniform(.5, 1), dice.uniform(.15, .85))
    for i in range(16):
        place(mix, pluck(pitch(('D3', 'A2', 'C3', 'A2', 'F2', 'C3', 'D3', 'A2')[i // 2]), 3.5, .22, i, .9975), (4 * i + .02) * beat, .18, .45)
        if i % 2 == 0:
            place(mix, drum(dice, True), 4 * i * beat, .16, .5)
    return looped(room(mix, 3.2, .34, 2600, 8), seconds), .5


# ---------------------------------------------------------------- skills
@sound
def Song():
    """The verse that everybody knows."""
    x, at = np.zeros(int(3.2 * RATE)), 0
    for pitch, long in ((294, .3), (370, .3), (440, .55), (392, .3), (370, .3), (294, .9)):
        put(x, flute(pitch, long + .1, int(pitch), .08), at, .8)
        put(x, flute(pitch / 2, long + .1, int(pitch) + 1, .04), at, .35)
        at += long
    return room(x, .9, .35), .42


@sound
def Whistle():
    """Two fingers."""
    t = line(.75)
    pitch = np.interp(t, (0, .12, .3, .34, .5, .75), (1500, 2500, 2450, 1700, 2750, 2500))
    a = 2 * np.pi * np.cumsum(pitch) / RATE
    loud = np.interp(t, (0, .04, .28, .32, .37, .66, .75), (0, 1, .9, .15, 1, .8, 0))
    air = band(Dice(9).noise(.75), 1800, 5200)[:len(t)]
    return room((np.sin(a) + .12 * np.sin(2 * a) + air * .05) * loud, .8, .3), .4


@sound
def Critical():
    """Rings on top of the blow."""
    t = line(.6)
    x = put(np.zeros(len(t)), body_hit(8, 58), 0, 1.2)
    return room(x + tones(t, 1320, GLASS, .06) * .3 + tones(t, 660, BRASS, .05) * .3, .4, .2), .6


@sound
def Miss():
    return room(moving(Dice(12), .26, lambda u: 3400 * .35 ** u, .6) * swell(line(.26), .04, .03, .04), .2, .1), .3


@sound
def Fizzle():
    """A flame in a puddle."""
    t = line(.7)
    hiss = moving(Dice(13), .7, lambda u: 5200 * .22 ** u, .9) * swell(t, .008, .06, .13)
    return room(hiss + tones(t, 196, GLASS, .05) * np.interp(t, (0, .2), (.4, 0)), .3, .15), .42


@sound
def Whittle():
    """A knife along an arrow's shaft."""
    dice, x = Dice(10), np.zeros(int(1.3 * RATE))
    for i in range(4):
        put(x, moving(dice, .2, lambda u: 1500 * 2 ** (1.1 * u), .6) * swell(line(.2), .03, .07, .04), i * .3, .7 + .3 * dice.rand())
        put(x, tones(line(.12), 620, WOOD, .012), i * .3 + .16, .25)
    return room(x, .25, .12), .4


# ---------------------------------------------------------------- harvests; at the end, since a file's number is its place here
@sound
def TreeFall():
    """The last fibres give way, the crown comes down, and 1.5 s after the blow it lies."""
    dice, x = Dice(12), np.zeros(int(2.7 * RATE))
    at, gap = 0.0, .11
    while at < .75:
        put(x, tones(line(.12), 150 + 90 * dice.rand() + 130 * at, WOOD, .014), at, .35 + .5 * at)
        at, gap = at + gap * dice.uniform(.6, 1.3), gap * .9
    put(x, tones(line(.3), 175, WOOD, .03) + band(dice.noise(.3), 500, 5000) * decay(line(.3), .014), .74, 1.1)
    put(x, moving(dice, .95, lambda u: 500 + 1500 * u, .8) * np.linspace(0, 1, int(.95 * RATE)) ** 2, .6, .5)
    t = line(1.1)
    put(x, np.sin(2 * np.pi * (44 * t + 2.6 * (1 - np.exp(-t * 22)))) * decay(t, .08), 1.5, 1.7)
    put(x, band(dice.noise(1.1), 250, 4200, 1.4) * swell(t, .012, .05, .13), 1.5, .9)
    for _ in range(14):
        put(x, tones(line(.08), dice.uniform(300, 800), WOOD, .01), 1.52 + .5 * dice.rand() ** 2, .3 * dice.rand())
    return room(x, .7, .16, 2600), .7


@sound
def Crumble():
    """A rock comes apart and its pieces roll."""
    dice, x = Dice(14), np.zeros(int(1.5 * RATE))
    t = line(.9)
    put(x, tones(line(.4), 62, ((1, 1, 1), (1.6, .6, .7)), .07), 0, 1.2)
    put(x, band(dice.noise(.9), 160, 2600, 1.3) * swell(t, .004, .05, .13), 0, .9)
    for i in range(34):
        f = dice.uniform(350, 1900)
        put(x, tones(line(.08), f, ((1, 1, 1), (1.53, .7, .8), (2.41, .4, .6)), .008), .02 + 1.2 * dice.rand() ** 1.8, .55 * dice.rand() * (900 / f) ** .5)
    return room(x, .4, .14), .62


def reaped(seed, seconds, count):
    """Stalks snap one after the other under a blade."""
    dice, x = Dice(seed), np.zeros(int((seconds + .25) * RATE))
    t = line(seconds)
    put(x, band(dice.noise(seconds), 1800, 8000, 1.2) * np.sin(np.pi * t / seconds) ** 2, 0, .5)
    for i in range(count):
        put(x, band(dice.noise(.03), 1100, 7000) * decay(line(.03), .004), seconds * (.15 + .7 * i / count) + .01 * dice.rand(), .9 * dice.uniform(.5, 1))
    return x


@sound
def ReedCut():
    return reaped(16, .22, 5), .42


@sound
def ReedFall():
    x = reaped(18, .4, 9)
    return put(np.pad(x, (0, int(.5 * RATE))), band(Dice(19).noise(.7), 1200, 6500, 1.2) * swell(line(.7), .12, .1, .12), .3, .45), .45


# ---------------------------------------------------------------- creatures
def throat(seed, seconds, pitch, formants, rough=.25, shake=0.0, rate=11):
    """A voice: the pitch is a way through (moment, hertz), formants are (from, to, loudness)."""
    dice, t = Dice(seed), line(seconds)
    way = np.interp(t, *zip(*pitch)) * (1 + shake * np.sin(2 * np.pi * rate * t)) * (1 + .02 * band(dice.noise(seconds), 4, 40)[:len(t)] * 8)
    a = 2 * np.pi * np.cumsum(way) / RATE
    buzz = sum(np.sin(h * a) / h ** .7 for h in range(1, 16)) * (1 + rough * np.sin(a / 2)) + rough * dice.noise(seconds)[:len(t)]
    return sum(band(buzz, low, high, .8) * g for low, high, g in formants)


def thud(seed, pitch, seconds=.6):
    """Something heavy on soft ground."""
    t = line(seconds)
    x = np.sin(2 * np.pi * pitch * (t + .05 * (1 - decay(t, .03)))) * decay(t, .075)
    return x + band(Dice(seed).noise(seconds), 60, 600, 1.2) * decay(t, .035) * .7


def brute_blow(seed, hit):
    x = np.zeros(int((hit + .7) * RATE))
    grunt = throat(seed, .55, ((0, 78), (.2, 96), (.55, 58)), ((150, 420, 1), (600, 1100, .5), (1800, 2600, .12)), .6)
    put(x, grunt * swell(line(.55), .09, .14, .09)[:len(grunt)], hit - .5, .8)
    put(x, swing(seed, .5, 120, 700, 1)[0], hit - .36, .9)
    put(x, thud(seed, 44), hit, 1.5), put(x, body_hit(seed, 62), hit, .8)
    return room(x, .4, .14), .62


MAKERS['BruteSmash'] = lambda: brute_blow(3, .84)
MAKERS['BruteSwipe'] = lambda: brute_blow(4, .79)
for n in range(2):
    MAKERS[f'StepBrute{n + 1}'] = lambda n=n: (room(thud(20 + n, 50 - 5 * n, .5), .25, .1), .5)


@sound
def Inhale():
    """A chimney that draws."""
    t = line(1.1)
    x = moving(Dice(31), 1.1, lambda u: 260 * 7 ** u, .7) * np.sin(np.pi * np.linspace(0, 1, len(t)) ** 1.8) ** 1.3
    return put(x, throat(31, .9, ((0, 60), (.9, 92)), ((120, 380, 1), (700, 1000, .3)), .7) * np.sin(np.pi * np.linspace(0, 1, int(.9 * RATE))) ** 2, .1, .25), .45


@sound
def SootBreath():
    """And lets it all out again."""
    t = line(1.5)
    x = moving(Dice(32), 1.5, lambda u: 1500 * .16 ** u, .9) * swell(t, .05, .45, .2) * 1.3
    put(x, throat(32, 1.3, ((0, 88), (.2, 104), (1.3, 46)), ((130, 420, 1), (560, 1000, .6), (1900, 2700, .1)), .9, .06, 17) * swell(line(1.3), .05, .4, .18), 0, .7)
    return room(x, .6, .2), .62


@sound
def Kindling():
    """Every wick on its back, brighter and brighter."""
    dice, t = Dice(33), line(1.6)
    x = moving(dice, 1.6, lambda u: 300 * 9 ** (u * u), .8) * (t / 1.6) ** 2 * 1.2
    for i in range(46):
        at = 1.55 * dice.rand() ** .6
        put(x, band(dice.noise(.03), 900, 7000) * decay(line(.03), .004), at, .4 + 1.2 * at)
    return put(x, throat(33, 1.5, ((0, 52), (1.5, 118)), ((130, 420, 1), (600, 1100, .4)), .8, .08, 13) * (line(1.5) / 1.5) ** 1.5, 0, .35), .5


@sound
def Flare():
    t = line(1.6)
    x = moving(Dice(34), 1.6, lambda u: 2600 * .09 ** u, 1.0) * swell(t, .012, .12, .17) * 1.5
    put(x, thud(34, 38, 1.1), 0, 2.2)
    put(x, throat(34, .9, ((0, 130), (.9, 60)), ((150, 520, 1), (700, 1300, .7)), .9, .05, 19) * swell(line(.9), .03, .2, .14), 0, .6)
    return room(x, .7, .25), .68


def gutterling(seed, pitch):
    """Small, cross and pleased with itself."""
    x, at = np.zeros(int(.62 * RATE)), 0.0
    for i, (length, rise) in enumerate(((.11, 1.25), (.2, 1.6))):
        y = throat(seed + i, length, ((0, pitch), (length * .4, pitch * rise), (length, pitch * .8)), ((420, 900, 1), (1500, 2400, .8), (3000, 4200, .2)), .5, .04, 30)
        put(x, y * swell(line(length), .015, length * .4, .03)[:len(y)], at, .7 + .3 * i)
        at += length * .9
    put(x, swing(seed, .28, 420, 1900, 1)[0], .2, .8)
    return room(x, .25, .1), .4


for n, f in enumerate((250, 292, 226)):
    MAKERS[f'Gutterling{n + 1}'] = lambda n=n, f=f: gutterling(40 + n * 3, f)


@sound
def Spit():
    """Collected, and sent."""
    x = np.zeros(int(.75 * RATE))
    y = throat(51, .4, ((0, 96), (.4, 128)), ((260, 700, 1), (1200, 1900, .5)), 1.2, .2, 34)
    put(x, y * np.sin(np.pi * np.linspace(0, 1, len(y))) ** 1.5, 0, .6)
    return room(put(x, moving(Dice(51), .2, lambda u: 3600 * .3 ** u, .7) * swell(line(.2), .006, .03, .03), .42, 1.5), .25, .1), .42


@sound
def HareBox():
    """A stamp, and two quick paws."""
    x = np.zeros(int(.6 * RATE))
    put(x, thud(52, 92, .2), .1, .5), put(x, swing(52, .22, 500, 2300, 1)[0], .14, .9)
    y = throat(52, .12, ((0, 900), (.12, 1500)), ((900, 3600, 1),), .5)
    return room(put(x, y * swell(line(.12), .02, .02, .02)[:len(y)], .2, .16), .2, .1), .36


@sound
def MothWings():
    t = line(.75)
    beat = np.clip(np.sin(2 * np.pi * np.cumsum(np.interp(t, (0, .5, .75), (15, 30, 12))) / RATE), 0, 1) ** 2
    x = band(Dice(53).noise(.75), 200, 2600, 1.2) * beat * swell(t, .1, .3, .08)
    return put(x, moving(Dice(54), .3, lambda u: 1700 * .4 ** u, .7) * swell(line(.3), .01, .05, .04), .45, 1.2), .4


@sound
def Snuff():
    """Between two wet fingers; then the dark hums."""
    t = line(1.2)
    x = moving(Dice(55), .55, lambda u: 400 * 8 ** (u ** 2), .7) * np.linspace(0, 1, int(.55 * RATE)) ** 2.5
    x = put(np.zeros(len(t)), x, .1, 1.1)
    put(x, band(Dice(56).noise(.12), 1500, 9000) * decay(line(.12), .012), .66, 2.2)
    hum = tones(line(.54), 82, ((1, 1, 1), (1.06, .8, 1), (2.41, .4, .6), (3.02, .2, .5)), .13)
    return room(put(x, hum, .66, .9), .8, .35), .5


@sound
def BeetleBite():
    t = line(.5)
    a = 2 * np.pi * np.cumsum(np.interp(t, (0, .25, .5), (150, 235, 140))) / RATE
    buzz = band(np.sign(np.sin(a)) + .5 * np.sin(2 * a), 140, 2800, 1) * swell(t, .05, .16, .04)
    return put(buzz * .7, tones(line(.1), 1250, WOOD, .008), .36, 1.0), .3


@sound
def BeetleLights():
    """Somebody small arrives, or is off again."""
    x = np.zeros(int(1.1 * RATE))
    for i, f in enumerate((988, 1319, 1175, 1568)):
        put(x, tones(line(.5), f, GLASS, .07), .07 * i, .6 + .1 * i)
    t = line(.4)
    return room(put(x, band(np.sign(np.sin(2 * np.pi * (170 * t + 90 * t * t))), 150, 2200) * np.sin(np.pi * t / .4) ** 2, 0, .3), .6, .3), .34


@sound
def Bleat():
    y = throat(57, .85, ((0, 215), (.12, 262), (.85, 205)), ((380, 820, 1), (1300, 2100, .8), (2600, 3400, .25)), .35, .1, 9.5)
    return room(y * swell(line(.85), .05, .42, .1)[:len(y)], .4, .18), .4


# ---------------------------------------------------------------- out
LOOPS = ('Fire', 'Water', 'Fog', 'Gulls', 'Hammering', 'MusicCandlewharf', 'MusicReedmoor')


def finish(name, x, gain):
    """No hum, no click at either end, and the loudness that was asked for."""
    if name in LOOPS:
        return x / np.abs(x).max() * gain
    x = x - x.mean()
    loud = np.flatnonzero(np.abs(x) > np.abs(x).max() * .002)
    x = x[:min(len(x), loud[-1] + int(.03 * RATE))]
    t = np.arange(len(x))
    x = x * np.clip(t / (.0007 * RATE), 0, 1) * np.clip((len(x) - 1 - t) / (.02 * RATE), 0, 1) ** 2
    return x / np.abs(x).max() * gain


def save(out, name):
    x, gain = MAKERS[name]()
    x = finish(name, x, gain)
    if name in PACES:
        x = np.pad(x, (0, max(0, int(PACES[name] * RATE) - len(x))))
    samples = np.round(np.atleast_2d(x).T * 32767).astype('<i2')
    path = f'{out}/sounds/{name}'
    with wave.open(path + '.wav', 'wb') as f:
        f.setnchannels(samples.shape[1]), f.setsampwidth(2), f.setframerate(RATE), f.writeframes(samples.tobytes())
    # The encoder would draw a serial number, and each run give another file.
    subprocess.run(['oggenc', '--quiet', '--serial', str(zlib.crc32(name.encode()) >> 1), '-q', '4' if name.startswith('Music') else '5', '-o', path + '.ogg', path + '.wav'], check=True)
    os.remove(path + '.wav')


def main(out, *names):
    os.makedirs(f'{out}/sounds', exist_ok=True)
    for name in names or MAKERS:
        save(out, name)


if __name__ == '__main__':
    main(*sys.argv[1:])
