"""Houses, quays, walls and everything else that map makers put together. Origins at the ground, fronts towards the viewer.

Pieces that join are exact: 4 metres long, 4 or 2 high, so that they meet at whole numbers.
"""
import math
import random

from mathutils import Matrix, Vector

from people import clothes
from people.clothes import BRASS, BRASS_DARK, GLASS, GLOW, STRAW, STRAW_DARK, WAX
from shape import Part, X, Y, Z, glow, lit, mix, pane, rgb, ring
from things.nature import STONE, STONE_LIGHT, box, mossy, trunk

OAK, OAK_DARK, OAK_LIGHT, PLANK = rgb('#6b4a33'), rgb('#4a3427'), rgb('#94704a'), rgb('#84613f')
THATCH, THATCH_DARK, PLASTER = rgb('#b79a57'), rgb('#85703f'), rgb('#e4d3ac')
SLATE, ROPE, IRON, SAIL = rgb('#555f66'), rgb('#b99a5c'), rgb('#4c5358'), rgb('#d9c8a0')
WINDOW = pane('#f7b85c', .75)
LAMP_GLASS = pane('#f5a444', .85), pane('#ffd98a')
PLASTERS = dict(wax=PLASTER, clay=rgb('#cf9c78'), reed=rgb('#b7b98a'), slate=rgb('#a9b0aa'))


def lantern(scale):
    """One that is lit in the evening."""
    return clothes.lantern(scale=scale, glass=LAMP_GLASS)


def turned(part, x, y, z, degrees):
    return part.moved((x, y, z), degrees)


# ---------------------------------------------------------------- parts of houses, made to face the front (-y)
def window(w=.7, h=.8, shutters='#4f7f86', lit_=True):
    p = Part()
    p.box((-w / 2, -.02, 0), (w / 2, .05, h), WINDOW if lit_ else rgb('#5d7480'))
    for x0, x1 in ((-w / 2 - .07, -w / 2), (w / 2, w / 2 + .07), (-.02, .02)):
        p.box((x0, -.07 if abs(x0) > .05 else -.04, -.02), (x1, .05, h + .02), OAK_DARK)
    p.box((-w / 2 - .1, -.09, -.08), (w / 2 + .1, .05, 0), OAK)
    p.box((-w / 2 - .08, -.08, h), (w / 2 + .08, .05, h + .08), OAK_DARK)
    p.box((-w / 2, -.04, h * .5 - .02), (w / 2, .03, h * .5 + .02), OAK_DARK)
    if shutters:
        c = rgb(shutters)
        for s in (-1, 1):
            x = s * (w / 2 + .07 + w * .24)
            p.box((x - w * .22, -.07, -.01), (x + w * .22, -.02, h + .01), c)
            for z in (.16, h - .22):
                p.box((x - w * .22, -.085, z), (x + w * .22, -.02, z + .07), lit(c, .75))
    return p


def door(w=1.0, h=2.05, colour='#6f4c33'):
    p, c = Part(), rgb(colour)
    for i in range(4):
        x = -w / 2 + w * i / 4
        p.box((x + .006, -.05 - .006 * (i % 2), 0), (x + w / 4 - .006, .05, h), lit(c, (1, .9, 1.07, .95)[i]))
    for z in (.35, h - .45):
        p.box((-w / 2 + .04, -.08, z), (w / 2 - .12, .0, z + .08), IRON)
    p.blob((w / 2 - .13, -.09, 1.0), .045, BRASS, lit(BRASS, 1.2), 1, 0, 1, steps=1)
    for x0, x1 in ((-w / 2 - .14, -w / 2), (w / 2, w / 2 + .14)):
        p.box((x0, -.1, 0), (x1, .06, h + .05), OAK_DARK)
    p.beam((-w / 2 - .22, -.03, h + .12), (w / 2 + .22, -.03, h + .12), .18, .17, OAK)
    p.box((-w / 2 - .1, -.4, -.1), (w / 2 + .1, .0, .07), STONE_LIGHT)
    return p


def thatch(width, depth, low, rise, over=.45, thick=.34, seed=1, colour=THATCH):
    """A gable roof along x; low is the height of its eaves' underside at the wall."""
    p, rnd = Part(), random.Random(seed)
    x0, half = width / 2 + over, depth / 2 + over * 1.15
    slope = rise / (depth / 2)
    eave = low - over * 1.15 * slope
    n = max(4, round(width / 1.1))
    dark, light = lit(colour, .8), lit(colour, 1.13)
    sag = lambda t: -.1 * math.sin(math.pi * t)
    rows = []
    for i in range(n + 1):
        t = i / n
        x = -x0 + 2 * x0 * t
        d = sag(t) + rnd.uniform(-.02, .02)
        end = .05 if i in (0, n) else 0
        prof = [(-half, eave - .03 + rnd.uniform(-.05, .03)), (-half - .06, eave + thick * .75), (-half * .52, low + rise * .5 + thick * 1.12 + d), (0, low + rise + thick + d + .03 - end), (half * .52, low + rise * .5 + thick * 1.12 + d),
                (half + .06, eave + thick * .75), (half, eave - .03 + rnd.uniform(-.05, .03)), (0, low + rise - .02)]
        rows.append([p.vert((x, y, z)) for y, z in prof])
    for i in range(n):
        for k in range(8):
            j = (k + 1) % 8
            c = (dark, colour, light, light, colour, dark, lit(colour, .5), lit(colour, .5))[k]
            p.face([rows[i][k], rows[i + 1][k], rows[i + 1][j], rows[i][j]], lit(c, rnd.choice((.94, 1, 1.06))), (p.co[rows[i][k]].x, 0, low + rise * (.35 if k < 6 else 9)))
    for r, s in ((rows[0], -1), (rows[-1], 1)):
        for f in ((0, 1, 2, 7), (2, 3, 7), (3, 4, 7), (4, 5, 6, 7)):
            p.face([r[k] for k in f], lit(colour, .88), (-s * 9, 0, low))
    # the ridge is bound with a second layer
    ridge = []
    for i in range(n + 1):
        t, x = i / n, -x0 * 1.015 + 2 * x0 * 1.015 * i / n
        top = low + rise + thick + sag(t)
        ridge.append([p.vert(v) for v in ((x, -.42, top - .42 * slope * .82 - (.1 if i % 2 else 0)), (x, -.4, top - .42 * slope * .82 + .14), (x, 0, top + .16), (x, .4, top - .42 * slope * .82 + .14), (x, .42, top - .42 * slope * .82 - (.1 if i % 2 else 0)))])
    for a, b in zip(ridge, ridge[1:]):
        for k in range(4):
            p.face([a[k], b[k], b[k + 1], a[k + 1]], (dark, light, light, dark)[k], (p.co[a[0]].x, 0, low))
    for r, s in ((ridge[0], -1), (ridge[-1], 1)):
        p.face(r, dark, (-s * 9, 0, low))
    return p


def chimney(x, y, low, high, seed=1):
    p = Part()
    p.box((x - .34, y - .3, low), (x + .34, y + .3, high), STONE, taper=.04)
    p.box((x - .4, y - .36, high - .02), (x + .4, y + .36, high + .13), STONE_LIGHT)
    p.tube([((x, y, high + .1), .14), ((x, y, high + .42), .11)], rgb('#a5573c'), 6)
    return p


def framed(width, depth, low, high, plaster, posts, seed=1, braces=True):
    """A plastered storey in a timber frame."""
    p = Part()
    w, d = width / 2, depth / 2
    p.box((-w, -d, low), (w, d, high), plaster, colours={'-z': None, '+z': None})
    t = .17
    for s in (-1, 1):
        for z in (low + t / 2, high - t / 2):
            p.beam((-w - .09, s * (d + .01), z), (w + .09, s * (d + .01), z), t, t, OAK)
            p.beam((s * (w + .01), -d, z), (s * (w + .01), d, z), t, t, OAK)
        for x in posts:
            p.beam((x, s * (d + .005), low), (x, s * (d + .005), high), t, t * .95, OAK_DARK, Y)
        for x in (-w, w):
            p.beam((x, s * d, low), (x, s * d, high), t * 1.25, t * 1.25, OAK, Y)
        if braces:
            for x, k in ((-w, 1), (w, -1)):
                p.beam((x + k * .1, s * (d + .005), high - .95), (x + k * .85, s * (d + .005), high - .12), t * .85, .13, OAK_DARK, Y)
        p.beam((s * (w + .005), 0, low), (s * (w + .005), 0, high), t, t * .95, OAK_DARK, X)
    return p


def gables(width, depth, low, rise, plaster):
    p = Part()
    for s in (-1, 1):
        x = s * width / 2
        ids = [p.vert(v) for v in ((x, -depth / 2, low), (x, depth / 2, low), (x, 0, low + rise))]
        p.face(ids, plaster, (0, 0, low))
        p.beam((x + s * .01, 0, low), (x + s * .01, 0, low + rise - .1), .16, .16, OAK_DARK, X)
        p.beam((x + s * .01, -depth * .26, low + rise * .46), (x + s * .01, depth * .26, low + rise * .46), .16, .16, OAK)
    return p


def plinth(width, depth, high=.35):
    p = Part()
    p.box((-width / 2 - .12, -depth / 2 - .12, -.5), (width / 2 + .12, depth / 2 + .12, high), STONE, taper=.05)
    return p


def house(width, depth, wall=2.5, rise=None, plaster='wax', shutters='#4f7f86', colour='#6f4c33', door_x=0.0, windows=(), smoke=None, upper=0.0, seed=1, roof=THATCH):
    """Walls, roof and trimmings; the door is at the front."""
    rise = rise or depth * .52
    paint, p = PLASTERS[plaster], plinth(width, depth)
    posts = [x for x in (-width * .25, width * .25) if all(abs(x - q) > .75 for q in (door_x, *windows))]
    p.add(framed(width, depth, .35, .35 + wall, paint, posts, seed))
    top, w, d = .35 + wall, width, depth
    if upper:
        w, d = width + .5, depth + .5                  # the upper floor leans out over the lower one
        p.box((-w / 2, -d / 2, top), (w / 2, d / 2, top + .2), OAK)
        for i in range(int(w / .7)):
            x = -w / 2 + .3 + i * (w - .6) / max(1, int(w / .7) - 1)
            p.box((x - .07, -d / 2 - .12, top - .02), (x + .07, -d / 2 + .3, top + .15), OAK_DARK)
        p.add(framed(w, d, top + .2, top + .2 + upper, paint, [0], seed))
        top += .2 + upper
        for x in (-w * .32, -w * .11, w * .11, w * .32) if w > 7 else (-w * .27, w * .27):
            p.add(turned(window(.62, .78, shutters), x, -d / 2, top - upper + .8, 0))
        p.add(turned(window(.62, .78, shutters), w / 2, 0, top - upper + .8, 90), turned(window(.62, .78, None, False), -w / 2, d * .2, top - upper + .8, -90))
    p.add(gables(w, d, top, rise, paint), thatch(w, d, top, rise, seed=seed, colour=roof))
    p.add(turned(door(colour=colour), door_x, -depth / 2, .3, 0))
    for x in windows:
        p.add(turned(window(.7, .8, shutters), x, -depth / 2, 1.35, 0))
    p.add(turned(window(.6, .75, shutters), width / 2, depth * .1, 1.35, 90), turned(window(.6, .75, None, False), 0, depth / 2, 1.35, 180))
    if smoke:
        p.add(chimney(smoke, depth * .12, top + rise * .55, top + rise + .95, seed))
    p.add(bracket_lantern(door_x + .95, -depth / 2, 2.25))
    solid = box(-width / 2 - .1, -depth / 2 - .1, -.5, width / 2 + .1, depth / 2 + .1, .35 + wall)
    if upper:
        box(-w / 2, -d / 2, .35 + wall, w / 2, d / 2, top, solid)
    ids = [solid.vert(v) for v in ((-w / 2 - .4, -d / 2 - .45, top - .3), (w / 2 + .4, -d / 2 - .45, top - .3), (w / 2 + .4, d / 2 + .45, top - .3), (-w / 2 - .4, d / 2 + .45, top - .3), (-w / 2 - .4, 0, top + rise + .3), (w / 2 + .4, 0, top + rise + .3))]
    for f in ((0, 1, 5, 4), (2, 3, 4, 5), (0, 4, 3), (1, 2, 5), (3, 2, 1, 0)):
        solid.face([ids[i] for i in f], (1, 1, 1), (0, 0, top + .1))
    return p, solid


def bracket_lantern(x, y, z):
    p = Part()
    p.beam((x, y + .05, z), (x, y - .38, z + .06), .06, .07, OAK_DARK)
    p.beam((x, y, z - .25), (x, y - .27, z + .02), .05, .05, OAK_DARK)
    return p.add(lantern(1.25).moved((x, y - .34, z + .03)))


def cottage(plaster, shutters, seed):
    return house(5, 4, 2.4, None, plaster, shutters, ('#6f4c33', '#4f5f4a', '#7c4a3e')[seed % 3], -.9, (1.1,), 1.4, seed=seed)


def longhouse():
    return house(8, 5, 2.6, 2.9, 'reed', '#a5573c', '#6f4c33', -.2, (-2.6, 2.3), -2.6, seed=5)


def inn():
    p, solid = house(9, 6, 2.7, 3.2, 'wax', '#3f6a5a', '#7c4a3e', -.6, (-3.1, 1.6, 3.3), 2.9, 2.4, 7)
    # its sign: a candle on a board
    p.beam((-2.1, -3.2, 2.95), (-2.1, -4.2, 2.95), .09, .1, OAK_DARK)
    p.box((-2.14, -4.15, 2.05), (-2.06, -3.45, 2.8), rgb('#3f6a5a'))
    for s in (-1, 1):
        x = -2.1 + s * .045
        p.box((x - .006, -3.86, 2.2), (x + .006, -3.74, 2.5), WAX)
        p.box((x - .006, -3.84, 2.5), (x + .006, -3.76, 2.66), GLOW)
    return p, solid


def boathouse():
    """Boards on posts, open to the water at the front."""
    p = Part()
    rnd = random.Random(3)
    w, d, h = 3, 2.5, 2.6
    for x in (-w, w):
        for y in (-d, 0, d):
            p.beam((x, y, -1.5), (x, y, h), .24, .24, OAK_DARK, Y)
        for i in range(10):
            z = .1 + i * .25
            p.box((x - .05, -d, z), (x + .05, d, z + .235), lit(PLANK, rnd.choice((.9, 1, 1.08))))
    for i in range(10):
        z = .1 + i * .25
        p.box((-w, d - .05, z), (w, d + .05, z + .235), lit(PLANK, rnd.choice((.9, 1, 1.08))))
    p.add(gables(2 * w, 2 * d, h, 2.3, PLANK), thatch(2 * w, 2 * d, h, 2.3, seed=9, colour=rgb('#9b8d5c')))
    p.beam((-w, -d, h - .1), (w, -d, h - .1), .22, .24, OAK)
    solid = box(-w - .1, -d, -1.5, -w + .1, d, h)
    box(w - .1, -d, -1.5, w + .1, d, h, solid), box(-w, d - .1, -1.5, w, d + .1, h, solid)
    return p, solid


def chapel():
    """The house of the Great Candle: tall, slated, with a lantern for a steeple."""
    p = plinth(6, 9, .5)
    p.box((-3, -4.5, .5), (3, 4.5, 4.3), STONE_LIGHT, colours={'+z': None})
    for s in (-1, 1):
        for y in (-3.6, -1.2, 1.2, 3.6):
            p.box((s * 3 - .28 if s > 0 else -3.42, y - .25, 0), (3.42 if s > 0 else s * 3 + .28, y + .25, 3.4), STONE, taper=.05)
        for y in (-2.4, 0, 2.4):
            p.add(turned(arched_window(.8, 1.9), s * 3, y, 1.4, 90 * s))
    for y in (-4.5, 4.5):
        p.face([p.vert(v) for v in ((-3, y, 4.3), (3, y, 4.3), (0, y, 7.9))], STONE_LIGHT, (0, 0, 4))
    for s in (-1, 1):                                  # slates in courses
        for i in range(6):
            a, b = i / 6, (i + 1.12) / 6
            x0, z0, x1, z1 = 3.5 * (1 - a), 3.75 + 4.45 * a, 3.5 * (1 - b), 3.75 + 4.45 * b
            q = [p.vert((s * x0, y, z0 + .1)) for y in (-4.9, 4.9)] + [p.vert((s * max(0, x1), y, z1)) for y in (4.9, -4.9)] + [p.vert((s * x0, y, z0 - .04)) for y in (-4.9, 4.9)]
            p.face(q[:4], lit(SLATE, (1, 1.12, .94)[i % 3]), (0, 0, 2))
            p.face([q[0], q[1], q[5], q[4]], lit(SLATE, .7), (0, 0, 5))
        q = [p.vert(v) for v in ((s * 3.5, -4.88, 3.72), (s * 3.5, 4.88, 3.72), (0, 4.88, 8.08), (0, -4.88, 8.08))]
        p.face(q, lit(OAK_DARK, .8), (0, 0, 99))
    p.add(turned(door(1.5, 2.5, '#5d3f2c'), 0, -4.5, .45, 0), turned(arched_window(1.3, 1.9), 0, -4.5, 4.1, 0))
    for f in (-1, 1):
        for y in (-4.9, 4.9):
            p.beam((f * 3.5, y, 3.8), (0, y, 8.25), .16, .3, OAK_DARK, Y)
    p.box((-.9, -3.9, 6.6), (.9, -2.1, 8.4), STONE_LIGHT)
    r = lambda z, a, c: ring((0, -3, z), a, a, c)
    p.loft([r(8.4, 1.05, STONE), r(8.6, 1.05, STONE), r(8.6, .85, LAMP_GLASS[0]), r(9.4, .9, LAMP_GLASS[1]), r(10, .85, LAMP_GLASS[0]), r(10, 1.1, BRASS_DARK), r(10.2, 1.2, SLATE), r(11.6, .14, SLATE), r(12.0, .04, BRASS)], 8)
    for i in range(8):
        a = 2 * math.pi * (i + .5) / 8
        p.beam((math.cos(a) * .95, -3 + math.sin(a) * .95, 8.5), (math.cos(a) * .95, -3 + math.sin(a) * .95, 10.1), .12, .12, BRASS_DARK, Y)
    solid = box(-3.3, -4.5, -.5, 3.3, 4.5, 4.3)
    q = [solid.vert(v) for v in ((-3.5, -4.9, 3.8), (3.5, -4.9, 3.8), (3.5, 4.9, 3.8), (-3.5, 4.9, 3.8), (0, -4.9, 8.2), (0, 4.9, 8.2))]
    for f in ((0, 1, 4), (2, 3, 5), (1, 2, 5, 4), (3, 0, 4, 5)):
        solid.face([q[i] for i in f], (1, 1, 1), (0, 0, 5))
    box(-1, -4, 6, 1, -2, 10.2, solid)
    return p, solid


def arched_window(w, h):
    p, n = Part(), 5
    pts = [(-w / 2, 0), (w / 2, 0)] + [(math.cos(math.pi * i / n) * w / 2, h - w / 2 + math.sin(math.pi * i / n) * w / 2) for i in range(n + 1)]
    big = [(-w / 2 - .12, -.12), (w / 2 + .12, -.12)] + [(math.cos(math.pi * i / n) * (w / 2 + .12), h - w / 2 + math.sin(math.pi * i / n) * (w / 2 + .12)) for i in range(n + 1)]
    a, b, c = [p.vert((x, -.03, z)) for x, z in pts], [p.vert((x, -.09, z)) for x, z in big], [p.vert((x, .05, z)) for x, z in big]
    p.face(a, WINDOW, (0, 9, 0))
    m = len(pts)
    for i in range(m):
        j = (i + 1) % m
        p.face([a[i], a[j], b[j], b[i]], STONE, (0, 9, h / 2))
        p.face([b[i], b[j], c[j], c[i]], STONE, (0, 0, h / 2))
    p.box((-.03, -.07, 0), (.03, .0, h), IRON)
    p.box((-w / 2, -.07, h * .45), (w / 2, .0, h * .45 + .05), IRON)
    return p


# ---------------------------------------------------------------- the quay: all of it 4 metres long
def planks(p, x0, y0, x1, y1, z, step=.3, thick=.08, seed=1, colour=PLANK, along='x'):
    """A deck whose top is at z; boards lie across the way that it leads."""
    rnd = random.Random(seed)
    n = round(((x1 - x0) if along == 'x' else (y1 - y0)) / step)
    for i in range(n):
        c = lit(colour, rnd.choice((.86, .95, 1, 1.08)))
        d, e = rnd.uniform(0, .05), rnd.uniform(0, .012)
        if along == 'x':
            a = x0 + (x1 - x0) * i / n
            p.box((a + .008, y0 - d, z - thick), (a + (x1 - x0) / n - .008, y1 + rnd.uniform(0, .05), z - e), c)
        else:
            a = y0 + (y1 - y0) * i / n
            p.box((x0 - d, a + .008, z - thick), (x1 + rnd.uniform(0, .05), a + (y1 - y0) / n - .008, z - e), c)
    return p


def post(p, x, y, top, low=-2.2, r=.12, cap=True):
    p.tube([((x, y, low), r * 1.1), ((x, y, top), r * .95)], OAK_DARK, 6)
    if cap:
        p.tube([((x, y, top - .16), r * 1.22), ((x, y, top - .05), r * 1.22)], ROPE, 6)


def jetty(corner=False):
    """4 long, 2 wide, its deck .5 above the water's origin."""
    p = Part()
    planks(p, -2, -1, 2, 1, .5)
    for y in (-.8, .8):
        p.beam((-2, y, .35), (2, y, .35), .14, .16, OAK)
        for x in (-1.7, 1.7):
            post(p, x, y * 1.12, .95 if y > 0 else .62, cap=y > 0)
    return p, box(-2, -1, .2, 2, 1, .5)


def bridge():
    """8 long, 4 wide; rises by 1.1 in the middle, and boats pass below."""
    p = Part()
    n, rise = 24, 1.1
    h = lambda x: .25 + rise * math.cos(math.pi * x / 8.6) ** 1.5
    rnd = random.Random(2)
    for i in range(n):
        a, b = -4 + 8 * i / n, -4 + 8 * (i + 1) / n
        c = lit(PLANK, rnd.choice((.88, .96, 1.05)))
        m = (a + b) / 2
        p.beam((m, -2, h(m) - .04), (m, 2, h(m) - .04), .32, .08, c, (-(h(b) - h(a)), 0, b - a))
    xs = [-4 + i for i in range(9)]
    for y in (-1.92, 1.92):
        for a, b in zip(xs, xs[1:]):
            p.beam((a, y, h(a) - .18), (b, y, h(b) - .18), .16, .24, OAK)
            p.beam((a, y, h(a) + .92), (b, y, h(b) + .92), .09, .09, OAK_LIGHT)
        for x in xs[::2]:
            p.beam((x, y, h(x) - .3), (x, y, h(x) + 1.0), .13, .13, OAK_DARK, Y)
        for x in (-2.2, 2.2):
            p.tube([((x, y, -2.2), .14), ((x, y, h(x) - .2), .13)], OAK_DARK, 6)
    solid = Part()
    for a, b in zip(xs, xs[1:]):
        q = [solid.vert((x, y, z)) for x, z in ((a, h(a)), (b, h(b)), (b, h(b) - .4), (a, h(a) - .4)) for y in (-2, 2)]
        for f in ((0, 1, 3, 2), (4, 5, 7, 6), (0, 2, 4, 6), (1, 3, 5, 7)):
            solid.face([q[i] for i in f], (1, 1, 1), ((a + b) / 2, 0, (h(a) + h(b)) / 2 - .2))
    for s in (-1, 1):                                  # each rail is one smooth wall, pointed so that its ends turn walkers onto the deck
        solid.slab([(-4.5, s * 2.15), (-3.9, s * 1.85), (3.9, s * 1.85), (4.5, s * 2.15)], 0, 2.3, (1, 1, 1))
    return p, solid


def stones(p, x0, x1, z0, z1, y, seed=1, course=.5, length=.9, colour=STONE_LIGHT, bulge=.05, turn=None):
    """A face of cut stones at y, looking towards -y."""
    rnd = random.Random(seed)
    rows = max(1, round((z1 - z0) / course))
    for r in range(rows):
        za, zb = z0 + (z1 - z0) * r / rows, z0 + (z1 - z0) * (r + 1) / rows
        n = max(1, round((x1 - x0) / length))
        cuts = [x0] + [x0 + (x1 - x0) * (i + (.5 if r % 2 else 0) + rnd.uniform(-.12, .12)) / n for i in range(0 if r % 2 else 1, n)] + [x1]
        for a, b in zip(cuts, cuts[1:]):
            if b - a < .05:
                continue
            c, d = lit(colour, rnd.choice((.82, .9, .97, 1.05))), bulge * rnd.uniform(.4, 1)
            m = .025
            q = [p.vert(v) for v in ((a, y, za), (b, y, za), (b, y, zb), (a, y, zb), (a + m, y - d, za + m), (b - m, y - d, za + m), (b - m, y - d, zb - m), (a + m, y - d, zb - m))]
            p.face([q[4], q[5], q[6], q[7]], c)
            for i in range(4):
                p.face([q[i], q[(i + 1) % 4], q[4 + (i + 1) % 4], q[4 + i]], lit(c, .62))
    return p


def block(size, height, top=STONE, seed=1, back=True):
    """A solid of masonry, square, its top at exactly the height."""
    p, s = Part(), size / 2
    for k in range(4):
        side = Part()
        stones(side, -s, s, 0, height, -s, seed + k)
        p.add(side.moved(turn=90 * k))
    n = max(1, round(size / 1.0))
    rnd = random.Random(seed)
    for i in range(n):
        for j in range(n):
            a, b = -s + size * i / n, -s + size * j / n
            p.face([p.vert(v) for v in ((a, b, height), (a + size / n, b, height), (a + size / n, b + size / n, height), (a, b + size / n, height))], lit(top, rnd.choice((1, 1.1, 1.2, 1.3))))
    return p, box(-s, -s, 0, s, s, height)


def wall(length=4.0, height=4.0, thick=.6, seed=1, coping=True, colour=STONE_LIGHT, course=.5, stone=.9):
    p, t = Part(), thick / 2
    stones(p, -length / 2, length / 2, 0, height, -t, seed, course, stone, colour)
    back = Part()
    stones(back, -length / 2, length / 2, 0, height, -t, seed + 9, course, stone, colour)
    p.add(back.moved(turn=180))
    for s in (-1, 1):
        p.face([p.vert((s * length / 2, y, z)) for y, z in ((-t, 0), (t, 0), (t, height), (-t, height))], lit(colour, .8), (0, 0, height / 2))
    p.box((-length / 2, -t, height - .01), (length / 2, t, height), lit(colour, 1.05))
    if coping:
        n = round(length / .8)
        for i in range(n):
            a = -length / 2 + length * i / n
            p.box((a + .01, -t - .07, height), (a + length / n - .01, t + .07, height + .14), lit(STONE, (1.15, 1.3, 1.05)[i % 3]), taper=.03)
    return p, box(-length / 2, -t, 0, length / 2, t, height + (.14 if coping else 0))


def dry_wall():
    """Field stones, 4 long and 1 high."""
    p, back = Part(), Part()
    stones(p, -2, 2, 0, .88, -.24, 11, .21, .42, STONE_LIGHT, .07)
    stones(back, -2, 2, 0, .88, -.24, 12, .21, .42, STONE_LIGHT, .07)
    p.add(back.moved(turn=180)).box((-2, -.24, .8), (2, .24, .88), STONE)
    rnd = random.Random(3)
    for i in range(9):
        x = -2 + 4 * i / 9
        p.box((x + .015, -.27, .86), (x + .43, .27, 1.0 + rnd.uniform(-.03, .05)), lit(STONE_LIGHT, rnd.choice((.85, .95, 1.05))), taper=.05)
    for s in (-1, 1):
        p.face([p.vert((s * 2, y, z)) for y, z in ((-.24, 0), (.24, 0), (.24, .88), (-.24, .88))], lit(STONE_LIGHT, .8), (0, 0, .4))
    p = mossy(p.shaken(.05, 3), .9, seed=4)
    return p.box((-1.97, -.18, 0), (1.97, .18, .9), lit(STONE, .5)), box(-2, -.25, 0, 2, .25, 1.0)


def stairs(rise=2.0, run=4.0, width=2.0):
    """Steps of .2, up towards the back; top and foot meet blocks of that height."""
    p, n = Part(), round(rise / .2)
    solid = Part()
    for i in range(n):
        y, z = -run / 2 + run * i / n, rise * (i + 1) / n
        p.box((-width / 2, y, 0 if i == 0 else z - .2), (width / 2, run / 2, z), lit(STONE_LIGHT, (.9, 1, .95)[i % 3]), colours={'+z': lit(STONE_LIGHT, (1.1, 1.02, 1.15)[i % 3]), '+y': None, '-z': None})
        box(-width / 2, y, 0, width / 2, run / 2, z, solid)
    for s in (-1, 1):
        x = s * (width / 2 - .015)                     # behind the sides of the steps, or both would flicker
        p.face([p.vert((x, y, z)) for y, z in ((-run / 2, 0), (run / 2, 0), (run / 2, rise - .2))], lit(STONE, .9), (0, 0, .5))
    return p, solid


def ramp(angle, rise=2.0, width=2.0):
    """A slope of exactly that angle, up towards the back; its foot is at the origin."""
    run = rise / math.tan(math.radians(angle))
    p = Part()
    q = [p.vert((s * width / 2, y, z)) for s in (-1, 1) for y, z in ((0, 0), (run, 0), (run, rise))]
    solid = p.moved()
    for f in ((0, 2, 5, 3), (0, 1, 2), (3, 5, 4), (1, 4, 5, 2), (0, 3, 4, 1)):
        solid.face([*f], (1, 1, 1), (0, run * .6, rise * .3))
    n = 8
    for i in range(n):
        a, b = i / n, (i + 1) / n
        p.face([p.vert((x, run * t, rise * t)) for x, t in ((-width / 2, a), (width / 2, a), (width / 2, b), (-width / 2, b))], lit(STONE_LIGHT, (1, .92, 1.08)[i % 3]), (0, run, 0))
    p.face([q[0], q[1], q[2]], STONE, (0, run / 2, 0)), p.face([q[3], q[4], q[5]], STONE, (0, run / 2, 0)), p.face([q[1], q[2], q[5], q[4]], STONE, (0, 0, 0))
    return p, solid


def arch(opening=2.6, width=2.0, height=4.0, length=4.0, thick=.8, crawl=False):
    """A wall with a way through: opening is its clear height."""
    p, t = Part(), thick / 2
    r = 0 if crawl else min(width / 2, opening * .4)
    n = 1 if crawl else 6
    curve = [(-width / 2, 0), (-width / 2, opening - r)] + [(-math.cos(math.pi * i / n) * width / 2, opening - r + math.sin(math.pi * i / n) * r) for i in range(1, n)] + [(width / 2, opening - r), (width / 2, 0)]
    for s in (-1, 1):
        side = Part()
        stones(side, -length / 2, -width / 2 - .3, 0, height, -t, 3)
        stones(side, width / 2 + .3, length / 2, 0, height, -t, 5)
        stones(side, -width / 2 - .3, width / 2 + .3, opening + .3, height, -t, 7)
        for i, (a, b) in enumerate(zip(curve, curve[1:])):     # voussoirs
            out = lambda q: (q[0] * (width / 2 + .32) / (width / 2), min(opening + .32, q[1] + (.32 * max(0, q[1] - (opening - r)) / max(r, .01) if r else (.32 if q[1] >= opening - .01 else 0))))
            c = lit(STONE, (1.35, 1.2, 1.45)[i % 3])
            f = [side.vert((q[0], -t - .08, q[1])) for q in (a, b, out(b), out(a))]
            side.face(f, c, (0, 9, 1))
            g = [side.vert((q[0], -t, q[1])) for q in (out(b), out(a))]
            side.face([f[2], f[3], g[1], g[0]], lit(c, .7), (0, 0, opening / 2))
            if r:                                      # what is left between the ring and the courses
                corner = side.vert((math.copysign(width / 2 + .32, a[0] + b[0]) if abs(a[0] + b[0]) > 1e-6 else 0, -t, opening + .32))
                side.face([g[0], g[1], corner], lit(STONE_LIGHT, .92), (0, 9, 1))
        p.add(side if s < 0 else side.moved(turn=180))
    for a, b in zip(curve, curve[1:]):
        p.face([p.vert((q[0], y, q[1])) for q, y in ((a, -t - .08), (b, -t - .08), (b, t + .08), (a, t + .08))], lit(STONE, .9), (0, 0, opening * .5))
        p.faces[-1].reverse()
    p.box((-length / 2, -t, height - .02), (length / 2, t, height), lit(STONE_LIGHT, 1.05))
    for s in (-1, 1):
        p.face([p.vert((s * length / 2, y, z)) for y, z in ((-t, 0), (t, 0), (t, height), (-t, height))], lit(STONE_LIGHT, .8), (0, 0, height / 2))
    solid = box(-length / 2, -t, 0, -width / 2, t, height)
    box(width / 2, -t, 0, length / 2, t, height, solid), box(-width / 2, -t, opening, width / 2, t, height, solid)
    if r:                                              # the shoulders of the arch
        for s in (-1, 1):
            box(min(s * width / 2, s * width * .3), -t, opening - r * .55, max(s * width / 2, s * width * .3), t, opening, solid)
    return p, solid


def well():
    """A ring of stone around a shaft: leave a hole in the ground below."""
    p = Part()
    solid = Part()
    n = 10
    for i in range(n):
        a, b = 2 * math.pi * i / n, 2 * math.pi * (i + 1) / n
        for z, c in ((0, .95), (.28, 1.1), (.56, 1.0)):
            q = [(math.cos(t) * r, math.sin(t) * r) for t, r in ((a + .02, .85), (a + .02, 1.15), (b - .02, 1.15), (b - .02, .85))]
            p.slab(q, z - (.6 if z == 0 else 0), z + .27, lit(STONE_LIGHT, c * (.92, 1.05, .98)[i % 3]))
        solid.slab([(math.cos(t) * r, math.sin(t) * r) for t, r in ((a, .85), (a, 1.15), (b, 1.15), (b, .85))], -.6, .83, (1, 1, 1))
    for x in (-1.0, 1.0):
        p.beam((x, 0, .7), (x, 0, 2.5), .16, .16, OAK, Y)
    p.tube([((-1.1, 0, 1.7), .08), ((1.1, 0, 1.7), .08)], OAK_LIGHT, 6)
    p.tube([((-.16, 0, 1.7), .1), ((.16, 0, 1.7), .1)], ROPE, 6)
    p.tube([((0, 0, 1.62), .015), ((0, 0, 1.1), .015)], ROPE, 4)
    p.loft([ring((0, 0, .85), .13, .13, PLANK), ring((0, 0, 1.1), .17, .17, PLANK), ring((0, 0, 1.09), .14, .14, OAK_DARK)], 8, (True, True))
    p.add(thatch(2.0, 1.4, 2.35, .75, .25, .16, 4))
    return p, solid


# ---------------------------------------------------------------- fences, goods, stalls
def fence():
    """4 long: woven hurdle between posts."""
    p, rnd = Part(), random.Random(6)
    for x in (-1.9, -.95, 0, .95, 1.9):
        p.tube([((x, 0, -.3), .055), ((x + rnd.uniform(-.02, .02), 0, 1.12 + rnd.uniform(-.05, .07)), .045)], OAK_DARK, 5)
    for i in range(5):
        z = .2 + i * .17
        p.tube([((-2.0 + .95 * k * .5 if k else -2.0, (.05 if (k + i) % 2 else -.05), z + rnd.uniform(-.012, .012)), .042) for k in range(0, 9)], lit(ROPE, rnd.choice((.7, .8, .9))), 4)
    return p, box(-2, -.08, 0, 2, .08, 1.1)


def rail():
    """4 long: two rails on three posts."""
    p = Part()
    for x in (-1.9, 0, 1.9):
        p.beam((x, 0, -.3), (x, .02, 1.1), .14, .14, OAK_DARK, Y)
    for z, k in ((.5, .02), (.92, -.03)):
        p.beam((-2, -.09, z + k), (2, -.09, z - k), .06, .13, OAK_LIGHT)
    return p, box(-2, -.12, 0, 2, .08, 1.1)


def gate():
    """2 wide."""
    p = Part()
    for x in (-.95, .95):
        p.beam((x, 0, -.3), (x, 0, 1.35), .17, .17, OAK_DARK, Y)
    for i in range(5):
        p.box((-.8 + i * .33, -.05, .12), (-.62 + i * .33, 0, 1.0 + .07 * (i % 2)), lit(PLANK, (1, .92, 1.08)[i % 3]))
    p.beam((-.85, .03, .3), (.85, .03, .3), .06, .1, OAK), p.beam((-.85, .03, .85), (.85, .03, .85), .06, .1, OAK), p.beam((-.8, .03, .33), (.8, .03, .82), .05, .09, OAK)
    return p, box(-1, -.1, 0, 1, .1, 1.2)


def barrel(scale=1.0, lid=True):
    p = Part()
    cols = (PLANK, lit(PLANK, .88), lit(PLANK, 1.1))
    c = lambda j: cols[j % 3]
    p.loft([ring((0, 0, 0), .25, .25, c), ring((0, 0, .22), .31, .31, c), ring((0, 0, .5), .325, .325, c), ring((0, 0, .74), .3, .3, c), ring((0, 0, .92), .255, .255, lit(PLANK, .7)), ring((0, 0, .88), .225, .225, lit(PLANK, .9))], 10, (True, True))
    for z, r in ((.06, .272), (.27, .322), (.62, .322), (.83, .284)):
        p.loft([ring((0, 0, z), r, r, IRON), ring((0, 0, z + .05), r + (.008 if z < .5 else -.01), r + (.008 if z < .5 else -.01), IRON)], 10, (False, False))
    return p.moved(scale=scale), trunk(.31 * scale, .92 * scale)


def crate(size=.8, seed=1):
    p, s = Part(), size / 2
    p.box((-s + .03, -s + .03, .03), (s - .03, s - .03, size - .03), lit(PLANK, .8))
    for k in range(4):
        side = Part()
        for i in range(3):
            z = .04 + (size - .08) * i / 3
            side.box((-s + .06, -s + .0, z + .01), (s - .06, -s + .05, z + (size - .08) / 3 - .01), lit(PLANK, (1, 1.1, .93)[(i + k) % 3]))
        side.box((-s, -s - .02, 0), (-s + .1, -s + .06, size), OAK), side.beam((-s + .1, -s + .0, .1), (s - .08, -s + .0, size - .1), .05, .09, OAK, Y)
        p.add(side.moved(turn=90 * k))
    for i in range(4):
        p.box((-s, -s + size * i / 4 + .008, size - .03), (s, -s + size * (i + 1) / 4 - .008, size + .01), lit(PLANK, (1.05, .95, 1.12, 1)[i]))
    return p, box(-s, -s, 0, s, s, size)


def sack(seed=1):
    p = Part()
    c = rgb('#b39c74')
    p.loft([ring((0, 0, 0), .2, .17, lit(c, .85), p=2.5), ring((0, 0, .12), .28, .23, c, p=2.4), ring((.01, 0, .34), .25, .2, c), ring((.02, 0, .5), .13, .11, lit(c, 1.1)), ring((.02, 0, .55), .07, .06, ROPE), ring((.03, 0, .58), .07, .06, lit(c, 1.1)), ring((.04, 0, .67), .13, .09, lit(c, .8))], 8)
    return p.shaken(.03, seed), trunk(.24, .55)


def goods():
    """A pile as it stands on a quay: 2 by 2."""
    a, b, c, d = crate(.8)[0], crate(.6, 2)[0], barrel()[0], sack()[0]
    p = Part().add(a.moved((-.5, .45, 0), 6), b.moved((-.45, .42, .8), -18), c.moved((.45, .5, 0), 20), d.moved((.35, -.3, 0), 40), sack(3)[0].moved((-.2, -.45, 0), 160))
    solid = box(-.9, .05, 0, -.1, .85, 1.4)
    box(.15, .2, 0, .75, .8, .92, solid), box(-.45, -.7, 0, .6, .0, .55, solid)
    return p, solid


def stall(cloth, seed=1, wares='candles'):
    """2.6 wide; the seller stands behind."""
    p, rnd = Part(), random.Random(seed)
    c, w = rgb(cloth), WAX
    for x in (-1.2, 1.2):
        p.beam((x, -.55, 0), (x, -.6, 2.15), .1, .1, OAK, Y), p.beam((x, .6, 0), (x, .62, 2.55), .1, .1, OAK, Y)
    p.box((-1.25, -.62, .82), (1.25, .1, .92), PLANK), p.box((-1.2, -.56, .18), (1.2, -.5, .84), lit(PLANK, .85))
    n = 8
    for i in range(n):
        a, b = -1.4 + 2.8 * i / n, -1.4 + 2.8 * (i + 1) / n
        col = c if i % 2 else w
        q = [p.vert(v) for v in ((a, -1.0, 2.0), (b, -1.0, 2.0), (b, .1, 2.42), (a, .1, 2.42), (a, .78, 2.6), (b, .78, 2.6), (a, -1.03, 1.76), (b, -1.03, 1.76), ((a + b) / 2, -1.03, 1.68))]
        for f in ((0, 1, 2, 3), (3, 2, 5, 4), (6, 8, 7, 1, 0)):
            p.face([q[k] for k in f], col)
            p.face([q[k] for k in reversed(f)], lit(col, .62))
    if wares == 'candles':
        for i in range(13):
            x, y, h = -1.1 + i * .18, rnd.uniform(-.45, -.1), rnd.uniform(.12, .32)
            p.tube([((x, y, .92), .038), ((x, y, .92 + h), .035)], rnd.choice((WAX, lit(WAX, .85), rgb('#d8a94e'), rgb('#b4503a'))), 6)
    elif wares == 'cloth':
        for i in range(5):
            x = -1 + i * .48
            p.tube([((x, -.5, 1.01), .09), ((x, -.02, 1.01), .09)], rgb(('#b4503a', '#4f7f86', '#d8a94e', '#7d8c5a', '#5c6672')[i]), 7)
    else:
        for i in range(3):
            x = -.85 + i * .82
            p.box((x - .33, -.52, .92), (x + .33, 0, 1.04), OAK_LIGHT)
            for k in range(9):
                p.blob((x - .22 + .22 * (k % 3), -.42 + .16 * (k // 3), 1.07), .085, rgb(('#b4503a', '#9fae58', '#d8a94e')[i]), rgb(('#d8705a', '#c3cc78', '#f0cc78')[i]), 1, .1, k, steps=1)
    p.add(lantern(1.0).moved((1.05, -.75, 2.03)))
    solid = box(-1.25, -.62, 0, 1.25, .1, .95)
    for x in (-1.25, 1.15):
        box(x, .55, 0, x + .1, .67, 2.5, solid)
    return p, solid


def rack():
    """Candles hung up to dry."""
    p = Part()
    for x in (-.9, .9):
        p.beam((x, -.4, 0), (x, 0, 1.8), .08, .08, OAK, X), p.beam((x, .4, 0), (x, 0, 1.8), .08, .08, OAK, X)
    for z, y in ((1.78, 0), (1.15, -.16), (1.15, .16)):
        p.tube([((-1, y, z), .03), ((1, y, z), .03)], OAK_LIGHT, 5)
        for i in range(11):
            x = -.8 + i * .16
            p.tube([((x, y, z), .006), ((x, y, z - .09), .022), ((x, y, z - .36), .034), ((x, y, z - .4), .02)], (WAX, lit(WAX, .9), rgb('#e0b35c'))[i % 3], 5)
    return p, box(-.95, -.4, 0, .95, .4, 1.8)


def hive():
    p = Part()
    for i in range(6):
        r = (.3, .34, .35, .32, .25, .14)[i]
        p.loft([ring((0, 0, .42 + i * .1), r * .94, r * .94, STRAW_DARK), ring((0, 0, .47 + i * .1), r, r, STRAW), ring((0, 0, .52 + i * .1), r * .92, r * .92, STRAW)], 9)
    p.box((-.07, -.37, .45), (.07, -.3, .54), OAK_DARK)
    p.box((-.4, -.4, .34), (.4, .4, .42), PLANK)
    for x in (-.3, .3):
        for y in (-.3, .3):
            p.beam((x, y, -.05), (x, y, .36), .07, .07, OAK_DARK, Y)
    return p, box(-.38, -.38, 0, .38, .38, 1.0)


def woodpile():
    p, rnd = Part(), random.Random(2)
    for r in range(4):
        for i in range(7 - r % 2):
            x, z = -.75 + i * .25 + (r % 2) * .125, .13 + r * .22
            c = lit(rgb('#6b4c38'), rnd.choice((.85, 1, 1.15)))
            q = lambda y, a, col: dict(c=(x, y, z), u=X * a, v=Z * a, col=col)
            p.loft([q(-.45 + rnd.uniform(-.05, .03), .1, OAK_LIGHT), q(-.44, .122, c), q(.44, .122, c), q(.45, .1, OAK_LIGHT)], 6, phase=rnd.random())
    for x in (-.95, .95):
        p.beam((x, 0, 0), (x, 0, 1.15), .09, .09, OAK_DARK, Y)
    return p, box(-.95, -.45, 0, .95, .45, .95)


def sign():
    p = Part()
    p.beam((0, 0, -.3), (0, 0, 2.0), .13, .13, OAK_DARK, Y)
    for z, s, t in ((1.62, 1, 8), (1.28, -1, -10)):
        b = Part().slab([(-.2, -.035), (.62, -.035), (.62, .035), (-.2, .035)], 0, .22, OAK_LIGHT)
        tip = [b.vert(v) for v in ((.62, -.035, 0), (.62, -.035, .22), (.8, -.035, .11), (.62, .035, 0), (.62, .035, .22), (.8, .035, .11))]
        for f in ((0, 2, 1), (3, 4, 5), (0, 3, 5, 2), (1, 2, 5, 4)):
            b.face([tip[i] for i in f], OAK_LIGHT, (.6, 0, .1))
        b = b.moved(matrix=Matrix.Translation((0, -.09, z)) @ Matrix.Rotation(math.radians(t + (0 if s > 0 else 180)), 4, 'Z'))
        p.add(b)
    return p, box(-.07, -.07, 0, .07, .07, 2)


def anvil():
    p = Part()
    p.loft([ring((0, 0, 0), .26, .26, OAK_DARK), ring((0, 0, .45), .24, .24, OAK), ring((0, 0, .46), .22, .22, OAK_LIGHT)], 8)
    p.box((-.2, -.13, .46), (.2, .13, .54), IRON), p.box((-.12, -.08, .54), (.12, .08, .64), IRON), p.box((-.26, -.11, .64), (.24, .11, .77), rgb('#6f7c86'))
    p.tube([((-.26, 0, .71), .09, IRON), ((-.38, 0, .73), .06, IRON), ((-.5, 0, .75), .012, IRON)], IRON, 6, cap=(False, True))
    return p, box(-.28, -.26, 0, .28, .26, .77)


def forge():
    """A hearth with bellows."""
    p = Part()
    stones(p, -.9, .9, 0, .85, -.6, 2, .28, .5)
    for k, w, d in ((90, .6, .9), (180, .9, .6), (270, .6, .9)):
        s = Part()
        stones(s, -w, w, 0, .85, -d, 2 + k, .28, .5)
        p.add(s.moved(turn=k))
    p.box((-.95, -.65, .85), (.95, .65, .97), STONE)
    for i in range(12):
        a = i * 2.4
        r = .04 * i
        p.blob((math.cos(a) * r, math.sin(a) * r * .8, 1.0), .1, glow('#d8452a', .8) if i % 3 else rgb('#2f2a2c'), glow('#ffb04a', 1) if i % 3 else rgb('#4a4346'), 1, .3, i, steps=1)
    p.loft([ring((0, .1, 1.75), .85, .62, SLATE, p=4), ring((0, .2, 2.35), .35, .3, SLATE, p=4), ring((0, .2, 3.3), .3, .26, STONE, p=4)], 8, (False, True))
    p.loft([ring((0, .1, 1.76), .83, .6, lit(SLATE, .5), p=4), ring((0, .2, 2.3), .33, .28, lit(SLATE, .4), p=4)], 8, (False, False), inward=True)
    for x in (-.8, .8):
        p.beam((x, .5, .95), (x, .5, 1.8), .1, .1, IRON, Y)
    return p, box(-.95, -.65, 0, .95, .65, 2.4)


def loom():
    p = Part()
    for x in (-.75, .75):
        p.beam((x, .25, 0), (x, .1, 1.9), .09, .12, OAK, X), p.beam((x, -.45, 0), (x, -.35, .85), .09, .1, OAK, X), p.beam((x, -.4, .6), (x, .2, .7), .07, .09, OAK, X)
    for y, z, r in ((.1, 1.8, .05), (-.38, .8, .05)):
        p.tube([((-.85, y, z), r), ((.85, y, z), r)], OAK_LIGHT, 6)
    for i in range(8):
        c = rgb(('#b4503a', '#e6d3a4', '#4f7f86', '#e6d3a4')[i % 4])
        a, b = i / 8 * .62, (i + 1) / 8 * .62
        q = [p.vert((x, -.38 + .48 * t, .83 + 1.0 * t)) for x, t in ((-.6, a), (.6, a), (.6, b), (-.6, b))]
        p.face(q, c), p.face(q[::-1], lit(c, .7))
    for i in range(9):
        x = -.56 + i * .14
        p.tube([((x, -.08, 1.45), .006), ((x, .1, 1.82), .006)], WAX, 3)
    p.box((-.5, -.95, .4), (.5, -.65, .46), PLANK)
    for x in (-.42, .42):
        p.box((x - .04, -.92, 0), (x + .04, -.68, .4), OAK_DARK)
    return p, box(-.8, -.45, 0, .8, .3, 1.85)


def counter():
    """The bank's: a heavy chest behind a barred table."""
    p = Part()
    p.box((-1.3, -.4, 0), (1.3, .3, .95), lit(OAK, 1.1)), p.box((-1.4, -.5, .95), (1.4, .4, 1.05), OAK_DARK)
    for x in (-.85, 0, .85):
        p.box((x - .32, -.43, .15), (x + .32, -.39, .82), lit(OAK, .85))
    for i in range(5):
        p.tube([((-1.2 + .1 * i, -.2 + .03 * (i % 2), 1.05), .05), ((-1.2 + .1 * i, -.2 + .03 * (i % 2), 1.08 + .03 * i), .05)], BRASS, 7)
    p.box((.2, -.3, 1.05), (.75, .1, 1.09), rgb('#7a3f35')), p.box((.22, -.28, 1.09), (.73, .08, 1.11), rgb('#efe3c4'))
    p.tube([((1.1, -.1, 1.05), .05), ((1.1, -.1, 1.25), .045)], WAX, 6), p.tube([((1.1, -.1, 1.25), .015), ((1.1, -.1, 1.29), .022), ((1.1, -.1, 1.36), .003)], GLOW, 5)
    return p, box(-1.4, -.5, 0, 1.4, .4, 1.05)


def tent():
    """For camps outside the keep."""
    p = Part()
    c, d = rgb('#b9a576'), rgb('#8f4a3a')
    for s in (-1, 1):
        for i in range(4):
            a, b = -1.6 + .8 * i, -1.6 + .8 * (i + 1)
            q = [p.vert(v) for v in ((s * 1.5, a, 0), (s * 1.5, b, 0), (s * .7, b, 1.25 - .06 * math.sin(b * 2)), (s * .7, a, 1.25 - .06 * math.sin(a * 2)), (0, b, 2.25), (0, a, 2.25))]
            for f in ((0, 1, 2, 3), (3, 2, 4, 5)):
                p.face([q[k] for k in f], d if i in (0, 3) and f[0] == 0 else lit(c, (1, .94)[i % 2]), (0, 0, .3))
                p.face([q[k] for k in f], lit(c, .55), (0, 0, .3))
                p.faces[-1].reverse()
        q = [p.vert(v) for v in ((s * 1.5, -1.6, 0), (s * .7, -1.6, 1.25), (0, -1.6, 2.25), (s * .35, -1.75, 0))]
        p.face(q, lit(c, .86)), p.face(q[::-1], lit(c, .7))
    q = [p.vert(v) for v in ((-1.5, 1.6, 0), (1.5, 1.6, 0), (.7, 1.6, 1.25), (0, 1.6, 2.25), (-.7, 1.6, 1.25))]
    p.face(q, lit(c, .8)), p.face(q[::-1], lit(c, .6))
    for y in (-1.6, 1.6):
        p.tube([((0, y, 0), .045), ((0, y, 2.5), .04)], OAK, 5)
    p.tube([((0, -1.7, 2.27), .04), ((0, 1.7, 2.27), .04)], OAK, 5)
    solid = Part()
    v = [solid.vert(q) for q in ((-1.5, -1.5, 0), (-1.5, 1.6, 0), (0, 1.6, 2.3), (0, -1.5, 2.3), (1.5, -1.5, 0), (1.5, 1.6, 0))]
    for f in ((0, 1, 2, 3), (4, 5, 2, 3), (1, 5, 2)):
        solid.face([v[i] for i in f], (1, 1, 1), (0, 0, .5))
        solid.face([v[i] for i in f], (1, 1, 1), (0, 0, .5))
        solid.faces[-1].reverse()
    return p, solid


def banner(colour, mark=True):
    p, c = Part(), rgb(colour)
    p.beam((0, 0, -.3), (0, 0, 3.6), .1, .1, OAK_DARK, Y), p.tube([((-.55, -.08, 3.4), .03), ((.55, -.08, 3.4), .03)], BRASS_DARK, 5)
    rows = [(3.36, -.09), (2.7, -.14), (2.0, -.08), (1.5, -.13)]
    ids = [[p.vert((x, y - .03 * abs(x), z)) for x in (-.45, 0, .45)] for z, y in rows] 
    for a, b in zip(ids, ids[1:]):
        for k in (0, 1):
            for f in ([a[k], a[k + 1], b[k + 1], b[k]],):
                p.face(f, lit(c, (1, 1.1)[k])), p.face(f[::-1], lit(c, .75))
    tail = [p.vert((0, -.14, 1.2))]
    p.face([ids[-1][0], ids[-1][1], tail[0]], c), p.face([tail[0], ids[-1][1], ids[-1][0]], c), p.face([ids[-1][1], ids[-1][2], tail[0]], c), p.face([tail[0], ids[-1][2], ids[-1][1]], c)
    if mark:
        p.box((-.07, -.2, 2.1), (.07, -.17, 2.6), WAX), p.loft([dict(c=(0, -.185, 2.6), u=X * .05, v=Y * .012, col=GLOW), dict(c=(0, -.185, 2.7), u=X * .085, v=Y * .012, col=GLOW), dict(c=(0, -.185, 2.92), u=X * .01, v=Y * .01, col=GLOW)], 6)
    return p, box(-.07, -.07, 0, .07, .07, 3.5)


# ---------------------------------------------------------------- light
def flame(p, x, y, z, size=1.0):
    r = lambda h, a, c: ring((x + h * .04 * size, y, z + h * size), a * size, a * size, c)
    p.loft([r(0, .03, glow('#f08a34')), r(.06, .075, glow('#ffae48')), r(.14, .066, glow('#ffd27a')), r(.26, .03, glow('#fff0bc')), r(.36, .004, glow('#fff0bc'))], 6)
    return p


def lamp_post():
    p = Part()
    p.loft([ring((0, 0, -.2), .2, .2, STONE), ring((0, 0, .22), .17, .17, STONE_LIGHT)], 6)
    p.beam((0, 0, .15), (0, 0, 3.0), .15, .15, OAK_DARK, Y)
    p.beam((0, .1, 2.78), (0, -.72, 2.9), .1, .11, OAK), p.beam((0, 0, 2.35), (0, -.45, 2.82), .08, .08, OAK_DARK)
    p.add(lantern(1.7).moved((0, -.64, 2.85)))
    return p, box(-.1, -.1, 0, .1, .1, 3)


def candles(count=7, seed=1):
    """A cluster on a stone, burning."""
    p, rnd = Part(), random.Random(seed)
    p.loft([ring((0, 0, -.1), .45, .4, STONE), ring((0, 0, .12), .4, .36, STONE_LIGHT)], 8)
    for i in range(count):
        a, r = i * 2.4, .045 * i
        x, y, h, k = math.cos(a) * r, math.sin(a) * r, rnd.uniform(.15, .5) * (1.2 - r), rnd.uniform(.045, .07)
        p.loft([ring((x, y, .08), k * 1.5, k * 1.5, WAX), ring((x, y, .16), k, k, WAX), ring((x, y, .12 + h), k * .95, k * .95, glow('#f7dfa4', .35)), ring((x, y, .1 + h), k * .5, k * .5, WAX)], 7)
        flame(p, x, y, .12 + h, .42)
    return p, box(-.35, -.3, 0, .35, .3, .4)


def great_candle():
    """What keeps the Hush away: a pillar of wax as high as a house, in a ring of stone."""
    p, rnd = Part(), random.Random(1)
    for i, (r, z) in enumerate(((2.6, .2), (2.1, .45), (1.65, .7))):
        p.loft([ring((0, 0, z - .6), r, r, lit(STONE, 1 + .1 * i)), ring((0, 0, z), r, r, lit(STONE_LIGHT, .95 + .08 * i)), ring((0, 0, z + .01), r * .8, r * .8, STONE_LIGHT)], 12)
    wave = lambda k: lambda a: (math.cos(a) * k * math.sin(3 * a + k * 30), math.sin(a) * k * math.sin(3 * a + k * 30), 0)
    tops = lambda a: (0, 0, .22 * math.sin(2 * a + 1))
    w = lambda z, r, c, **m: ring((0, 0, z), r, r, c, **m)
    p.loft([w(.6, 1.35, lit(WAX, .88), off=wave(.12)), w(.9, 1.12, WAX, off=wave(.08)), w(2.0, .95, glow('#efdfae', .06), off=wave(.05)), w(3.0, .9, glow('#f0d8a0', .14), off=wave(.04)), w(3.7, .88, glow('#f2d090', .26), off=wave(.04)), w(4.3, .86, glow('#f4c67c', .42), off=wave(.03)), w(4.85, .87, glow('#f8bc68', .62), off=wave(.03)), w(5.5, .9, glow('#ffe3a0', .6), off=tops),
            w(5.42, .68, glow('#ffd07a', .9), off=tops), w(5.2, .3, glow('#ffc060', .9))], 12)
    for i in range(11):                                # runs of wax
        a = 2 * math.pi * (i + rnd.uniform(-.3, .3)) / 11
        d = Vector((math.cos(a), math.sin(a), 0))
        low = rnd.uniform(1.4, 4.2)
        p.tube([(d * .86 + Z * 5.45, .1), (d * .97 + Z * (low + 5.4) / 2, .085), (d * 1.0 + Z * (low + .25), .11), (d * 1.0 + Z * low, .05)], glow('#f6e2b0', rnd.choice((.15, .22, .3))), 5)
    p.tube([((0, 0, 5.15), .07), ((.03, 0, 5.75), .06), ((.1, .02, 6.05), .035)], rgb('#3a2c26'), 5)
    tongue = ((0, .06, '#e8702c'), (.14, .24, '#ff9c3c'), (.34, .34, '#ffc860'), (.58, .33, '#ffe9a8'), (.9, .23, '#fff6d8'), (1.2, .11, '#fff6d8'), (1.5, .005, '#fff6d8'))
    p.loft([ring((.06 + .07 * math.sin(h * 3), 0, 5.65 + h), r, r, glow(c)) for h, r, c in tongue], 10)
    for i in range(10):                                # offerings
        a = 2 * math.pi * i / 10 + .2
        x, y, h = math.cos(a) * 1.88, math.sin(a) * 1.88, rnd.uniform(.15, .45)
        p.tube([((x, y, .44), .07), ((x, y, .45 + h), .062)], lit(WAX, rnd.choice((.9, 1, 1.05))), 6)
        flame(p, x, y, .46 + h, .45)
    for i in range(4):
        a = math.pi / 4 + math.pi / 2 * i
        x, y = math.cos(a) * 2.5, math.sin(a) * 2.5
        p.beam((x, y, -.2), (x, y, 2.1), .2, .2, OAK_DARK, Y)
        p.add(lantern(1.4).moved((x * .9, y * .9, 2.0)))
        p.beam((x * 1.02, y * 1.02, 2.02), (x * .86, y * .86, 2.06), .09, .09, OAK)
    solid = trunk(2.6, .2)
    for r, h in ((2.1, .45), (1.65, .7), (1.1, 5.6)):
        solid.add(trunk(r, h))
    return p, solid


def shrine():
    """By the wayside."""
    p = Part()
    p.box((-.45, -.35, -.2), (.45, .35, .9), STONE_LIGHT, taper=.08), p.box((-.5, -.4, .9), (.5, .4, 1.02), STONE)
    for x in (-.38, .38):
        p.beam((x, .2, 1.0), (x, .2, 1.85), .1, .1, OAK_DARK, Y), p.beam((x, -.25, 1.0), (x, -.25, 1.85), .1, .1, OAK_DARK, Y)
    p.add(thatch(.9, .7, 1.8, .42, .16, .12, 3))
    for x, y, h, k in ((0, 0, .4, .09), (-.2, -.12, .2, .055), (.19, -.1, .26, .055), (.1, .13, .16, .05)):
        p.tube([((x, y, 1.0), k * 1.1), ((x, y, 1.02 + h), k)], WAX, 7)
        flame(p, x, y, 1.02 + h, .55 if k > .08 else .4)
    return p, box(-.5, -.4, 0, .5, .4, 2.2)


# ---------------------------------------------------------------- the keep: pieces meet at 8 and 4 metres
def merlons(p, x0, x1, y, z, seed=1):
    n = round((x1 - x0) / 1.33)
    for i in range(n):
        a = x0 + (x1 - x0) * (i + .18) / n
        p.box((a, y - .3, z), (a + (x1 - x0) / n * .62, y + .3, z + .85), lit(STONE_LIGHT, (.9, 1, .96)[i % 3]), taper=.03)


def keep_wall():
    """8 long, 6 to the walk, 2 thick; the enemy is in front."""
    p = Part()
    stones(p, -4, 4, 0, 6, -1, 2, .75, 1.3)
    b = Part()
    stones(b, -4, 4, 0, 6, -1, 5, .75, 1.3)
    p.add(b.moved(turn=180))
    for i in range(8):
        p.face([p.vert(v) for v in ((-4 + i, -1, 6), (-3 + i, -1, 6), (-3 + i, 1, 6), (-4 + i, 1, 6))], lit(STONE, (1.15, 1.3)[i % 2]))
    for s in (-1, 1):
        p.face([p.vert((s * 4, y, z)) for y, z in ((-1, 0), (1, 0), (1, 6), (-1, 6))], lit(STONE_LIGHT, .8), (0, 0, 3))
    merlons(p, -4, 4, -.75, 6)
    solid = box(-4, -1, 0, 4, 1, 6)
    return p, box(-4, -1, 6, 4, -.5, 6.8, solid)


def keep_tower():
    """Round, 6 across and 9 high; walls run into it from any side."""
    p = Part()
    r = lambda z, a, c: ring((0, 0, z), a, a, c)
    cols = [lit(STONE_LIGHT, k) for k in (.82, .9, .98, 1.05)]
    pick = lambda k: lambda j: cols[(j * 7 + k * 3 + (j * k) % 5) % 4]
    rows = [r(0, 3.25, pick(0)), r(.7, 3.1, pick(1))] + [r(.7 + .75 * i, 3.0, pick(i + 2)) for i in range(1, 10)] + [r(8.0, 3.4, pick(3)), r(9.0, 3.4, lit(STONE, 1.2)), r(9.0, 2.9, lit(STONE, 1.2))]
    p.loft(rows, 14, (False, False))
    p.loft([r(9.0, 2.9, STONE), r(8.4, 2.9, STONE)], 14, (False, False), inward=True)
    p.loft([r(8.2, 2.95, STONE), r(8.4, 2.95, lit(STONE, 1.25)), r(8.41, .1, lit(STONE, 1.25))], 14, (False, True))
    for i in range(7):
        a = 2 * math.pi * i / 7
        m = Part().box((-.55, -.26, 0), (.55, .26, .85), lit(STONE_LIGHT, (.9, 1)[i % 2]), taper=.03)
        p.add(m.moved((math.sin(a) * 3.14, -math.cos(a) * 3.14, 9), math.degrees(a)))
    for i, z in enumerate((2.6, 4.6, 6.4)):
        a = (0, 1.2, -1.3)[i]
        p.add(arched_window(.35, 1.2).moved((math.sin(a) * 3.0, -math.cos(a) * 3.0, z), math.degrees(a)))
    solid = Part()
    solid.loft([ring((0, 0, 0), 3.05, 3.05, (1, 1, 1)), ring((0, 0, 9), 3.1, 3.1, (1, 1, 1))], 14)
    return p, solid


def keep_gate():
    """8 wide, with a way through 4 wide and 4.5 high; the gate itself is a creature."""
    p, solid = arch(4.5, 4.0, 7.0, 8.0, 2.4)
    merlons(p, -4, 4, -.95, 7), merlons(p, -4, 4, .95, 7)
    for s in (-1, 1):
        p.add(lantern(2).moved((s * 2.75, -1.75, 3.9)))
        p.beam((s * 2.75, -1.2, 3.95), (s * 2.75, -1.85, 3.98), .12, .12, IRON)
    for x in (-3.2, 3.2):
        q = [p.vert((x + a, -1.36, z)) for a, z in ((-.42, 6.4), (.42, 6.4), (.42, 4.6), (0, 4.2), (-.42, 4.6))]
        p.face(q, rgb('#8f4a3a'), (0, 9, 5))
    return p, solid


def keep_hall():
    """Where the Everwick stands: 10 by 12, open at the front."""
    p = Part()
    solid = Part()
    for s in (-1, 1):
        w, _ = wall(12, 6, 1.0, 4 + s, False, STONE_LIGHT, 1.0, 2.0)
        p.add(w.moved((s * 5.5, 0, 0), 90))
        box(s * 5.5 - .5, -6, 0, s * 5.5 + .5, 6, 6, solid)
        for y in (-4.5, -1.5, 1.5, 4.5):
            p.box((s * 4.6 - .4, y - .4, 0), (s * 4.6 + .4, y + .4, 5.2), lit(STONE, 1.25), taper=.06)
            box(s * 4.6 - .4, y - .4, 0, s * 4.6 + .4, y + .4, 5.2, solid)
            p.beam((s * 4.6, y, 5.2), (0, y, 8.2), .35, .4, OAK_DARK)
    w, _ = wall(12, 6, 1.0, 9, False, STONE_LIGHT, 1.0, 2.0)
    p.add(w.moved((0, 6.5, 0)))
    box(-6, 6, 0, 6, 7, 6, solid)
    for s in (-1, 1):
        for i in range(7):
            a, b = i / 7, (i + 1.1) / 7
            x0, z0, x1, z1 = 6.4 * (1 - a), 5.9 + 3.1 * a, max(0, 6.4 * (1 - b)), 5.9 + 3.1 * min(1, b)
            q = [p.vert((s * x, y, z)) for x, z in ((x0, z0 + .12), (x1, z1), (x0, z0 - .04)) for y in (-6.6, 7.4)]
            p.face([q[0], q[1], q[3], q[2]], lit(SLATE, (1, 1.12, .94)[i % 3]), (0, 0, 0))
            p.face([q[0], q[1], q[5], q[4]], lit(SLATE, .7), (0, 0, 6))
        q = [p.vert(v) for v in ((s * 6.4, -6.58, 5.84), (s * 6.4, 7.38, 5.84), (0, 7.38, 8.93), (0, -6.58, 8.93))]
        p.face(q, lit(OAK_DARK, .75), (0, 0, 99))
    p.face([p.vert(v) for v in ((-6, 7, 6), (6, 7, 6), (0, 7, 8.9))], STONE_LIGHT, (0, 0, 7))
    p.face([p.vert(v) for v in ((-6, 6, 6), (6, 6, 6), (0, 6, 8.9))], lit(STONE_LIGHT, .8), (0, 9, 7))
    q = [solid.vert(v) for v in ((-6.4, -6.6, 6), (-6.4, 7.4, 6), (0, 7.4, 9), (0, -6.6, 9), (6.4, -6.6, 6), (6.4, 7.4, 6))]
    for f in ((0, 1, 2, 3), (4, 5, 2, 3)):
        for k in (0, 1):
            solid.face([q[i] for i in f], (1, 1, 1), (0, 0, 0))
            if k:
                solid.faces[-1].reverse()
    return p, solid


def barrow():
    """An old grave with a way in: where the snuffers gather."""
    p = Part()
    p.blob((0, 2.6, -.2), (4.2, 3.6, 2.9), rgb('#3c5644'), rgb('#687c4a'), 3, .16, 5)
    p.co = [Vector((v.x, max(v.y, -.4 + .1 * abs(v.x)) if abs(v.x) < 1.6 and v.z < 2.2 else v.y, max(v.z, -.4))) for v in p.co]
    for x, h in ((-1.05, 2.0), (1.05, 1.9), (-1.9, 1.5), (1.95, 1.35)):
        s = Part()
        s.box((x - .35, -1.1 + .25 * abs(x), -.4), (x + .35, -.4 + .25 * abs(x), h), STONE, taper=.1)
        p.add(s.shaken(.06, int(h * 10)))
    s = Part().box((-1.7, -1.2, 1.92), (1.65, -.2, 2.42), STONE_LIGHT, taper=.12)
    p.add(mossy(s.shaken(.08, 4), .8))
    p.box((-.75, -.62, -.3), (.75, -.5, 1.95), rgb('#17141a'))
    for x in (-.4, .5):
        p.tube([((x, -1.5, 0), .06), ((x, -1.5, .22), .05)], rgb('#4a4346'), 6)
    solid = Part()
    solid.loft([ring((0, 2.6, -.3), 4.0, 3.4, (1, 1, 1)), ring((0, 2.6, 1.4), 3.3, 2.8, (1, 1, 1)), ring((0, 2.6, 2.6), 1.4, 1.2, (1, 1, 1))], 10)
    return p, box(-1.8, -1.1, -.3, 1.8, 0, 2.4, solid)


def palisade():
    """4 long, 2.4 high: pointed trunks."""
    p, rnd = Part(), random.Random(5)
    for i in range(13):
        x, h = -2 + 4 * (i + .5) / 13, 2.3 + rnd.uniform(-.14, .12)
        c = lit(rgb('#7a5a40'), rnd.choice((.85, .95, 1.08)))
        p.loft([ring((x, 0, -.4), .155, .155, c), ring((x, rnd.uniform(-.03, .03), h - .3), .15, .15, OAK_LIGHT), ring((x, 0, h), .01, .01, OAK_LIGHT)], 6, (False, False), phase=rnd.random())
    for z in (.7, 1.7):
        p.beam((-2, .17, z), (2, .17, z), .08, .14, OAK_DARK)
    return p, box(-2, -.17, 0, 2, .2, 2.4)


def night_view():
    """What the lamp room's window shows, flat on its glass: the moon over the Hush, roofs, and the Great Candle."""
    p, rnd = Part(), random.Random(2)

    def paint(outline, colour, layer):
        p.face([p.vert((x, -.031 - .0012 * layer, z)) for x, z in outline], colour, (0, 9, 1))

    def disc(x, z, r, colour, layer, n=14):
        paint([(x + math.cos(2 * math.pi * i / n) * r, z + math.sin(2 * math.pi * i / n) * r) for i in range(n)], colour, layer)
    half = lambda z: .73 if z < 1 else .7 * math.sqrt(max(0, 1 - ((z - 1) / .72) ** 2))
    for i in range(16):
        a, b = .4 + i * .08, .48 + i * .08
        paint([(-half(a), a), (half(a), a), (half(b), b), (-half(b), b)], mix(glow('#4a6490'), glow('#141e3c'), (i / 15) ** .6), 1)
    for i in range(16):
        z = rnd.uniform(.95, 1.6)
        disc(rnd.uniform(-.9, .9) * half(z), z, rnd.uniform(.005, .01), glow('#b8c4e0'), 2, 4)
    disc(.3, 1.24, .15, glow('#34466e'), 3), disc(.3, 1.24, .1, glow('#c8ccc0'), 4)
    for layer, (top, colour) in enumerate(((.68, '#5c7498'), (.54, '#7488a4'))):
        paint([(-.73, 0), (.73, 0)] + [(.73 - 1.46 * i / 20, top + .05 * abs(math.sin(i * .8 + layer * 2)) + .04 * math.sin(i * .3 + layer * 3)) for i in range(21)], glow(colour), 5 + layer)
    disc(-.36, .62, .1, glow('#a09484'), 7), disc(-.36, .62, .055, glow('#d8ac6c'), 8)
    paint([(-.385, .2), (-.335, .2), (-.335, .57), (-.385, .57)], glow('#d8c08c'), 9), paint([(-.36, .57), (-.338, .61), (-.36, .69), (-.382, .61)], glow('#fff0bc'), 9)
    for x, w, h in ((-.6, .13, .3), (-.36, .12, .16), (-.12, .12, .3), (.14, .15, .22), (.42, .12, .34), (.63, .1, .2)):
        paint([(x - w, 0), (x + w, 0), (x + w, h), (x, h + w * 1.1), (x - w, h)], glow('#161c30'), 10)
        paint([(x + a, h + b) for a, b in ((-.02, -.07), (.02, -.07), (.02, -.02), (-.02, -.02))], glow('#d89440'), 11)
    return p


def lamp_room():
    """Where travellers are got ready: a chandler's loft, open towards the viewer. One stands at the origin."""
    p, rnd = Part(), random.Random(6)
    planks(p, -3.4, -2.6, 3.4, 2.8, 0, .34, .1, 4)
    p.box((-3.4, -2.6, -.14), (3.4, 2.8, -.05), OAK_DARK), p.box((-3.5, -2.3, 3.34), (3.5, 2.85, 3.42), lit(OAK_DARK, .8))
    wall_ = rgb('#b3966c')
    p.box((-3.4, 2.7, 0), (3.4, 2.85, 3.4), wall_), p.box((-3.5, -2.0, 0), (-3.35, 2.8, 3.4), lit(wall_, .92)), p.box((3.35, -2.0, 0), (3.5, 2.8, 3.4), lit(wall_, .92))
    p.box((-3.35, 2.6, 0), (3.35, 2.72, .85), lit(OAK, 1.1))
    for x in (-3.3, -1.15, 1.15, 3.3):
        p.beam((x, 2.62, 0), (x, 2.62, 3.4), .2, .2, OAK_DARK, Y), p.beam((x, 2.6, 3.2), (x, -2.2, 3.2), .18, .24, OAK_DARK)
    p.beam((-3.4, 2.6, 3.3), (3.4, 2.6, 3.3), .2, .22, OAK), p.beam((-3.4, 2.6, .9), (3.4, 2.6, .9), .14, .12, OAK_DARK)
    p.add(arched_window(1.5, 1.75).recoloured({WINDOW: glow('#141e3c')}).add(night_view()).moved((0, 2.62, 1.25)))
    for k, (x, y) in enumerate(((-.25, 2.5), (.2, 2.5), (.42, 2.52))):          # candles on the sill
        h = (.22, .3, .16)[k]
        p.tube([((x, y, 1.2), .045), ((x, y, 1.2 + h), .04)], WAX, 6), flame(p, x, y, 1.2 + h, .42)
    p.box((-.8, 2.35, 1.14), (.8, 2.65, 1.2), OAK)
    for s in (-1, 1):                                  # shelves with what a chandler sells
        for r, z in enumerate((1.2, 1.75, 2.3)):
            p.box((s * 2.25 - .85, 2.3, z - .05), (s * 2.25 + .85, 2.62, z), OAK_LIGHT)
            x = s * 2.25 - .78
            while x < s * 2.25 + .75:
                kind, w = rnd.choice('cccjjb'), rnd.uniform(.08, .13)
                if kind == 'c':
                    h = rnd.uniform(.12, .34)
                    p.tube([((x + w / 2, 2.45, z), w * .42), ((x + w / 2, 2.45, z + h), w * .4)], rnd.choice((WAX, lit(WAX, .86), rgb('#d8a94e'), rgb('#b4503a'), rgb('#7d8c5a'))), 6)
                elif kind == 'j':
                    c = rgb(rnd.choice(('#4f7f86', '#8aa27a', '#a5573c', '#d2a24c')))
                    p.loft([ring((x + w / 2, 2.45, z), w * .45, w * .45, c), ring((x + w / 2, 2.45, z + .13), w * .5, w * .5, c), ring((x + w / 2, 2.45, z + .18), w * .3, w * .3, ROPE), ring((x + w / 2, 2.45, z + .21), w * .34, w * .34, ROPE)], 7)
                else:
                    p.box((x, 2.36, z), (x + w * .5, 2.54, z + rnd.uniform(.2, .28)), rgb(rnd.choice(('#7a3f35', '#4a4456', '#3f5a5c'))))
                x += w + rnd.uniform(.015, .05)
    for x, y, z, k in ((2.2, .9, 3.05, 1.9), (1.0, 1.9, 3.08, 1.3)):
        p.tube([((x, y, 3.2), .012), ((x, y, z - .02), .012)], IRON, 4), p.add(clothes.lantern(scale=k).moved((x, y, z)))
    for r, c in ((1.25, '#8f4a3a'), (1.1, '#d9b070'), (1.0, '#8f4a3a'), (.55, '#3f5a5c'), (.45, '#d9b070')):        # a round rug
        p.loft([ring((0, 0, .0), r, r * .92, rgb(c)), ring((0, 0, .012 + .004 * (1.3 - r)), r, r * .92, rgb(c)), ring((0, 0, .0125 + .004 * (1.3 - r)), r * .5, r * .46, rgb(c))], 20, (False, True))
    p.add(barrel()[0].moved((-2.75, 1.75, 0)), barrel(.8)[0].moved((-2.2, 2.05, 0), 30), crate(.7, 2)[0].moved((2.75, 1.9, 0), 12), sack(2)[0].moved((2.15, 2.05, 0), 50), sack(4)[0].moved((2.7, 1.25, 0), 10), rack()[0].moved((-2.5, -.1, 0), 78))
    for x, y, h in ((2.6, 1.8, .24), (2.85, 2.0, .15)):
        p.tube([((x, y, .71), .05), ((x, y, .71 + h), .045)], WAX, 6), flame(p, x, y, .71 + h, .42)
    return p, box(-3.4, -2.6, -.2, 3.4, 2.8, 0)


def gravestone(seed=1):
    p = Part()
    p.slab([(-.3, -.08), (.3, -.08), (.3, .08), (-.3, .08)], -.2, .7, STONE_LIGHT)
    q = [p.vert((math.cos(t) * .3, y, .7 + math.sin(t) * .24)) for y in (-.08, .08) for t in [math.pi * i / 6 for i in range(7)]]
    p.face(q[:7], STONE_LIGHT, (0, 9, .7)), p.face(q[7:], STONE_LIGHT, (0, -9, .7))
    for i in range(6):
        p.face([q[i], q[i + 1], q[i + 8], q[i + 7]], lit(STONE_LIGHT, 1.05), (0, 0, .5))
    p.box((-.04, -.1, .3), (.04, -.07, .62), lit(STONE, .8))
    m = Matrix.Rotation(math.radians(5 * (-1) ** seed), 4, 'Y') @ Matrix.Rotation(math.radians(-4), 4, 'X')
    return p.moved(matrix=m), box(-.3, -.1, 0, .3, .1, .9)


def dummy():
    """For practice."""
    p = Part()
    p.beam((0, 0, -.3), (0, 0, 1.2), .12, .12, OAK_DARK, Y)
    p.loft([ring((0, 0, .85), .17, .14, STRAW_DARK), ring((0, 0, 1.1), .24, .19, STRAW), ring((0, 0, 1.4), .26, .18, STRAW), ring((0, 0, 1.5), .1, .1, ROPE), ring((0, 0, 1.56), .15, .15, lit(STRAW, 1.1)), ring((0, 0, 1.75), .14, .14, STRAW), ring((0, 0, 1.82), .05, .05, STRAW_DARK)], 8)
    p.tube([((-.7, 0, 1.33), .05), ((0, 0, 1.36), .06), ((.7, 0, 1.33), .05)], OAK, 5)
    for x in (-.62, .62):
        p.tube([((x * .62, 0, 1.34), .09), ((x, 0, 1.33), .1)], STRAW, 6)
    p.loft([dict(c=(0, -.185, 1.22), u=X * .13, v=Z * .13, col=rgb('#b4503a')), dict(c=(0, -.2, 1.22), u=X * .06, v=Z * .06, col=WAX)], 8)
    return p, trunk(.24, 1.8)


MODELS = dict(
    CottageWax=lambda: cottage('wax', '#4f7f86', 1), CottageClay=lambda: cottage('clay', '#6d7d4f', 2), CottageReed=lambda: cottage('reed', '#a5573c', 3), Longhouse=longhouse, Inn=inn, Boathouse=boathouse, Chapel=chapel,
    Jetty=jetty, Bridge=bridge, QuayBlock1=lambda: block(4, 1, seed=1), QuayBlock2=lambda: block(4, 2, seed=3), QuayBlock4=lambda: block(4, 4, seed=5), QuayWall2=lambda: wall(4, 2, .6, 3), QuayWall4=lambda: wall(4, 4, .6, 6, False), DryWall=dry_wall,
    Stairs=stairs, Ramp30=lambda: ramp(30), Ramp40=lambda: ramp(40), Ramp50=lambda: ramp(50), Arch=arch, LowArch=lambda: arch(1.35, 1.8, 2.0, 4, .8), CrawlWay=lambda: arch(.75, 1.4, 2.0, 4, 2.0, True), Well=well,
    Fence=fence, Rail=rail, Gate=gate, Barrel=barrel, Crate=crate, CrateSmall=lambda: crate(.55, 3), Sack=sack, Goods=goods, StallCandles=lambda: stall('#a5573c', 1), StallCloth=lambda: stall('#4f7f86', 2, 'cloth'), StallFruit=lambda: stall('#6d7d4f', 3, 'fruit'),
    CandleRack=rack, Beehive=hive, Woodpile=woodpile, Signpost=sign, Anvil=anvil, Forge=forge, Loom=loom, BankCounter=counter, Tent=tent, BannerRed=lambda: banner('#8f4a3a'), BannerTeal=lambda: banner('#2f5661'), Dummy=dummy,
    LampPost=lamp_post, Candles=candles, GreatCandle=great_candle, Shrine=shrine, KeepWall=keep_wall, KeepTower=keep_tower, KeepGate=keep_gate, KeepHall=keep_hall, Barrow=barrow, Gravestone=gravestone, Palisade=palisade, LampRoom=lamp_room)
