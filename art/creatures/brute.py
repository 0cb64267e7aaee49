"""The Tallow Brute: a hill of fat with candles burning on its back."""
import math
import random

from mathutils import Vector

from creatures.biped import Biped
from people.clothes import WAX
from people.motion import clip, gait, keyed
from shape import Part, X, Y, Z, glow, lit, rgb, ring
from things.land import IRON, flame

RIG = Biped((.05, .95), (.04, 1.12), (0, 1.32), (-.08, 1.58), (-.26, 1.88), (-.34, 1.93), (-.36, 2.4), (.5, -.1, 1.78), 52, (.52, 1.0, 1.17), (.24, .52, .14), .3)
TALLOW, LIGHT, DARK, CLOTH = rgb('#d6c296'), rgb('#efe0b6'), rgb('#a88c62'), rgb('#6a4a3a')
HEAD = {'Head': 1}


def build():
    p, rnd = Part(), random.Random(4)
    r = lambda y, z, a, b, c, **m: ring((0, y, z), a, b, c, RIG.trunk_w, **m)
    lump = lambda k: lambda a: (k * math.cos(a) * math.sin(3 * a + k * 40), k * math.sin(a) * math.sin(3 * a + k * 40), 0)
    p.loft([r(.05, .72, .3, .28, DARK), r(.04, .86, .46, .44, TALLOW), r(-.04, 1.08, .56, .57, TALLOW, off=lump(.03)), r(-.03, 1.34, .58, .56, LIGHT, off=lump(.035)), r(-.02, 1.6, .6, .5, LIGHT, off=lump(.03)), r(-.02, 1.82, .54, .42, LIGHT), r(-.08, 2.0, .36, .32, LIGHT), r(-.14, 2.1, .16, .16, TALLOW)], 13)
    # a belly seam and a belt that holds nothing in
    p.loft([r(.04, .86, .485, .47, CLOTH), r(.03, .97, .54, .535, CLOTH)], 13, (False, False))
    p.loft([dict(c=(0, -.5, .92), u=X * .1, v=Z * .08, col=IRON, w={'Hips': 1}, p=4), dict(c=(0, -.545, .92), u=X * .08, v=Z * .06, col=IRON, w={'Hips': 1}, p=4)], 8, (False, True))
    flap = [p.vert(v, {'Hips': 1}) for v in ((-.24, -.47, .9), (.24, -.47, .9), (.2, -.5, .5), (-.16, -.5, .46))]
    p.face(flap, CLOTH, (0, 0, .7)), p.face(flap, lit(CLOTH, .6), (0, -2, .7))
    side = Part()
    x = RIG['LeftLowerLeg'].head.x
    leg = lambda z, a, c: ring((x, .05, z), a, a * 1.05, c, RIG.leg_w)
    side.loft([leg(.95, .24, TALLOW), leg(.74, .25, TALLOW), leg(.52, .2, DARK), leg(.34, .215, TALLOW), leg(.16, .2, TALLOW), leg(.1, .19, DARK)], 9, (False, False))
    foot = lambda y, a, h: dict(c=(x, .06 + y, h / 2), u=X * a, v=Z * h / 2, col=DARK, w=lambda q: {'LeftFoot': 1} if q.y > -.12 else {'LeftToes': 1}, p=3)
    side.loft([foot(.2, .12, .14), foot(.14, .19, .2), foot(-.05, .21, .2), foot(-.2, .22, .14), foot(-.28, .15, .08)], 9)
    e, h, g = RIG.arm
    a = RIG.ring
    side.loft([a(-.2, .17, LIGHT), a(-.06, .25, LIGHT), a(.12, .25, LIGHT), a(.34, .2, TALLOW), a(e, .165, DARK), a(e + .2, .22, TALLOW), a(h - .1, .225, LIGHT), a(h, .16, DARK)], 9)
    hand = {'LeftHand': 1}
    side.loft([a(h - .03, .15, TALLOW, .85, w=hand), a(h + .09, .235, TALLOW, .75, w=hand), a(g + .08, .22, TALLOW, .7, w=hand), a(g + .12, .15, TALLOW, .6, w=hand)], 8)
    for i in range(3):
        f = .14 - .14 * i
        side.loft([a(g + .04, .078, TALLOW, 1, 0, f, w=hand), a(g + .2, .08, TALLOW, 1, -.05, f * 1.1, w={'LeftFingers': 1}), a(g + .3, .05, DARK, 1, -.12, f * 1.1, w={'LeftFingers': 1})], 6)
    side.loft([a(h + .08, .08, TALLOW, 1, -.03, .16, w=hand), a(h + .2, .05, DARK, 1, -.1, .28, w={'LeftThumb': 1})], 6)
    for t in (e + .1, e + .2):
        side.loft([a(t, .215, IRON), a(t + .05, .225, IRON)], 9, (False, False))
    p.add(side, side.mirrored())
    # a small head, sunk between the shoulders
    hr = lambda y, z, a_, b, c: ring((0, -.34 + y, 1.93 + z), a_, b, c, HEAD)
    head = Part()
    head.loft([hr(0, -.16, .14, .12, TALLOW), hr(-.02, -.08, .24, .2, TALLOW), hr(-.03, .02, .25, .22, LIGHT), hr(0, .16, .21, .21, LIGHT), hr(.02, .28, .15, .16, LIGHT), hr(.03, .35, .07, .08, TALLOW)], 10)
    tree = head.bvh()

    def mark(points, colour, lift):
        ids = [head.vert(tree.ray_cast(Vector((x_, -3, 1.93 + z_)), Y)[0] - Y * lift, HEAD) for x_, z_ in points]
        for i in range(1, len(ids) - 1):
            head.face([ids[0], ids[i], ids[i + 1]], colour, (0, 5, 2))
    for s in (-1, 1):
        mark([(s * .05, .1), (s * .13, .09), (s * .14, .14), (s * .06, .155)], rgb('#2a211f'), .004)
        mark([(s * .07, .108), (s * .115, .105), (s * .115, .132), (s * .075, .14)], glow('#ff8a3a'), .012)
        head.loft([dict(c=(s * .03, -.565, 2.085), u=Z * .026, v=Y * .03, col=TALLOW, w=HEAD), dict(c=(s * .16, -.525, 2.12), u=Z * .034, v=Y * .04, col=TALLOW, w=HEAD)], 5)
    mark([(-.13, -.05), (-.06, -.07), (.06, -.07), (.13, -.05), (.07, -.005), (-.07, -.005)], rgb('#3a2622'), .004)
    for x_ in (-.07, .07):
        head.loft([dict(c=(x_, -.575, 1.86), u=X * .022, v=Y * .02, col=LIGHT, w=HEAD), dict(c=(x_, -.6, 1.96), u=X * .004, v=Y * .004, col=LIGHT, w=HEAD)], 5)
    p.add(head)
    up = {'UpperChest': 1}
    for x_, y, z, h_, k in ((-.3, .1, 1.84, .32, .07), (-.12, .2, 1.9, .48, .085), (.1, .16, 1.94, .38, .07), (.3, .14, 1.82, .46, .08), (.2, .32, 1.66, .26, .06), (-.28, .3, 1.66, .2, .055), (.0, .36, 1.68, .3, .065)):
        p.loft([ring((x_, y, z - .12), k * 1.5, k * 1.5, LIGHT, up), ring((x_, y, z + .03), k * 1.05, k * 1.05, WAX, up), ring((x_, y, z + h_), k, k, glow('#f7dfa4', .35), up), ring((x_, y, z + h_ - .02), k * .5, k * .5, WAX, up)], 7)
        f = flame(Part(), x_, y, z + h_, .62)
        p.add(f.bound('UpperChest'))
    for i in range(12):                                # runs of tallow over chest and back
        t = 2 * math.pi * (i + rnd.uniform(-.3, .3)) / 12
        d = Vector((math.cos(t) * .57, math.sin(t) * .46, 0))
        low = rnd.uniform(1.1, 1.55)
        p.tube([(d * .92 + Vector((0, -.02, 1.84)), .05), (d * 1.06 + Vector((0, -.02, (1.8 + low) / 2)), .05), (d * 1.08 + Vector((0, -.02, low)), .032)], lit(LIGHT, 1.05), 4, RIG.trunk_w(Vector((0, 0, 1.6))))
    return p


STAND = dict(hips=(0, 0, -.06), hipsR=(6, 0, 0), spineR=(4, 0, 0), chestR=(4, 0, 0), upR=(0, 0, 0), neckR=(-4, 0, 0), headR=(-8, 0, 0), R=(-.74, -.34, .86), Rd=(.4, -1, .1), Re=(.3, 0, -1), Rp=(-1, 1, .1), Rg=(.7,), Rf=(-.06, .08, 0, 0, -18), Rk=(.4,), Rs=(0, 0, 0),
             L=(.74, -.32, .88), Ld=(-.4, -1, .1), Le=(-.3, 0, -1), Lp=(1, 1, .1), Lg=(.7,), Lf=(.06, -.08, 0, 0, 14), Lk=(.4,), Ls=(0, 0, 0), hold=(0, 0), fixed=(0,))
TAU = 2 * math.pi


def idle(t):
    s, c = math.sin(TAU * t), math.cos(TAU * t)
    return {**STAND, 'hips': (.03 * c, 0, -.06 - .02 * s), 'spineR': (4 + 2 * s, 1.5 * c, 0), 'chestR': (4 + 2 * math.sin(TAU * t - .5), 1.5 * c, 0), 'headR': (-8 - 3 * s, 0, 9 * c), 'R': (-.74, -.34, .86 + .03 * math.sin(TAU * t - .7)), 'L': (.74, -.32, .88 + .03 * math.sin(TAU * t - .7))}


def smash():
    """Both fists."""
    up = {**STAND, 'hips': (0, .14, .0), 'hipsR': (-12, 0, 0), 'spineR': (-12, 0, 0), 'chestR': (-12, 0, 0), 'neckR': (8, 0, 0), 'headR': (12, 0, 0), 'R': (-.26, -.3, 2.66), 'L': (.26, -.3, 2.66), 'Rd': (0, .4, 1), 'Ld': (0, .4, 1), 'Re': (0, -1, .3), 'Le': (0, -1, .3), 'Rp': (-1, 0, 0), 'Lp': (1, 0, 0), 'Rg': (1,), 'Lg': (1,)}
    down = {**STAND, 'hips': (0, -.22, -.26), 'hipsR': (34, 0, 0), 'spineR': (14, 0, 0), 'chestR': (12, 0, 0), 'neckR': (-10, 0, 0), 'headR': (-24, 0, 0), 'R': (-.2, -1.06, 1.18), 'L': (.2, -1.06, 1.18), 'Rd': (0, -1, -.1), 'Ld': (0, -1, -.1), 'Re': (0, 0, -1), 'Le': (0, 0, -1), 'Rg': (1,), 'Lg': (1,), 'Lf': (.1, -.16, 0, 0, 10), 'Rf': (-.1, .1, 0, -10, -14)}
    return [(0, idle(0)), (.32, up), (.44, {**up, 'hips': (0, .17, .01)}), (.56, down), (.62, {**down, 'hips': (0, -.23, -.29)}), (.78, {**down, 'hips': (0, -.2, -.24)}), (1, idle(0))]


def swipe():
    wind = {**STAND, 'hips': (.02, .08, -.08), 'hipsR': (2, 0, -26), 'spineR': (0, 0, -14), 'chestR': (0, 0, -14), 'headR': (-4, 0, 34), 'R': (-1.0, .06, 1.5), 'Rd': (-.3, .2, 1), 'Re': (0, -1, 0), 'Rp': (-.4, 1, -.4)}
    hit = {**STAND, 'hips': (0, -.16, -.14), 'hipsR': (14, 0, 24), 'spineR': (8, 0, 14), 'chestR': (6, 0, 14), 'headR': (-14, 0, -34), 'R': (-.1, -1.1, 1.3), 'Rd': (.8, -.4, .2), 'Re': (.4, -1, 0), 'Rp': (-1, .2, -.5), 'Rf': (-.06, .12, 0, -20, -10)}
    return [(0, idle(0)), (.34, wind), (.42, {**wind, 'hips': (.02, .1, -.09)}), (.55, hit), (.68, {**hit, 'R': (.3, -.9, 1.15), 'hipsR': (14, 0, 34)}), (1, idle(0))]


FILL = {**STAND, 'hips': (0, .12, -.02), 'hipsR': (-8, 0, 0), 'spineR': (-10, 0, 0), 'chestR': (-12, 0, 0), 'headR': (-18, 0, 0), 'R': (-.9, .1, 1.2), 'L': (.9, .1, 1.2)}
HUNCH = {**STAND, 'hips': (0, .06, -.34), 'hipsR': (26, 0, 0), 'spineR': (18, 0, 0), 'chestR': (16, 0, 0), 'neckR': (10, 0, 0), 'headR': (10, 0, 0), 'R': (-.3, -.62, 1.0), 'L': (.3, -.66, .96), 'Rg': (1,), 'Lg': (1,)}


def trembling(base, chest):
    """Holds something in: longer than it can."""
    def at(t):
        s, shake = math.sin(TAU * t), math.sin(5 * TAU * t)
        x, y, z = base['hips']
        return {**base, 'hips': (x + .012 * shake, y, z + .02 * s), 'chestR': (base['chestR'][0] - chest * (.5 + .5 * s), 1.2 * shake, 0), 'headR': (base['headR'][0], 0, 2.5 * shake)}
    return at


def breath():
    """What it has breathed in before."""
    out = {**STAND, 'hips': (0, -.14, -.16), 'hipsR': (22, 0, 0), 'spineR': (12, 0, 0), 'chestR': (10, 0, 0), 'headR': (-26, 0, 0), 'R': (-.92, .2, .96), 'L': (.92, .2, .96)}
    return [(0, FILL), (.08, {**FILL, 'hips': (0, .16, 0)}), (.22, out), (.4, {**out, 'headR': (-26, 0, 16)}), (.62, {**out, 'headR': (-26, 0, -16)}), (1, idle(0))]


def flare():
    """All its wicks at once."""
    burst = {**STAND, 'hips': (0, .02, .06), 'hipsR': (-10, 0, 0), 'spineR': (-14, 0, 0), 'chestR': (-16, 0, 0), 'neckR': (-6, 0, 0), 'headR': (-30, 0, 0), 'R': (-1.3, -.1, 2.2), 'L': (1.3, -.1, 2.2), 'Rd': (-.5, 0, 1), 'Ld': (.5, 0, 1), 'Rg': (0,), 'Lg': (0,)}
    return [(0, HUNCH), (.1, {**HUNCH, 'hips': (0, .06, -.42)}), (.24, burst), (.5, {**burst, 'hips': (0, .04, .03)}), (.72, {**STAND, 'hips': (0, 0, -.12), 'headR': (12, 0, 0)}), (1, idle(0))]


def hurt():
    hit = {**STAND, 'hips': (0, .1, -.08), 'hipsR': (-4, 3, 10), 'chestR': (12, 0, 6), 'headR': (14, 8, 12), 'R': (-.8, -.3, 1.1), 'L': (.6, -.5, 1.3)}
    return [(0, idle(0)), (.3, hit), (1, idle(0))]


def dead():
    reel = {**STAND, 'hips': (0, .12, -.04), 'hipsR': (-14, 0, 8), 'spineR': (-10, 0, 0), 'headR': (-20, 0, 10), 'R': (-1.0, .0, 1.6), 'L': (1.0, -.1, 1.5), 'Rf': (-.06, .3, 0, -6, -18)}
    kneel = {**STAND, 'hips': (0, .1, -.5), 'hipsR': (10, 0, 0), 'spineR': (10, 0, 0), 'chestR': (10, 0, 0), 'headR': (18, 6, 0), 'R': (-.66, -.4, .9), 'L': (.66, -.4, .9), 'Rf': (-.1, .5, 0, -76, -8), 'Lf': (.1, .45, 0, -76, 8), 'Rk': (.6,), 'Lk': (.6,)}
    flat = {**kneel, 'hips': (0, .4, -.56), 'hipsR': (72, 4, 6), 'spineR': (4, 0, 0), 'chestR': (0, 0, 0), 'neckR': (-20, 0, 0), 'headR': (-24, 20, 18), 'fixed': (1,), 'R': (-.95, -.9, .2), 'L': (1.0, -.7, .2), 'Rd': (0, -1, 0), 'Ld': (0, -1, 0), 'Rf': (-.12, .95, .0, -84, -10), 'Lf': (.12, .95, .0, -84, 10), 'Rg': (.2,), 'Lg': (.2,)}
    return [(0, idle(0)), (.2, reel), (.48, kneel), (.56, kneel), (.76, flat), (.82, {**flat, 'hips': (0, .4, -.53)}), (.9, flat), (1, flat)]


def clips():
    make = lambda seconds, keys: clip(seconds, keyed(keys), RIG)
    walk = gait(1.1, 1.7, base=STAND, contact=.62, lift=.16, bob=.035, bob_phase=3.2, strike=6, push=14, sway=.07, swing=.3, lean=(6, 0), twist=10, width=.05)
    return dict(Idle=clip(3.0, idle, RIG), Move=clip(1.1, walk, RIG), Attack=make(1.5, smash()), Attack2=make(1.3, swipe()), Breath=make(1.6, breath()), Flare=make(1.4, flare()), Inhale=clip(.8, trembling(FILL, 12), RIG), Gather=clip(.8, trembling(HUNCH, -8), RIG), Hurt=make(.5, hurt()), Dead=make(2.0, dead()))
