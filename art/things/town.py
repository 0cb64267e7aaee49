"""What tells that people live in Candlewharf: their tall houses, their washing, their nets, and wax wherever one looks.

Origins at the ground, fronts towards the viewer. What hangs across streets has its origin below the middle of its rope.
"""
import math
import random

from mathutils import Vector

from people.clothes import BRASS, BRASS_DARK, GLOW, STRAW, STRAW_DARK, WAX
from shape import Part, X, Y, Z, glow, lit, mix, rgb, ring
from things.land import (IRON, LAMP_GLASS, OAK, OAK_DARK, OAK_LIGHT, PLANK, PLASTERS, ROPE, SLATE, THATCH, arched_window, barrel, bracket_lantern,
                         chimney, crate, door, flame, framed, gables, house, lantern, plinth, thatch, turned, window)
from things.nature import STONE, STONE_LIGHT, box, mossy, trunk

SHINGLE = rgb('#8c5a44')
HERB, CABBAGE = rgb('#6f8040'), rgb('#9fae58')
EEL = rgb('#5a4a44')


def courses(p, x0, x1, z0, z1, y, seed=1, course=.8, length=1.5, colour=STONE_LIGHT):
    """Large cut stones at y, looking towards -y: flat, for walls that go on and on."""
    rnd, g = random.Random(seed), .025
    p.face([p.vert((x, y + .03, z)) for x, z in ((x0, z0), (x1, z0), (x1, z1), (x0, z1))], lit(colour, .55), (0, 99, 0))
    rows = max(1, round((z1 - z0) / course))
    for r in range(rows):
        a, b = z0 + (z1 - z0) * r / rows, z0 + (z1 - z0) * (r + 1) / rows
        n = max(1, round((x1 - x0) / length))
        cuts = [x0] + [x0 + (x1 - x0) * (i + (.5 if r % 2 else 0) + rnd.uniform(-.14, .14)) / n for i in range(0 if r % 2 else 1, n)] + [x1]
        for c, d in zip(cuts, cuts[1:]):
            if d - c > .1:
                wet = .72 if b < -.6 else 1
                p.face([p.vert((x, y, z)) for x, z in ((c + g, a + g), (d - g, a + g), (d - g, b - g), (c + g, b - g))], lit(colour, wet * rnd.choice((.84, .92, .99, 1.06))), (0, 99, 0))
    return p


# ---------------------------------------------------------------- houses
def tall_house(plaster, shutters, roof=THATCH, seed=1, colour='#6f4c33', crane=False):
    """Two narrow storeys with the gable to the street: 4.6 wide, 6 deep."""
    w, d, wall, upper = 4.6, 6.0, 2.5, 2.3
    rise, paint, p = 2.5, PLASTERS[plaster], plinth(w, d)
    top = .35 + wall
    p.add(framed(w, d, .35, top, paint, [], seed))
    p.box((-w / 2 - .1, -d / 2 - .4, top), (w / 2 + .1, d / 2, top + .18), OAK)
    for x in (-1.9, -.95, 0, .95, 1.9):
        p.box((x - .07, -d / 2 - .5, top - .02), (x + .07, -d / 2, top + .13), OAK_DARK)
    body = framed(w + .1, d + .4, top + .18, top + .18 + upper, paint, [], seed)
    p.add(body.moved((0, -.2, 0)))
    top += .18 + upper
    p.add(gables(d + .4, w + .1, top, rise, paint).moved((0, -.2, 0), 90), thatch(d + .4, w + .1, top, rise, .35, .3, seed, roof).moved((0, -.2, 0), 90))
    front = -d / 2
    p.add(turned(door(colour=colour), -1.0, front, .3, 0), turned(window(.75, .85, shutters), 1.05, front, 1.3, 0))
    for x in (-1.05, 1.05):
        p.add(turned(window(.68, .85, shutters), x, front - .4, top - upper + .75, 0))
    p.add(turned(window(.55, .65, None), 0, front - .42, top + .55, 0))
    p.add(turned(window(.6, .75, None, False), w / 2, 1.2, 1.35, 90), turned(window(.6, .75, None, False), -w / 2, -.8, top - upper + .8, -90), turned(window(.6, .75, None), 0, d / 2, 1.35, 180))
    p.add(chimney(-.9, d * .22, top + rise * .5, top + rise + .95, seed), bracket_lantern(.05, front, 2.15))
    if crane:                                          # for whatever goes up under the roof
        p.beam((0, front - .3, top + 1.75), (0, front - 1.5, top + 1.75), .14, .16, OAK_DARK)
        p.tube([((0, front - 1.35, top + 1.7), .018), ((0, front - 1.35, top - .3), .018)], ROPE, 4)
        p.loft([ring((0, front - 1.35, top - .75), .16, .16, STRAW_DARK), ring((0, front - 1.35, top - .45), .24, .24, STRAW), ring((0, front - 1.35, top - .3), .05, .05, ROPE)], 7)
    solid = box(-w / 2 - .1, -d / 2 - .1, -.5, w / 2 + .1, d / 2 + .1, top - upper)
    box(-w / 2 - .1, -d / 2 - .5, top - upper, w / 2 + .1, d / 2, top, solid)
    q = [solid.vert(v) for v in ((-w / 2 - .4, front - .8, top), (w / 2 + .4, front - .8, top), (w / 2 + .4, -front + .3, top), (-w / 2 - .4, -front + .3, top), (0, front - .8, top + rise + .3), (0, -front + .3, top + rise + .3))]
    for f in ((0, 1, 4), (2, 3, 5), (1, 2, 5, 4), (3, 0, 4, 5), (3, 2, 1, 0)):
        solid.face([q[i] for i in f], (1, 1, 1), (0, 0, top + .1))
    return p, solid


def stewards_house():
    """The largest house on the square, with a bell and two candles over its door."""
    p, solid = house(10.5, 6, 2.7, 3.3, 'wax', '#8f4a3a', '#5d3f2c', 0, (-3.7, -2.2, 2.2, 3.7), -3.6, 2.4, 11, SHINGLE)
    top = .35 + 2.7 + .2 + 2.4
    for x in (-1.1, 1.1):                              # a porch
        p.beam((x, -4.6, 0), (x, -4.6, 2.55), .17, .17, OAK_DARK, Y)
        p.box((x - .2, -4.8, -.1), (x + .2, -4.4, .12), STONE_LIGHT)
    for s in (-1, 1):
        q = [p.vert(v) for v in ((s * 1.55, -4.95, 2.45), (s * 1.55, -3.2, 2.45), (0, -3.2, 3.25), (0, -4.95, 3.25))]
        p.face(q, SHINGLE, (0, -4, 0)), p.face(q[::-1], lit(SHINGLE, .55))
    p.beam((-1.3, -4.6, 2.5), (1.3, -4.6, 2.5), .16, .16, OAK)
    p.add(lantern(1.6).moved((0, -4.6, 2.42)))
    for x in (-.95, .95):
        p.tube([((x, -4.1, .05), .1), ((x, -4.1, .55), .09)], WAX, 7), flame(p, x, -4.1, .55, .6)
    z = top + 3.3 + .2                                 # the bell
    for x in (-.5, .5):
        for y in (-.5, .5):
            p.beam((x, y, z - .4), (x, y, z + 1.35), .13, .13, OAK_DARK, Y)
    p.loft([ring((0, 0, z + 1.3), .85, .85, SHINGLE, p=4), ring((0, 0, z + 2.3), .05, .05, BRASS, p=4)], 8)
    p.loft([ring((0, 0, z + .35), .3, .3, BRASS_DARK), ring((0, 0, z + .5), .22, .22, BRASS), ring((0, 0, z + .95), .14, .14, BRASS), ring((0, 0, z + 1.05), .04, .04, BRASS)], 8)
    for x in (-1.1, 1.1):
        box(x - .1, -4.7, 0, x + .1, -4.5, 2.5, solid)
    return p, solid


def bank():
    """Thick walls, small windows: 5.5 by 5."""
    w, d, h = 5.5, 5.0, 3.2
    p = Part()
    for k, (a, b) in enumerate(((w, d), (d, w), (w, d), (d, w))):
        side = Part()
        courses(side, -a / 2, a / 2, -.3, h, -b / 2, 3 + k, .5, 1.05, lit(STONE_LIGHT, 1.04))
        p.add(side.moved(turn=90 * k))
    for x in (-w / 2, w / 2):
        for y in (-d / 2, d / 2):
            p.box((x - .22, y - .22, -.3), (x + .22, y + .22, h + .05), STONE)
    p.add(gables(d, w, h, 1.9, lit(STONE_LIGHT, .95)).moved(turn=90), thatch(d, w, h, 1.9, .3, .16, 4, SLATE).moved(turn=90))
    p.add(turned(door(1.15, 2.2, '#4a3b36'), 0, -d / 2, .05, 0))
    for z in (.5, 1.1, 1.7):
        p.box((-.58, -d / 2 - .1, z), (.58, -d / 2 - .04, z + .08), IRON)
    for x in (-1.75, 1.75):
        p.add(turned(window(.6, .7, None), x, -d / 2 - .02, 1.35, 0))
        for k in (-.18, 0, .18):
            p.beam((x + k, -d / 2 - .1, 1.33), (x + k, -d / 2 - .1, 2.07), .035, .035, IRON, Y)
    p.beam((0, -d / 2, 4.3), (0, -d / 2 - .95, 4.3), .08, .1, IRON)           # a coin hangs over the door
    for s in (-1, 1):
        p.loft([dict(c=(s * .045, -d / 2 - .62, 3.9), u=Y * .33, v=Z * .33, col=BRASS_DARK), dict(c=(s * .05, -d / 2 - .62, 3.9), u=Y * .26, v=Z * .26, col=BRASS)], 9, (False, True))
    p.add(bracket_lantern(1.0, -d / 2, 2.2))
    solid = box(-w / 2, -d / 2, -.5, w / 2, d / 2, h)
    return p, box(-w / 2, -d / 2, h, w / 2, d / 2, h + 1.2, solid)


def workshop(roof=THATCH, colour=PLANK, stone=False, seed=4):
    """Open towards the street: 6 wide, 4.4 deep."""
    w, d, h, p, rnd = 6.0, 4.4, 2.7, Part(), random.Random(seed)
    for x in (-w / 2, 0, w / 2):
        p.beam((x, -d / 2, -.2), (x, -d / 2, h), .2, .2, OAK_DARK, Y)
        p.box((x - .2, -d / 2 - .2, -.2), (x + .2, -d / 2 + .2, .18), STONE)
    p.beam((-w / 2, -d / 2, h - .12), (w / 2, -d / 2, h - .12), .2, .24, OAK)
    for x in (-w / 2, w / 2):
        p.beam((x, -d / 2, h - .75), (x * .78, -d / 2, h - .2), .12, .12, OAK_DARK)
    if stone:
        for k, a, y in ((0, w, -d / 2), (180, w, -d / 2)):
            side = Part()
            courses(side, -a / 2, a / 2, 0, h, 0, seed + k, .45, .95)
            p.add(side.moved((0, d / 2 + (-.18 if k == 0 else .18), 0), k))
    else:
        for i in range(9):
            z = .05 + i * .295
            p.box((-w / 2, d / 2 - .05, z), (w / 2, d / 2 + .05, z + .28), lit(colour, rnd.choice((.88, 1, 1.1))))
    for x in (-w / 2, w / 2):
        for i in range(4 if stone else 9):
            z = .05 + i * .295
            p.box((x - .05, -d * .05, z), (x + .05, d / 2, z + .28), lit(colour, rnd.choice((.88, 1, 1.1))))
        p.beam((x, d / 2, 0), (x, d / 2, h), .2, .2, OAK_DARK, Y)
    p.add(gables(w, d, h, 1.7, colour), thatch(w, d, h, 1.7, .4, .26, seed, roof))
    solid = box(-w / 2, d / 2 - .2, -.3, w / 2, d / 2 + .2, h)
    for x in (-w / 2, w / 2):
        box(x - .1, -d * .05, -.3, x + .1, d / 2, h, solid), box(x - .12, -d / 2 - .12, -.3, x + .12, -d / 2 + .12, h, solid)
    box(-.12, -d / 2 - .12, -.3, .12, -d / 2 + .12, h, solid)
    return p, box(-w / 2, -d / 2, h, w / 2, d / 2, h + 1.2, solid)


def town_gate():
    """Spans the road, 6 wide inside: the candle over it says whose town this is."""
    p = Part()
    for s in (-1, 1):
        x = s * 3.4
        side = Part()
        for k in range(4):
            f = Part()
            courses(f, -.6, .6, -.3, 2.2, -.6, k + s + 4, .42, .6)
            side.add(f.moved(turn=90 * k))
        p.add(side.moved((x, 0, 0)).box((x - .68, -.68, 2.2), (x + .68, .68, 2.34), STONE))
        for y in (-.4, .4):
            p.beam((x, y, 2.3), (x, y, 4.3), .2, .2, OAK_DARK, Y)
        p.beam((x, -.4, 3.2), (x - s * 1.0, -.4, 4.15), .13, .13, OAK_DARK), p.beam((x, .4, 3.2), (x - s * 1.0, .4, 4.15), .13, .13, OAK_DARK)
        p.add(lantern(1.9).moved((x - s * .95, -.62, 3.95)))
    for y in (-.4, .4):
        p.beam((-3.9, y, 4.3), (3.9, y, 4.3), .22, .24, OAK)
    p.add(thatch(7.6, 1.6, 4.35, .95, .35, .22, 8))
    p.box((-1.1, -.72, 3.45), (1.1, -.62, 4.15), rgb('#2f5661')), p.box((-1.18, -.74, 4.12), (1.18, -.58, 4.22), OAK_DARK), p.box((-1.18, -.74, 3.38), (1.18, -.58, 3.48), OAK_DARK)
    p.box((-.06, -.76, 3.55), (.06, -.71, 3.86), WAX)
    p.loft([dict(c=(0, -.74, 3.86), u=X * .03, v=Y * .012, col=GLOW), dict(c=(0, -.74, 3.93), u=X * .06, v=Y * .012, col=GLOW), dict(c=(0, -.74, 4.08), u=X * .008, v=Y * .01, col=GLOW)], 6)
    solid = box(-4.05, -.65, -.3, -2.75, .65, 4.4)
    box(2.75, -.65, -.3, 4.05, .65, 4.4, solid)
    return p, box(-4, -.6, 4.1, 4, .6, 5.2, solid)


def beacon():
    """The light at the end of a pier: 4.6 high."""
    p = Part()
    shades = [lit(STONE_LIGHT, k) for k in (.85, .95, 1.05)]
    pick = lambda k: lambda j: shades[(j * 5 + k * 2) % 3]
    r = lambda z, a, c: ring((0, 0, z), a, a, c)
    p.loft([r(-1.6, 1.15, pick(0)), r(0, 1.0, pick(1)), r(.75, .92, pick(2)), r(1.5, .86, pick(3)), r(2.25, .8, lit(STONE, 1.1)), r(2.25, 1.05, lit(STONE, 1.2)), r(2.45, 1.05, STONE_LIGHT)], 9, (False, True))
    for i in range(6):
        a = 2 * math.pi * (i + .5) / 6
        p.beam((math.cos(a) * .72, math.sin(a) * .72, 2.4), (math.cos(a) * .66, math.sin(a) * .66, 3.6), .09, .09, IRON, Y)
    p.loft([r(2.45, .34, WAX), r(2.6, .27, WAX), r(3.05, .25, glow('#f7dfa4', .4)), r(3.02, .12, WAX)], 8)
    flame(p, 0, 0, 3.02, 1.5)
    p.loft([r(3.6, 1.0, SLATE), r(4.45, .12, SLATE), r(4.62, .05, BRASS)], 9, (True, True))
    p.add(turned(arched_window(.5, 1.2), 0, -.9, .2, 0))
    return p, trunk(1.0, 3.6)


# ---------------------------------------------------------------- ground
def paving(length=4.0, width=4.0, seed=1):
    """Worn slabs for a street that runs to and fro; only their tops, as high as a sole is thick."""
    p, rnd = Part(), random.Random(seed)
    y, row = -length / 2, 0
    while y < length / 2 - .2:
        deep = min(rnd.choice((.55, .7, .85)), length / 2 - y)
        if length / 2 - y - deep < .35:
            deep = length / 2 - y
        x = -width / 2 + rnd.uniform(-.12, .12)
        end = width / 2 + rnd.uniform(-.12, .12)
        while x < end - .25:
            wide = min(rnd.uniform(.6, 1.15), end - x)
            if end - x - wide < .35:
                wide = end - x
            g, j = .035, lambda: rnd.uniform(-.03, .03)
            z = .02 + rnd.uniform(0, .018)
            q = [(x + g + j(), y + g + j()), (x + wide - g + j(), y + g + j()), (x + wide - g + j(), y + deep - g + j()), (x + g + j(), y + deep - g + j())]
            if rnd.random() > .04:
                p.face([p.vert((a, b, z)) for a, b in q], lit(rgb('#8a8a86'), rnd.choice((.76, .88, 1, 1.07, 1.16))))
            x += wide
        y += deep
        row += 1
    return p, None


def plaza():
    """The market's ground, 13 in radius: rings of setts, a star of warm stone round the candle, and moss towards the hem."""
    p, rnd = Part(), random.Random(4)
    grey, warm, red, moss = (rgb(c) for c in ('#85878a', '#b09a74', '#8f5c48', '#66745a'))
    rings = 19
    for k in range(rings):
        a, b = 2.4 + 10.6 * k / rings, 2.4 + 10.6 * (k + 1) / rings
        n = 8 * round(2 * math.pi * b / .8 / 8)
        for i in range(n):
            if rnd.random() < (.02, .12, .4)[max(0, k - rings + 3)]:
                continue
            t0, t1, g = 2 * math.pi * (i + k % 2 * .5) / n, 2 * math.pi * (i + 1 + k % 2 * .5) / n, .03
            off_ray = abs(((t0 + t1) / 2 / (math.pi / 4) + .5) % 1 - .5) * 2
            base = red if k in (8, 14) else warm if k < 8 and off_ray < 1.1 - k / 7.5 else mix(grey, moss, rnd.choice((0, 0, 0, .4, .9)) * k / rings)
            j, z = lambda: rnd.uniform(-.025, .025), .02 + rnd.uniform(0, .014)
            q = [(r * math.cos(t) + j(), r * math.sin(t) + j(), z) for r, t in ((a + g, t0 + g / a), (b - g, t0 + g / b), (b - g, t1 - g / b), (a + g, t1 - g / a))]
            p.face([p.vert(v) for v in q], lit(base, rnd.choice((.74, .86, .95, 1.05, 1.16))), (0, 0, -9))
    return p, None


def steps(count=6, width=2.4, rise=.18, run=.42):
    """Logs and earth, up towards the back: for paths that are too steep."""
    p, solid, rnd = Part(), Part(), random.Random(2)
    for i in range(count):
        y, z = run * i, rise * (i + 1)
        p.tube([((-width / 2, y, z - .07), .085), ((width / 2 + rnd.uniform(0, .12), y + rnd.uniform(-.03, .03), z - .07), .08)], lit(OAK_LIGHT, rnd.choice((.8, .9, 1))), 5)
        p.box((-width / 2 + .05, y, z - .5), (width / 2 - .05, y + run + .05, z - .01), rgb('#8a7355'), colours={'-z': None})
    q = [solid.vert(v) for x in (-width / 2, width / 2) for v in ((x, -.2, -.05), (x, run * count, rise * count), (x, run * count, -.5), (x, -.2, -.5))]
    for f in ((0, 1, 5, 4), (0, 3, 2, 1), (4, 5, 6, 7), (1, 2, 6, 5), (0, 4, 7, 3)):
        solid.face([q[i] for i in f], (1, 1, 1), (0, run * count * .6, 0))
    return p, solid


# ---------------------------------------------------------------- lines across streets
def sagging(a, b, sag, n):
    a, b = Vector(a), Vector(b)
    return [a.lerp(b, i / n) - Z * sag * 4 * (i / n) * (1 - i / n) for i in range(n + 1)]


def pennants(length=10.0, height=4.2):
    """Little flags for a street that has something to celebrate, and usually has."""
    p = Part()
    at = sagging((-length / 2, 0, height), (length / 2, 0, height), .7, 12)
    for a, b in zip(at, at[1:]):
        p.tube([(a, .014), (b, .014)], ROPE, 3, cap=(False, False))
    for i, (a, b) in enumerate(zip(at, at[1:])):
        c = rgb(('#b4503a', '#e6d3a4', '#4f7f86', '#d8a94e', '#7d8c5a')[i % 5])
        l, r = a.lerp(b, .14), a.lerp(b, .86)
        q = [p.vert(l), p.vert(r), p.vert((l + r) / 2 - Z * .5 + Y * (.05 if i % 2 else -.05))]
        p.face(q, c), p.face(q[::-1], lit(c, .85))
    return p, None


def lantern_line(length=10.0, height=4.0):
    """Four lanterns on a rope."""
    p = Part()
    at = sagging((-length / 2, 0, height), (length / 2, 0, height), .6, 10)
    for a, b in zip(at, at[1:]):
        p.tube([(a, .016), (b, .016)], ROPE, 3, cap=(False, False))
    for i in (2, 4, 6, 8):
        r = lambda z, a, c: ring(at[i] - Z * z, a, a, c)
        p.loft([r(.42, .1, BRASS_DARK), r(.38, .1, LAMP_GLASS[1]), r(.16, .085, BRASS_DARK), r(.04, .01, BRASS_DARK)], 5)
    return p, None


def pole():
    """Holds one end of a rope: 4.4 high."""
    p = Part()
    p.tube([((0, 0, -.3), .09), ((0, 0, 4.35), .06)], OAK_LIGHT, 6), p.tube([((0, 0, 4.05), .08), ((0, 0, 4.2), .08)], ROPE, 6)
    return p, trunk(.08, 4.3)


def cloth(p, x, wide, tall, top, colour, seed=0, neck=False):
    """Hangs from a line at `top`, a little in the wind."""
    rnd = random.Random(seed)
    c = rgb(colour)
    lean = rnd.uniform(.06, .16)
    rows = [[p.vert((x + (k / 2 - .5) * wide * (1 - .06 * i), lean * (i / 2) ** 1.5 + (.05 if k == 1 else 0) * i, top - tall * i / 2)) for k in range(3)] for i in range(3)]
    for a, b in zip(rows, rows[1:]):
        for k in (0, 1):
            p.face([a[k], a[k + 1], b[k + 1], b[k]], lit(c, (1, 1.08)[k])), p.face([b[k], b[k + 1], a[k + 1], a[k]], lit(c, .82))
    if neck:                                           # arms
        for s in (-1, 1):
            q = [p.vert(v) for v in ((x + s * wide * .48, .01, top - .02), (x + s * wide * .95, .1, top - tall * .42), (x + s * wide * .72, .1, top - tall * .55), (x + s * wide * .46, .03, top - tall * .3))]
            p.face(q, c), p.face(q[::-1], lit(c, .82))


def washing():
    """Between two posts, 5 apart."""
    p = Part()
    for x in (-2.5, 2.5):
        p.beam((x, 0, -.3), (x, 0, 2.05), .11, .11, OAK_DARK, Y), p.beam((x, -.4, 1.95), (x, .4, 1.95), .07, .08, OAK_DARK)
    at = sagging((-2.5, 0, 1.95), (2.5, 0, 1.95), .14, 6)
    for a, b in zip(at, at[1:]):
        p.tube([(a, .012), (b, .012)], ROPE, 3, cap=(False, False))
    for x, w, h, c, n in ((-1.85, .5, .62, '#e6d3a4', True), (-.85, .85, 1.05, '#efe6cf', False), (.25, .46, .6, '#b4503a', True), (1.05, .36, .8, '#4f7f86', False), (1.75, .62, .7, '#d9c8a0', False)):
        cloth(p, x, w, h, 1.95 - .14 * (1 - (x / 2.5) ** 2), c, int(x * 10), n)
    return p, box(-2.6, -.1, 0, -2.4, .1, 2, box(2.4, -.1, 0, 2.6, .1, 2))


def nets():
    """A net hung up to dry, 4 wide."""
    p = Part()
    for x in (-2, 0, 2):
        p.beam((x, .1, -.3), (x, 0, 2.15), .1, .1, OAK_DARK, X)
    p.tube([((-2.2, 0, 2.1), .045), ((2.2, 0, 2.1), .045)], OAK_LIGHT, 5)
    c = lit(ROPE, .62)
    sheet = lambda u, v: Vector((-2 + 4 * u, -.55 * v ** 1.4 - .12 * math.sin(u * 9) * v, 2.08 - (1.75 + .2 * math.sin(u * 7)) * v))
    def strand(a, b, w):
        d = (b - a).normalized().cross(Y).normalized() * w
        q = [p.vert(v) for v in (a - d, a + d, b + d, b - d)]
        p.face(q, c), p.face(q[::-1], c)
    n, m = 14, 6
    for i in range(n + 1):
        for j in range(m):
            if i + 1 <= n:
                strand(sheet(i / n, j / m), sheet((i + 1) / n, (j + 1) / m), .009)
                strand(sheet((i + 1) / n, j / m), sheet(i / n, (j + 1) / m), .009)
    for i in range(8):
        v = sheet((i + .5) / 8, 1)
        p.loft([ring(v - Z * .05, .05, .05, rgb('#b4503a')), ring(v + Z * .05, .05, .05, rgb('#b4503a'))], 5)
    return p, box(-2.1, -.3, 0, 2.1, .15, 2.1)


def eel_rack():
    """Smoked, or about to be."""
    p, rnd = Part(), random.Random(3)
    for x in (-1.1, 1.1):
        p.beam((x, -.45, -.1), (x, 0, 2.0), .09, .09, OAK, X), p.beam((x, .45, -.1), (x, 0, 2.0), .09, .09, OAK, X)
    for y, z in ((0, 1.95), (-.2, 1.15), (.2, 1.15)):
        p.tube([((-1.25, y, z), .035), ((1.25, y, z), .035)], OAK_LIGHT, 5)
        for i in range(8):
            x, k = -.98 + i * .28, rnd.uniform(-.05, .05)
            c = lit(EEL, rnd.choice((.85, 1, 1.25)))
            p.tube([((x, y, z), .012), ((x, y, z - .1), .035), ((x + k, y, z - .38), .03), ((x - k * .6, y, z - .66), .006)], c, 4, cap=(False, False))
    return p, box(-1.15, -.4, 0, 1.15, .4, 1.9)


def sheaves():
    """Reed, cut and bound, as it stands until the thatcher comes."""
    p, rnd = Part(), random.Random(7)
    for x, y, t in ((0, 0, 0), (.62, .08, 60), (-.58, .12, 130), (.28, .6, 20), (-.3, .64, 200), (.05, -.55, 90)):
        s, c = Part(), lit(rgb('#b9a560'), rnd.choice((.88, 1, 1.08)))
        s.loft([ring((0, 0, 0), .3, .28, lit(c, .85)), ring((.02, 0, .75), .17, .17, ROPE), ring((.02, 0, .85), .17, .17, c), ring((.06, .02, 1.55), .33, .3, lit(c, 1.12)), ring((.06, .02, 1.5), .06, .06, lit(c, .8))], 7)
        p.add(s.moved((x, y, 0), t))
    return p, trunk(.85, 1.4)


# ---------------------------------------------------------------- work and rest
def wax_vat():
    """Where candles are dipped: a kettle over its fire, a frame of wicks above it."""
    p = Part()
    for i in range(9):
        a = 2 * math.pi * i / 9
        p.blob((math.cos(a) * .62, math.sin(a) * .62, .08), .17, STONE, STONE_LIGHT, 1, .2, i, steps=2)
    for i in range(5):
        a = i * 1.3
        p.tube([((math.cos(a) * .42, math.sin(a) * .42, .06), .06), ((-math.cos(a) * .1, -math.sin(a) * .1, .22), .05)], OAK_DARK, 4)
    flame(p, .1, -.1, .12, 1.1), flame(p, -.15, .1, .1, .9)
    r = lambda z, a, c: ring((0, 0, z), a, a, c)
    p.loft([r(.42, .35, IRON), r(.55, .56, IRON), r(1.0, .6, IRON), r(1.08, .64, lit(IRON, 1.3)), r(1.08, .55, IRON), r(.98, .54, glow('#f3d98c', .25))], 10)
    for x in (-1.15, 1.15):
        p.beam((x, -.35, -.1), (x, .05, 2.25), .1, .1, OAK, X), p.beam((x, .45, -.1), (x, .05, 2.25), .1, .1, OAK, X)
    p.tube([((-1.3, .05, 2.2), .05), ((1.3, .05, 2.2), .05)], OAK_LIGHT, 6)
    p.tube([((0, .05, 2.2), .014), ((0, .05, 1.75), .014)], ROPE, 4)
    p.box((-.42, -.14, 1.68), (.42, .24, 1.74), PLANK)
    for i in range(5):
        for k in (0, 1):
            x, y = -.34 + .17 * i, -.06 + .2 * k
            p.tube([((x, y, 1.68), .008), ((x, y, 1.56), .026), ((x, y, 1.22), .032), ((x, y, 1.16), .012)], (WAX, lit(WAX, .9))[(i + k) % 2], 5, cap=(False, False))
    p.add(barrel(.7)[0].moved((1.0, -.75, 0)))
    p.loft([ring((1.0, -.75, .62), .17, .17, WAX), ring((1.0, -.75, .72), .1, .1, lit(WAX, 1.05))], 7)
    return p, trunk(.75, 1.1)


def bench():
    p = Part()
    for i in range(2):
        p.box((-.9, -.2 + i * .2, .42), (.9, -.02 + i * .2, .48), lit(PLANK, (1, 1.1)[i]))
    for x in (-.7, .7):
        p.box((x - .06, -.17, -.1), (x + .06, .17, .42), OAK_DARK)
    return p, box(-.9, -.2, 0, .9, .2, .48)


def inn_table():
    """With two benches, and what was left on it."""
    p = Part()
    for i in range(4):
        p.box((-1.0, -.4 + i * .2, .74), (1.0, -.215 + i * .2, .8), lit(PLANK, (1, 1.08, .94, 1.04)[i]))
    for x in (-.72, .72):
        p.beam((x, -.3, 0), (x, .3, .74), .09, .09, OAK_DARK, X), p.beam((x, .3, 0), (x, -.3, .74), .09, .09, OAK_DARK, X)
    b = bench()[0]
    p.add(b.moved((0, -.85, 0)), b.moved((0, .85, 0)))
    for x, y, c in ((-.6, -.15, '#8f4a3a'), (.1, .2, '#4f7f86'), (.55, -.2, '#8a6a4a')):
        p.loft([ring((x, y, .8), .055, .055, rgb(c)), ring((x, y, .95), .05, .05, rgb(c)), ring((x, y, .94), .035, .035, rgb('#e6d3a4'))], 6)
    p.loft([ring((-.1, -.1, .8), .16, .16, OAK_LIGHT), ring((-.1, -.1, .83), .17, .17, OAK_LIGHT)], 8)
    p.blob((-.1, -.1, .88), (.11, .08, .06), rgb('#a0683a'), rgb('#c98f56'), 1, .1, 2, steps=2)
    p.tube([((.3, 0, .8), .04), ((.3, 0, .96), .036)], WAX, 6), flame(p, .3, 0, .96, .4)
    return p, box(-1, -1.05, 0, 1, 1.05, .8)


def tub(flowers=('#b4503a', '#e0c25a', '#d9b8c8')):
    """Half a barrel, with whatever would grow."""
    p, rnd = Part(), random.Random(len(flowers))
    r = lambda z, a, c: ring((0, 0, z), a, a, c)
    p.loft([r(0, .31, PLANK), r(.38, .34, lit(PLANK, 1.1)), r(.36, .3, rgb('#5c4634'))], 9)
    p.loft([r(.1, .335, IRON), r(.15, .34, IRON)], 9, (False, False))
    for i in range(4):
        a = i * 1.9
        p.blob((math.cos(a) * .15, math.sin(a) * .15, .48), .17, HERB, lit(HERB, 1.5), 1, .25, i, steps=2)
    for i in range(9):
        a, d = i * 2.4, .08 + .022 * i
        p.blob((math.cos(a) * d, math.sin(a) * d, .62 + rnd.uniform(-.04, .07)), .045, rgb(flowers[i % len(flowers)]), lit(rgb(flowers[i % len(flowers)]), 1.2), 1, 0, 1, steps=1)
    return p, trunk(.32, .5)


def garden():
    """Two rows of cabbages and one of beans, 4 by 2."""
    p, rnd = Part(), random.Random(9)
    for y in (-.62, 0, .62):
        p.box((-1.95, y - .22, -.1), (1.95, y + .22, .1), rgb('#6f553c'), taper=.08)
    for y in (-.62, 0):
        for i in range(7):
            x = -1.65 + i * .55 + rnd.uniform(-.04, .04)
            k = rnd.uniform(.14, .2)
            p.blob((x, y, .14), (k, k, k * .8), HERB, CABBAGE, 1, .18, i, steps=2)
    for i in range(6):
        x = -1.6 + i * .62
        p.tube([((x, .62, .05), .018), ((x, .6, 1.25), .014)], OAK_LIGHT, 4)
        for k in (.35, .7, 1.0):
            p.blob((x + rnd.uniform(-.06, .06), .6, k), (.13, .1, .16), HERB, lit(HERB, 1.45), 1, .3, i + int(k * 9), steps=2)
    return p, None


def handcart():
    """Left standing with a load of turnips."""
    p = Part()
    p.box((-.5, -.75, .5), (.5, .65, .58), PLANK)
    for s in (-1, 1):
        p.box((s * .5 - .03, -.75, .58), (s * .5 + .03, .65, .86), lit(PLANK, 1.1)), p.beam((s * .42, .6, .54), (s * .36, 1.55, .72), .06, .06, OAK)
        w = lambda r, x, c: dict(c=(x, -.1, .42), u=Y * r, v=Z * r, col=c)
        p.loft([w(.42, s * .6 - .03, OAK_DARK), w(.42, s * .6 + .03, OAK_DARK), w(.32, s * .6 + .03, OAK_DARK), w(.32, s * .6 - .03, OAK_DARK), w(.42, s * .6 - .03, OAK_DARK)], 10, (False, False))
        for i in range(3):
            a = math.pi * i / 3
            p.beam((s * .6, -.1 - math.cos(a) * .36, .42 - math.sin(a) * .36), (s * .6, -.1 + math.cos(a) * .36, .42 + math.sin(a) * .36), .035, .05, OAK, X)
    p.box((-.5, -.78, .58), (.5, -.72, .86), lit(PLANK, .95)), p.beam((-.4, .5, .5), (-.4, .5, 0), .06, .06, OAK_DARK, Y)
    rnd = random.Random(4)
    for i in range(14):
        p.blob((rnd.uniform(-.36, .36), rnd.uniform(-.6, .5), .66 + .09 * (i > 8)), .12, rgb('#b98a9a'), rgb('#e9ddc8'), 1, .1, i, steps=1)
    return p, box(-.65, -.78, 0, .65, .65, .85)


def baskets():
    """For eels: two empty, one that isn't."""
    p = Part()
    for x, y, t, k in ((0, 0, 0, 1), (.62, .15, 40, .9), (.25, .55, 10, 1.05)):
        b = Part()
        r = lambda z, a, c: ring((0, 0, z), a, a, c)
        b.loft([r(0, .2, STRAW_DARK), r(.16, .28, STRAW), r(.32, .27, STRAW_DARK), r(.5, .2, STRAW), r(.52, .22, ROPE), r(.57, .22, ROPE), r(.56, .16, rgb('#3a2f28'))], 8)
        p.add(b.moved((x, y, 0), t, k))
    p.tube([((.1, .05, .5), .03), ((.2, -.05, .66), .035), ((.32, -.12, .5), .03), ((.36, -.15, .3), .008)], EEL, 5)
    return p, box(-.25, -.25, 0, .85, .8, .55)


def rope():
    """A coil with a post to go round."""
    p = Part()
    p.tube([((0, 0, -.3), .13), ((0, 0, .62), .12)], OAK_DARK, 7), p.tube([((0, 0, .62), .16), ((0, 0, .7), .15)], IRON, 7)
    for i in range(3):
        z = .05 + i * .07
        at = [(Vector((math.cos(a) * .27 + .02 * i, math.sin(a) * .27, z)), .038) for a in [2 * math.pi * k / 9 for k in range(10)]]
        p.tube(at, lit(ROPE, (.85, 1, 1.1)[i]), 4, cap=(False, False))
    return p, trunk(.2, .65)


def crane():
    """Lifts what is too heavy to be carried ashore: 5 high, its arm towards the front."""
    p = Part()
    p.loft([ring((0, 0, -.2), .75, .75, STONE), ring((0, 0, .3), .65, .65, STONE_LIGHT)], 8)
    p.beam((0, 0, .2), (0, 0, 4.3), .28, .28, OAK_DARK, Y), p.beam((0, .9, 3.3), (0, -3.1, 4.7), .2, .24, OAK), p.beam((0, 0, 2.4), (0, -1.7, 4.1), .14, .16, OAK_DARK)
    p.box((-.45, .6, 2.85), (.45, 1.2, 3.4), STONE)
    p.tube([((0, -3.0, 4.6), .02), ((0, -3.0, 2.2), .02)], ROPE, 4)
    for s in (-1, 1):
        for k in (-1, 1):
            p.tube([((0, -3.0, 2.2), .014), ((s * .38, -3.0 + k * .38, 1.75), .014)], ROPE, 3)
    p.add(crate(.8, 5)[0].moved((0, -3.0, .95), 12))
    p.tube([((-.35, .05, 1.1), .05), ((.35, .05, 1.1), .05)], IRON, 6), p.tube([((-.2, .05, 1.1), .14), ((.2, .05, 1.1), .14)], ROPE, 7)
    return p, trunk(.65, 4.4)


def wharf_sign(colour, mark):
    """Hangs over a shop, its board along the street."""
    p, c = Part(), rgb(colour)
    p.beam((0, 0, 0), (0, -1.05, 0), .07, .09, IRON)
    for y in (-.3, -.9):
        p.tube([((0, y, 0), .012), ((0, y, -.16), .012)], IRON, 3)
    p.box((-.035, -1.0, -.78), (.035, -.2, -.16), c)
    for s in (-1, 1):
        x = s * .045
        if mark == 'hammer':
            p.box((x - .008, -.62, -.7), (x + .008, -.56, -.32), OAK_LIGHT), p.box((x - .01, -.76, -.42), (x + .01, -.42, -.27), WAX)
        elif mark == 'cloth':
            for i in range(3):
                p.box((x - .008, -.88, -.68 + i * .17), (x + .008, -.32, -.58 + i * .17), rgb(('#b4503a', '#e6d3a4', '#d8a94e')[i]))
        else:
            p.box((x - .008, -.66, -.7), (x + .008, -.54, -.42), WAX), p.box((x - .008, -.64, -.42), (x + .008, -.56, -.26), GLOW)
    return p, None


def held_hammer():
    p = Part()
    p.tube([((0, 0, -.08), .016), ((0, 0, .3), .014)], OAK_LIGHT, 5), p.box((-.035, -.09, .27), (.035, .08, .35), IRON)
    return p, None


def held_spoon():
    p = Part()
    p.tube([((0, 0, .25), .015), ((0, 0, -.75), .013)], OAK_LIGHT, 5), p.blob((0, 0, -.8), (.05, .03, .08), OAK, OAK_LIGHT, 1, 0, 1, steps=1)
    return p, None


# ---------------------------------------------------------------- animals that mind their own business
def gull(wings=True):
    p = Part()
    white, grey = rgb('#efece2'), rgb('#a9b3b8')
    p.loft([ring((0, .32, .02), .02, .015, grey), ring((0, .12, .0), .07, .06, white), ring((0, -.08, .02), .085, .08, white), ring((0, -.24, .07), .05, .05, white), ring((0, -.3, .08), .01, .01, white)], 6)
    p.tube([((0, -.28, .075), .018), ((0, -.38, .06), .004)], rgb('#e0a03a'), 4)
    for s in (-1, 1):
        if wings:
            q = [p.vert(v) for v in ((s * .05, -.1, .05), (s * .45, -.12, .17), (s * .95, .1, .1), (s * .42, .06, .15), (s * .05, .1, .05))]
            for f, c in (((0, 1, 3, 4), white), ((1, 2, 3), rgb('#4a4f55'))):
                p.face([q[i] for i in f], c), p.face([q[i] for i in reversed(f)], lit(c, .85))
        else:
            p.blob((s * .075, .06, .03), (.03, .2, .065), grey, grey, 1, 0, 1, steps=1)
            p.tube([((s * .03, -.02, -.05), .01), ((s * .03, -.02, -.16), .01)], rgb('#e0a03a'), 3)
    return p if wings else p.moved((0, 0, .16)), None


def duck(colour='#7a5a40'):
    """Swims: its waterline is the origin."""
    p, c = Part(), rgb(colour)
    p.blob((0, 0, .05), (.14, .24, .11), c, lit(c, 1.4), 1, .05, 2, steps=2)
    p.tube([((0, -.16, .1), .055), ((0, -.2, .24), .05)], rgb('#3f5f4a'), 5), p.blob((0, -.22, .28), .07, rgb('#3f5f4a'), rgb('#5c8a66'), 1, 0, 1, steps=1)
    p.box((-.03, -.36, .24), (.03, -.27, .27), rgb('#d8a94e')), p.tube([((0, .2, .1), .05), ((0, .34, .18), .01)], c, 4)
    return p, None


def cat():
    """Asleep: nothing in a town of moths can wake it."""
    p, c = Part(), rgb('#c07a3c')
    p.blob((0, 0, .1), (.22, .17, .12), c, lit(c, 1.25), 1, .05, 3, steps=2)
    p.blob((-.17, -.1, .1), (.085, .08, .075), c, lit(c, 1.25), 1, 0, 2, steps=2)
    for s in (-1, 1):
        p.loft([ring((-.19 + s * .04, -.1, .15), .025, .02, c), ring((-.19 + s * .045, -.1, .21), .002, .002, c)], 4)
    p.tube([((.18, .06, .05), .035), ((.12, -.16, .04), .03), ((-.06, -.22, .04), .02)], lit(c, .8), 4)
    return p, None


# ---------------------------------------------------------------- the old quay
def shaft():
    """Closes a hole of 4 by 4 in the old quay but for a dry well: .85 in radius, and there is no bottom. Its top is at 4."""
    p, n, r, s = Part(), 8, .85, 2.0
    solid = Part()
    at = lambda i, d, z: Vector((math.cos(2 * math.pi * i / n) * d, math.sin(2 * math.pi * i / n) * d, z))
    rim = lambda i: at(i, 1, 0) * (s / max(abs(at(i, 1, 0).x), abs(at(i, 1, 0).y))) + Z * 4
    for i in range(n):
        j = (i + 1) % n
        top = [at(i, r, 4), rim(i), rim(j), at(j, r, 4)]
        p.face([p.vert(v) for v in top], lit(STONE, (1.1, 1.25, 1.18)[i % 3]), (0, 0, 0))
        solid.face([solid.vert(v) for v in top], (1, 1, 1), (0, 0, 0))
        for z0, z1, c in ((4, 2.6, .8), (2.6, .8, .45), (.8, -1, .2), (-1, -7, .04)):
            q = [at(i, r, z0), at(j, r, z0), at(j, r, z1), at(i, r, z1)]
            p.face([p.vert(v) for v in q], lit(STONE, c), sum(q, Vector()) / 4 * 3)
        q = [at(i, r, 4), at(j, r, 4), at(j, r, -1), at(i, r, -1)]
        solid.face([solid.vert(v) for v in q], (1, 1, 1), sum(q, Vector()) / 4 * 3)
    for i, h in enumerate((.5, .42, .3, .46, .5, 0, 0, .34)):      # what is left of its rim
        if h:
            v, w = at(i, 1.05, 4 + h / 2), at((i + 1) % n, 1.05, 4 + h / 2)
            p.add(Part().beam(v.lerp(w, .04), v.lerp(w, .96), .32, h, lit(STONE_LIGHT, (.9, 1.05, .97)[i % 3])))
            solid.beam(v, w, .32, h, (1, 1, 1))
    return p, solid


OLD_QUAY = ('444444',                                  # the back; a digit is a height, each cell 4 by 4
            '4..444',                                  # a vault
            '4444#4',                                  # room for the shaft
            '424444',
            '_22___')


def old_quay():
    """Stands 4 high on the shore, 24 wide and 20 deep; its landing in front is 2 high."""
    p, solid, rnd = Part(), Part(), random.Random(12)
    rows, columns = len(OLD_QUAY), len(OLD_QUAY[0])
    def height(c, r):
        kind = OLD_QUAY[r][c] if 0 <= r < rows and 0 <= c < columns else '_'
        return {'.': 0, '#': 4, '_': 0}.get(kind) if kind in '.#_' else int(kind)
    for r in range(rows):
        for c in range(columns):
            x, y, h, kind = -12 + 4 * c, 10 - 4 * (r + 1), height(c, r), OLD_QUAY[r][c]
            if kind == '_':
                continue
            if kind != '#':
                cut = [0, 1.3, 2.6, 4]
                for i in range(3):
                    for j in range(3):
                        p.face([p.vert((x + a, y + b, h + .01)) for a, b in ((cut[i], cut[j]), (cut[i + 1], cut[j]), (cut[i + 1], cut[j + 1]), (cut[i], cut[j + 1]))], lit(STONE, rnd.choice((1.02, 1.12, 1.2, 1.28)) * (.6 if kind == '.' else 1)), (0, 0, -9))
                if kind == '.':
                    box(x, y, -.3, x + 4, y + 4, .01, solid)
                else:
                    box(x, y, -.3, x + 4, y + 4, h, solid)
            for k, (dc, dr) in enumerate(((0, 1), (1, 0), (0, -1), (-1, 0))):
                low = height(c + dc, r + dr)
                if low < h:
                    side = courses(Part(), -2, 2, low - (.4 if low == 0 else 0), h, -2, r * 9 + c * 4 + k)
                    p.add(side.moved((x + 2, y + 2, 0), 90 * k))
    return p, solid


def quay_edge():
    """8 long: where the town ends and the water begins. Its top is at 0, its face 4.5 deep."""
    p, rnd = Part(), random.Random(5)
    courses(p, -4, 4, -4.5, -.22, -1.2, 9, .85, 1.6)
    p.box((-4, -1.16, -4.5), (4, 1.28, .012), lit(STONE, .55))
    x = -4.0
    while x < 4:
        e = min(4, x + rnd.uniform(.95, 1.45))
        if 4 - e < .5:
            e = 4
        c = lit(STONE, rnd.choice((1.2, 1.32, 1.45)))
        q = [p.vert(v) for v in ((x + .02, -1.3, -.22), (e - .02, -1.3, -.22), (e - .02, -1.3, .03), (x + .02, -1.3, .03), (e - .02, 1.3, .03), (x + .02, 1.3, .03))]
        p.face([q[0], q[1], q[2], q[3]], lit(c, .8)), p.face([q[3], q[2], q[4], q[5]], c)
        x = e
    return p, box(-4, -1.3, -4.5, 4, 1.3, .02)


def cliff_deck():
    """Boards over an abyss, 2 wide: 6 of them beyond the edge, which is at the origin, and 1 before it."""
    p, rnd = Part(), random.Random(6)
    for i in range(20):
        a = 1 - 7 * i / 20
        if i != 15:
            p.box((-1 + rnd.uniform(-.06, .04), a - .34, -.08), (1 + rnd.uniform(-.04, .06), a - .01, 0), lit(PLANK, rnd.choice((.78, .88, .97))))
    for x in (-.75, .75):
        p.beam((x, 1.2, -.2), (x, -6, -.2), .16, .22, OAK_DARK)
        p.beam((x, .9, -3.4), (x, -3.6, -.28), .17, .17, OAK), p.beam((x, .6, -1.8), (x, -1.6, -.28), .14, .14, OAK)
        for y in (.2, -2.4, -5.0):
            p.beam((x * 1.24, y, -.3), (x * 1.24, y, 1.0), .1, .1, OAK_DARK, Y)
        p.tube([((x * 1.24, .2, .95), .02), ((x * 1.24, -1.1, .8), .02), ((x * 1.24, -2.4, .95), .02), ((x * 1.24, -3.7, .78), .02), ((x * 1.24, -5.0, .95), .02)], ROPE, 4)
    return p, box(-1, -6, -.2, 1, 1.1, 0)


def cellar_floor():
    """Covers a vault, 4 by 4: boards on beams, with a hole where the stairs go down."""
    p, rnd = Part(), random.Random(8)
    for i in range(14):
        a, b = -2 + 4 * i / 14, -2 + 4 * (i + 1) / 14
        end = 2 if i < 6 else -.2
        c = lit(PLANK, rnd.choice((.72, .8, .9)))
        if i != 9:
            p.box((-2, a + .01, -.1), (end + rnd.uniform(-.25, 0) * (i >= 6), b - .01, 0), c)
    for x in (-1.7, -.3):
        p.beam((x, -2, -.2), (x, 2, -.2), .18, .2, OAK_DARK)
    p.beam((1.7, -2, -.2), (1.7, -.3, -.2), .18, .2, OAK_DARK)
    return p, box(-2, -2, -.1, 2, -.3, 0, box(-2, -.3, -.1, -.2, 2, 0))


MODELS = dict(
    TallWax=lambda: tall_house('wax', '#4f7f86', THATCH, 2, '#7c4a3e'), TallClay=lambda: tall_house('clay', '#e6d3a4', SHINGLE, 5, '#4f5f4a', True), TallReed=lambda: tall_house('reed', '#a5573c', SLATE, 8), TallSlate=lambda: tall_house('slate', '#d8a94e', SHINGLE, 11, '#3f6a5a'),
    StewardsHouse=stewards_house, Bank=bank, Workshop=lambda: workshop(SHINGLE), Smithy=lambda: workshop(SLATE, lit(PLANK, .8), True, 6), TownGate=town_gate, Beacon=beacon,
    Paving1=lambda: paving(seed=1), Paving2=lambda: paving(seed=6), Plaza=plaza, PathSteps=steps,
    Pennants=pennants, LanternLine=lantern_line, LinePole=pole, Washing=washing, Nets=nets, EelRack=eel_rack, Sheaves=sheaves,
    WaxVat=wax_vat, Bench=bench, InnTable=inn_table, FlowerTub=tub, HerbTub=lambda: tub(('#8f7fb0', '#b9a7d0')), Garden=garden, Handcart=handcart, Baskets=baskets, MooringPost=rope, QuayCrane=crane,
    SignHammer=lambda: wharf_sign('#3f4a52', 'hammer'), SignCloth=lambda: wharf_sign('#4a5a4a', 'cloth'), SignCandle=lambda: wharf_sign('#7a3f35', 'candle'),
    Gull=gull, GullAtRest=lambda: gull(False), Duck=duck, Cat=cat, OldShaft=shaft, OldQuay=old_quay, QuayEdge=quay_edge, CellarFloor=cellar_floor, CliffDeck=cliff_deck, HeldHammer=held_hammer, HeldSpoon=held_spoon)
