"""What lies on the ground when it is dropped, named as the items are. Origins at the ground, about a forearm long."""
import math
import random

from mathutils import Matrix, Vector

from people import clothes
from people.clothes import BRASS, BRASS_DARK, GLOW, LEATHER, LEATHER_DARK, STRAW, STRAW_DARK, WAX
from shape import Part, X, Y, Z, glow, lit, rgb, ring
from things import structures, weapons
from things.land import OAK_DARK, OAK_LIGHT, PLANK, ROPE, flame

CORK, RED, TEAL = rgb('#a98058'), rgb('#b4503a'), rgb('#4f7f86')


def tilted(part, x=0.0, y=0.0, z=0.0, scale=1.0, ground=True):
    """Turned by degrees about x, then y, then z; set down on the ground."""
    r = math.radians
    m = Matrix.Rotation(r(z), 4, 'Z') @ Matrix.Rotation(r(y), 4, 'Y') @ Matrix.Rotation(r(x), 4, 'X') @ Matrix.Scale(scale, 4)
    p = part.moved(matrix=m)
    low, high = (Vector(f(v[i] for v in p.co) for i in range(3)) for f in (min, max))
    return p.moved((-(low.x + high.x) / 2, -(low.y + high.y) / 2, -low.z if ground else -(low.z + high.z) / 2))


def at(z, r, c, y=None, **m):
    return ring((0, 0, z), r, r if y is None else y, c, **m)


def bottle(glass, liquid, shape=0, label=None):
    """0 round, 1 tall, 2 square."""
    p, g, l = Part(), rgb(glass), glow(liquid, .35)
    r, h = ((.13, .2), (.085, .3), (.1, .24))[shape]
    k = 4 if shape == 2 else 2
    p.loft([at(0, r * .7, g, p=k), at(.02, r * .95, l, p=k), at(h * .5, r, l, p=k), at(h * .78, r * .85, g, p=k), at(h, r * .32, g), at(h + .07, r * .3, g), at(h + .075, r * .4, lit(g, 1.3)), at(h + .1, r * .4, lit(g, 1.3))], 8)
    p.loft([at(h + .08, r * .28, CORK), at(h + .14, r * .3, lit(CORK, 1.2))], 7)
    if label:
        p.loft([at(h * .28, r * 1.03, rgb(label), p=k), at(h * .62, r * 1.03, rgb(label), p=k)], 8, (False, False))
    p.tube([((math.cos(a) * r * .36, math.sin(a) * r * .36, h + .035), .012) for a in [2 * math.pi * i / 7 for i in range(8)]], ROPE, 4)
    return p


def bannock():
    p = Part()
    for z, x, s in ((0, 0, 1), (.062, .02, .95)):
        p.loft([ring((x, 0, z), .15 * s, .15 * s, rgb('#a8743e')), ring((x, 0, z + .03), .19 * s, .19 * s, rgb('#c8924f')), ring((x, 0, z + .062), .16 * s, .16 * s, rgb('#e0b272')), ring((x, 0, z + .07), .05, .05, rgb('#e0b272'))], 9, phase=z * 9)
    for k in (0, 1):
        a = math.pi / 2 * k
        d = Vector((math.cos(a), math.sin(a), 0))
        p.beam(Vector((.02, 0, .137)) - d * .13, Vector((.02, 0, .137)) + d * .13, .018, .014, rgb('#8a5a2e'))
    for i in range(8):
        a = i * 2.4
        p.blob((.02 + math.cos(a) * .03 * (i % 4 + 1), math.sin(a) * .03 * (i % 4 + 1), .137), (.014, .009, .006), rgb('#f0dcae'), rgb('#f0dcae'), 1, 0, i, steps=1)
    return p


def flask():
    p = Part()
    p.loft([dict(c=(0, -.05, .15), u=X * .1, v=Z * .1, col=LEATHER), dict(c=(0, -.035, .15), u=X * .15, v=Z * .15, col=lit(LEATHER, 1.15)), dict(c=(0, .035, .15), u=X * .15, v=Z * .15, col=LEATHER), dict(c=(0, .05, .15), u=X * .1, v=Z * .1, col=LEATHER)], 10)
    p.loft([dict(c=(0, -.052, .15), u=X * .07, v=Z * .07, col=TEAL), dict(c=(0, -.06, .15), u=X * .055, v=Z * .055, col=lit(TEAL, 1.3))], 8, (False, True))
    p.loft([at(.27, .035, BRASS_DARK), at(.33, .032, BRASS), at(.34, .04, CORK), at(.375, .036, CORK)], 7)
    p.tube([((-.14, 0, .2), .01), ((-.17, 0, .32), .01), ((-.05, .01, .42), .01), ((.06, .01, .42), .01), ((.17, 0, .32), .01), ((.14, 0, .2), .01)], ROPE, 4)
    return p


def eel(colour, belly, spots=None, curl=1.0):
    p, pts = Part(), []
    for i in range(17):
        t = i / 16
        a = t * 7.4 * curl
        r = .21 - .13 * t
        pts.append(((math.cos(a) * r, math.sin(a) * r * .85, .03 + .05 * t), .034 * min(1, 1.7 * (1 - t)) ** .8 * (.8 + .2 * min(1, t * 6)) + .003, colour if i % 2 else lit(colour, 1.16)))
    p.tube(pts, colour, 6, flat=.85, up=(0, 0, 1))
    h = Vector(pts[0][0])
    p.blob(h + Vector((.002, -.022, .006)), (.03, .042, .026), colour, lit(colour, 1.2), 1, .1, 1, steps=1)
    for s in (-1, 1):
        p.blob(h + Vector((s * .02, -.04, .022)), .0075, rgb('#f0d9a0'), rgb('#f0d9a0'), 1, 0, 1, steps=1)
    if spots:
        for i in (3, 6, 9):
            x, y, z = pts[i][0]
            p.blob((x, y, z + .034), (.016, .016, .008), rgb(spots), lit(rgb(spots), 1.3), 1, .2, i, steps=1)
    return p


def smoked():
    p = eel(rgb('#8a4f2a'), None)
    p.loft([ring((0, 0, -.012), .23, .19, PLANK), ring((0, 0, .004), .235, .195, OAK_LIGHT)], 10)
    return p


def ring_(metal, stone):
    p, m = Part(), rgb(metal)
    pts = [((math.cos(2 * math.pi * i / 12) * .1, 0, .12 + math.sin(2 * math.pi * i / 12) * .1), .018) for i in range(13)]
    p.tube(pts, m, 6, cap=(False, False), up=(0, 1, 0))
    s = glow(stone, .4)
    p.loft([at(.205, .03, lit(m, .8)), at(.225, .045, m), at(.235, .04, s), at(.262, .034, lit(s, 1.2)), at(.275, .015, lit(s, 1.35))], 7)
    return p


def bead(colour, shine):
    p = Part()
    p.blob((0, 0, .09), (.1, .1, .09), glow(colour, shine), lit(glow(colour, shine), 1.8), 1, .12, 3, steps=2)
    p.tube([((-.2, .02, .02), .008), ((-.1, 0, .09), .008), ((.1, 0, .09), .008), ((.19, -.04, .02), .008)], ROPE, 4)
    return p


def egg():
    p = Part()
    shell = lambda j: (rgb('#3f6f78'), rgb('#4f8a8f'))[j % 2]
    p.loft([at(.03, .06, shell), at(.08, .12, shell), at(.16, .135, shell), at(.24, .11, shell), at(.3, .06, rgb('#6fa8a4')), at(.325, .02, rgb('#6fa8a4'))], 9)
    for i in range(6):
        a = i * 2.2
        p.blob((math.cos(a) * .122, math.sin(a) * .122, .1 + .03 * (i % 4)), (.022, .022, .02), GLOW, GLOW, 1, .1, i, steps=1)
    for i in range(9):
        a = 2 * math.pi * i / 9
        p.tube([((math.cos(a) * .1, math.sin(a) * .1, .012), .02), ((math.cos(a + .8) * .17, math.sin(a + .8) * .17, .035), .016), ((math.cos(a + 1.3) * .13, math.sin(a + 1.3) * .13, .06), .008)], (STRAW, STRAW_DARK)[i % 2], 4)
    return p


def whistle():
    p, horn = Part(), rgb('#c2a06a')
    p.tube([((-.16, 0, .05), .045, lit(horn, .7)), ((-.08, 0, .045), .04, horn), ((.02, .015, .05), .032, lit(horn, 1.15)), ((.11, .05, .07), .022, horn), ((.17, .085, .09), .014, lit(horn, .8))], horn, 7)
    p.tube([((-.165, 0, .05), .05), ((-.145, 0, .05), .05)], BRASS, 7), p.tube([((.14, .066, .08), .022), ((.16, .078, .086), .02)], BRASS, 6)
    p.tube([((-.12, .03, .08), .007), ((-.06, .15, .03), .007), ((.08, .17, .02), .007), ((.14, .09, .08), .007)], RED, 4)
    return p


def flare():
    p = Part()
    p.loft([at(0, .035, OAK_DARK), at(.06, .035, OAK_DARK), at(.065, .05, RED), at(.2, .05, lit(RED, 1.15)), at(.21, .05, WAX), at(.25, .05, RED), at(.255, .035, BRASS), at(.3, .006, BRASS)], 8)
    p.tube([((0, 0, .29), .005), ((.02, 0, .34), .005)], ROPE, 3)
    return p.add(flame(Part(), .025, 0, .33, .3))


def powder_horn():
    p, horn = Part(), rgb('#5a4436')
    p.tube([((-.19, 0, .06), .075, lit(horn, 1.3)), ((-.1, -.02, .07), .07, horn), ((.01, -.02, .09), .055, lit(horn, 1.25)), ((.11, .0, .14), .036, horn), ((.17, .02, .21), .022, BRASS), ((.19, .025, .25), .016, BRASS_DARK)], horn, 8)
    p.tube([((-.21, 0, .06), .08), ((-.185, 0, .06), .08)], BRASS, 8)
    p.tube([((-.17, 0, .13), .008), ((-.06, .06, .25), .008), ((.1, .05, .3), .008), ((.16, .02, .2), .008)], LEATHER, 4)
    return p


def seed():
    """As big as an ox's heart, and beating."""
    p = Part()
    p.blob((0, 0, .13), (.12, .1, .13), rgb('#7a2f2a'), rgb('#b4503a'), 2, .25, 5)
    p.tube([((.01, 0, .24), .02), ((.03, .01, .32), .014), ((.1, .02, .37), .006)], rgb('#6f8040'), 5)
    for s in (-1, 1):
        q = [p.vert(v) for v in ((.03, 0, .31), (.03 + s * .09, -.04, .37), (.03 + s * .17, -.01, .35), (.03 + s * .09, .04, .33))]
        p.face(q, rgb('#8ba84e')), p.face(q[::-1], rgb('#6f8040'))
    for i in range(4):
        a = i * 1.5
        p.tube([((math.cos(a) * .05, math.sin(a) * .05, .22), .006), ((math.cos(a + .3) * .115, math.sin(a + .3) * .095, .14), .007), ((math.cos(a + .2) * .07, math.sin(a + .2) * .06, .03), .004)], glow('#ff9a4a', .8), 3)
    return p


def book(cover, mark, clasp=BRASS):
    p, c = Part(), rgb(cover)
    p.box((-.13, -.17, 0), (.13, .17, .018), c), p.box((-.125, -.16, .018), (.118, .16, .068), rgb('#efe3c4')), p.box((-.13, -.17, .068), (.13, .17, .086), c), p.box((-.145, -.17, 0), (-.125, .17, .086), lit(c, .8))
    for x, y in ((.105, .145), (.105, -.145), (-.105, .145), (-.105, -.145)):
        p.box((x - .025, y - .025, .08), (x + .025, y + .025, .092), clasp)
    p.box((.09, -.02, .02), (.142, .02, .09), clasp)
    if mark == 'spark':
        for i in range(6):
            a = math.pi / 3 * i
            p.beam((math.cos(a) * .015, math.sin(a) * .015, .09), (math.cos(a) * .075, math.sin(a) * .075, .09), .016, .008, GLOW, end=.2)
    elif mark == 'leaf':
        p.slab([(-.05, -.05), (.0, -.06), (.055, .0), (.06, .07), (-.01, .05), (-.055, .0)], .086, .094, rgb('#b3bd7c'))
    elif mark == 'cross':
        p.beam((-.05, -.06, .09), (.05, .06, .09), .018, .008, WAX), p.beam((-.05, .06, .09), (.05, -.06, .09), .018, .008, WAX)
    return p


def logs():
    p = Part()
    for x, z in ((-.085, .08), (.085, .08), (0, .22)):
        r = lambda y, a, c: dict(c=(x, y, z), u=X * a, v=Z * a, col=c)
        p.loft([r(-.3, .065, OAK_LIGHT), r(-.295, .082, rgb('#6b4c38')), r(.295, .08, rgb('#7d5a42')), r(.3, .065, OAK_LIGHT)], 7)
    for y in (-.16, .16):
        p.tube([((-.17, y, .06), .01), ((-.1, y, .23), .01), ((0, y, .31), .01), ((.1, y, .23), .01), ((.17, y, .06), .01)], ROPE, 4)
    return p


def lumps(dark, light, spark=None, seed=1):
    p, rnd = Part(), random.Random(seed)
    for i, (x, y, z, s) in enumerate(((-.09, 0, .07, .09), (.09, .02, .07, .085), (0, -.1, .05, .07), (.01, .06, .17, .08), (-.02, .13, .05, .065))):
        p.blob((x, y, z), (s, s * .9, s * .85), rgb(dark), rgb(light), 1, .9, seed * 10 + i)
    if spark:
        for i in range(7):
            a, z = i * 2.4, rnd.uniform(.06, .2)
            p.blob((math.cos(a) * (.15 - z * .35), math.sin(a) * (.14 - z * .3), z), .022, spark, lit(spark, 1.4), 1, .3, i, steps=1)
    return p


def flax():
    p, rnd = Part(), random.Random(2)
    for i in range(15):
        a = i * 2.4
        x, y = math.cos(a) * .012 * i ** .7, math.sin(a) * .012 * i ** .7
        d = Vector((x * 2.6 + rnd.uniform(-.02, .02), y * 2.6, 0))
        p.tube([(Vector((x, y, 0)) + d * .9, .008), (Vector((x * .6, y * .6, .2)), .007), (Vector((x, y, .4)) + d, .005)], (rgb('#b9ad60'), rgb('#d3c67c'))[i % 2], 3)
        p.blob(Vector((x, y, .41)) + d, .022, rgb('#7f9ccf'), rgb('#b3c6ea'), 1, .2, i, steps=1)
    p.tube([((math.cos(a) * .045, math.sin(a) * .045, .2), .014) for a in [2 * math.pi * i / 7 for i in range(8)]], RED, 4)
    return p


def tallow():
    p = Part()
    c = rgb('#ecdcae')
    p.box((-.15, -.1, 0), (.15, .1, .12), c, taper=.015), p.box((-.09, -.07, .12), (.13, .08, .21), lit(c, 1.06), taper=.014)
    p.beam((-.152, 0, .06), (.152, 0, .06), .02, .125, ROPE), p.tube([((0, -.108, .0), .009), ((0, -.106, .12), .009), ((0, -.08, .125), .009)], ROPE, 4)
    return p


def dust():
    p = Part()
    p.loft([at(0, .1, rgb('#6a5a6a'), p=2.4), at(.06, .15, rgb('#7c6c7c')), at(.15, .13, rgb('#7c6c7c')), at(.21, .07, rgb('#93829a')), at(.235, .05, ROPE), at(.25, .05, ROPE), at(.3, .09, rgb('#93829a'))], 8, (True, False))
    p.loft([at(.29, .08, rgb('#cfc4da')), at(.32, .045, glow('#e6d9f2', .5)), at(.345, .01, glow('#e6d9f2', .5))], 8, (False, True))
    for i in range(6):
        a = i * 2.4
        p.blob((math.cos(a) * .19, math.sin(a) * .17, .03 + .05 * (i % 3)), .013, glow('#e6d9f2', .8), glow('#ffffff', .9), 1, 0, i, steps=1)
    return p


def great_candle():
    p = Part()
    p.loft([at(0, .15, BRASS_DARK), at(.02, .17, BRASS), at(.035, .16, BRASS), at(.045, .12, BRASS_DARK)], 9)
    p.loft([at(.03, .1, lit(WAX, .9)), at(.06, .082, WAX), at(.3, .078, WAX), at(.4, .08, glow('#f7dfa4', .4), off=lambda a: (0, 0, .012 * math.sin(2 * a))), at(.39, .05, glow('#ffd78a', .8))], 9)
    for i in range(5):
        a = i * 1.3
        d = Vector((math.cos(a), math.sin(a), 0)) * .08
        p.tube([(d + Z * .4, .014), (d * 1.08 + Z * (.34 - .05 * (i % 3)), .015), (d * 1.08 + Z * (.26 - .06 * (i % 3)), .006)], lit(WAX, 1.06), 4)
    p.tube([((0, 0, .38), .007), ((.004, 0, .43), .006)], LEATHER_DARK, 4)
    return p.add(flame(Part(), .004, 0, .41, .5))


def purse():
    p, c = Part(), rgb('#8f4a3a')
    p.loft([at(0, .1, lit(c, .85)), at(.06, .16, c), at(.15, .14, c), at(.21, .065, lit(c, 1.15)), at(.23, .05, BRASS), at(.25, .05, BRASS), at(.3, .085, lit(c, 1.15))], 8)
    for i, (x, y, z) in enumerate(((.17, -.08, 0), (.13, -.14, 0), (.2, .02, 0), (.16, -.09, .014))):
        p.loft([ring((x, y, z), .04, .04, BRASS), ring((x, y, z + .013), .04, .04, lit(BRASS, 1.25))], 8)
    return p


def bundle():
    """On a stick over the shoulder."""
    p, c = Part(), rgb('#6d7d4f')
    p.blob((0, 0, .12), (.16, .14, .12), c, lit(c, 1.25), 2, .2, 4)
    for s in (-1, 1):
        p.loft([dict(c=(s * .02, 0, .23), u=Y * .03, v=Z * .03, col=c), dict(c=(s * .08, 0, .3), u=Y * .045, v=Z * .03, col=lit(c, 1.2)), dict(c=(s * .13, 0, .33), u=Y * .01, v=Z * .008, col=c)], 5)
    p.tube([((-.3, .04, .1), .014), ((.0, .01, .25), .014), ((.26, -.02, .38), .013)], OAK_LIGHT, 5)
    for x, y, z in ((-.08, -.11, .13), (.06, -.12, .1), (0, -.13, .17)):
        p.loft([dict(c=(x, y, z), u=X * .018, v=Z * .018, col=WAX), dict(c=(x, y - .012, z), u=X * .014, v=Z * .014, col=WAX)], 6)
    return p


def folded(colour, trim):
    """A coat as one carries it."""
    p, c, t = Part(), rgb(colour), rgb(trim)
    for i in range(3):
        p.box((-.19 + .005 * i, -.15, .045 * i), (.19 - .005 * i, .15, .045 * i + .042), lit(c, (.85, 1, 1.12)[i]), taper=.012)
    p.box((-.185, -.152, .088), (.185, -.135, .135), t), p.loft([ring((0, .07, .13), .1, .05, lit(c, .8)), ring((0, .07, .17), .11, .055, t), ring((0, .07, .165), .08, .035, RED)], 8)
    for x in (-.05, .05):
        for y in (-.09, -.03):
            p.loft([ring((x, y, .132), .013, .013, BRASS), ring((x, y, .143), .01, .01, BRASS)], 6)
    return p


def arrows():
    p = Part()
    for i in range(5):
        a = weapons.arrow()
        p.add(a.moved((.03 * math.cos(i * 2.4) * (i > 0), 0, .04 + .03 * math.sin(i * 2.4) * (i > 0)), 3 * math.sin(i)))
    p.tube([((math.cos(a) * .05, 0, .04 + math.sin(a) * .045), .009) for a in [2 * math.pi * i / 7 for i in range(8)]], RED, 4)
    return tilted(p, z=90)


def cartridges():
    p = Part()
    for i in range(4):
        p.add(weapons.cartridge().moved((-.075 + .05 * i, .01 * (i % 2), 0), 0, 2.2))
    p.box((-.12, -.035, .03), (.12, .045, .06), LEATHER)
    return p


def boots():
    low = clothes.boots()[0]
    return tilted(low, z=-20, scale=.8)


def small(make, scale):
    """A building as its owner carries it: the thing itself, small."""
    def f():
        made = make()[0]
        return (Part().add(*(p for n, p in made.items() if not n.endswith('Collision'))) if isinstance(made, dict) else made).moved(scale=scale)
    return f


MODELS = dict(
    AshBow=lambda: tilted(weapons.bow(), 0, 90, 20), Billhook=lambda: tilted(weapons.billhook(), 0, 86, 12), FlashlockCarbine=lambda: tilted(weapons.carbine(), 0, 90, 15, ), FlashlockMusket=lambda: tilted(weapons.musket(), 0, 90, 15), LongFlashlock=lambda: tilted(weapons.long_flashlock(), 0, 90, 15),
    GuttingKnife=lambda: tilted(weapons.knife(), 0, 90, 25, 1.2), Hatchet=lambda: tilted(weapons.hatchet(), 0, 90, 20), RockPick=lambda: tilted(weapons.pick(), 0, 90, 20), SmokeCenser=lambda: tilted(weapons.censer(), 0, 90, 10), WatchBlade=lambda: tilted(weapons.blade(), 0, 90, 20),
    BarrelLid=lambda: tilted(weapons.barrel_lid(), 0, -84, 0), GooseArrow=arrows, FlashCartridge=cartridges, WatchCoat=lambda: folded(clothes.LIVERY, clothes.LIVERY_TRIM), PaddedJack=lambda: folded('#9c4434', '#9aa4aa'), LampRobe=lambda: folded('#3c4684', '#e3b65a'), ReedCloak=lambda: folded('#4c7a4c', '#c2b060'), WatchCap=lambda: tilted(clothes.watch_cap()[0]), WatchBoots=boots,
    TinRing=lambda: ring_('#a9b4bb', '#8fb3bf'), AmberRing=lambda: ring_('#d2a24c', '#f2a23c'), AmberBead=lambda: bead('#e08a2a', .5), JetBead=lambda: bead('#3a3540', .05),
    HoneyDraught=lambda: bottle('#d9a441', '#f0b040', 0, '#efe3c4'), WillowTea=lambda: bottle('#8aa27a', '#a9c27c', 2), QuickstepCordial=lambda: bottle('#b9605a', '#e0564a', 1, '#e6d3a4'), GreyVeil=lambda: bottle('#7f8a96', '#b9c3d0', 1),
    OatBannock=bannock, WaterFlask=flask, SmokedEel=smoked, RawEel=lambda: eel(rgb('#55665a'), None), SpoiledEel=lambda: eel(rgb('#6f7a4a'), None, '#b9d65a', .92), BeetleEgg=egg, RamWhistle=whistle, SignalFlare=flare, PowderHorn=powder_horn,
    OxheartSeed=seed, CleanLedger=lambda: book('#4f7f86', 'cross'), PrimerOfSparks=lambda: book('#8f4a3a', 'spark'), BookOfForgetting=lambda: book('#4a4456', 'leaf', rgb('#a9b4bb')),
    AlderLog=logs, Charcoal=lambda: lumps('#25222a', '#4a4650', None, 2), BogIron=lambda: lumps('#5a4a44', '#8a6a58', rgb('#b5622f'), 3), Flax=flax, Tallow=tallow, MothDust=dust, GreatCandle=great_candle, PurseOfGold=purse, PilgrimsBundle=bundle,
    TimberFloor=small(structures.floor, .16), PlankWall=small(structures.wall, .16), PlankDoor=small(structures.door, .16), Strongbox=small(structures.strongbox, .5), CommonChest=small(structures.common_chest, .45), CookFire=small(structures.cook_fire, .32), CampLamp=small(structures.camp_lamp, .32))




def build(out):
    import glb
    for name, make in MODELS.items():
        part = make()
        glb.write(f'{out}/items/{name}.glb', {name: part}, ao=.5, reach=.12, ground=True)
