"""Gutterlings: what is left when a candle has guttered out. Squat ones and lean ones, five kinds of each."""
import math
import random

from mathutils import Vector

from creatures.biped import Biped
from people.clothes import BRASS, BRASS_DARK, LEATHER
from people.motion import clip, gait, keyed
from shape import Part, X, Y, Z, glow, lit, rgb, ring
from things.land import IRON, OAK, OAK_DARK, ROPE

RIG = Biped((.02, .4), (.02, .48), (.0, .56), (-.03, .65), (-.07, .74), (-.1, .77), (-.1, 1.12), (.15, -.05, .7), 48, (.2, .39, .46), (.085, .22, .065), .13)
HEAD = {'Head': 1}
EMBER, EYE = glow('#ff9a3c'), glow('#ffd98a')
# wax, its runs, rags, and how they differ
KINDS = dict(Brawler=('#8f8478', '#c9bda6', '#7a3f35'), Runner=('#7f7a86', '#b9b3be', '#4f5f6a'), Spitter=('#7d7a66', '#c5bd8c', '#6a4a30'), Blighter=('#6f7a58', '#b3bd7c', '#4a4a36'), Stunner=('#74808a', '#bccbd0', '#3f4f6a'))


def build(kind, lean):
    """lean: the tall thin look with a wick like a plume; else the squat one with a hat of wax."""
    body, light, rag = (rgb(c) for c in KINDS[kind])
    dark = lit(body, .7)
    p, rnd = Part(), random.Random(kind + str(lean))
    fat = .84 if lean else 1.12
    r = lambda y, z, a, b, c, **m: ring((0, y, z), a * fat, b * fat, c, RIG.trunk_w, **m)
    p.loft([r(.02, .34, .1, .1, dark), r(.02, .4, .14, .135, body), r(-.005, .5, .155, .16, body), r(-.02, .6, .15, .145, body), r(-.05, .69, .125, .12, light), r(-.07, .76, .08, .08, light)], 10)
    p.loft([r(.02, .43, .162, .155, rag), r(.02, .37, .172, .165, rag), r(.02, .3, .185, .175, lit(rag, .8), off=lambda a: (0, 0, .03 * math.sin(4 * a)))], 10, (False, False))
    p.loft([r(.02, .42, .15, .145, lit(rag, .5)), r(.02, .3, .175, .165, lit(rag, .5), off=lambda a: (0, 0, .03 * math.sin(4 * a)))], 10, (False, False), inward=True)
    p.loft([r(.01, .425, .168, .162, ROPE), r(.01, .45, .168, .162, ROPE)], 10, (False, False))
    side = Part()
    x = RIG['LeftLowerLeg'].head.x
    leg = lambda z, a, c: ring((x, .015, z), a * fat, a * 1.05 * fat, c, RIG.leg_w)
    side.loft([leg(.4, .062, body), leg(.3, .06, body), leg(.22, .05, dark), leg(.12, .045, body), leg(.06, .04, dark)], 6, (False, False))
    foot = lambda y, a, h: dict(c=(x, y, h / 2), u=X * a, v=Z * h / 2, col=dark, w=lambda q: {'LeftFoot': 1} if q.y > -.07 else {'LeftToes': 1}, p=3)
    side.loft([foot(.06, .03, .05), foot(.04, .048, .08), foot(-.03, .055, .08), foot(-.1, .062, .055), foot(-.135, .04, .03)], 7)
    e, h, g = RIG.arm
    a = RIG.ring
    side.loft([a(-.04, .035 * fat, body), a(0, .052 * fat, light), a(.1, .042 * fat, body), a(e, .035, dark), a(e + .08, .043, body), a(h - .03, .046, light), a(h + .01, .034, dark)], 6)
    hand = {'LeftHand': 1}
    side.loft([a(h - .01, .036, body, .8, w=hand), a(h + .035, .056, body, .6, w=hand), a(g + .02, .05, body, .55, w=hand)], 7)
    for i in range(3):
        f = .036 - .036 * i
        side.loft([a(g + .005, .018, body, 1, 0, f, w=hand), a(g + .05, .017, body, 1, -.012, f * 1.2, w={'LeftFingers': 1}), a(g + .09, .006, dark, 1, -.035, f * 1.25, w={'LeftFingers': 1})], 5)
    side.loft([a(h + .03, .017, body, 1, -.005, .04, w=hand), a(h + .07, .01, dark, 1, -.03, .075, w={'LeftThumb': 1})], 5)
    p.add(side, side.mirrored())

    # the head is a burnt-down candle: a broad jaw, deep eyes, runs of wax, a wick that still glows
    k = 1.0 if lean else 1.14
    tall = 1.28 if lean else 1.0
    hr = lambda y, z, a_, b, c, **m: ring((0, -.1 + y, .77 + z * tall), a_ * k, b * k, c, HEAD, **m)
    skull = Part()
    skull.loft([hr(-.02, -.015, .07, .06, dark), hr(-.02, .02, .118, .105, body), hr(-.02, .07, .13, .118, body), hr(-.01, .14, .124, .118, body), hr(0, .21, .122, .116, light), hr(0, .25, .105, .1, light), hr(.005, .235, .07, .07, dark), hr(.005, .22, .02, .02, dark)], 10)
    tree = skull.bvh()
    on = lambda x_, z_, lift: tree.ray_cast(Vector((x_, -2, .77 + z_ * tall)), Y)[0] - Y * lift

    def mark(points, colour, lift):
        ids = [skull.vert(on(x_, z_, lift), HEAD) for x_, z_ in points]
        mid = skull.vert(on(sum(q[0] for q in points) / len(points), sum(q[1] for q in points) / len(points), lift * 1.6), HEAD)
        for i in range(len(ids)):
            skull.face([mid, ids[i], ids[(i + 1) % len(ids)]], colour, (0, 5, .9))
    oval = lambda cx, cz, a_, b: [(cx + a_ * math.cos(2 * math.pi * i / 7), cz + b * math.sin(2 * math.pi * i / 7)) for i in range(7)]
    for s in (-1, 1):
        mark(oval(s * .05 * k, .125, .034, .033), rgb('#241d26'), .003)
        mark(oval(s * .047 * k, .123, .019, .021), EYE, .007)
        mark([(s * .018, .15), (s * .09, .172), (s * .092, .19), (s * .02, .168)], dark, .008)
    mouth = [(-.06 * k, .052), (-.02, .036), (.02, .036), (.06 * k, .052), (.03, .06), (-.03, .06)]
    mark(mouth, rgb('#241d26'), .003)
    for x_ in (-.034, .026):
        mark([(x_ - .009, .058), (x_ + .009, .058), (x_, .038)], rgb('#e6dcc0'), .006)
    for i in range(9):
        t = 2 * math.pi * (i + rnd.uniform(-.2, .2)) / 9
        if abs(math.sin(t / 2 - math.pi * .75)) > .93 and rnd.random() < .8:
            continue                                   # not over the eyes
        d = Vector((math.cos(t), math.sin(t), 0))
        low = rnd.uniform(.02, .15)
        c = Vector((0, -.1, .77))
        skull.tube([(c + d * .1 * k + Z * .245 * tall, .02), (c + d * .126 * k + Z * .18 * tall, .021), (c + d * .128 * k + Z * low * tall, .013)], light, 4, HEAD)
    top = .77 + .22 * tall
    if lean:
        skull.tube([((0, -.1, top), .014), ((.01, -.08, top + .1), .013), ((.02, -.03, top + .19), .012), ((.02, .04, top + .22), .01, EMBER), ((.02, .08, top + .2), .006)], rgb('#2f2a2c'), 5, HEAD)
        for s in (-1, 1):                              # ears of wax
            skull.loft([dict(c=(s * .11, -.09, .9), u=Y * .03, v=Z * .04, col=body, w=HEAD), dict(c=(s * .19, -.05, .96), u=Y * .02, v=Z * .03, col=light, w=HEAD), dict(c=(s * .25, -.02, .99), u=Y * .004, v=Z * .006, col=light, w=HEAD)], 5)
    else:
        skull.tube([((0, -.1, top), .017), ((-.01, -.1, top + .06), .016), ((.015, -.09, top + .1), .013, EMBER), ((.02, -.09, top + .13), .006)], rgb('#2f2a2c'), 5, HEAD)
    p.add(skull)
    extra(p, kind, light, rag, fat, k, tall)
    return p


def extra(p, kind, light, rag, fat, k, tall):
    """By what one tells them apart from afar."""
    socket = RIG['RightHandSocket']

    def held(part):
        part.co = [socket.head + socket.turn @ v for v in part.co]
        p.add(part.bound('RightHand'))
    if kind == 'Brawler':
        club = Part()
        club.tube([((0, 0, -.08), .016), ((0, 0, .14), .02), ((0, 0, .3), .05), ((0, 0, .42), .055), ((0, 0, .45), .03)], OAK, 6)
        for i in range(5):
            t = i * 1.9
            club.tube([((math.cos(t) * .045, math.sin(t) * .045, .3 + i * .028), .012), ((math.cos(t) * .085, math.sin(t) * .085, .3 + i * .028), .002)], IRON, 4)
        held(club)
        for s in (-1, 1):
            p.loft([ring((s * .155, -.05, .69), .07, .075, IRON, {('Left' if s > 0 else 'Right') + 'Shoulder': 1}), ring((s * .155, -.05, .755), .05, .055, lit(IRON, 1.3), {('Left' if s > 0 else 'Right') + 'Shoulder': 1})], 7)
    elif kind == 'Runner':
        w = {'UpperChest': 1}
        p.loft([ring((0, -.06, .73), .115 * fat, .11 * fat, rag, w), ring((0, -.065, .775), .11 * fat, .105 * fat, lit(rag, 1.25), w)], 9, (False, False))
        for x, n in ((-.03, .3), (.05, .24)):
            p.loft([dict(c=(x, .05, .75), u=X * .03, v=Z * .012, col=lit(rag, 1.25), w=w), dict(c=(x, .05 + n * .6, .74), u=X * .035, v=Z * .01, col=rag, w=w), dict(c=(x, .05 + n, .68), u=X * .02, v=Z * .004, col=lit(rag, .8), w=w)], 5)
        knife = Part()
        knife.tube([((0, 0, -.04), .011), ((0, 0, .04), .011)], LEATHER, 5)
        knife.loft([ring((0, 0, .04), .005, .022, rgb('#a9b4bb')), ring((0, -.01, .17), .004, .018, rgb('#dfe6e6')), ring((0, -.02, .23), .001, .002, rgb('#dfe6e6'))], 4, phase=0)
        held(knife)
    elif kind == 'Spitter':
        p.blob((0, -.19 * k, .8), (.1, .07, .06), light, lit(light, 1.1), 1, .1, 2, HEAD, steps=1)          # a throat like a frog's
        w = {'UpperChest': 1}
        p.loft([ring((0, .1, .5), .07, .06, BRASS_DARK, w), ring((0, .13, .56), .1, .08, BRASS, w), ring((0, .13, .7), .1, .08, BRASS_DARK, w), ring((0, .12, .78), .05, .045, BRASS, w), ring((0, .12, .81), .06, .05, glow('#ff9a3c', .8), w)], 8)
        for s in (-1, 1):
            p.tube([((s * .09, .07, .73), .013), ((s * .1, -.05, .77), .013), ((s * .11, -.14, .66), .013), ((s * .1, -.13, .5), .013), ((s * .09, .08, .52), .013)], LEATHER, 4, {'UpperChest': .6, 'Chest': .4})
    elif kind == 'Blighter':
        for i, (x, y, z, r, b) in enumerate(((-.09, .06, .72, .05, 'UpperChest'), (.07, .09, .66, .06, 'UpperChest'), (.0, .13, .56, .045, 'Chest'), (-.1, .1, .52, .035, 'Chest'), (.085, -.02, .77 + .23 * tall, .045, 'Head'), (-.08, -.05, .77 + .21 * tall, .035, 'Head'))):
            w = {b: 1}
            p.tube([((x, y, z - .03), r * .35), ((x, y + .02, z + r), r * .3)], rgb('#d9d0b0'), 5, w)
            p.loft([ring((x, y + .02, z + r * .9), r, r, rgb('#7f9a3c'), w), ring((x, y + .02, z + r * 1.35), r * .65, r * .65, glow('#b9d65a', .4), w), ring((x, y + .02, z + r * 1.6), r * .15, r * .15, glow('#b9d65a', .4), w)], 7)
    elif kind == 'Stunner':
        bell = Part()
        bell.tube([((0, 0, -.06), .014), ((0, 0, .16), .013)], OAK_DARK, 5)
        bell.loft([ring((0, 0, .15), .03, .03, BRASS_DARK), ring((0, 0, .17), .06, .06, BRASS), ring((0, 0, .27), .085, .085, BRASS), ring((0, 0, .33), .13, .13, BRASS), ring((0, 0, .32), .1, .1, BRASS_DARK), ring((0, 0, .3), .03, .03, IRON)], 8)
        held(bell)
        p.loft([ring((0, -.1, .77 + .19 * tall), .135 * k, .13 * k, IRON, HEAD), ring((0, -.1, .77 + .235 * tall), .14 * k, .135 * k, lit(IRON, 1.3), HEAD)], 10, (False, False))


# ---------------------------------------------------------------- motion
STAND = dict(hips=(0, 0, -.03), hipsR=(8, 0, 0), spineR=(6, 0, 0), chestR=(4, 0, 0), upR=(0, 0, 0), neckR=(-6, 0, 0), headR=(-10, 0, 0), R=(-.24, -.14, .44), Rd=(.2, -1, .3), Re=(0, -.3, -1), Rp=(-.8, 1, .1), Rg=(.9,), Rf=(-.03, .05, 0, 0, -20), Rk=(.4,), Rs=(0, 0, 0),
             L=(.24, -.12, .45), Ld=(-.3, -1, .1), Le=(0, -.3, -1), Lp=(.8, 1, .1), Lg=(.3,), Lf=(.03, -.05, 0, 0, 14), Lk=(.4,), Ls=(0, 0, 0), hold=(0, 0), fixed=(0,))
TAU = 2 * math.pi


def idle(t):
    """Never still: it sniffs, hunches and sways."""
    s, c = math.sin(TAU * t), math.cos(TAU * t)
    sniff = math.sin(3 * TAU * t) * max(0, math.sin(TAU * t - .6)) ** 2
    return {**STAND, 'hips': (.012 * c, 0, -.03 - .012 * s), 'spineR': (6 + 3 * s, 2 * c, 0), 'headR': (-10 - 3 * s + 6 * sniff, 5 * c, 14 * math.sin(TAU * t + .8)), 'L': (.24, -.12 - .02 * c, .45 + .015 * s), 'R': (-.24, -.14 + .02 * c, .44 + .015 * s)}


def attack():
    wind = {**STAND, 'hips': (0, .06, -.06), 'hipsR': (-8, 0, -20), 'spineR': (-8, 0, -10), 'chestR': (-8, 0, -12), 'headR': (6, 0, 30), 'R': (-.24, .02, .98), 'Rd': (0, .7, .8), 'Re': (0, -1, .5), 'Rp': (-1, .2, 0), 'L': (.18, -.26, .7), 'Ld': (-.4, -1, .6)}
    hit = {**STAND, 'hips': (0, -.12, -.08), 'hipsR': (26, 0, 12), 'spineR': (14, 0, 8), 'chestR': (10, 0, 8), 'headR': (-34, 0, -16), 'R': (-.03, -.38, .62), 'Rd': (.1, -1, .75), 'Re': (0, -.5, -1), 'L': (.28, .06, .6), 'Lf': (.03, -.16, 0, 0, 8), 'Rf': (-.03, .1, 0, -26, -18)}
    return [(0, idle(0)), (.34, wind), (.42, {**wind, 'hips': (0, .07, -.05)}), (.54, hit), (.68, {**hit, 'R': (.06, -.34, .5), 'hips': (0, -.13, -.09)}), (1, idle(0))]


def spit():
    """Head back, belly full, and out with it; the others use it to howl or ring."""
    fill = {**STAND, 'hips': (0, .07, -.05), 'hipsR': (-14, 0, 0), 'spineR': (-12, 0, 0), 'chestR': (-12, 0, 0), 'neckR': (-12, 0, 0), 'headR': (-26, 0, 0), 'R': (-.28, .02, .66), 'L': (.28, .02, .66), 'Rd': (0, -1, .6), 'Ld': (0, -1, .6)}
    out = {**STAND, 'hips': (0, -.09, -.09), 'hipsR': (26, 0, 0), 'spineR': (14, 0, 0), 'chestR': (12, 0, 0), 'neckR': (6, 0, 0), 'headR': (-30, 0, 0), 'R': (-.3, .06, .5), 'L': (.3, .06, .5), 'Rd': (0, -1, -.4), 'Ld': (0, -1, -.4), 'Rf': (-.03, .08, 0, -16, -20)}
    return [(0, idle(0)), (.4, fill), (.5, {**fill, 'headR': (-30, 0, 0)}), (.6, out), (.76, out), (1, idle(0))]


def hurt():
    hit = {**STAND, 'hips': (0, .08, -.05), 'hipsR': (-16, 6, 14), 'spineR': (10, 4, 8), 'chestR': (12, 0, 8), 'headR': (20, 12, 16), 'R': (-.3, -.1, .72), 'L': (.2, -.2, .78), 'Rf': (-.03, .14, 0, -16, -22)}
    return [(0, idle(0)), (.26, hit), (.5, {**hit, 'hips': (0, .05, -.04), 'headR': (8, 4, 6)}), (1, idle(0))]


def dead():
    """Sags into a heap like spent wax."""
    stretch = {**STAND, 'hips': (0, .02, .01), 'hipsR': (-14, 0, 0), 'spineR': (-14, 0, 0), 'chestR': (-12, 0, 0), 'headR': (-26, 0, 8), 'R': (-.34, -.04, .92), 'L': (.34, -.04, .94), 'Rd': (0, -.4, 1), 'Ld': (0, -.4, 1), 'Lg': (0,)}
    sag = {**STAND, 'hips': (0, .05, -.25), 'hipsR': (24, 6, 4), 'spineR': (24, 4, 0), 'chestR': (20, 0, 0), 'neckR': (16, 0, 0), 'headR': (20, 8, 0), 'R': (-.24, -.26, .42), 'L': (.22, -.24, .42), 'Rk': (1.4,), 'Lk': (1.4,)}
    heap = {**sag, 'hips': (0, .12, -.31), 'hipsR': (58, 10, 8), 'spineR': (22, 6, 0), 'chestR': (14, 0, 0), 'neckR': (8, 0, 0), 'headR': (10, 16, 10), 'fixed': (1,), 'R': (-.3, -.42, .05), 'L': (.3, -.46, .05), 'Rd': (-.5, -1, .02), 'Ld': (.3, -1, 0), 'Re': (0, 0, -1), 'Le': (0, 0, -1), 'Rp': (-1, .2, .6), 'Lp': (1, .2, .6), 'Rg': (.5,)}
    return [(0, idle(0)), (.18, stretch), (.46, sag), (.7, heap), (.78, {**heap, 'hips': (0, .12, -.3)}), (.86, heap), (1, heap)]


def clips(kind):
    speed, frames, contact = (5.2, 10, .36) if kind == 'Runner' else (3.6, 11, .42)
    make = lambda seconds, keys: clip(seconds, keyed(keys), RIG)
    run = dict(base={**STAND, 'hips': (0, 0, -.045)}, contact=contact, lift=.12, bob=.03, bob_phase=3.4, strike=8, push=36, sway=.014, swing=.13, lean=(18, 0), twist=16)
    return dict(Idle=clip(2.2, idle, RIG), Move=clip(frames / 30, gait(frames / 30, speed, **run), RIG), Attack=make(.8, attack()), Spit=make(.9, spit()), Hurt=make(.4, hurt()), Dead=make(1.2, dead()))
