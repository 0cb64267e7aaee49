"""Trees, reeds, stones and what else grows in the marsh. Origins at the ground; roots reach a little below it."""
import math
import random

from mathutils import Vector

from shape import Part, X, Y, Z, glow, lit, mix, rgb, ring

BARK, BARK_PALE, BARK_DEAD, MOSS = rgb('#5a4638'), rgb('#cfcdc0'), rgb('#6c6662'), rgb('#566c3e')
LEAF, LEAF_LIGHT = rgb('#2f5444'), rgb('#71904e')
WILLOW, WILLOW_LIGHT = rgb('#4c6848'), rgb('#9aa562')
STONE, STONE_LIGHT, RUST = rgb('#6b7075'), rgb('#a5a79f'), rgb('#b5622f')
REED, REED_LIGHT, CATTAIL = rgb('#737c44'), rgb('#c2a960'), rgb('#6b4228')


def mossy(part, above=.72, colour=MOSS, seed=1):
    """Colours the faces that look upwards."""
    rnd = random.Random(seed)
    for i, f in enumerate(part.faces):
        a, b, c = (part.co[k] for k in f[:3])
        if (b - a).cross(c - a).normalized().z > above + rnd.uniform(0, .12):
            part.colours[i] = lit(colour, rnd.choice((1, 1.25, 1.45)))
    return part


def studded(part, count, size, low, high, dark, light, seed):
    """Small lumps on the surface: ore, berries."""
    rnd, tree = random.Random(seed), part.bvh()
    for i in range(count):
        a, z = 2 * math.pi * (i + rnd.random()) / count * 2.4, rnd.uniform(low, high)
        d = Vector((math.cos(a), math.sin(a), 0))
        hit = tree.ray_cast(Vector((0, 0, z)) + d * 5, -d)[0]
        if hit:
            part.blob(hit - d * size * .2, size * rnd.uniform(.7, 1.2), dark, light, 1, .4, i, steps=1)
    return part


def stem(part, points, colour, seg=6):
    part.loft([dict(c=c, u=X * r, v=Y * r, col=colour) for c, r in points], seg, (False, True))


def branch(part, points, colour, seg=5):
    part.tube(points, colour, seg, cap=(False, True))


def roots(part, colour, r, count=5, seed=1):
    rnd = random.Random(seed)
    for i in range(count):
        a = 2 * math.pi * (i + rnd.uniform(-.2, .2)) / count
        d = Vector((math.cos(a), math.sin(a), 0))
        part.tube([(d * r * .4 + Z * r * 1.3, r * .42), (d * r * 1.1 + Z * r * .3, r * .36), (d * r * 2.1 - Z * r * .4, r * .1)], colour, 4, cap=(False, True))


def foliage(part, clumps, low, high, seed):
    """Flat masses of leaves, each (centre, radius); the higher ones catch more light."""
    top = max(c[2] for c, _ in clumps)
    for i, (c, s) in enumerate(clumps):
        part.blob(c, (s, s, s * .58), low, mix(low, high, (c[2] / top) ** 1.5), 2 if s > .9 else 1, .6, seed * 10 + i)


def boughs(part, colour, rnd, lean, low, high, count, reach, size):
    """Branches in a spiral up the stem, shorter towards the top. Returns where their leaves go."""
    clumps = []
    for i in range(count):
        t, a = i / (count - 1), i * 2.4 + rnd.uniform(-.4, .4)
        z, out = low + (high - low) * t, reach * (1 - .62 * t) * rnd.uniform(.8, 1.1)
        start, d = Vector((lean * z / high, 0, z - .55)), Vector((math.cos(a), math.sin(a), 0))
        if t < .6:
            branch(part, [(start, .05), (start + d * out * .6 + Z * .25, .035), (start + d * out + Z * .55, .015)], colour, 3)
        clumps.append((start + d * out + Z * .62, size * (1 - .3 * t) * rnd.uniform(.85, 1.1)))
    return clumps


def alder(seed=1, height=1.0):
    rnd = random.Random(seed)
    p, h = Part(), height
    lean = rnd.uniform(-.3, .3)
    stem(p, [((0, 0, -.2), .26), ((0, 0, .15), .18), ((lean * .1, .05, 1.1 * h), .13), ((lean * .7, -.05, 2.4 * h), .1), ((lean, 0, 3.9 * h), .04)], BARK)
    roots(p, BARK, .2, 4, seed)
    clumps = boughs(p, BARK, rnd, lean, 2.2 * h, 3.8 * h, 8, 1.05, .76)
    foliage(p, clumps + [((lean * .8, 0, 3.1 * h), .92), ((lean, 0, 4.2 * h), .5)], LEAF, LEAF_LIGHT, seed)
    return p, trunk(.2, 2.4 * h)


def birch(seed=1, leaves=('#8a6a2c', '#dcb04e')):
    """A pale stem with dark bands, and leaves that have turned."""
    rnd, p = random.Random(seed), Part()
    lean = rnd.uniform(.25, .5)
    bands = ((-.2, 0), (.35, 1), (1.0, 0), (1.1, 1), (1.75, 0), (1.82, 1), (2.6, 1), (4.4, 1))
    p.loft([ring((lean * (z / 4.4) ** 2, 0, z), .13 - z * .023, .13 - z * .023, BARK_PALE if pale else lit(BARK_DEAD, .5)) for z, pale in bands], 5, (False, True))
    clumps = boughs(p, BARK_PALE, rnd, lean, 2.4, 4.3, 9, .85, .58)
    foliage(p, clumps + [((lean, 0, 4.65), .4)], rgb(leaves[0]), rgb(leaves[1]), seed)
    return p, trunk(.14, 2.4)


def pollard():
    """A willow that is cut for its rods every few years."""
    rnd, p = random.Random(2), Part()
    stem(p, [((0, 0, -.25), .44), ((0, 0, .2), .32), ((.1, 0, 1.0), .28), ((.2, 0, 1.45), .42), ((.22, 0, 1.75), .26)], BARK, 7)
    roots(p, BARK, .3, 4, 2)
    for i in range(15):
        a, out = i * 2.4, .25 * math.sqrt(i + .5)
        head, d = Vector((.22, 0, 1.6)), Vector((math.cos(a), math.sin(a), 0))
        tip, c = head + d * out * 1.4 + Z * rnd.uniform(1.7, 2.2) * (1 - out * .25), mix(WILLOW, WILLOW_LIGHT, rnd.choice((.2, .55, .9)))
        p.tube([(head + d * out * .25, .03, BARK), (head.lerp(tip, .4), .025, c), (head.lerp(tip, .68), .2, c), (tip, .01, c)], c, 3, cap=(False, False))
    return p, trunk(.32, 1.8)


CUT = .5                   # where axes go in


def marked_alder(name, seed, girth, height, bark=BARK, leaves=(LEAF, LEAF_LIGHT), crown=(), more=None):
    """One to fell, with the forester's red band: the part that falls is a mesh of its own, with its origin at the cut."""
    wood, rnd = rgb('#c99c63'), random.Random(seed)
    lean, r = rnd.uniform(-.1, .1), .15 * girth
    foot, top = Part(), Part()
    foot.loft([ring((0, 0, -.2), r * 1.75, r * 1.75, bark), ring((0, 0, .12), r * 1.3, r * 1.3, bark), ring((0, 0, CUT), r * 1.1, r * 1.1, wood), ring((0, 0, CUT + .01), r * .9, r * .9, wood)], 8)
    roots(foot, bark, r * 1.35, 5, seed)
    top.loft([ring((0, 0, CUT + .02), r * .9, r * .9, wood), ring((0, 0, CUT + .03), r * 1.1, r * 1.1, bark), ring((lean * .4, 0, 1.15 * height), r * .95, r * .95, bark), ring((lean, -.03, 2.1 * height), r * .68, r * .68, bark), ring((lean * 1.2, 0, 3 * height), r * .25, r * .25, bark)], 8)
    z, k = 1.3, .98
    top.loft([ring((lean * .4, 0, z + d), r * k + .012, r * k + .012, rgb('#c23f34')) for d in (-.05, .05)], 8)
    for a, low, up, out in ((.2, 1.5, 2.5, .75), (3.3, 1.75, 2.6, .75), (1.9, 1.9, 2.9, .5)):
        d = Vector((math.cos(a), math.sin(a), 0))
        branch(top, [(d * r * .4 + Vector((lean * .8, 0, low * height)), r * .42), (d * out * .55 + Vector((lean, 0, (low + up) / 2 * height)), r * .3), (d * out + Vector((lean, 0, up * height)), r * .12)], bark)
    foliage(top, [((lean + x, y, z * height), s * 1.08) for x, y, z, s in crown], *leaves, seed)
    if more:
        more(foot, top, r, height)
    return {name: foot, 'Crown': top}, trunk(r * 1.2, 2.2), {'Crown': (0, 0, CUT)}


ROUND = ((0, 0, 3.0, .98), (.72, -.16, 2.62, .66), (-.68, .2, 2.72, .7), (.06, .58, 3.42, .62), (.1, -.58, 2.95, .6))
BROAD = ((0, 0, 2.95, 1.2), (.95, -.2, 2.55, .82), (-.95, .25, 2.65, .85), (.1, .85, 2.9, .8), (.1, -.85, 2.7, .78), (.15, .1, 3.7, .72))
THIN_TOP = ((.78, -.1, 2.85, .6), (-.8, .1, 2.95, .64), (-.15, .6, 3.2, .6), (.1, -.2, 3.55, .5))


def hoary(foot, top, r, height):
    """What grows on old wood: moss, brackets, a hole where something lives."""
    for x, y, z, s in ((-.9, -.5, 1.0, .2), (-.8, .6, 1.7, .16), (.7, -.7, .75, .15)):
        top.blob((x * r, y * r, z), (s, s * .8, s), MOSS, lit(MOSS, 1.35), 1, .3, int(z * 10))
    for a, z, s in ((-1.1, 1.55, .13), (-1.3, 1.72, .1), (-.9, 1.85, .08)):
        d = Vector((math.cos(a), math.sin(a), 0)) * r
        top.loft([dict(c=d + Z * z, u=X * s, v=Y * s, col=rgb('#d9a05c')), dict(c=d + Z * (z + .035), u=X * s * .7, v=Y * s * .7, col=rgb('#efd09a'))], 7)
    top.blob((.1, -r * .8, 2.0 * height * .9), (.075, .05, .11), rgb('#241a18'), rgb('#241a18'), 1, 0, 1, steps=1)


def waxed(foot, top, r, height):
    """Candles on its boughs, and what ran down from them."""
    wax, flame = rgb('#f2e3bd'), glow('#ffd070')
    for a, out, z, h in ((.2, .52, 2.04, .34), (3.3, .5, 2.2, .3), (1.9, .36, 2.36, .34), (-1.3, .25, 2.05, .3), (-2.2, .22, 2.55, .3)):
        c = Vector((math.cos(a) * out, math.sin(a) * out, z * height))
        top.tube([(c, .075), (c + Z * .05, .05), (c + Z * h, .042)], wax, 6)
        top.loft([dict(c=c + Z * (h + .01), u=X * .012, v=Y * .012, col=flame), dict(c=c + Z * (h + .07), u=X * .034, v=Y * .034, col=flame), dict(c=c + Z * (h + .2), u=X * .003, v=Y * .003, col=flame)], 5)
    for i in range(7):
        a = i * .9
        d = Vector((math.cos(a), math.sin(a), 0)) * r * .93
        end = .75 + .3 * (i * 7 % 4) / 3
        top.tube([(d * .8 + Z * 1.95, .03), (d + Z * (end + .15), .036), (d * 1.05 + Z * end, .05), (d * 1.05 + Z * (end - .05), .012)], wax, 5)


def willow(seed=1):
    """A thick leaning trunk with curtains of leaves."""
    rnd = random.Random(seed)
    p = Part()
    stem(p, [((0, 0, -.25), .42), ((0, 0, .2), .32), ((.14, .03, 1.0), .25), ((.34, 0, 1.8), .24), ((.42, 0, 2.3), .16)], BARK, 7)
    roots(p, BARK, .32, 5, seed)
    top = Vector((.42, 0, 2.2))
    for i in range(6):
        a = 2 * math.pi * i / 6 + .3
        d = Vector((math.cos(a), math.sin(a), 0))
        branch(p, [(top - Z * .2, .1), (top + d * .55 + Z * .75, .065), (top + d * 1.25 + Z * .95, .025)], BARK)
    for i, (x, y, z, s) in enumerate(((0, 0, 3.35, 1.15), (.85, .3, 3.05, .8), (-.75, -.35, 3.1, .85), (-.1, .85, 3.0, .75), (.2, -.85, 3.0, .75))):
        p.blob(top + Vector((x, y, z - 2.2)), (s, s, s * .62), WILLOW, WILLOW_LIGHT, 1, .3, seed * 10 + i)
    for i in range(24):
        a = 2 * math.pi * (i + rnd.uniform(-.3, .3)) / 24
        d, t = Vector((math.cos(a), math.sin(a), 0)), Vector((-math.sin(a), math.cos(a), 0))
        r, low = rnd.uniform(1.1, 1.55), rnd.uniform(.6, 1.9)
        c = mix(WILLOW, WILLOW_LIGHT, rnd.choice((.1, .35, .6, .85)))
        q = top + d * r
        p.loft([dict(c=Vector((q.x, q.y, 3.55)) - d * .3, u=t * .16, v=d * .1, col=c), dict(c=Vector((q.x, q.y, 3.0)) + d * .08, u=t * .2, v=d * .08, col=c),
                dict(c=Vector((q.x, q.y, (3 + low) / 2)) + d * .16, u=t * .15, v=d * .06, col=c), dict(c=Vector((q.x, q.y, low)) + d * .1, u=t * .02, v=d * .02, col=c)], 4)
    return p, trunk(.32, 2.2)


def dead_tree(seed=1):
    p = Part()
    k = 1 if seed % 2 else -1
    stem(p, [((0, 0, -.2), .3), ((0, 0, .2), .2), ((k * .12, 0, 1.1), .15), ((k * .02, .08, 2.1), .11), ((k * .2, .1, 3.0), .065), ((k * .12, .05, 3.7), .012)], BARK_DEAD)
    roots(p, BARK_DEAD, .2, 5, seed)
    for z, a, n in ((1.35, .4, 1.1), (1.8, 2.6, 1.2), (2.3, 4.4, .9), (2.7, 1.2, .8), (3.0, 3.4, .6)):
        a += seed
        d = Vector((math.cos(a), math.sin(a), 0))
        s = Vector((k * .08, .05, z))
        e = s + d * n * .55 + Z * n * .3
        branch(p, [(s, .055), (e, .035), (s + d * n + Z * n * .35, .008)], BARK_DEAD, 4)
        branch(p, [(e, .025), (e + d * n * .15 + Z * n * .4, .006)], BARK_DEAD, 4)
    p.blob((k * .1, -.1, .95), (.13, .07, .1), MOSS, lit(MOSS, 1.3), 1, .3, seed)
    return p, trunk(.2, 2.4)


def stump():
    p = Part()
    wood = rgb('#b58f62')
    p.loft([ring((0, 0, -.1), .4, .38, BARK), ring((0, 0, .1), .3, .28, BARK), ring((.0, 0, .42), .26, .25, wood), ring((.0, 0, .44), .24, .23, wood)], 8, phase=.2)
    roots(p, BARK, .27, 5, 3)
    p.blob((.2, -.14, .26), (.12, .1, .12), MOSS, lit(MOSS, 1.35), 1, .3, 2)
    for x, y, z, r in ((-.24, -.14, .28, .07), (-.27, -.08, .18, .055)):
        p.loft([dict(c=(x, y, z), u=X * r, v=Y * r, col=rgb('#d9a05c')), dict(c=(x, y, z + .025), u=X * r * .7, v=Y * r * .7, col=rgb('#e9c48a'))], 6)
    return p, box(-.26, -.26, 0, .26, .26, .44)


def log():
    p = Part()
    r = lambda x, a, c, z=.2: dict(c=(x, 0, z), u=Y * a, v=Z * a, col=c)
    p.loft([r(-1.0, .17, rgb('#b58f62')), r(-.99, .19, BARK), r(-.3, .2, BARK, .19), r(.4, .185, BARK, .18), r(1.0, .165, rgb('#b58f62')), r(1.01, .14, rgb('#b58f62'))], 8)
    branch(p, [((.3, 0, .3), .05), ((.42, -.1, .55), .035), ((.5, -.12, .68), .01)], BARK)
    p.blob((-.35, .02, .36), (.3, .15, .06), MOSS, lit(MOSS, 1.35), 1, .3, 5)
    return p, box(-1, -.18, 0, 1, .18, .38)


def rock(seed=1, size=.6, flat=.7, pieces=2):
    rnd = random.Random(seed * 3)
    p = Part()
    p.blob((0, 0, size * flat * .35), (size, size * rnd.uniform(.75, 1), size * flat), STONE, STONE_LIGHT, 2, .8, seed)
    for i in range(pieces - 1):
        a = rnd.uniform(0, 6.28)
        k = size * rnd.uniform(.35, .5)
        p.blob((math.cos(a) * size * .95, math.sin(a) * size * .85, k * .3), (k, k, k * flat), STONE, STONE_LIGHT, 1, .7, seed * 5 + i)
    mossy(p, seed=seed)
    return p, lump(size * .86, size * (flat * 1.25))


def ore():
    p, solid = rock(7, .62, .75, 3)
    studded(p, 11, .1, .12, .5, RUST, lit(RUST, 1.7), 5)
    return p, solid


def seam(seed, size, tint, count, lump_size, dark, light, spikes=0):
    """A richer one: more of it shows, and the stone round it has taken its colour."""
    p, solid = rock(seed, size, .85, 4)
    p.colours = [mix(c, tint, .55) for c in p.colours]
    studded(p, count, lump_size, .1, size * .85, dark, light, seed + 2)
    rnd = random.Random(seed)
    for i in range(spikes):
        a, r = i * 2.4, size * rnd.uniform(.1, .6)
        b = Vector((math.cos(a) * r, math.sin(a) * r, size * .55))
        tip = b + Vector((math.cos(a) * .22, math.sin(a) * .22, rnd.uniform(.3, .5)))
        p.tube([(b, .09), (b + (tip - b) * .65, .075), (tip, .008)], light, 5)
    return p, solid


def rubble():
    """What is left of a seam."""
    p, rnd = Part(), random.Random(4)
    for i in range(12):
        a, r, k = i * 2.4, .16 * math.sqrt(i), rnd.uniform(.07, .17)
        p.blob((math.cos(a) * r, math.sin(a) * r, k * .4), (k, k * .85, k * .7), STONE, STONE_LIGHT, 1, .8, i)
    studded(p, 4, .05, .03, .12, RUST, lit(RUST, 1.5), 3)
    return p, None


def bush(seed=1, berries=False):
    p = Part()
    for i, (x, y, z, s) in enumerate(((0, 0, .26, .44), (.38, .12, .18, .32), (-.33, -.1, .2, .34), (.02, -.26, .15, .26))):
        p.blob((x, y, z), (s, s, s * .85), rgb('#2f4e3c'), rgb('#6a884c'), 1, .32, seed * 10 + i)
    if berries:
        studded(p, 13, .034, .16, .46, rgb('#b23c34'), rgb('#e0644a'), seed)
    return p, None


def blades(part, count, spread, low, high, width, colours, seed, lean=.35, bend=True):
    rnd = random.Random(seed)
    for i in range(count):
        a, r = rnd.uniform(0, 6.28), spread * math.sqrt(rnd.random())
        base = Vector((math.cos(a) * r, math.sin(a) * r, -.03))
        face = rnd.uniform(0, 3.14)
        side = Vector((math.cos(face), math.sin(face), 0)) * width
        h = rnd.uniform(low, high)
        out = Vector((math.cos(a), math.sin(a), 0)) * h * rnd.uniform(.05, lean)
        c = rnd.choice(colours)
        mid = base + out * .35 + Z * h * .6
        ids = [part.vert(v) for v in ((base - side, base + side, mid + side * .8, mid - side * .8, base + out + Z * h) if bend else (base - side, base + side, base + out + Z * h))]
        for f in (((0, 1, 2, 3), (3, 2, 4)) if bend else ((0, 1, 2),)):
            part.face([ids[k] for k in f], c)
            part.face([ids[k] for k in reversed(f)], c)
    return part


def grass(seed=1):
    return blades(Part(), 9, .22, .15, .36, .03, (rgb('#86a84a'), rgb('#a5b957'), rgb('#75964a')), seed, .4, False), None


def heather():
    p = Part()
    for i, (x, y, s) in enumerate(((0, 0, .3), (.36, .14, .22), (-.3, .2, .2), (.08, -.34, .2))):
        p.blob((x, y, .05), (s, s, s * .7), rgb('#3a4a3c'), rgb('#7c5678'), 1, .5, i)
    return blades(p, 22, .48, .22, .42, .03, (rgb('#a56ea4'), rgb('#8a5c94'), rgb('#c08cb4')), 3, .4, False), None


def cotton_grass():
    """White heads on thin stalks, where the ground begins to give."""
    p, rnd = Part(), random.Random(5)
    for i in range(9):
        a, r, h = i * 2.4, .19 * math.sqrt(i), rnd.uniform(.3, .52)
        foot = Vector((math.cos(a) * r, math.sin(a) * r, -.03))
        head = foot + Vector((.06, 0, h))
        p.tube([(foot, .01, REED), (head, .006, rgb('#f2eee0')), (head + Vector((.015, 0, .035)), .04, glow('#f2eee0', .15)), (head + Vector((.06, 0, .09)), .004)], REED, 3, cap=(False, False))
    return p, None


def sedge():
    return blades(Part(), 12, .2, .35, .62, .026, (rgb('#a39d54'), rgb('#b9ad60'), rgb('#8c9448')), 4, .55), None


def reeds(seed=1, count=16, spread=.42, cat=6, colours=(REED, REED_LIGHT), tall=1.0, lean=.2):
    rnd = random.Random(seed)
    p = blades(Part(), count, spread, 1.1 * tall, 1.9 * tall, .028, (*colours, mix(*colours, .5)), seed, lean)
    for i in range(cat):
        a, r = rnd.uniform(0, 6.28), spread * .8 * math.sqrt(rnd.random())
        h = rnd.uniform(1.4, 2.0) * tall
        b = Vector((math.cos(a) * r, math.sin(a) * r, 0))
        tip = b + Vector((math.cos(a), math.sin(a), 0)) * .12
        p.tube([(b, .011), (tip + Z * h, .008)], REED, 3)
        p.tube([(tip + Z * (h - .04), .018), (tip + Z * (h - .02), .032), (tip + Z * (h + .17), .03), (tip + Z * (h + .19), .012)], CATTAIL, 5)
    return p, None


def stubble():
    """What is left of a reed bed."""
    return blades(Part(), 40, .8, .08, .2, .022, (REED_LIGHT, lit(REED_LIGHT, .85)), 6, .2, False), None


def plumed(seed=8):
    """Silver reeds, with plumes that catch every light."""
    p, _ = reeds(seed, 34, .8, 0)
    p.colours = [mix(c, rgb('#dfe6d8'), .6) for c in p.colours]
    rnd = random.Random(seed)
    for i in range(13):
        a, r, h = i * 2.4, .75 * math.sqrt(rnd.random()), rnd.uniform(1.5, 2.1)
        b, out = Vector((math.cos(a) * r, math.sin(a) * r, 0)), Vector((math.cos(a), math.sin(a), 0))
        p.tube([(b, .011), (b + out * .1 + Z * h, .008)], rgb('#c9d2b4'), 3)
        tip = b + out * .1 + Z * (h - .05)
        p.tube([(tip, .02), (tip + Z * .16 + out * .03, .06), (tip + Z * .32 + out * .1, .045), (tip + Z * .46 + out * .2, .006)], glow('#f1f3ff', .35), 5)
    return p, None


def lily():
    p = Part()
    for i, (x, y, r, turn) in enumerate(((0, 0, .24, .3), (.38, .16, .17, 2.2), (-.2, .34, .2, 4))):
        n = 9
        mid = p.vert((x, y, .015))
        rim = [p.vert((x + math.cos(turn + (k + .5) * 5.9 / n) * r, y + math.sin(turn + (k + .5) * 5.9 / n) * r, .022)) for k in range(n)]
        for k in range(n - 1):
            p.face([mid, rim[k], rim[k + 1]], (rgb('#5f8448'), rgb('#74984e'))[k % 2])
    for k in range(7):
        a = 2 * math.pi * k / 7
        d, t = Vector((math.cos(a), math.sin(a), 0)), Vector((-math.sin(a), math.cos(a), 0)) * .035
        c = Vector((.03, .02, .03))
        ids = [p.vert(v) for v in (c, c + d * .07 - t + Z * .05, c + d * .13 + Z * .11, c + d * .07 + t + Z * .05)]
        p.face(ids, rgb('#f4e6d8'))
        p.face(ids[::-1], rgb('#e8c9bd'))
    p.blob((.03, .02, .06), .026, rgb('#e0a93f'), rgb('#f0c65a'), 1, 0, 1, steps=1)
    return p, None


def mushrooms():
    p = Part()
    for x, y, h, r in ((0, 0, .22, .1), (.13, .06, .14, .07), (-.08, .11, .12, .06), (.03, -.12, .09, .045)):
        p.tube([((x, y, -.02), r * .32), ((x, y, h), r * .24)], rgb('#e9dcc0'), 6)
        p.loft([ring((x, y, h - r * .15), r * .9, r * .9, rgb('#e9dcc0')), ring((x, y, h), r, r, rgb('#b4603a')), ring((x, y, h + r * .4), r * .62, r * .62, rgb('#cf7f46')), ring((x, y, h + r * .58), r * .2, r * .2, rgb('#cf7f46'))], 8)
    return p, None


# ---------------------------------------------------------------- collision: plain solids, drawn by nobody
def box(x0, y0, z0, x1, y1, z1, into=None):
    return (into or Part()).box((x0, y0, z0), (x1, y1, z1), (1, 1, 1))


def trunk(r, h):
    p = Part()
    p.loft([ring((0, 0, -.2), r, r, (1, 1, 1)), ring((0, 0, h), r, r, (1, 1, 1))], 6)
    return p


def lump(r, h):
    p = Part()
    p.loft([ring((0, 0, -.1), r, r, (1, 1, 1)), ring((0, 0, h * .55), r * .92, r * .92, (1, 1, 1)), ring((0, 0, h), r * .5, r * .5, (1, 1, 1))], 8)
    return p


MODELS = dict(Alder1=lambda: alder(1), Alder2=lambda: alder(2, 1.18), Alder3=lambda: alder(3, .85), Birch1=lambda: birch(1), Birch2=lambda: birch(4, ('#7c4a2c', '#cc8442')), Pollard=pollard, Heather=heather, CottonGrass=cotton_grass,
              Willow1=lambda: willow(1), Willow2=lambda: willow(4), DeadTree1=lambda: dead_tree(1), DeadTree2=lambda: dead_tree(2),
              Stump=stump, Log=log, Rock1=lambda: rock(1), Rock2=lambda: rock(2, .42, .8, 3), Rock3=lambda: rock(3, .9, .55, 3), Boulder=lambda: rock(6, 1.5, .85, 3), BogIron=ore,
              Bush1=lambda: bush(1), Bush2=lambda: bush(2, True), Grass1=lambda: grass(1), Grass2=lambda: grass(5), Sedge=sedge, Reeds1=lambda: reeds(1), Reeds2=lambda: reeds(3, 12, .3, 3), ReedBed=lambda: reeds(8, 34, .8, 10),
              Lily=lily, Mushrooms=mushrooms,
              # What can be harvested, from the usual to the rare, and what is left of it
              MarkedAlder=lambda: marked_alder('MarkedAlder', 1, 1, 1, crown=ROUND),
              StoutAlder=lambda: marked_alder('StoutAlder', 2, 1.7, 1.05, leaves=(rgb('#2a4c3a'), rgb('#628a4a')), crown=BROAD),
              OldAlder=lambda: marked_alder('OldAlder', 3, 2.2, 1.1, rgb('#6e5a4a'), (rgb('#a05a2a'), rgb('#e2a545')), THIN_TOP, hoary),
              CandleAlder=lambda: marked_alder('CandleAlder', 4, 1.8, 1.15, rgb('#a8977a'), (rgb('#b09a4a'), rgb('#f0e2a0')), THIN_TOP, waxed),
              ThickSeam=lambda: seam(9, .78, rgb('#7d6a58'), 20, .13, RUST, lit(RUST, 1.7)), RedSeam=lambda: seam(12, .85, rgb('#8c4a38'), 16, .13, rgb('#8e2f24'), rgb('#d8563a'), 5),
              AmberSeam=lambda: seam(15, .9, rgb('#454b58'), 14, .12, rgb('#c47a1e'), glow('#ffb43c', .55), 8), Rubble=rubble,
              TallReedBed=lambda: reeds(9, 44, .85, 16, (rgb('#5f7f3a'), rgb('#93ab4e')), 1.2), OldReedBed=lambda: reeds(10, 46, .9, 12, (rgb('#a88748'), rgb('#dcc07a')), 1.05, .5), SilverReedBed=plumed, Stubble=stubble)
