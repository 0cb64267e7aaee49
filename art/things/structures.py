"""What players build, ride and walk through. Parts that turn or vanish are meshes of their own, with their origin at the hinge."""
import math
import random

from mathutils import Vector

from people.clothes import BRASS, BRASS_DARK, GLASS, GLOW, WAX, lantern
from shape import Part, X, Y, Z, glow, lit, rgb, ring
from things.land import IRON, OAK, OAK_DARK, OAK_LIGHT, PLANK, ROPE, flame, planks, stones
from things.nature import BARK, STONE, STONE_LIGHT, box, foliage, trunk


def floor():
    """3 by 3; its top is .2 above the ground, where walls stand."""
    p = Part()
    planks(p, -1.5, -1.5, 1.5, 1.5, .2, .3, .07, 3)
    for y in (-1.3, 0, 1.3):
        p.beam((-1.48, y, .06), (1.48, y, .06), .16, .14, OAK)
    for x in (-1.4, 1.4):
        for y in (-1.4, 1.4):
            p.beam((x, y, -.6), (x, y, .12), .18, .18, OAK_DARK, Y)
    return p, box(-1.5, -1.5, 0, 1.5, 1.5, .2)


def boards(p, x0, x1, z0, z1, seed=1, thick=.08):
    rnd, n = random.Random(seed), round((x1 - x0) / .3)
    for i in range(n):
        a, b = x0 + (x1 - x0) * i / n, x0 + (x1 - x0) * (i + 1) / n
        p.box((a + .006, -thick / 2, z0), (b - .006, thick / 2, z1 + rnd.uniform(-.03, .03)), lit(PLANK, rnd.choice((.86, .95, 1, 1.08))))


def wall():
    """3 wide, 2.8 high."""
    p = Part()
    boards(p, -1.5, 1.5, 0, 2.72, 5)
    for z in (.25, 1.4, 2.5):
        p.beam((-1.5, .08, z), (1.5, .08, z), .09, .15, OAK), p.beam((-1.5, -.06, z), (1.5, -.06, z), .05, .1, OAK)
    for x in (-1.42, 1.42):
        p.beam((x, 0, 0), (x, 0, 2.8), .2, .2, OAK_DARK, Y)
    return p, box(-1.5, -.1, 0, 1.5, .1, 2.8)


def door():
    """Fills the place of a wall; the leaf turns about its hinge."""
    frame, leaf = Part(), Part()
    boards(frame, -1.5, -.62, 0, 2.72, 6), boards(frame, .62, 1.5, 0, 2.72, 7)
    f = Part()
    boards(f, -.62, .62, 2.2, 2.72, 8)
    frame.add(f)
    for x in (-1.42, -.62, .62, 1.42):
        frame.beam((x, 0, 0), (x, 0, 2.8), .18, .2, OAK_DARK, Y)
    frame.beam((-.75, 0, 2.2), (.75, 0, 2.2), .22, .18, OAK)
    for z in (.25, 1.4, 2.5):
        for x0, x1 in ((-1.5, -.7), (.7, 1.5)):
            frame.beam((x0, .08, z), (x1, .08, z), .09, .15, OAK)
    for i in range(4):
        a = -.52 + i * .26
        leaf.box((a + .006, -.045, .03), (a + .254, .045, 2.1), lit(PLANK, (1.1, .98, 1.15, 1.03)[i]))
    for z in (.35, 1.7):
        leaf.box((-.53, -.07, z), (.38, -.04, z + .09), IRON), leaf.box((-.53, .04, z), (.38, .07, z + .09), IRON)
    for y in (-.09, .09):
        leaf.blob((.41, y, 1.05), .045, BRASS, lit(BRASS, 1.2), 1, 0, 1, steps=1)
    solid = box(-1.5, -.1, 0, -.55, .1, 2.8)
    box(.55, -.1, 0, 1.5, .1, 2.8, solid), box(-.55, -.1, 2.2, .55, .1, 2.8, solid)
    return dict(PlankDoor=frame, Leaf=leaf, LeafCollision=box(-.53, -.06, .02, .53, .06, 2.12)), solid, dict(Leaf=(-.53, 0, 0), LeafCollision=(-.53, 0, 0))


def chest(w, d, h, wood, metal, bands=2, arched=True, lock=BRASS):
    base, lid = Part(), Part()
    base.box((-w / 2 + .02, -d / 2 + .02, .03), (w / 2 - .02, d / 2 - .02, h), wood, taper=-.012)
    base.box((-w / 2 + .05, -d / 2 + .05, h - .02), (w / 2 - .05, d / 2 - .05, h + .001), lit(wood, .35))
    n = 5 if arched else 1
    xs = [-w / 2 - .005, w / 2 + .005]
    prof = [(math.cos(math.pi * i / n) * (d / 2 + .01), math.sin(math.pi * i / n) * d * .36) for i in range(n + 1)] if arched else [(d / 2 + .01, 0), (d / 2 + .01, .09), (-d / 2 - .01, .09), (-d / 2 - .01, 0)]

    def shell(x0, x1, grow, colour):
        a, b = [lid.vert((x0, y * (1 + grow), h + z * (1 + grow * 1.4))) for y, z in prof], [lid.vert((x1, y * (1 + grow), h + z * (1 + grow * 1.4))) for y, z in prof]
        for i in range(len(prof) - 1):
            lid.face([a[i], a[i + 1], b[i + 1], b[i]], lit(colour, (1, 1.08, .96)[i % 3]), (0, 0, h))
        lid.face(a, lit(colour, .9), (x1, 0, h)), lid.face(b, lit(colour, .9), (x0, 0, h)), lid.face([a[0], a[-1], b[-1], b[0]], lit(colour, .4), (0, 0, 99))
    shell(xs[0], xs[1], 0, lit(wood, 1.08))
    for i in range(bands + 2):
        x = -w / 2 + .05 + (w - .1) * i / (bands + 1)
        shell(x - .035, x + .035, .07, metal)
        base.box((x - .035, -d / 2 - .008, .02), (x + .035, d / 2 + .008, h), metal)
    base.box((-w / 2 - .005, -d / 2 - .005, .0), (w / 2 + .005, d / 2 + .005, .07), metal)
    lid.box((-.07, -d / 2 - .05, h - .1), (.07, -d / 2 - .015, h + .07), lock), base.box((-.05, -d / 2 - .03, h - .2), (.05, -d / 2, h - .1), lit(lock, .8))
    return base, lid, box(-w / 2, -d / 2, 0, w / 2, d / 2, h + d * .34)


def strongbox():
    base, lid, solid = chest(.8, .5, .42, rgb('#4f5a5f'), IRON, 3, False)
    return dict(Strongbox=base, Lid=lid), solid, dict(Lid=(0, .25, .42))


def common_chest():
    base, lid, solid = chest(.95, .6, .42, PLANK, BRASS_DARK, 1)
    return dict(CommonChest=base, Lid=lid), solid, dict(Lid=(0, .3, .42))


def quay_chest():
    base, lid, solid = chest(1.2, .7, .5, rgb('#3f6a70'), IRON, 2)
    return dict(QuayChest=base, Lid=lid), solid, dict(Lid=(0, .35, .5))


def cook_fire():
    p, fire = Part(), Part()
    for i in range(9):
        a = 2 * math.pi * i / 9
        p.blob((math.cos(a) * .48, math.sin(a) * .48, .06), (.15, .12, .12), STONE, STONE_LIGHT, 1, .5, i)
    p.loft([ring((0, 0, 0), .42, .42, rgb('#2f2a2c')), ring((0, 0, .04), .36, .36, rgb('#3a3230')), ring((0, 0, .045), .1, .1, rgb('#3a3230'))], 8)
    for i in range(5):
        a = 2 * math.pi * i / 5 + .3
        d = Vector((math.cos(a), math.sin(a), 0))
        p.tube([(d * .38 + Z * .05, .055), (d * .04 + Z * .26, .045)], (OAK, OAK_DARK)[i % 2], 5)
    for s in (-1, 1):
        p.tube([((s * .75, 0, 0), .03), ((s * .62, 0, 1.15), .026)], OAK_DARK, 5), p.tube([((s * .62, 0, 1.12), .022), ((s * .7, 0, 1.26), .015)], OAK_DARK, 4)
    p.tube([((-.72, 0, 1.14), .02), ((.72, 0, 1.14), .02)], IRON, 5)
    p.tube([((0, 0, 1.14), .008), ((0, 0, .88), .008)], IRON, 4)
    p.loft([ring((0, 0, .52), .1, .1, IRON), ring((0, 0, .57), .2, .2, IRON), ring((0, 0, .7), .23, .23, lit(IRON, 1.15)), ring((0, 0, .82), .19, .19, IRON), ring((0, 0, .84), .215, .215, lit(IRON, 1.3)), ring((0, 0, .86), .18, .18, IRON), ring((0, 0, .8), .16, .16, rgb('#a5673c'))], 9)
    p.tube([((-.2, 0, .83), .009), ((-.12, 0, .95), .009), ((.12, 0, .95), .009), ((.2, 0, .83), .009)], IRON, 4)
    for x, y, s in ((0, 0, 1.15), (.14, .06, .75), (-.13, .05, .8), (.02, -.14, .7)):
        flame(fire, x, y, .1, s)
    return dict(CookFire=p, Fire=fire), trunk(.55, .5)


def camp_lamp():
    p = Part()
    for i in range(3):
        a = 2 * math.pi * i / 3 + .5
        p.tube([((math.cos(a) * .42, math.sin(a) * .42, 0), .025), ((math.cos(a) * -.04, math.sin(a) * -.04, 1.35), .02)], OAK, 5)
    p.tube([((0, 0, 1.22), .035), ((0, 0, 1.27), .035)], ROPE, 6)
    return p.add(lantern(scale=1.7).moved((0, 0, 1.2))), trunk(.2, 1.3)


def bench():
    """The joiner's: vice, saw, shavings and a half-made stool."""
    p, rnd = Part(), random.Random(2)
    p.box((-1.0, -.4, .82), (1.0, .4, .94), OAK_LIGHT)
    for x in (-.85, .85):
        for y in (-.3, .3):
            p.beam((x, y, 0), (x, y, .84), .12, .12, OAK, Y)
        p.beam((x, -.3, .3), (x, .3, .3), .08, .1, OAK)
    p.beam((-.85, 0, .32), (.85, 0, .32), .5, .05, lit(PLANK, .9))
    p.box((-1.02, -.56, .7), (-.55, -.4, .92), OAK), p.tube([((-.8, -.72, .78), .025), ((-.8, -.4, .78), .025)], IRON, 6), p.tube([((-.93, -.7, .78), .015), ((-.67, -.7, .78), .015)], OAK_LIGHT, 5)
    q = [(.15, -.22), (.72, -.1), (.72, -.06), (.15, -.04)]
    p.slab(q, .945, .955, rgb('#a9b4bb')), p.box((.68, -.16, .94), (.86, -.0, .985), OAK_DARK)
    p.beam((-.5, .1, .99), (.5, .2, .99), .14, .07, PLANK, ends=OAK_LIGHT), p.beam((-.35, .26, .97), (.75, .3, .97), .1, .05, lit(PLANK, 1.1), ends=OAK_LIGHT)
    for i in range(9):
        p.blob((rnd.uniform(-.6, .7), rnd.uniform(-.8, -.3), .02), (.05, .03, .025), rgb('#d8b98a'), rgb('#efd9ae'), 1, .4, i, steps=1)
    p.tube([((.35, -.3, .94), .012), ((.35, -.3, 1.06), .01)], OAK_DARK, 4), p.box((.3, -.35, 1.03), (.4, -.25, 1.08), IRON)
    return p, box(-1, -.42, 0, 1, .42, .95)


# ---------------------------------------------------------------- boats and carts
def hull(p, length, width, depth, colour, rim, n=8, rise=.3, square=.35):
    """An open flat-bottomed boat; the waterline is at 0, the bow in front."""
    rows = []
    for i in range(n + 1):
        t = i / n
        y = length / 2 - length * t                    # from stern to bow
        k = min(1, square + (1 - square) * math.sin(math.pi * min(1, t * 1.05)) ** .55) if t < .5 else max(.12, math.cos((t - .5) * math.pi * .98) ** .5)
        up = rise * (max(0, t - .55) / .45) ** 2 + rise * .4 * max(0, .25 - t) ** 2 * 16
        w = width / 2 * k
        rows.append([(y, x, z + up) for x, z in ((-w, depth * .62), (-w * .78, -depth * .38 + up * .35), (w * .78, -depth * .38 + up * .35), (w, depth * .62))])
    out = [[p.vert((x, y, z)) for y, x, z in r] for r in rows]
    # The floor lies above the waterline, or the water would be drawn over it.
    ins = [[p.vert((x * .92, y * .985, z if i in (0, 3) else max(z + .05, .06))) for i, (y, x, z) in enumerate(r)] for r in rows]
    for i in range(n):
        for k in range(3):
            c = lit(colour, (1, .8, 1)[k] * (1, 1.06)[i % 2])
            p.face([out[i][k], out[i + 1][k], out[i + 1][k + 1], out[i][k + 1]], c, (0, p.co[out[i][0]].y, depth))
            p.face([ins[i][k], ins[i + 1][k], ins[i + 1][k + 1], ins[i][k + 1]], lit(colour, (.82, 1.12, .82)[k]), (0, p.co[out[i][0]].y, depth))
            p.faces[-1].reverse()
    for r, s in ((0, 1), (-1, -1)):
        p.face(out[r], colour, (0, 0, 0)), p.face(ins[r], lit(colour, .85), (0, 0, 0))
        p.faces[-1].reverse()
    for k in (0, 3):
        p.tube([(p.co[r[k]] + Z * .015, .04) for r in out], rim, 4)
    return rows


def punt():
    """3 seats in a row, the rower amidships; waterline at 0."""
    p = Part()
    hull(p, 4.6, 1.3, .82, rgb('#6f7444'), OAK_DARK, rise=.22)
    for y, half in ((-1.15, .5), (.15, .58), (1.35, .5)):
        p.box((-half, y - .14, .4), (half, y + .14, .46), OAK_LIGHT)
    p.add(lantern(scale=1.1).moved((0, -2.0, 1.32)))
    p.tube([((0, -2.12, .5), .03), ((0, -2.14, 1.3), .026), ((0, -1.98, 1.36), .02)], OAK_DARK, 5)
    for s in (-1, 1):
        p.tube([((s * .63, -.37, .5), .025), ((s * .65, -.37, .68), .02)], IRON, 4)
    p.loft([ring((.05, 1.9, .3), .2, .16, ROPE), ring((.05, 1.9, .4), .22, .18, ROPE), ring((.05, 1.9, .44), .12, .1, lit(ROPE, .7))], 8)
    solid = box(-.62, -2.1, -.25, .62, 2.2, .1)
    for s in (-1, 1):
        box(min(s * .52, s * .64), -1.8, -.2, max(s * .52, s * .64), 2.1, .45, solid)
    return p, solid


def oar():
    """Its origin lies in the rowlock, its handle to the front."""
    p, red = Part(), rgb('#b4503a')
    p.tube([((0, -.6, 0), .022), ((0, 1.4, 0), .024)], OAK_LIGHT, 5)
    p.loft([dict(c=(0, y, 0), u=X * .014, v=Z * half, col=c) for y, half, c in ((1.3, .03, OAK_LIGHT), (1.55, .1, red), (1.95, .09, red))], 6)
    return p, None


def skiff():
    """Moored, for show."""
    p = Part()
    hull(p, 3.2, 1.15, .55, rgb('#4f7f86'), OAK)
    for y in (-.5, .7):
        p.box((-.5, y - .12, .18), (.5, y + .12, .24), OAK_LIGHT)
    return p, box(-.55, -1.5, -.2, .55, 1.55, .4)


def wheel(p, x, y, z, r):
    n = 12
    for i in range(n):
        a, b = 2 * math.pi * i / n, 2 * math.pi * (i + 1) / n
        q = [p.vert((x + s * .045, y + math.cos(t) * k, z + math.sin(t) * k)) for t in (a, b) for k in (r, r * .84) for s in (-1, 1)]
        for f, c in (((0, 1, 5, 4), IRON), ((2, 3, 7, 6), OAK), ((0, 2, 6, 4), OAK), ((1, 3, 7, 5), OAK)):
            p.face([q[k] for k in f], c, (x, y + math.cos((a + b) / 2) * r * (.92), z + math.sin((a + b) / 2) * r * .92))
    for i in range(4):
        t = math.pi * i / 4
        p.beam((x, y + math.cos(t) * r * .86, z + math.sin(t) * r * .86), (x, y - math.cos(t) * r * .86, z - math.sin(t) * r * .86), .05, .06, OAK_LIGHT, X)
    p.tube([((x - .09, y, z), .08), ((x + .09, y, z), .08)], OAK_DARK, 8)


def cart():
    """The wax cart: 3 seats, lamps, a load of candles. Its wheels turn about their own origins."""
    p = Part()
    p.box((-.75, -1.1, .72), (.75, 1.35, .82), PLANK)
    for s in (-1, 1):
        for i in range(3):
            p.box((s * .75 - .03, -1.1 + i * .82, .82), (s * .75 + .03, -1.1 + i * .82 + .78, 1.2), lit(rgb('#a5573c'), (1, 1.08, .94)[i]))
        p.beam((s * .75, -1.12, 1.22), (s * .75, 1.37, 1.22), .09, .07, OAK_DARK)
        p.beam((s * .55, -1.05, .74), (s * .47, -2.3, .8), .08, .09, OAK)
        p.add(lantern(scale=1.2).moved((s * .85, -1.2, 1.5)))
        p.tube([((s * .75, -1.1, 1.2), .025), ((s * .78, -1.16, 1.52), .022), ((s * .86, -1.2, 1.52), .018)], IRON, 4)
    p.tube([((math.cos(math.pi * i / 6) * .47, -2.05, .78 + math.sin(math.pi * i / 6) * .5), .04) for i in range(7)], rgb('#a5573c'), 4)      # the yoke
    p.box((-.75, 1.32, .82), (.75, 1.38, 1.2), lit(rgb('#a5573c'), .92))
    p.box((-.7, -.85, 1.1), (.7, -.5, 1.17), OAK_LIGHT), p.box((-.7, -.48, 1.17), (.7, -.42, 1.5), OAK_LIGHT)
    p.box((-.7, .05, 1.1), (.7, .38, 1.17), OAK_LIGHT)
    rnd = random.Random(3)
    for i in range(12):
        x, y = -.55 + .22 * (i % 6), .62 + .34 * (i // 6)
        h = rnd.uniform(.35, .62)
        p.tube([((x, y, .82), .085), ((x, y, .82 + h), .08)], rnd.choice((WAX, lit(WAX, .9), rgb('#d8a94e'))), 6)
    p.tube([((-.95, .45, .55), .045), ((.95, .45, .55), .045)], IRON, 5), p.beam((-.6, .45, .64), (.6, .45, .64), .16, .16, OAK_DARK)
    left, right = Part(), Part()
    wheel(left, .92, .45, .55, .55), wheel(right, -.92, .45, .55, .55)
    return dict(WaxCart=p, WheelLeft=left, WheelRight=right), box(-1, -1.15, .1, 1, 1.4, 1.25), dict(WheelLeft=(.92, .45, .55), WheelRight=(-.92, .45, .55))


# ---------------------------------------------------------------- portals
def lit_arch():
    """Two oaks grown together, hung with lanterns; the light between them is a mesh of its own."""
    p, light, rnd = Part(), Part(), random.Random(4)
    way = [Vector(v) for v in ((1.62, 0, -.3), (1.55, 0, .5), (1.5, 0, 1.2), (1.48, 0, 1.9), (1.25, 0, 2.55), (.75, 0, 3.05), (0, 0, 3.28), (-.6, 0, 3.7))]
    for s in (-1, 1):
        side = [Vector((s * v.x, 0, v.z)) for v in way]
        p.tube([(v, .36 - .036 * i) for i, v in enumerate(side)], BARK, 7)
        for k in (0, 1):                               # younger stems wind round it
            wind = lambda i: Vector((math.cos(i * 1.5 + k * 3), math.sin(i * 1.5 + k * 3), 0)) * (.33 - .03 * i)
            p.tube([(v + wind(i), .11 - .008 * i) for i, v in enumerate(side)], lit(BARK, 1.35), 4)
        for a in range(4):
            t = a * 1.7 + s
            p.tube([((s * 1.6, 0, .3), .17), ((s * 1.6 + math.cos(t) * .5, math.sin(t) * .45, .04), .11), ((s * 1.6 + math.cos(t) * .85, math.sin(t) * .75, -.12), .03)], BARK, 4)
        p.tube([((s * 1.4, 0, 2.2), .15), ((s * 1.9, 0, 3.0), .11), ((s * 2.3, 0, 3.5), .07), ((s * 2.7, 0, 3.6), .03)], BARK, 5)
        p.tube([((s * 1.0, 0, 2.8), .13), ((s * 1.35, 0, 3.7), .09), ((s * 1.2, 0, 4.4), .04)], BARK, 5)
        p.tube([((s * 2.4, 0, 3.5), .012), ((s * 2.4, 0, 2.75), .012)], ROPE, 3), p.add(lantern(scale=1.7).moved((s * 2.4, 0, 2.78)))
        foliage(p, [((s * x, y, z), r) for x, y, z, r in ((2.5, .1, 3.85, .7), (1.85, -.3, 4.2, .75), (1.6, .4, 4.45, .8), (.8, -.25, 4.7, .8), (.4, .35, 4.95, .85))], rgb('#8a5a26'), rgb('#e0b04e'), 3 + s)
        for i in range(5):
            x, y, h = s * rnd.uniform(1.75, 2.3), (-.75, .75)[i % 2] + rnd.uniform(-.2, .2), rnd.uniform(.2, .5)
            p.tube([((x, y, -.05), .07), ((x, y, h), .055)], WAX, 6), flame(p, x, y, h, .5)
    p.loft([ring((0, 0, -.1), 1.9, 1.0, STONE, p=3), ring((0, 0, .08), 1.75, .85, STONE_LIGHT, p=3)], 12)
    veil(light, 1.36, 3.2)
    return dict(LitArch=p, Light=light), side_posts(1.55, .3, 3), {}


def veil(p, half, top):
    """A thin sheet of lit fog, brighter in the middle."""
    n = 10
    edge = [(-half, .1), (-half, top - half * .9)] + [(-math.cos(math.pi * i / n) * half, top - half * .9 + math.sin(math.pi * i / n) * half * .9) for i in range(1, n)] + [(half, top - half * .9), (half, .1)]
    mid = lambda k: [(x * k, 1.45 + (z - 1.45) * k) for x, z in edge]
    rows = [[p.vert((x, .02 * math.sin(3 * x + 2 * z), z)) for x, z in mid(k)] for k in (1, .7, .38)]
    cols = (glow('#c98a3c', .7), glow('#f0b45a', .9))
    m = len(edge)
    for i in range(2):
        for k in range(m):
            f = [rows[i][k], rows[i][(k + 1) % m], rows[i + 1][(k + 1) % m], rows[i + 1][k]]
            p.face(f, cols[i]), p.face(f[::-1], cols[i])
    p.face(rows[2], glow('#ffe0a0')), p.face(rows[2][::-1], glow('#ffe0a0'))


def side_posts(x, r, h):
    solid = Part()
    for s in (-1, 1):
        box(s * x - r, -r, -.2, s * x + r, r, h, solid)
    return solid


def quay_gate():
    """Stone posts, an iron gate that is asked to open, a bell."""
    p = Part()
    for s in (-1, 1):
        q = Part()
        for k in range(4):
            f = Part()
            stones(f, -.35, .35, 0, 2.6, -.35, 3 + k, .43, .5)
            q.add(f.moved(turn=90 * k))
        q.box((-.42, -.42, 2.6), (.42, .42, 2.76), STONE, taper=.05), q.box((-.25, -.25, 2.76), (.25, .25, 2.9), STONE_LIGHT)
        q.loft([ring((0, 0, 2.9), .2, .2, BRASS_DARK), ring((0, 0, 2.96), .2, .2, GLASS), ring((0, 0, 3.2), .23, .23, GLOW), ring((0, 0, 3.34), .19, .19, BRASS_DARK), ring((0, 0, 3.4), .26, .26, BRASS), ring((0, 0, 3.58), .04, .04, BRASS_DARK)], 6)
        p.add(q.moved((s * 1.6, 0, 0)))
    p.tube([((-1.3, 0, 2.5), .045), ((-.6, 0, 2.95), .045), ((0, 0, 3.08), .045), ((.6, 0, 2.95), .045), ((1.3, 0, 2.5), .045)], IRON, 5)
    p.loft([ring((0, 0, 2.98), .03, .03, BRASS_DARK), ring((0, 0, 2.9), .1, .1, BRASS), ring((0, 0, 2.74), .13, .13, BRASS), ring((0, 0, 2.64), .19, .19, BRASS), ring((0, 0, 2.66), .15, .15, BRASS_DARK)], 8)
    leaves = {}
    for s, name in ((1, 'LeafLeft'), (-1, 'LeafRight')):
        g = Part()
        for i in range(5):
            x = .12 + i * .27
            h = 1.75 + .3 * math.sin(math.pi * (i + .5) / 9)
            g.tube([((s * x, 0, .08), .022), ((s * x, 0, h), .02)], IRON, 4), g.tube([((s * x, 0, h), .035), ((s * x, 0, h + .13), .003)], BRASS, 4)
        for z in (.2, 1.0, 1.62):
            g.beam((s * .03, 0, z), (s * 1.26, 0, z), .035, .05, IRON)
        leaves[name] = g
    return dict(QuayGate=p, **leaves), side_posts(1.6, .36, 2.9), dict(LeafLeft=(1.25, 0, 0), LeafRight=(-1.25, 0, 0))


MODELS = dict(TimberFloor=floor, PlankWall=wall, PlankDoor=door, Strongbox=strongbox, CommonChest=common_chest, QuayChest=quay_chest, CookFire=cook_fire, CampLamp=camp_lamp, JoinersBench=bench, Punt=punt, Oar=oar, Skiff=skiff, WaxCart=cart,
              LitArch=lit_arch, QuayGate=quay_gate)
