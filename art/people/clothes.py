"""What people wear, cut for the one skeleton. Colours are given as '#rrggbb'."""
import math

from mathutils import Vector

from people.body import HEAD, arm, foot_w, leg_w, skirt_w, torso_w
from shape import Part, X, Y, Z, glow, lit, rgb, ring

BRASS, BRASS_DARK, GLOW, GLASS = rgb('#d2a24c'), rgb('#916a34'), glow('#ffd98a'), glow('#f5a444', .85)
LEATHER, LEATHER_DARK, SOLE, OAK = rgb('#74492c'), rgb('#4e3120'), rgb('#372720'), rgb('#6f4c33')
STRAW, STRAW_DARK, WAX = rgb('#d6b566'), rgb('#a98843'), rgb('#efdfae')

# Of the trunk: height, y, half width, half depth, how square.
TRUNK = ((.94, 0, .118, .09, 2.3), (1.0, 0, .114, .086, 2.3), (1.08, -.004, .126, .094, 2.4), (1.17, -.008, .148, .106, 2.4),
         (1.25, -.006, .164, .11, 2.4), (1.315, 0, .158, .1, 2.3), (1.362, .004, .112, .08, 2), (1.385, .006, .06, .058, 2), (1.374, .006, .04, .04, 2))


def trunk(part, colour, grow=0.0, low=0, high=9, seg=12, **more):
    part.loft([ring((0, y, z), a + grow, b + grow, colour, torso_w, p=p, **more) for z, y, a, b, p in TRUNK[low:high]], seg, (False, False))


def skirt(part, colour, trim, hem, grow=0.0, flare=1.0, slit=.05, inside=None, band=.026, seg=12, weights=skirt_w, bell=.8, bends=(.3, .65)):
    """From the belt to the hem, lined on the inside. bends: where it can bend, as shares of its length."""
    drop = .965 - hem
    cut = lambda k: lambda a: (0, 0, k * max(0, math.cos(a + math.pi / 2)) ** 6)
    at = lambda t: (.122 + grow + .086 * flare * t ** bell * (drop / .26) ** .5, .094 + grow + .084 * flare * t ** bell * (drop / .26) ** .5)
    rows = []
    for t, c in ((0, colour), *((t, colour) for t in bends), (1 - band / drop, trim), (1, trim)):
        a, b = at(t)
        rows.append(ring((0, .004 * t, .965 - drop * t), a, b, c, weights, p=2.2, off=cut(slit * t * t)))
    part.loft(rows, seg, (False, False))
    part.loft([dict(r, u=r['u'] * .965, v=r['v'] * .96, col=inside or lit(colour, .6)) for r in rows[1:]], seg, (False, False), inward=True)


def belt(part, colour, buckle=BRASS, grow=0.0):
    g = grow
    part.loft([ring((0, 0, .944), .13 + g, .1 + g, colour, torso_w, p=2.3), ring((0, 0, .95), .137 + g, .107 + g, colour, torso_w, p=2.3),
               ring((0, 0, .99), .133 + g, .103 + g, colour, torso_w, p=2.3), ring((0, 0, .996), .118 + g, .09 + g, colour, torso_w, p=2.3)], 12, (False, False))
    if buckle:
        w = {'Hips': .6, 'Spine': .4}
        part.loft([dict(c=(0, -.1 - g, .97), u=X * .034, v=Z * .03, col=buckle, w=w, p=5), dict(c=(0, -.117 - g, .97), u=X * .03, v=Z * .026, col=buckle, w=w, p=5)], 8, (False, True))


def pouch(part, side=1, colour=LEATHER):
    w, s = {'Hips': 1}, side
    part.loft([dict(c=(s * .118, -.064, .945), u=Vector((.03, s * .03, 0)), v=Vector((s * .016, -.016, 0)), col=lit(colour, 1.25), w=w, p=4),
               dict(c=(s * .123, -.071, .91), u=Vector((.034, s * .034, 0)), v=Vector((s * .022, -.022, 0)), col=colour, w=w, p=4),
               dict(c=(s * .127, -.071, .868), u=Vector((.028, s * .028, 0)), v=Vector((s * .018, -.018, 0)), col=colour, w=w, p=4)], 8)


def sleeves(part, colour, cuff, end=.28, grow=0.0, wide=1.0, inside=None):
    """Both arms; end: how far they reach from the shoulder."""
    side, g = Part(), grow
    rows = [arm(-.05, .05 + g, colour, 1.1), arm(-.005, .064 + g, colour, 1.06), arm(.05, .066 + g, colour), arm(.12, .059 + g, colour), arm(.2, .052 + g, colour)]
    if end > .3:
        rows += [arm(.235, .051 + g, colour), arm(.27, .051 + g, colour), arm(.34, .048 + g * wide, colour)]
    rows += [arm(end - .036, .052 + g * wide, cuff), arm(end, .055 + g * wide, cuff)]
    side.loft(rows, 8, (True, False))
    side.loft([arm(end, .055 + g * wide, inside or lit(colour, .6)), arm(end - .02, .038, inside or lit(colour, .5))], 8, (False, False))
    part.add(side, side.mirrored())


def scarf(part, colour, tail=True):
    dark, w = lit(colour, .72), {'UpperChest': .7, 'Neck': .3}
    dip = lambda k: lambda a: (0, 0, -k * max(0, -math.sin(a)))
    part.loft([ring((0, .008, 1.346), .096, .082, dark, w, off=dip(.024)), ring((0, .004, 1.37), .11, .098, colour, w, off=dip(.018)),
               ring((0, .004, 1.402), .103, .093, colour, w, off=dip(.008)), ring((0, .006, 1.427), .079, .073, colour, w), ring((0, .006, 1.405), .052, .05, dark, w)], 10, (False, False))
    if tail:
        for x, c in ((-.05, colour), (.02, dark)):
            low = 1.12 if c == colour else 1.19
            part.loft([dict(c=(x, .095, 1.385), u=X * .03, v=Y * .012, col=c, w={'UpperChest': 1}, p=3), dict(c=(x - .012, .142, 1.3), u=X * .038, v=Y * .01, col=c, w={'UpperChest': 1}, p=3),
                       dict(c=(x - .02, .152, 1.2), u=X * .043, v=Y * .008, col=c, w={'UpperChest': .7, 'Chest': .3}, p=3),
                       dict(c=(x - .03, .163, low), u=X * .047, v=Y * .006, col=WAX if c == colour else c, w={'UpperChest': .5, 'Chest': .5}, p=3, tip=(0, 0, .02))], 4)


def shirt(colour='#7d8c5a', trim='#e6d3a4', neckcloth='#b4503a', belt_colour='#5d3a24'):
    """The everyday wool shirt: rolled sleeves, belt, pouch, neck cloth."""
    part, c, t = Part(), rgb(colour), rgb(trim)
    trunk(part, c)
    skirt(part, c, t, .71)
    belt(part, rgb(belt_colour))
    pouch(part)
    sleeves(part, c, t)
    if neckcloth:
        scarf(part, rgb(neckcloth))
    return part


def smock(colour, trim, hem=.3, neckcloth=None, cord='#b99a5c'):
    """A long wool gown."""
    part, c, t = Part(), rgb(colour), rgb(trim)

    def w(p):
        # Each half goes all the way with its leg, or the leg would come through.
        legs, left = max(0, min(1, (.95 - p.z) / .16)), max(0, min(1, .5 + p.x / .14))
        shin = max(0, min(1, (.52 - p.z) / .12)) * .8
        return {'Hips': 1 - legs, **{side + bone: legs * half * share for side, half in (('Left', left), ('Right', 1 - left))
                                     for bone, share in (('UpperLeg', 1 - shin), ('LowerLeg', shin))}}
    trunk(part, c)
    skirt(part, c, t, hem, .012, slit=0, flare=.92, band=.05, weights=w, bell=.5, bends=(.2, .45, .7))
    # Wide legs of the same wool below it, which pass for folds where a leg comes through, as when both cross.
    leg = Part()
    leg.loft([ring((.1, 0, z), a, b, c, leg_w) for z, a, b in ((.82, .084, .092), (.66, .081, .087), (.47, .091, .097), (hem + .02, .092, .098))], 8, (False, False))
    part.add(leg, leg.mirrored())
    belt(part, rgb(cord), None)
    sleeves(part, c, t, .42, .004, 2.2)
    if neckcloth:
        scarf(part, rgb(neckcloth), False)
    return part


def apron(part, colour, grow=.01, hem=.56, bib=True):
    """Lies on the front of what is worn."""
    c, dark = rgb(colour), lit(rgb(colour), .78)
    rows = [(hem, .13, .215), (.7, .13, .193), (.85, .122, .15), (.96, .105, .112)]
    if bib:
        rows += [(1.08, .09, .105), (1.2, .084, .121), (1.28, .07, .12)]
    ids = []
    for z, half, y in rows:
        w = skirt_w if z < .95 else torso_w
        row = []
        for k in (-1, -.5, .5, 1):
            p = Vector((k * half, -(y + grow) + (.05 if z < .95 else .035) * k * k * half / .13, z))
            row.append(part.vert(p, w(p)))
        ids.append(row)
    for i in range(len(ids) - 1):
        for j in range(3):
            part.face([ids[i][j], ids[i][j + 1], ids[i + 1][j + 1], ids[i + 1][j]], dark if i == 0 or j != 1 else c, (0, .3, 1))
    for f in (-1, 1):
        if bib:
            part.tube([((f * .062, -.128 - grow, 1.27), .011), ((f * .07, -.09, 1.345), .011), ((f * .06, .0, 1.385), .011), ((f * .05, .09, 1.34), .011), ((f * -.03, .117, 1.2), .011)],
                      dark, 4, {'UpperChest': 1})
    return part


def cape(part, colour, trim, low=1.12, grow=.02, hood=False, under=None):
    """Lies on the shoulders and over the upper arms, which carry its sides along."""
    c, t = rgb(colour), rgb(trim)

    def w(p):
        side = max(0, min(1, (abs(p.x) - .13) / .12)) * .95
        return {'UpperChest': 1 - side, ('Left' if p.x > 0 else 'Right') + 'UpperArm': side} if side else {'UpperChest': 1}
    shoulder = lambda p: max(0, min(1, (abs(p.x) - .1) / .06))
    g, below = grow, Part().add(under or part)
    tree = below.bvh()

    def r(z, colour_, depth):
        arm_ = .162 + (1.312 - z) * 1.11 + .068         # the arms stand off at rest
        return ring((0, .002, z), max(.19, arm_) + g, depth + g, colour_, w, p=2.1)
    rows = [ring((0, .006, 1.374), .042, .042, lit(c, .6), w), ring((0, .006, 1.39), .07, .066, c, w), ring((0, .004, 1.379), .15 + g, .098 + g, c, w), ring((0, .002, 1.35), .232 + g, .118 + g, c, w, p=2.2), r(1.365 - (1.365 - low) * .5, c, .134), r(low + .022, t, .146), r(low, t, .148)]
    first = len(part.co)
    part.loft([dict(r_, u=r_['u'] * .97, v=r_['v'] * .95, col=lit(c, .5)) for r_ in rows[3:]], 16, (False, False), inward=True)
    part.over(tree, lambda p: .005 + .02 * shoulder(p), first)
    outer = len(part.co)
    part.loft(rows, 16, (False, False))
    part.over(tree, lambda p: .01 + .036 * shoulder(p), outer)
    part.follow(below, lambda p: max(0, min(1, (p.z - 1.23) / .07)), first)
    if hood:
        part.loft([ring((0, .07, 1.37), .1, .07, c, {'UpperChest': 1}), ring((0, .105, 1.42), .125, .07, c, {'UpperChest': .8, 'Neck': .2}), ring((0, .115, 1.465), .1, .05, lit(c, .8), {'UpperChest': .6, 'Neck': .4})], 10)
    return part


def shoes(colour='#6b4630', boot=False):
    """The left and the right one, feet included."""
    c, s = rgb(colour), Part()

    def foot(y, a, h, z=0.0):
        return dict(c=(.1 - (y < -.1) * .004, y, z + h / 2), u=X * a, v=Z * (h / 2), col=lambda j: SOLE if 6 <= j <= 7 else c, w=foot_w, p=3)
    s.loft([foot(.084, .034, .07, .006), foot(.068, .049, .1), foot(.02, .055, .135), foot(-.045, .057, .12), foot(-.1, .061, .09), foot(-.152, .057, .07), foot(-.19, .034, .046, .006)], 10)
    if not boot:
        s.loft([ring((.1, .012, .1), .05, .056, c, leg_w), ring((.1, .012, .155), .055, .061, lit(c, 1.2), leg_w), ring((.1, .012, .18), .059, .065, lit(c, 1.2), leg_w),
                ring((.1, .012, .17), .045, .05, LEATHER_DARK, leg_w)], 8, (False, False))
    return s.add(s.mirrored())


def boots():
    """Tall waxed boots of the Watch, with the plates that a well made pair has as a part of their own."""
    s, c, top = Part(), rgb('#5c3f2d'), rgb('#a87f52')
    s.loft([ring((.1, 0, .45), .064, .07, top, leg_w), ring((.1, 0, .462), .081, .087, top, leg_w), ring((.1, .002, .385), .088, .094, top, leg_w), ring((.1, .004, .376), .072, .078, c, leg_w),
            ring((.1, .01, .3), .071, .079, c, leg_w), ring((.1, .014, .2), .06, .067, lit(c, .85), leg_w), ring((.1, .013, .14), .055, .062, c, leg_w), ring((.1, .012, .09), .054, .061, c, leg_w)], 8, (False, False))
    for z in (.21, .3):
        s.loft([ring((.1, .012, z), .068 + (z > .25) * .008, .075 + (z > .25) * .008, LEATHER_DARK, leg_w), ring((.1, .012, z + .022), .069 + (z > .25) * .008, .076 + (z > .25) * .008, LEATHER_DARK, leg_w)], 8, (False, False))
    low = s.add(s.mirrored()).add(shoes('#5c3f2d', True))
    trim = Part()
    trim.loft([dict(c=(.1, -.064, .24), u=X * .034, v=Y * .01, col=BRASS, w={'LeftLowerLeg': 1}, p=3), dict(c=(.1, -.082, .3), u=X * .044, v=Y * .012, col=BRASS, w={'LeftLowerLeg': 1}, p=3),
               dict(c=(.1, -.09, .4), u=X * .05, v=Y * .014, col=BRASS_DARK, w={'LeftLowerLeg': 1}, p=3), dict(c=(.1, -.092, .47), u=X * .03, v=Y * .012, col=BRASS, w={'LeftLowerLeg': 1}, p=3)], 6)
    trim.loft([dict(c=(.099, -.12, .062), u=X * .05, v=Z * .037, col=BRASS, w=foot_w, p=3), dict(c=(.098, -.165, .042), u=X * .05, v=Z * .034, col=BRASS_DARK, w=foot_w, p=3),
               dict(c=(.097, -.2, .03), u=X * .024, v=Z * .02, col=BRASS_DARK, w=foot_w, p=3)], 8)
    return low, trim.add(trim.mirrored())


LIVERY, LIVERY_DARK, LIVERY_TRIM = '#2f5661', '#22414b', '#e3b65a'


def button(part, x, y, z, r=.0115, colour=BRASS, w=None):
    part.loft([dict(c=(x, y, z), u=X * r, v=Z * r, col=colour, w=w or torso_w), dict(c=(x, y - .008, z), u=X * r * .7, v=Z * r * .7, col=colour, w=w or torso_w)], 6, (False, True))


def coat():
    """The Watch's long coat of waxed wool; the second part is the shoulder cape and braid of a fine one."""
    part, c, dark, t = Part(), rgb(LIVERY), rgb(LIVERY_DARK), rgb(LIVERY_TRIM)
    g = .013
    trunk(part, c, g, 0, 7)
    skirt(part, c, t, .52, g, 1.0, .12, rgb('#a5573c'), .024)
    belt(part, LEATHER_DARK, BRASS, g)
    pouch(part, -1)
    sleeves(part, c, t, .43, .008, 1.6, rgb('#a5573c'))
    # a stand-up collar, open at the front, over a cream neck cloth
    w = {'UpperChest': .75, 'Neck': .25}
    gape = lambda k: lambda a: (0, -.012 * max(0, -math.sin(a)) ** 4, -k * max(0, -math.sin(a)) ** 3)
    part.loft([ring((0, .008, 1.345), .11, .094, dark, w, off=gape(.045)), ring((0, .008, 1.4), .102, .092, dark, w, off=gape(.05)), ring((0, .01, 1.442), .112, .1, t, w, off=gape(.075)),
               ring((0, .01, 1.448), .113, .101, t, w, off=gape(.075)), ring((0, .008, 1.4), .088, .08, rgb('#a5573c'), w, off=gape(.05))], 12, (False, False))
    part.loft([ring((0, .004, 1.34), .08, .078, WAX, w), ring((0, 0, 1.385), .07, .072, WAX, w), ring((0, .004, 1.415), .056, .058, lit(WAX, .8), w)], 8, (False, False))
    for z in (1.05, 1.13, 1.21, 1.285):
        for f in (-1, 1):
            button(part, f * (.034 + (z - 1.05) * .1), -.118 - (z > 1.1) * .012 + (z > 1.25) * .006, z)
    fine = Part()
    cape(fine, '#3b4a3c', LIVERY_TRIM, 1.16, .012, under=part)
    fine.loft([dict(c=(0, -.128, 1.33), u=X * .028, v=Z * .028, col=BRASS, w={'UpperChest': 1}), dict(c=(0, -.146, 1.33), u=X * .022, v=Z * .022, col=GLOW, w={'UpperChest': 1})], 8, (False, True))
    return part, fine


def watch_cap():
    """Felted wool with ear flaps and a waxed peak; the fine one carries a plume and a brass candle."""
    part, c, dark, t = Part(), rgb(LIVERY), rgb(LIVERY_DARK), rgb('#d9c8a0')
    brow = lambda k: lambda a: (0, 0, k * (.34 - .66 * math.sin(a)))       # a level rim, tipped back
    part.loft([ring((0, .016, 1.5), .137, .14, t, HEAD, off=brow(.15)), ring((0, .014, 1.52), .147, .15, t, HEAD, off=brow(.14)), ring((0, .012, 1.575), .151, .155, t, HEAD, off=brow(.1)),
               ring((0, .012, 1.59), .142, .147, c, HEAD, off=brow(.095)), ring((0, .01, 1.68), .15, .156, c, HEAD, off=brow(.03)), ring((0, .014, 1.745), .13, .137, lit(c, 1.12), HEAD), ring((0, .024, 1.795), .068, .072, lit(c, 1.2), HEAD)], 14, (False, True))
    part.loft([ring((0, .012, 1.5), .134, .137, dark, HEAD, off=brow(.15)), ring((0, .012, 1.62), .134, .138, dark, HEAD, off=brow(.06)), ring((0, .01, 1.72), .1, .105, dark, HEAD)], 14, (False, False), inward=True)
    part.blob((0, .03, 1.812), .03, t, lit(t, 1.15), 1, .2, 2, HEAD, steps=1)
    for f in (-1, 1):                                  # ear flaps with cords
        part.loft([dict(c=(f * .139, .012, 1.575), u=Y * .058, v=X * .014, col=c, w=HEAD, p=3), dict(c=(f * .137, .008, 1.48), u=Y * .052, v=X * .014, col=c, w=HEAD, p=3),
                   dict(c=(f * .12, .0, 1.42), u=Y * .024, v=X * .01, col=dark, w=HEAD, p=3)], 8)
    part.loft([dict(c=(0, -.115, 1.655), u=X * .122, v=Z * .012, col=dark, w=HEAD, p=2.6), dict(c=(0, -.185, 1.636), u=X * .106, v=Z * .011, col=LEATHER_DARK, w=HEAD, p=2.6),
               dict(c=(0, -.215, 1.622), u=X * .06, v=Z * .008, col=LEATHER_DARK, w=HEAD, p=2.6)], 10)
    fine = Part()
    fine.loft([dict(c=(0, -.137, 1.7), u=X * .034, v=Z * .042, col=BRASS, w=HEAD, p=3), dict(c=(0, -.155, 1.7), u=X * .028, v=Z * .036, col=BRASS, w=HEAD, p=3)], 8, (False, True))
    fine.loft([dict(c=(0, -.16, 1.683), u=X * .009, v=Y * .006, col=WAX, w=HEAD), dict(c=(0, -.16, 1.706), u=X * .009, v=Y * .006, col=GLOW, w=HEAD), dict(c=(0, -.16, 1.728), u=X * .002, v=Y * .002, col=GLOW, w=HEAD)], 5)
    plume = ((.14, -.03, 1.68, .012, .02), (.158, .01, 1.78, .014, .04), (.162, .07, 1.85, .013, .046), (.158, .15, 1.865, .012, .042), (.15, .22, 1.82, .004, .012))
    fine.loft([dict(c=(x, y, z), u=X * a, v=Vector((0, -.5, 1)) * b if y < .1 else Vector((0, .4, 1)) * b, col=rgb('#d8573c') if i % 2 else rgb('#b9442f'), w=HEAD) for i, (x, y, z, a, b) in enumerate(plume)], 6)
    return part, fine


# ---------------------------------------------------------------- what the classes set out in
def padded_jack():
    """The Warden's: quilted in red, with iron on the shoulders."""
    part, c, iron = Part(), rgb('#9c4434'), rgb('#9aa4aa')
    quilt = lambda j: lit(c, .72) if j % 2 else c
    trunk(part, quilt, .016, seg=16)
    skirt(part, quilt, LEATHER_DARK, .66, .016, inside=lit(c, .5), seg=16)
    belt(part, LEATHER_DARK, BRASS, .018)
    sleeves(part, rgb('#c9b891'), LEATHER, .42, .006)
    scarf(part, rgb('#7c868c'), False)
    plate = Part()
    plate.loft([arm(-.075, .05, iron, 1.1), arm(-.02, .094, lit(iron, 1.15), 1.06), arm(.05, .096, BRASS_DARK), arm(.065, .086, iron), arm(.12, .085, BRASS_DARK), arm(.135, .07, BRASS_DARK)], 8, (True, False))
    return part.add(plate, plate.mirrored())


def lamp_robe():
    """The Lampwright's: night blue to the shins, under a cape as yellow as wax."""
    return cape(smock('#3c4684', '#e3b65a', .3, cord='#e3b65a'), '#dcae4c', '#f0e2b4', 1.17, .012, True)


def reed_cloak():
    """The Fowler's: a hooded cape in the colour of the marsh, and a quiver."""
    part, w = shirt('#8a6a44', '#d9c8a0', None), {'UpperChest': 1}
    cape(part, '#4c7a4c', '#c2b060', 1.1, .016, True)
    part.tube([((.1, .17, .92), .042), ((-.1, .21, 1.33), .052, WAX), ((-.115, .213, 1.36), .054)], LEATHER, 6, w)
    for x, y in ((-.02, 0), (.02, .015), (0, -.02)):
        part.tube([((-.11 + x, .21 + y, 1.35), .006), ((-.16 + x, .22 + y, 1.45), .008), ((-.18 + x, .224 + y, 1.49), .022), ((-.21 + x, .23 + y, 1.56), .006)], rgb('#f0ead8'), 4, w)
    return part


CLASS_COATS = dict(PaddedJack=padded_jack, LampRobe=lamp_robe, ReedCloak=reed_cloak)


# ---------------------------------------------------------------- hats of the villagers
def reed_hat():
    part, w = Part(), HEAD
    wave = lambda a: (0, 0, .012 * math.sin(3 * a + 1))
    part.loft([ring((0, .01, 1.63), .285, .285, STRAW_DARK, w, off=wave), ring((0, .01, 1.64), .29, .29, STRAW, w, off=wave), ring((0, .01, 1.725), .185, .185, lit(STRAW, 1.1), w),
               ring((0, .01, 1.81), .11, .11, STRAW, w), ring((0, .01, 1.86), .035, .035, STRAW_DARK, w)], 14, (False, True))
    part.loft([ring((0, .01, 1.63), .285, .285, STRAW_DARK, w, off=wave), ring((0, .01, 1.69), .15, .15, lit(STRAW_DARK, .6), w)], 14, (False, False), inward=True)
    part.loft([ring((0, .01, 1.715), .199, .199, rgb('#a5573c'), w), ring((0, .01, 1.742), .172, .172, rgb('#a5573c'), w)], 14, (False, False))
    return part


def kerchief(colour):
    part, c = Part(), rgb(colour)
    brow = lambda k: lambda a: (0, 0, k * max(0, -math.sin(a)) ** 1.5)
    part.loft([ring((0, .02, 1.5), .13, .134, lit(c, .8), HEAD, off=brow(.15)), ring((0, .016, 1.52), .138, .142, c, HEAD, off=brow(.14)), ring((0, .012, 1.6), .143, .148, c, HEAD, off=brow(.08)),
               ring((0, .01, 1.68), .136, .143, c, HEAD, off=brow(.02)), ring((0, .012, 1.74), .1, .108, lit(c, 1.1), HEAD), ring((0, .014, 1.772), .04, .044, lit(c, 1.1), HEAD)], 12, (False, True))
    part.loft([ring((0, .02, 1.5), .126, .13, lit(c, .5), HEAD, off=brow(.15)), ring((0, .01, 1.7), .11, .115, lit(c, .5), HEAD)], 12, (False, False), inward=True)
    for f in (-1, 1):
        part.loft([dict(c=(f * .01, .15, 1.54), u=X * .02, v=Z * .02, col=c, w=HEAD), dict(c=(f * .05, .175, 1.49), u=X * .026, v=Z * .02, col=c, w=HEAD), dict(c=(f * .08, .18, 1.43), u=X * .006, v=Z * .006, col=c, w=HEAD)], 5)
    return part


def hood(colour, trim):
    part, c, t = Part(), rgb(colour), rgb(trim)
    gape = lambda k, y: lambda a: (0, y * max(0, -math.sin(a)) ** 2, k * max(0, -math.sin(a)) ** 2)
    w = lambda p: HEAD if p.z > 1.47 else {'Head': .5, 'UpperChest': .5}
    part.loft([ring((0, .02, 1.4), .115, .11, t, w, off=gape(-.01, .05)), ring((0, .02, 1.44), .135, .14, t, w, off=gape(.0, .1)), ring((0, .016, 1.53), .15, .16, c, w, off=gape(.16, .0)),
               ring((0, .012, 1.62), .156, .168, c, w, off=gape(.09, -.015)), ring((0, .014, 1.7), .142, .158, c, w, off=gape(.035, -.02)), ring((0, .03, 1.77), .094, .108, lit(c, 1.12), w),
               ring((0, .075, 1.815), .034, .05, lit(c, 1.12), w)], 14, (False, True))
    return part


# ---------------------------------------------------------------- lanterns
def lantern(bone=None, scale=1.0, lit_=True, glass=(GLASS, GLOW)):
    """Hangs from its ring at the origin."""
    part, s = Part(), scale
    dim, bright = glass if lit_ else (glass[0], rgb('#8fa3a8'))
    r = lambda z, a, c, **m: dict(c=(0, 0, z * s), u=X * a * s, v=Y * a * s, col=c, w={bone: 1} if bone else {}, **m)
    part.loft([r(-.05, .012, BRASS_DARK), r(-.062, .03, BRASS), r(-.085, .062, BRASS), r(-.095, .066, BRASS_DARK), r(-.1, .052, BRASS_DARK)], 6)
    part.loft([r(-.1, .046, dim), r(-.15, .052, bright), r(-.205, .046, dim), r(-.21, .04, dim)], 6, (False, False))
    part.loft([r(-.2, .052, BRASS_DARK), r(-.21, .062, BRASS), r(-.232, .062, BRASS), r(-.24, .04, BRASS_DARK)], 6)
    for i in range(6):
        a = 2 * math.pi * (i + .5) / 6
        d = Vector((math.cos(a), math.sin(a), 0)) * .056 * s
        part.tube([(d + Z * -.095 * s, .006 * s), (d + Z * -.208 * s, .006 * s)], BRASS_DARK, 4, {bone: 1} if bone else {}, (False, False))
    loop = [Vector((math.sin(2 * math.pi * i / 8) * .02 * s, 0, (-.03 + math.cos(2 * math.pi * i / 8) * .026) * s)) for i in range(9)]
    part.tube([(p, .005 * s) for p in loop], BRASS_DARK, 4, {bone: 1} if bone else {}, (False, False))
    return part
