"""Hare and ram: four legs, one way of walking them."""
import math

from mathutils import Vector

from people.clothes import LEATHER, LEATHER_DARK, lantern
from rig import Bone, Pose, Recording, Rig, curve, turn
from shape import Part, X, Y, Z, glow, lit, rgb

TAU = 2 * math.pi
LEGS = ('FrontLeft', 'FrontRight', 'HindLeft', 'HindRight')


class Beast(Rig):
    """front and hind: x, then (y, z) of hip, knee, ankle and toes."""

    def __init__(self, hips, chest, neck, head, front, hind, more=()):
        at = lambda p: Vector((0, *p))
        bones = [Bone('Root', None, (0, 0, 0)), Bone('Hips', 'Root', at(hips)), Bone('Chest', 'Hips', at(chest)), Bone('Neck', 'Chest', at(neck)), Bone('Head', 'Neck', at(head))]
        for leg in LEGS:
            x, *joints = front if leg[0] == 'F' else hind
            f = 1 if leg.endswith('Left') else -1
            up = 'Chest' if leg[0] == 'F' else 'Hips'
            for name, j in zip(('Upper', 'Lower', 'Foot'), joints):
                bones.append(Bone(leg + name, up, (f * x, *j)))
                up = leg + name
        bones += [Bone(n, p, c) for n, p, c in more]
        super().__init__(bones)


def solve(rig, p):
    """hips: moved by; hipsR, chestR, neckR, headR in degrees; each leg: (y, z, pitch) of its foot, moved from rest; the rest by bone name."""
    q = Pose(rig)
    q.moves['Hips'] = Vector(p['hips'])
    for bone, key in (('Hips', 'hipsR'), ('Chest', 'chestR'), ('Neck', 'neckR'), ('Head', 'headR')):
        q.set(bone, turn(*p[key]))
    for leg in LEGS:
        y, z, pitch = p[leg]
        foot = rig[leg + 'Foot'].head
        # Knees of front legs bend forwards like wrists, hocks backwards.
        a, b = rig[leg + 'Upper'].head, rig[leg + 'Lower'].head
        line = (foot - a).normalized()
        bend = (b - a) - line * (b - a).dot(line)
        q.reach(leg + 'Upper', leg + 'Lower', leg + 'Foot', foot + Vector((0, y, z)), bend, bend)
        q.set_spin(leg + 'Foot', turn(-pitch, 0, 0))
    for bone, value in p.items():
        if bone in rig.by_name and bone not in ('Hips', 'Chest', 'Neck', 'Head'):
            q.set(bone, turn(*value))
    return q


def keyed(rig, seconds, keys, loop=False):
    ways = {n: curve([(t, p[n]) for t, p in keys], loop) for n in keys[0][1]}
    return Recording(rig, seconds, lambda t: solve(rig, {n: way(t) for n, way in ways.items()}))


def step(u, contact, half, lift, speed_share=.6, curl=30):
    """A foot's way: back with the ground, then forwards through the air."""
    u %= 1
    if u < contact:
        k = u / contact
        return -half * (1 - 2 * k), 0, -curl * max(0, (k - .75) / .25)
    k = (u - contact) / (1 - contact)
    m = 2 * half / contact * (1 - contact) * speed_share
    y = half * (2 * k ** 3 - 3 * k ** 2 + 1) - half * (-2 * k ** 3 + 3 * k ** 2) + m * (k ** 3 - 2 * k ** 2 + k) + m * (k ** 3 - k ** 2)
    return y, lift * math.sin(math.pi * k), -curl * math.cos(k * math.pi / 2) ** .7 * (1 if k < .9 else (1 - k) * 10)


# ---------------------------------------------------------------- hare
HARE = Beast((.13, .2), (-.05, .2), (-.14, .24), (-.2, .31), (.045, (-.1, .17), (-.075, .1), (-.1, .028)), (.07, (.13, .19), (.06, .12), (.17, .045)),
             (('LeftEar', 'Head', (.028, -.19, .385)), ('LeftEarTip', 'LeftEar', (.045, -.17, .49)), ('RightEar', 'Head', (-.028, -.19, .385)), ('RightEarTip', 'RightEar', (-.045, -.17, .49)), ('Tail', 'Hips', (0, .24, .2))))


def hare():
    soot, grey, pale, dust, ash, ember = rgb('#3d3840'), rgb('#5b545e'), rgb('#8c828a'), glow('#8a7c7c', .14), glow('#b8a8a0', .2), glow('#ff8a3c', .9)
    p = Part()

    def w(q):
        t = max(0, min(1, (q.y - 0.0) / .12))
        return {'Hips': t, 'Chest': 1 - t}
    body = lambda y, z, a, b, c: dict(c=(0, y, z), u=X * a, v=Z * b, col=c, w=w)
    # Ash on its back still glows a little: seen from above at night, all else is as dark as the ground.
    coat = lambda fur: lambda j: (dust, ash, dust, dust)[j] if j < 4 else pale if j in (5, 6) else fur
    p.loft([body(.25, .17, .035, .04, grey), body(.22, .18, .09, .09, coat(soot)), body(.14, .2, .115, .12, coat(soot)), body(.02, .2, .1, .105, coat(soot)), body(-.08, .205, .085, .09, coat(grey)), body(-.15, .23, .06, .065, grey)], 9)
    nw = lambda q: {'Neck': .6, 'Chest': .4} if q.z < .26 else {'Neck': .5, 'Head': .5}
    p.loft([dict(c=(0, -.12, .22), u=X * .055, v=Vector((0, .05, .05)), col=grey, w=nw), dict(c=(0, -.18, .29), u=X * .045, v=Vector((0, .045, .03)), col=grey, w=nw)], 7, (False, False))
    h = {'Head': 1}
    head = lambda y, z, a, b, c: dict(c=(0, y, z), u=X * a, v=Z * b, col=c, w=h)
    face = lambda j: (dust, ash, dust)[j] if j < 3 else soot
    p.loft([head(-.13, .32, .035, .045, grey), head(-.165, .33, .06, .066, face), head(-.22, .33, .062, .064, face), head(-.27, .315, .043, .044, grey), head(-.3, .305, .022, .022, pale)], 8)
    p.blob((0, -.302, .318), .011, rgb('#241d26'), rgb('#3a2f38'), 1, 0, 1, h, steps=1)
    side = Part()
    side.blob((.056, -.235, .345), (.012, .016, .017), ember, glow('#ffc46a'), 1, 0, 1, h, steps=1)
    ear = lambda y, z, a, c, b, x: dict(c=(x, y, z), u=X * a, v=Y * .012, col=c, w={b: 1})
    side.loft([ear(-.185, .37, .018, soot, 'LeftEar', .027), ear(-.18, .43, .031, soot, 'LeftEar', .036), ear(-.17, .49, .029, grey, 'LeftEarTip', .045), ear(-.155, .545, .02, ember, 'LeftEarTip', .052), ear(-.14, .59, .003, ember, 'LeftEarTip', .056)], 6)
    leg = lambda q, a, b, c, bone: dict(c=q, u=X * a, v=Y * b, col=c, w={bone: 1})
    fx, hx = .045, .07
    side.loft([leg((fx, -.1, .19), .035, .04, grey, 'FrontLeftUpper'), leg((fx, -.078, .105), .022, .025, grey, 'FrontLeftLower'), leg((fx, -.1, .03), .019, .021, soot, 'FrontLeftFoot')], 6, (False, True))
    side.loft([dict(c=(fx, -.08, .016), u=X * .018, v=Z * .015, col=soot, w={'FrontLeftFoot': 1}), dict(c=(fx, -.15, .014), u=X * .02, v=Z * .013, col=pale, w={'FrontLeftFoot': 1})], 6)
    side.loft([leg((hx, .15, .24), .05, .07, soot, 'HindLeftUpper'), leg((hx + .02, .12, .17), .05, .085, soot, 'HindLeftUpper'), leg((hx, .07, .115), .03, .045, grey, 'HindLeftLower'), leg((hx, .16, .05), .018, .022, grey, 'HindLeftFoot')], 7)
    side.loft([dict(c=(hx, .18, .03), u=X * .02, v=Z * .02, col=soot, w={'HindLeftFoot': 1}), dict(c=(hx, .08, .02), u=X * .025, v=Z * .018, col=soot, w={'HindLeftFoot': 1}), dict(c=(hx, -.01, .014), u=X * .022, v=Z * .013, col=pale, w={'HindLeftFoot': 1})], 6)
    m = side.mirrored()
    m.weights = [{n.replace('FrontLeft', 'FrontRight').replace('HindLeft', 'HindRight'): x for n, x in w_.items()} for w_ in m.weights]
    p.add(side, m)
    p.blob((0, .265, .215), .042, pale, rgb('#cfc4c2'), 1, .2, 3, {'Tail': 1}, steps=1)
    return p


SIT = dict(hips=(0, 0, 0), hipsR=(0, 0, 0), chestR=(-4, 0, 0), neckR=(0, 0, 0), headR=(0, 0, 0), FrontLeft=(0, 0, 0), FrontRight=(.015, 0, 0), HindLeft=(0, 0, 0), HindRight=(.01, 0, 0),
           LeftEar=(0, 0, 0), RightEar=(0, 0, 0), LeftEarTip=(0, 0, 0), RightEarTip=(0, 0, 0), Tail=(0, 0, 0))


def hare_clips():
    up = {**SIT, 'hipsR': (-26, 0, 0), 'hips': (0, .03, .01), 'chestR': (-22, 0, 0), 'neckR': (14, 0, 0), 'headR': (28, 0, 0), 'FrontLeft': (-.03, .11, -50), 'FrontRight': (-.03, .11, -50)}
    idle = [(0, SIT), (.2, {**SIT, 'headR': (4, 0, 16), 'LeftEar': (0, 10, 0), 'hips': (0, 0, -.004)}), (.34, {**SIT, 'headR': (2, 0, 14), 'LeftEar': (-30, 0, 0)}), (.5, up), (.68, {**up, 'headR': (26, 0, -22), 'RightEar': (0, 14, 20), 'LeftEar': (0, -8, 0)}), (.84, {**SIT, 'headR': (14, 0, 0)}), (1, SIT)]
    # a hop: hind legs push and pass the front ones
    crouch = {**SIT, 'hips': (0, -.02, -.02), 'hipsR': (10, 0, 0), 'chestR': (-12, 0, 0), 'HindLeft': (-.15, 0, 0), 'HindRight': (-.14, 0, 0), 'FrontLeft': (.1, .02, -30), 'FrontRight': (.12, .02, -30), 'LeftEar': (-34, 0, 0), 'RightEar': (-34, 0, 0)}
    push = {**SIT, 'hips': (0, 0, .05), 'hipsR': (-16, 0, 0), 'chestR': (0, 0, 0), 'headR': (12, 0, 0), 'HindLeft': (.16, .02, -60), 'HindRight': (.17, .02, -60), 'FrontLeft': (-.06, .1, -40), 'FrontRight': (-.04, .09, -40), 'LeftEar': (-52, 0, 0), 'RightEar': (-52, 0, 0), 'LeftEarTip': (-20, 0, 0), 'RightEarTip': (-20, 0, 0)}
    air = {**push, 'hips': (0, 0, .11), 'hipsR': (4, 0, 0), 'headR': (-4, 0, 0), 'HindLeft': (.14, .13, -70), 'HindRight': (.15, .12, -70), 'FrontLeft': (-.14, .08, 0), 'FrontRight': (-.12, .09, 0), 'LeftEar': (-38, 0, 0), 'RightEar': (-38, 0, 0)}
    land = {**SIT, 'hips': (0, 0, .03), 'hipsR': (16, 0, 0), 'chestR': (-4, 0, 0), 'headR': (-14, 0, 0), 'FrontLeft': (-.05, 0, 0), 'FrontRight': (-.02, 0, 0), 'HindLeft': (-.02, .1, -30), 'HindRight': (0, .1, -30), 'LeftEar': (-14, 0, 0), 'RightEar': (-14, 0, 0)}
    # It jumps at whom it means, boxes and hops back.
    bite = {**SIT, 'hips': (0, -.36, .17), 'hipsR': (-34, 0, 0), 'chestR': (-10, 0, 0), 'neckR': (22, 0, 0), 'headR': (30, 0, 0), 'FrontLeft': (-.52, .33, -40), 'FrontRight': (-.5, .24, -40), 'HindLeft': (-.16, .06, -70), 'HindRight': (-.14, .04, -70), 'LeftEar': (-56, 0, 0), 'RightEar': (-56, 0, 0), 'LeftEarTip': (-20, 0, 0), 'RightEarTip': (-20, 0, 0)}
    box = {**bite, 'hips': (0, -.4, .14), 'FrontLeft': (-.5, .2, -40), 'FrontRight': (-.56, .34, -40)}
    drop = {**SIT, 'hips': (0, -.2, 0), 'hipsR': (8, 0, 0), 'FrontLeft': (-.2, 0, 0), 'FrontRight': (-.18, 0, 0), 'HindLeft': (-.2, 0, 0), 'HindRight': (-.18, 0, 0), 'LeftEar': (-20, 0, 0), 'RightEar': (-20, 0, 0)}
    back = {**SIT, 'hips': (0, .05, -.02), 'chestR': (-14, 0, 0), 'headR': (10, 0, 0), 'LeftEar': (-60, 0, 0), 'RightEar': (-60, 0, 0)}
    hit = {**SIT, 'hips': (0, .06, .03), 'hipsR': (-12, 14, 0), 'chestR': (-10, 8, 0), 'headR': (16, 12, 0), 'LeftEar': (-60, 0, 0), 'RightEar': (-50, 0, 0), 'FrontLeft': (0, .05, 0), 'FrontRight': (0, .04, 0)}
    jump = {**hit, 'hips': (0, .02, .14), 'hipsR': (-10, 40, 0)}
    side = {**SIT, 'hips': (.0, 0, -.1), 'hipsR': (0, 88, 0), 'chestR': (0, 0, 10), 'headR': (10, 4, 14), 'LeftEar': (-20, 0, 0), 'RightEar': (-26, 0, 0)}
    # Feet are placed in the world: they lie beside the body, not below it.
    for leg in LEGS:
        side[leg] = (-.08 if leg[0] == 'F' else -.02, .06 if leg.endswith('Left') else .1, -20)
    return dict(Idle=keyed(HARE, 3.2, idle), Move=keyed(HARE, .48, [(0, crouch), (.24, push), (.5, air), (.76, land), (1, crouch)], True), Attack=keyed(HARE, .8, [(0, SIT), (.26, back), (.42, bite), (.52, box), (.68, drop), (.84, {**SIT, 'hips': (0, -.08, .05), 'FrontLeft': (-.08, .04, 0), 'FrontRight': (-.06, .04, 0), 'HindLeft': (-.1, .03, 0), 'HindRight': (-.08, .03, 0)}), (1, SIT)]),
                Hurt=keyed(HARE, .4, [(0, SIT), (.3, hit), (1, SIT)]), Dead=keyed(HARE, .9, [(0, SIT), (.25, jump), (.55, side), (.66, {**side, 'hips': (0, 0, -.085)}), (.78, side), (1, side)]))


# ---------------------------------------------------------------- ram
RAM = Beast((.42, .98), (-.3, 1.0), (-.52, 1.12), (-.72, 1.32), (.2, (-.36, .88), (-.33, .5), (-.37, .13)), (.21, (.42, .92), (.3, .55), (.47, .14)),
            (('Jaw', 'Head', (0, -.74, 1.26)), ('Tail', 'Hips', (0, .66, 1.02)), ('Seat', 'Chest', (0, -.02, 1.3))))


def ram():
    wool, shade, face, horn = rgb('#d3c4a2'), rgb('#a99674'), rgb('#4b4240'), rgb('#b99a62')
    p = Part()

    def w(q):
        t = max(0, min(1, (q.y + .12) / .36))
        return {'Hips': t, 'Chest': 1 - t}
    for i, (y, z, x, s) in enumerate(((.4, 1.0, 0, .37), (.08, 1.03, 0, .38), (-.26, 1.03, 0, .37), (.54, .98, 0, .25), (.25, .86, .16, .26), (.25, .86, -.16, .26), (-.12, .86, .17, .26), (-.12, .86, -.17, .26), (.3, 1.15, .12, .25), (-.1, 1.18, -.1, .26))):
        p.blob((x, y, z), (s * .94, s * 1.05, s * .95), shade, wool, 2 if i < 3 else 1, .32, i, w, steps=3)
    p.blob((0, -.5, 1.12), (.25, .25, .27), shade, wool, 1, .25, 11, {'Neck': 1}, steps=3)
    p.blob((0, -.62, 1.26), (.18, .18, .19), shade, wool, 1, .25, 12, {'Neck': .4, 'Head': .6}, steps=3)
    h = {'Head': 1}
    hd = lambda y, z, a, b, c, w_=None: dict(c=(0, y, z), u=X * a, v=Vector((0, -.35, 1)) * b, col=c, w=w_ or h)
    p.loft([hd(-.66, 1.37, .12, .13, face), hd(-.8, 1.35, .135, .135, face), hd(-.95, 1.26, .095, .095, face), hd(-1.05, 1.2, .07, .062, lit(face, 1.4)), hd(-1.08, 1.185, .04, .035, lit(face, 1.4))], 8)
    p.loft([hd(-.78, 1.21, .07, .04, lit(face, .8), {'Jaw': 1}), hd(-1.0, 1.12, .05, .032, lit(face, 1.2), {'Jaw': 1}), hd(-1.03, 1.11, .03, .02, lit(face, 1.2), {'Jaw': 1})], 6)
    p.blob((0, -.75, 1.47), (.13, .13, .08), shade, wool, 1, .3, 14, h, steps=2)
    side = Part()
    side.blob((.118, -.87, 1.35), (.018, .028, .026), rgb('#e0a93f'), rgb('#f0c65a'), 1, 0, 1, h, steps=1)
    side.blob((.132, -.88, 1.35), (.009, .012, .02), rgb('#241d26'), rgb('#241d26'), 1, 0, 1, h, steps=1)
    side.loft([dict(c=(.11, -.74, 1.34), u=Y * .03, v=Z * .03, col=face, w=h), dict(c=(.22, -.72, 1.3), u=Y * .045, v=Z * .02, col=face, w=h), dict(c=(.3, -.7, 1.25), u=Y * .01, v=Z * .006, col=face, w=h)], 5)
    pts = []
    for i in range(11):                                # horns wind round the ears
        a = math.radians(-70 + i * 34)
        r = .2 - .0085 * i
        pts.append(((.1 + .017 * i, -.7 - math.sin(a) * -r * .95, 1.36 + math.cos(a) * r * .95 - .02), .062 * (1 - i / 12.5), lit(horn, 1.12 if i % 2 else .88)))
    side.tube(pts, horn, 6, h)
    for leg, x, hip, knee, ankle in (('FrontLeft', .2, -.36, (-.33, .5), (-.37, .13)), ('HindLeft', .21, .42, (.3, .55), (.47, .14))):
        l = lambda q, a, c, b: dict(c=q, u=X * a, v=Y * a * 1.1, col=c, w={leg + b: 1})
        side.loft([l((x, hip, .9), .13, shade, 'Upper'), l((x, (hip + knee[0]) / 2, .68), .1, wool, 'Upper'), l((x, *knee), .058, face, 'Lower'), l((x, (knee[0] + ankle[0]) / 2, .33), .046, face, 'Lower'), l((x, *ankle), .042, face, 'Foot')], 7, (False, False))
        side.loft([l((x, ankle[0], .14), .046, face, 'Foot'), l((x, ankle[0] - .02, .08), .062, rgb('#2a2426'), 'Foot'), l((x, ankle[0] - .03, 0), .072, rgb('#2a2426'), 'Foot')], 7)
    m = side.mirrored()
    m.weights = [{n.replace('FrontLeft', 'FrontRight').replace('HindLeft', 'HindRight'): x for n, x in w_.items()} for w_ in m.weights]
    p.add(side, m)
    p.blob((0, .72, .98), (.07, .08, .13), shade, wool, 1, .3, 15, {'Tail': 1}, steps=2)
    # saddle cloth, saddle, lamps
    c = {'Chest': .7, 'Hips': .3}
    cloth, trim = rgb('#a5473a'), rgb('#e3b65a')
    arc = lambda y, grow, t: (math.sin(t) * (.41 + grow), y, 1.02 + math.cos(t) * (.4 + grow))
    for y0, y1, col in ((-.3, -.25, trim), (-.25, .25, cloth), (.25, .3, trim)):
        n = 8
        for i in range(n):
            a, b = -1.65 + 3.3 * i / n, -1.65 + 3.3 * (i + 1) / n
            f = [p.vert(arc(y, .025 if k else .02, t), c) for y, k in ((y0, 0), (y1, 1)) for t in (a, b)]
            p.face([f[0], f[1], f[3], f[2]], trim if i in (0, n - 1) else col, (0, (y0 + y1) / 2, 1.0))
    p.loft([dict(c=(0, -.24, 1.5), u=X * .16, v=Z * .07, col=LEATHER, w=c), dict(c=(0, -.16, 1.47), u=X * .2, v=Z * .05, col=LEATHER, w=c), dict(c=(0, .08, 1.46), u=X * .2, v=Z * .05, col=LEATHER, w=c), dict(c=(0, .2, 1.52), u=X * .19, v=Z * .09, col=LEATHER_DARK, w=c)], 8)
    for s in (-1, 1):
        lamp = lantern(scale=1.0).moved((s * .5, .22, 1.2))
        p.add(lamp.bound('Hips'))
        p.tube([((s * .3, .22, 1.36), .016), ((s * .44, .22, 1.27), .016), ((s * .5, .22, 1.2), .012)], LEATHER_DARK, 4, {'Hips': 1})
        p.tube([((s * .13, -.92, 1.28), .014), ((s * .24, -.6, 1.32), .014), ((s * .12, -.26, 1.5), .014)], LEATHER_DARK, 4, {'Neck': 1})
    return p


STAND = dict(hips=(0, 0, -.015), hipsR=(0, 0, 0), chestR=(0, 0, 0), neckR=(0, 0, 0), headR=(0, 0, 0), FrontLeft=(0, 0, 0), FrontRight=(.06, 0, 0), HindLeft=(.04, 0, 0), HindRight=(-.03, 0, 0), Jaw=(0, 0, 0), Tail=(0, 0, 0))


def ram_clips():
    def idle(t):
        s, c = math.sin(TAU * t), math.cos(TAU * t)
        chew = max(0, math.sin(TAU * t)) * 9 * abs(math.sin(4 * TAU * t))
        return solve(RAM, {**STAND, 'hips': (.012 * c, 0, -.018 - .008 * s), 'neckR': (5 + 5 * s, 0, 6 * c), 'headR': (4 * s, 0, 8 * c), 'Jaw': (chew, 0, 0), 'Tail': (0, 0, 26 * math.sin(3 * TAU * t) * max(0, -s))})

    def trot(t):
        half = 4.5 * .52 * .36 / 2
        feet = {leg: step(t + o, .36, half, .17, .7, 46) for leg, o in zip(LEGS, (0, .5, .5, 0))}
        s, c = math.sin(2 * TAU * t), math.cos(2 * TAU * t)
        return solve(RAM, {**STAND, **feet, 'hips': (0, 0, -.06 + .035 * c), 'hipsR': (1.5 * s, 0, 2 * math.cos(TAU * t)), 'chestR': (-1.5 * s, 0, -3 * math.cos(TAU * t)), 'neckR': (12 + 4 * math.sin(2 * TAU * t - .8), 0, 0), 'headR': (-8 - 3 * s, 0, 0), 'Tail': (-18 - 14 * s, 0, 0)})
    back = {**STAND, 'hips': (0, .16, -.06), 'hipsR': (-4, 0, 0), 'neckR': (24, 0, 0), 'headR': (28, 0, 0), 'FrontLeft': (.02, 0, 0)}
    butt = {**STAND, 'hips': (0, -.24, -.03), 'hipsR': (3, 0, 0), 'neckR': (34, 0, 0), 'headR': (10, 0, 0), 'FrontLeft': (-.18, .1, -20), 'FrontRight': (-.1, 0, 0), 'HindLeft': (.0, 0, -16), 'HindRight': (-.03, 0, -10)}
    hit = {**STAND, 'hips': (0, .08, -.05), 'hipsR': (-4, 6, 0), 'chestR': (-6, 4, 0), 'neckR': (-18, 0, 14), 'headR': (-14, 10, 14), 'Jaw': (22, 0, 0)}
    fold = {**STAND, 'hips': (0, .04, -.46), 'hipsR': (8, 10, 0), 'neckR': (10, 0, 0), 'headR': (14, 0, 0), 'FrontLeft': (.26, .0, -80), 'FrontRight': (.3, 0, -80), 'HindLeft': (-.2, 0, 0), 'HindRight': (-.16, 0, 0)}
    lie = {**fold, 'hips': (0, .04, -.6), 'hipsR': (0, 64, 0), 'chestR': (0, 6, 6), 'neckR': (16, 14, 10), 'headR': (20, 12, 0), 'Jaw': (14, 0, 0)}
    for leg in LEGS:
        lie[leg] = ((.1 if leg[0] == 'F' else -.1), .05 if leg.endswith('Left') else .3, -30)
    k = lambda seconds, keys: keyed(RAM, seconds, keys)
    return dict(Idle=Recording(RAM, 3.6, idle), Move=Recording(RAM, .52, trot), Attack=k(.9, [(0, STAND), (.36, back), (.44, back), (.58, butt), (.68, {**butt, 'neckR': (22, 0, 0)}), (1, STAND)]),
                Hurt=k(.45, [(0, STAND), (.3, hit), (1, STAND)]), Dead=k(1.4, [(0, STAND), (.14, hit), (.42, fold), (.7, lie), (.77, {**lie, 'hips': (0, .04, -.57)}), (.85, lie), (1, lie)]))
