"""Shots, areas on the ground and signs over heads and on the map. Areas have a radius of 1: scale them to what they reach."""
import math
import random

from mathutils import Vector

from people.clothes import WAX
from shape import Part, X, Z, glow, lit, rgb
from things.land import flame
from things.weapons import arrow

TAU = 2 * math.pi
GOLD, EMBER = glow('#ffcf6a'), glow('#ff8a3c')


def hoop(part, r0, r1, colour, z=.02, n=40, start=0.0, end=TAU):
    """A flat ring or a piece of one, seen from above."""
    full = end - start > TAU - .001
    rows = [[part.vert((math.cos(a) * r, math.sin(a) * r, z)) for r in (r0, r1)] for a in (start + (end - start) * i / n for i in range(n if full else n + 1))]
    for i in range(n):
        a, b = rows[i], rows[(i + 1) % len(rows)]
        part.face([a[0], a[1], b[1], b[0]], colour)
    return part


def disc(part, points, colour, z=.02):
    ids = [part.vert((x, y, z)) for x, y in points]
    mid = part.vert((sum(p[0] for p in points) / len(points), sum(p[1] for p in points) / len(points), z))
    area = sum(points[i - 1][0] * points[i][1] - points[i][0] * points[i - 1][1] for i in range(len(points)))
    for i in range(len(ids)):
        f = [mid, ids[i], ids[(i + 1) % len(ids)]]
        part.face(f if area > 0 else f[::-1], colour)
    return part


def ground_ring():
    """Where a skill will strike."""
    p = hoop(Part(), .94, 1, GOLD)
    hoop(p, .84, .86, GOLD)
    for i in range(12):
        a = TAU * i / 12
        d, t = Vector((math.cos(a), math.sin(a), 0)), Vector((-math.sin(a), math.cos(a), 0)) * (.045 if i % 3 else .08)
        q = [d * .93 - t, d * .93 + t, d * (.78 if i % 3 else .62)]
        disc(p, [(v.x, v.y) for v in q], GOLD if i % 3 else EMBER, .021)
    return p


def ember_area():
    """Burnt ground with cracks that glow."""
    p, rnd = Part(), random.Random(4)
    for i in range(13):
        a, r, s = i * 2.4, .62 * math.sqrt(i / 13), rnd.uniform(.24, .34)
        disc(p, [(math.cos(a) * r + math.cos(TAU * k / 7) * s * rnd.uniform(.7, 1), math.sin(a) * r + math.sin(TAU * k / 7) * s * rnd.uniform(.7, 1)) for k in range(7)], glow('#4a2a20' if i % 2 else '#3c211c'), .004)
    hoop(hoop(p, .93, 1, glow('#e2542c')), .89, .91, GOLD)
    for i in range(30):                                # cracks that glow, and embers on them
        a, r = i * 2.4, .88 * math.sqrt((i + .5) / 30)
        x, y, s, t = math.cos(a) * r, math.sin(a) * r, rnd.uniform(.06, .12), rnd.uniform(0, TAU)
        disc(p, [(x + math.cos(t + k * TAU / 5) * s * (1.5 if k % 2 else .6), y + math.sin(t + k * TAU / 5) * s * (1.5 if k % 2 else .6)) for k in range(5)], EMBER if i % 3 else GOLD, .015 + .001 * (i % 3))
    return p


def warm_area():
    p = hoop(hoop(Part(), .96, 1, GOLD), .2, .22, GOLD)
    for i in range(8):
        a = TAU * i / 8
        d = Vector((math.cos(a), math.sin(a), 0))
        disc(p, [((d * r).x + (Vector((-d.y, d.x, 0)) * w).x, (d * r).y + (Vector((-d.y, d.x, 0)) * w).y) for r, w in ((.26, 0), (.5, .035), (.88, 0), (.5, -.035))], glow('#ffb04a', .8), .018)
        x, y = d.x * .98, d.y * .98
        p.tube([((x, y, 0), .024), ((x, y, .09 + .03 * (i % 2)), .022)], WAX, 6)
        flame(p, x, y, .09 + .03 * (i % 2), .26)
    return p


def wax_bolt():
    """Flies to the front."""
    p = Part()
    r = lambda y, a, c: dict(c=(0, y, 0), u=X * a, v=Z * a, col=c)
    p.loft([r(.55, .004, glow('#d8452a')), r(.32, .05, glow('#f08a34')), r(.1, .1, EMBER), r(-.02, .11, GOLD), r(-.12, .08, GOLD), r(-.17, .02, glow('#fff0bc'))], 8)
    for i in range(3):
        a = TAU * i / 3
        p.tube([((math.cos(a) * .06, .05, math.sin(a) * .06), .03), ((math.cos(a + .7) * .12, .3, math.sin(a + .7) * .12), .02), ((math.cos(a + 1.2) * .06, .5, math.sin(a + 1.2) * .06), .003)], EMBER, 4)
    return p


def soot_gob():
    p = Part().blob((0, 0, 0), (.1, .14, .1), rgb('#25212a'), rgb('#565059'), 2, .5, 3)
    for x, y, z, s in ((.05, .17, .03, .05), (-.04, .26, -.01, .038), (.01, .35, .02, .024)):
        p.blob((x, y, z), s, rgb('#25212a'), rgb('#565059'), 1, .4, int(y * 100), steps=1)
    for x, z in ((.06, .05), (-.05, .06), (.0, -.08)):
        p.blob((x, -.06, z), .018, EMBER, GOLD, 1, .1, 1, steps=1)
    return p


def ash_gob():
    """From a moth's wings."""
    p = Part()
    for i in range(7):
        a = i * 2.4
        p.blob((math.cos(a) * .05, .06 * i - .15, math.sin(a) * .05), .06 - .006 * i, rgb('#7c7780'), rgb('#cfc6c8'), 1, .4, i, steps=1)
    return p


def shell(colour):
    """A sign that stands in the air and is seen from all sides."""
    def f(points, thick=.05):
        p = Part()
        n = len(points)
        a, b = ([p.vert((x, s * thick, z)) for x, z in points] for s in (-1, 1))
        area = sum(points[i - 1][0] * points[i][1] - points[i][0] * points[i - 1][1] for i in range(n))
        front = a if area > 0 else a[::-1]
        p.face(front, colour), p.face((b if area > 0 else b[::-1])[::-1], colour)
        for i in range(n):
            j = (i + 1) % n
            p.face([a[j], a[i], b[i], b[j]] if area > 0 else [a[i], a[j], b[j], b[i]], lit(colour, .7))
        return p
    return f


def puff():
    """Smoke, dust and steam in pieces: takes any colour."""
    return Part().blob((0, 0, 0), .5, rgb('#b4acb0'), rgb('#ffffff'), 2, .3, 5)


def tongue():
    """A flame that burns for a moment."""
    return flame(Part(), 0, 0, 0, 2.6)


def star():
    """What those see who have been struck."""
    return shell(GOLD)([(math.sin(TAU * i / 10) * (.22 if i % 2 else .5), math.cos(TAU * i / 10) * (.22 if i % 2 else .5)) for i in range(10)], .14)


def note():
    stem = [(.08, -.3), (.16, -.3), (.16, .22), (.38, .02), (.36, .2), (.16, .46), (.08, .46)]
    head = [(-.02 + math.cos(TAU * i / 8) * .17, -.32 + math.sin(TAU * i / 8) * .12) for i in range(8)]
    return shell(GOLD)(stem, .1).add(shell(GOLD)(head, .12))


def steady_ring():
    """Around the feet of whoever takes aim."""
    pale = glow('#f4e6c0')
    p = hoop(hoop(Part(), .93, 1, pale), .74, .76, pale)
    for i in range(4):
        a = TAU * i / 4
        d, t = Vector((math.cos(a), math.sin(a), 0)), Vector((-math.sin(a), math.cos(a), 0)) * .09
        disc(p, [((d * r + t * w).x, (d * r + t * w).y) for r, w in ((.9, -1), (.9, 1), (.5, 0))], GOLD, .021)
    return p


def over_head(colour):
    """Points down at somebody."""
    return shell(colour)([(0, 0), (.13, .2), (.05, .17), (.05, .34), (-.05, .34), (-.05, .17), (-.13, .2)])


def foot_ring(colour):
    """Around the feet of whoever is chosen."""
    p = Part()
    for i in range(4):
        hoop(p, .44, .5, colour, .02, 8, TAU * i / 4 + .18, TAU * (i + 1) / 4 - .18)
        a = TAU * i / 4
        disc(p, [(math.cos(a) * .6, math.sin(a) * .6), (math.cos(a + .13) * .47, math.sin(a + .13) * .47), (math.cos(a - .13) * .47, math.sin(a - .13) * .47)], colour)
    return p


def destination():
    """Where a click on the ground leads."""
    p = Part()
    hoop(p, .2, .26, GOLD), hoop(p, .05, .09, GOLD, n=12)
    for i in range(3):
        a = TAU * i / 3 + .5
        disc(p, [(math.cos(a) * .3, math.sin(a) * .3), (math.cos(a + .3) * .46, math.sin(a + .3) * .46), (math.cos(a - .3) * .46, math.sin(a - .3) * .46)], EMBER)
    return p


def on_map(points, colour, rim=rgb('#1c130e')):
    """Lies flat and is seen by the map's camera alone; two metres across."""
    p = disc(Part(), [(x * 1.28, y * 1.28) for x, y in points], rim, 0)
    return disc(p, points, colour, .05)


def way_on_map():
    """Light that one can walk through."""
    return disc(on_map(CIRCLE, glow('#ff9a3c')), [(x * .5, y * .5) for x, y in CIRCLE], glow('#fff0c0'), .1)


def quest_on_map():
    """An exclamation mark; -y is north."""
    p = disc(on_map(CIRCLE, glow('#ffc83a')), [(-.15, -.6), (.15, -.6), (.11, .16), (-.11, .16)], rgb('#1c130e'), .1)
    return disc(p, [(-.13, .32), (.13, .32), (.13, .58), (-.13, .58)], rgb('#1c130e'), .1)


def quest_done_on_map():
    """A tick; -x is east."""
    p = disc(on_map(CIRCLE, glow('#8fe060')), [(.58, .1), (.38, -.1), (-.06, .32), (.14, .52)], rgb('#1c130e'), .1)
    return disc(p, [(.14, .52), (.3, .3), (-.34, -.46), (-.56, -.28)], rgb('#1c130e'), .1)


CIRCLE = [(math.cos(TAU * i / 12) * .8, math.sin(TAU * i / 12) * .8) for i in range(12)]
MODELS = dict(Arrow=arrow, WaxBolt=wax_bolt, SootGob=soot_gob, AshGob=ash_gob, GroundRing=ground_ring, EmberArea=ember_area, WarmArea=warm_area, Puff=puff, Tongue=tongue, Star=star, Note=note, SteadyRing=steady_ring, ShockRing=lambda: hoop(Part(), .91, 1, glow('#ffffff')), EnemyMark=lambda: over_head(glow('#e0523c')), AllyMark=lambda: over_head(glow('#6fc0a8')),
              ChosenEnemy=lambda: foot_ring(glow('#e0523c', .9)), ChosenAlly=lambda: foot_ring(glow('#6fc0a8', .9)), ChosenPerson=lambda: foot_ring(glow('#e3b65a', .9)), Destination=destination,
              MapSelf=lambda: on_map([(0, -1.1), (.75, .8), (0, .4), (-.75, .8)], glow('#ffe0a0')), MapAlly=lambda: on_map(CIRCLE, glow('#6fc0a8')), MapEnemy=lambda: on_map([(x * (1.2 if i % 2 else .8), y * (1.2 if i % 2 else .8)) for i, (x, y) in enumerate([(math.cos(TAU * i / 8), math.sin(TAU * i / 8)) for i in range(8)])], glow('#e0523c')),
              MapPerson=lambda: on_map([(0, 1), (.8, 0), (0, -1), (-.8, 0)], glow('#e8e0cc')), MapWay=way_on_map,
              MapQuest=quest_on_map, MapQuestDone=quest_done_on_map,
              MapPlot=lambda: on_map([(0, -1), (.95, -.1), (.65, -.1), (.65, .8), (-.65, .8), (-.65, -.1), (-.95, -.1)], glow('#f0e2b4')))


def build(out):
    import glb
    for name, make in MODELS.items():
        glb.write(f'{out}/marks/{name}.glb', {name: make()}, ao=0)
