"""Ash moth, lamp beetle, snuffers, the Everwick and the keep's gate: creatures that don't walk on legs as others do."""
import math
import random

from mathutils import Vector

from people.clothes import BRASS, BRASS_DARK, WAX
from rig import Bone, Pose, Recording, Rig, curve, turn
from shape import Part, X, Y, Z, glow, lit, rgb, ring
from things.land import IRON, OAK_DARK, PLANK, flame
from things.nature import STONE, STONE_LIGHT

TAU = 2 * math.pi


def pose(rig, **bones):
    """Turns in degrees by bone; NameAt moves a bone."""
    q = Pose(rig)
    for name, v in bones.items():
        if name.endswith('At'):
            q.moves[name[:-2]] = Vector(v)
        else:
            q.set(name, turn(*v))
    return q


def keyed(rig, seconds, keys):
    names = dict.fromkeys(n for _, p in keys for n in p)
    ways = {n: curve([(t, p.get(n, (0, 0, 0))) for t, p in keys]) for n in names}
    return Recording(rig, seconds, lambda t: pose(rig, **{n: way(t) for n, way in ways.items()}))


def living(rig, seconds, at):
    return Recording(rig, seconds, lambda t: pose(rig, **at(t)))


# ---------------------------------------------------------------- ash moth: flies at breast height
FLY = 1.25
MOTH = Rig([Bone('Root', None, (0, 0, 0)), Bone('Body', 'Root', (0, 0, FLY)), Bone('Head', 'Body', (0, -.13, FLY + .03)), Bone('Abdomen', 'Body', (0, .1, FLY - .01))] + [
    Bone(*b) for s, f in (('Left', 1), ('Right', -1)) for b in ((s + 'Wing', 'Body', (f * .05, -.03, FLY + .05)), (s + 'WingTip', s + 'Wing', (f * .38, -.04, FLY + .07)), (s + 'HindWing', 'Body', (f * .05, .06, FLY + .04)), (s + 'Feeler', 'Head', (f * .025, -.2, FLY + .07)))])


def moth():
    ash, pale, dark, ember = rgb('#7c7780'), rgb('#b8b0b2'), rgb('#4a454e'), glow('#ff9a4a', .8)
    p = Part()
    b = lambda y, z, a, c, w: dict(c=(0, y, FLY + z), u=X * a, v=Z * a, col=c, w={w: 1})
    p.loft([b(-.17, .02, .045, pale, 'Body'), b(-.1, .02, .085, pale, 'Body'), b(0, .015, .09, ash, 'Body'), b(.08, 0, .065, dark, 'Body')], 8)
    p.loft([b(.06, 0, .06, ash, 'Abdomen'), b(.14, -.02, .068, pale, 'Abdomen'), b(.2, -.035, .06, ash, 'Abdomen'), b(.27, -.06, .045, pale, 'Abdomen'), b(.33, -.085, .03, ember, 'Abdomen'), b(.37, -.1, .006, ember, 'Abdomen')], 7)
    p.blob((0, -.2, FLY + .035), (.055, .05, .05), ash, pale, 1, .1, 1, {'Head': 1}, steps=1)
    side = Part()
    side.blob((.042, -.222, FLY + .05), .024, ember, glow('#ffd08a'), 1, 0, 1, {'Head': 1}, steps=1)
    f = {'LeftFeeler': 1}
    side.tube([((.025, -.23, FLY + .07), .006), ((.07, -.32, FLY + .14), .006), ((.13, -.36, FLY + .16), .004)], dark, 3, f)
    for i in range(4):
        x, y, z = .045 + .022 * i, -.27 - .025 * i, FLY + .1 + .015 * i
        q = [side.vert(v, f) for v in ((x, y, z), (x + .045, y + .03, z), (x + .02, y - .02, z))]
        side.face(q, pale), side.face(q[::-1], pale)

    def wing(points, bones, y):
        """Fan of coloured fields; a point is x, y, weight share of the tip."""
        ids = [side.vert((x, yy, FLY + .05 + .02 * x), {bones[0]: 1 - t, bones[1]: t} if 0 < t < 1 else {bones[int(t)]: 1}) for x, yy, t in points]
        return ids
    fw = ('LeftWing', 'LeftWingTip')
    u = wing([(.04, -.05, 0), (.3, -.2, .2), (.62, -.26, 1), (.72, -.1, 1), (.62, .08, 1), (.38, .12, .5), (.05, .05, 0), (.36, -.06, .4), (.5, -.09, 1)], fw, 0)
    fields = ((0, 1, 7, ash), (1, 2, 8, dark), (1, 8, 7, ash), (2, 3, 8, pale), (3, 4, 8, dark), (4, 5, 8, ash), (5, 7, 8, pale), (5, 6, 7, ash), (6, 0, 7, pale))
    for i, j, k, c in fields:
        side.face([u[i], u[j], u[k]], c), side.face([u[k], u[j], u[i]], lit(c, .8))
    hw = ('LeftHindWing', 'LeftHindWing')
    l = wing([(.04, .04, 0), (.34, .08, 0), (.46, .22, 0), (.36, .4, 0), (.2, .36, 0), (.05, .12, 0), (.3, .23, 0)], hw, 0)
    for i in range(6):
        c = (ash, dark, pale, ash, dark, ash)[i]
        side.face([l[i], l[(i + 1) % 6], l[6]], c), side.face([l[6], l[(i + 1) % 6], l[i]], lit(c, .8))
    for (x, y), r, w in (((.52, -.08), .075, 'LeftWingTip'), ((.3, .23), .055, 'LeftHindWing')):       # eyes of ember
        for k, c, up in ((1, rgb('#2f2a30'), .006), (.66, ember, .009), (.3, rgb('#2f2a30'), .012)):
            for s in (1, -1):
                q = [side.vert((x + r * k * math.cos(TAU * i / 7), y + r * k * math.sin(TAU * i / 7), FLY + .05 + .02 * x + s * up), {w: 1}) for i in range(7)]
                side.face(q if s > 0 else q[::-1], c)
    for i, y in enumerate((-.1, -.03, .04)):
        side.tube([((.04, y, FLY - .03), .008), ((.11, y - .02, FLY - .09), .007), ((.1, y - .03 + .03 * i, FLY - .17), .004)], dark, 3, {'Body': 1})
    return p.add(side, side.mirrored())


def flap(t, beats, height, sweep=0.0):
    a = TAU * beats * t
    up, tip = height * math.sin(a), height * .7 * math.sin(a - .9)
    return dict(LeftWing=(0, -up, sweep), RightWing=(0, up, -sweep), LeftWingTip=(0, -tip, 0), RightWingTip=(0, tip, 0), LeftHindWing=(0, -height * .8 * math.sin(a - .5), sweep * .6), RightHindWing=(0, height * .8 * math.sin(a - .5), -sweep * .6))


def moth_clips():
    drift = lambda t: (.03 * math.sin(TAU * t), .02 * math.cos(TAU * t), .05 * math.sin(2 * TAU * t))

    def hover(t):
        return {**flap(t, 6, 40), 'BodyAt': tuple(a + b for a, b in zip(drift(t), (0, 0, -.02 * math.sin(6 * TAU * t)))), 'Body': (-16, 4 * math.sin(TAU * t), 0), 'Abdomen': (12 + 6 * math.sin(2 * TAU * t), 0, 0), 'Head': (10, 0, 12 * math.cos(TAU * t)), 'LeftFeeler': (8 * math.sin(3 * TAU * t), 0, 0), 'RightFeeler': (8 * math.sin(3 * TAU * t + 1), 0, 0)}

    def fly(t):
        return {**flap(t, 3, 48, -8), 'BodyAt': (0, 0, .035 * math.sin(3 * TAU * t + 2)), 'Body': (12, 0, 0), 'Abdomen': (-6 + 5 * math.sin(3 * TAU * t), 0, 0), 'Head': (-8, 0, 0), 'LeftFeeler': (-20, 0, 0), 'RightFeeler': (-20, 0, 0)}

    def attack(t):                                     # rears up and throws dust from its wings
        k = curve([(0, (0, 0, 0)), (.36, (-52, .12, .16)), (.5, (-50, .12, .17)), (.6, (18, -.14, .02)), (1, (0, 0, 0))])(t)
        beat = curve([(0, (0,)), (.36, (56,)), (.5, (60,)), (.6, (-44,)), (.74, (10,)), (1, (0,))])(t)[0]
        p = hover(t)
        p.update(Body=(-16 + k[0], 0, 0), BodyAt=(0, k[1], k[2]), LeftWing=(0, -beat, 0), RightWing=(0, beat, 0), LeftWingTip=(0, -beat * .4, 0), RightWingTip=(0, beat * .4, 0), LeftHindWing=(0, -beat * .7, 0), RightHindWing=(0, beat * .7, 0), Abdomen=(10 - k[0] * .7, 0, 0))
        return p

    def hurt(t):
        k = math.sin(math.pi * t) ** .7
        return {**flap(t, 3, 60), 'BodyAt': (0, .16 * k, .06 * k), 'Body': (-16 - 30 * k, 26 * k, 0), 'Abdomen': (30 * k, 0, 0)}
    fall = [(0, hover(0)), (.16, dict(BodyAt=(0, .05, .1), Body=(-40, 30, 0), LeftWing=(0, -60, 0), RightWing=(0, 60, 0))), (.58, dict(BodyAt=(0, .1, -FLY + .12), Body=(16, 60, 60), LeftWing=(0, -70, 0), RightWing=(0, 74, 0), LeftHindWing=(0, -50, 0), RightHindWing=(0, 50, 0))),
            (.68, dict(BodyAt=(0, .1, -FLY + .1), Body=(0, 8, 80), LeftWing=(0, -10, 0), RightWing=(0, 6, 0), Abdomen=(12, 0, 0))), (1, dict(BodyAt=(0, .1, -FLY + .085), Body=(0, 4, 84), LeftWing=(0, 6, -14), RightWing=(0, -4, 10), LeftHindWing=(0, 3, 0), RightHindWing=(0, -3, 0), Abdomen=(6, 0, 0), Head=(14, 0, 0)))]
    return dict(Idle=living(MOTH, 1.8, hover), Move=living(MOTH, .9, fly), Attack=living(MOTH, .9, attack), Hurt=living(MOTH, .4, hurt), Dead=keyed(MOTH, 1.1, fall))


# ---------------------------------------------------------------- lamp beetle
FEET = [(s, i) for s in ('Left', 'Right') for i in range(3)]
BEETLE = Rig([Bone('Root', None, (0, 0, 0)), Bone('Body', 'Root', (0, 0, .17)), Bone('Head', 'Body', (0, -.19, .18)), Bone('LeftShell', 'Body', (.02, -.1, .3)), Bone('RightShell', 'Body', (-.02, -.1, .3)), Bone('LeftWing', 'Body', (.03, -.07, .27)), Bone('RightWing', 'Body', (-.03, -.07, .27))] + [
    Bone(f'{s}Leg{i + 1}', 'Body', ((1 if s == 'Left' else -1) * .12, -.12 + .12 * i, .13)) for s, i in FEET])


def beetle():
    shell, shine, dark, lamp = rgb('#2f5661'), rgb('#4f8a8f'), rgb('#2c2a33'), glow('#ffcf6a')
    p, body = Part(), {'Body': 1}
    b = lambda y, z, a, h, c, w=body: dict(c=(0, y, z), u=X * a, v=Z * h, col=c, w=w)
    belly = lambda j: lamp if j in (4, 5, 6, 7) else dark
    p.loft([b(.28, .15, .05, .03, lamp), b(.24, .15, .12, .07, belly), b(.1, .165, .18, .115, belly), b(-.08, .165, .165, .11, dark), b(-.16, .17, .12, .09, dark)], 10)
    p.loft([b(-.13, .19, .14, .11, shell), b(-.2, .2, .12, .1, shine), b(-.24, .19, .08, .06, shell)], 9)
    h = {'Head': 1}
    p.loft([b(-.2, .17, .075, .06, dark, h), b(-.27, .165, .07, .055, dark, h), b(-.31, .155, .035, .03, dark, h)], 8)
    side = Part()
    side.blob((.052, -.285, .185), .028, glow('#ffe0a0', .7), glow('#fff2cc', .8), 1, 0, 1, h, steps=1)
    side.tube([((.025, -.3, .2), .007), ((.06, -.38, .28), .006), ((.1, -.41, .3), .005)], dark, 4, h)
    side.blob((.105, -.413, .305), .018, lamp, lamp, 1, 0, 2, h, steps=1)
    side.tube([((.03, -.31, .14), .014), ((.05, -.36, .12), .01), ((.02, -.38, .115), .003)], dark, 4, h)
    w = {'LeftShell': 1}
    rows = []
    for y, top, half in ((-.13, .285, .13), (-.05, .33, .175), (.08, .34, .195), (.2, .3, .165), (.31, .2, .1)):
        rows.append([side.vert((x, y, z), w) for x, z in ((.004, top), (half * .55, top - .03), (half * .93, top - .1), (half, top - .165))])
    for i in range(4):
        for k in range(3):
            side.face([rows[i][k], rows[i + 1][k], rows[i + 1][k + 1], rows[i][k + 1]], (shine, shell, shell)[k] if i % 2 else (shell, shell, lit(shell, .8))[k], (0, .05, .1))
            side.face([rows[i][k], rows[i + 1][k], rows[i + 1][k + 1], rows[i][k + 1]], lit(shell, .5), (0, .05, .1))
            side.faces[-1].reverse()
    for x, y, r in ((.085, 0, .03), (.1, .13, .024)):
        z = side.bvh().ray_cast(Vector((x, y, 1)), -Z)[0]
        if z:
            side.blob(z, (r, r, .01), rgb('#e3b65a'), rgb('#f0cc78'), 1, 0, 1, w, steps=1)
    wing, skin = {'LeftWing': 1}, glow('#ffe9b8', .35)  # folded under the shell
    q = [side.vert(v, wing) for v in ((.025, -.07, .275), (.09, -.02, .255), (.14, .11, .215), (.12, .24, .17), (.06, .31, .15), (.012, .2, .24))]
    side.face(q, skin), side.face(q[::-1], skin)
    for i in range(3):
        y = -.12 + .12 * i
        lw = {f'LeftLeg{i + 1}': 1}
        side.tube([((.1, y, .13), .02), ((.22, y + (i - 1) * .05, .19), .016), ((.29, y + (i - 1) * .09, .06), .012), ((.31, y + (i - 1) * .1 - .015, .0), .008)], dark, 4, lw)
    return p.add(side, side.mirrored())


def beetle_clips():
    def legs(t, swing, lift):
        out = {}
        for s, i in FEET:                              # three legs carry while three step
            a = TAU * (t + (.5 if (s == 'Left') == (i % 2 == 0) else 0))
            f = 1 if s == 'Left' else -1
            out[f'{s}Leg{i + 1}'] = (0, -f * lift * max(0, math.sin(a)), f * -swing * math.cos(a))
        return out

    def idle(t):
        s = math.sin(TAU * t)
        buzz = max(0, math.sin(TAU * t - 1.2)) ** 6
        return {**legs(0, 0, 0), 'BodyAt': (0, 0, .008 * s), 'Head': (4 * s, 0, 14 * math.cos(TAU * t)), 'LeftShell': (10 * buzz, -18 * buzz, 8 * buzz), 'RightShell': (10 * buzz, 18 * buzz, -8 * buzz)}

    def run(t):
        return {**legs(t, 24, 26), 'BodyAt': (0, 0, .01 * math.cos(2 * TAU * t)), 'Body': (0, 3 * math.sin(TAU * t), 3 * math.cos(TAU * t)), 'Head': (0, 0, -4 * math.cos(TAU * t))}
    def fly(t):
        up = 52 * math.sin(3 * TAU * t)
        return {**{f'{s}Leg{i + 1}': (0, (24 if s == 'Left' else -24), (-20 + 14 * i) * (1 if s == 'Left' else -1)) for s, i in FEET}, 'BodyAt': (0, 0, .42 + .035 * math.sin(TAU * t)), 'Body': (-14, 5 * math.cos(TAU * t), 0), 'Head': (12, 0, 0),
                'LeftShell': (34, -26, -58), 'RightShell': (34, 26, 58), 'LeftWing': (14 + up, 0, -74), 'RightWing': (14 + up, 0, 74)}
    rear = dict(BodyAt=(0, .05, .07), Body=(-30, 0, 0), Head=(-10, 0, 0), LeftShell=(20, -34, 16), RightShell=(20, 34, -16), LeftLeg1=(0, -40, 0), RightLeg1=(0, 40, 0))
    ram = dict(BodyAt=(0, -.16, .01), Body=(10, 0, 0), Head=(16, 0, 0), LeftShell=(4, -6, 0), RightShell=(4, 6, 0))
    flip = dict(BodyAt=(0, 0, .2), Body=(0, 100, 0), LeftShell=(10, -20, 0), RightShell=(10, 20, 0))
    back = dict(BodyAt=(0, 0, .165), Body=(0, 180, 0), LeftShell=(0, -6, 0), RightShell=(0, 6, 0), **{f'{s}Leg{i + 1}': (0, (-1 if s == 'Left' else 1) * 34, 0) for s, i in FEET})
    return dict(Idle=living(BEETLE, 2.4, idle), Walk=living(BEETLE, .36, run), Move=living(BEETLE, .36, fly), Attack=keyed(BEETLE, .7, [(0, {}), (.34, rear), (.42, rear), (.54, ram), (.66, ram), (1, {})]),
                Hurt=keyed(BEETLE, .35, [(0, {}), (.3, dict(BodyAt=(0, .06, .04), Body=(-14, 16, 8), LeftShell=(10, -20, 0))), (1, {})]), Dead=keyed(BEETLE, .9, [(0, {}), (.3, flip), (.52, back), (.6, {**back, 'BodyAt': (0, 0, .185)}), (.7, back), (1, back)]))


# ---------------------------------------------------------------- snuffers
SNUFFER = Rig([Bone('Root', None, (0, 0, 0)), Bone('Hips', 'Root', (0, 0, 1.05)), Bone('Skirt', 'Hips', (0, .02, .7)), Bone('Chest', 'Hips', (0, 0, 1.4)), Bone('Head', 'Chest', (0, -.06, 1.78))] + [
    Bone(*b) for s, f in (('Left', 1), ('Right', -1)) for b in ((s + 'UpperArm', 'Chest', (f * .2, 0, 1.66)), (s + 'LowerArm', s + 'UpperArm', (f * .42, -.02, 1.4)), (s + 'Hand', s + 'LowerArm', (f * .56, -.12, 1.12)))])
ELITES = dict(Snuffer=('#33303a', '#524c5a', '#8fb3bf', 0), SnufferElite1=('#3a2c38', '#6a3f52', '#ff9aa0', 1), SnufferElite2=('#2a3a3c', '#44696a', '#8ff0d0', 2), SnufferElite3=('#3a3426', '#7a6538', '#ffd070', 3),
              SnufferElite4=('#2c2f48', '#4f5690', '#a8b4ff', 4), SnufferElite5=('#241f24', '#57262a', '#ff6a4a', 5))


def snuffer(name):
    cloth, edge, eye, rank = ELITES[name]
    c, e, shine, dark = rgb(cloth), rgb(edge), glow(eye), rgb('#0f0d12')
    p = Part()

    def w(q):
        if q.z > 1.3:
            return {'Chest': 1}
        if q.z > .95:
            t = (q.z - .95) / .35
            return {'Chest': t, 'Hips': 1 - t}
        t = min(1, (.95 - q.z) / .4)
        return {'Skirt': t, 'Hips': 1 - t}
    rag = lambda k: lambda a: (.05 * k * math.cos(a) * math.sin(4 * a), .05 * k * math.sin(a) * math.sin(4 * a), k * .13 * math.sin(5 * a + rank) + k * .06 * math.sin(9 * a))
    r = lambda y, z, a, b, col, **m: ring((0, y, z), a, b, col, w, **m)
    p.loft([r(.14, .2, .27, .25, lit(c, .7), off=rag(1)), r(.08, .5, .28, .25, c, off=rag(.35)), r(.03, .85, .215, .185, c), r(0, 1.12, .165, .135, lit(c, 1.15)), r(0, 1.4, .19, .14, c), r(0, 1.6, .215, .14, lit(c, 1.15)), r(0, 1.72, .13, .11, c), r(-.02, 1.78, .08, .08, c)], 12, (False, False))
    p.loft([r(.14, .2, .26, .24, dark, off=rag(1)), r(.08, .5, .26, .23, dark), r(.03, .85, .19, .16, dark)], 12, (False, False), inward=True)
    p.loft([r(0, 1.1, .18, .15, e), r(0, 1.16, .18, .15, e)], 12, (False, False))
    for x, low in ((-.05, .55), (.06, .66)):
        p.loft([dict(c=(x, -.15, 1.12), u=X * .035, v=Y * .012, col=e, w=w), dict(c=(x * 1.2, -.2, .85), u=X * .04, v=Y * .01, col=e, w=w), dict(c=(x * 1.4, -.25, low), u=X * .03, v=Y * .006, col=lit(e, .8), w=w)], 5)
    h = {'Head': 1}
    gape = lambda k, y: lambda a: (0, y * max(0, -math.sin(a)) ** 2, k * max(0, -math.sin(a)) ** 2)
    hr = lambda y, z, a, b, col, **m: ring((0, y, z), a, b, col, h, **m)
    p.loft([hr(-.03, 1.69, .13, .13, c, off=gape(-.01, .05)), hr(-.03, 1.74, .15, .16, e, off=gape(0, .12)), hr(-.035, 1.83, .16, .18, lit(c, 1.2), off=gape(.18, .0)), hr(-.04, 1.93, .155, .18, c, off=gape(.1, -.02)), hr(-.03, 2.03, .125, .155, lit(c, 1.2), off=gape(.04, -.03)),
            hr(.05, 2.15, .055, .085, c), hr(.17, 2.19, .008, .015, c)], 12, (False, True))
    p.loft([hr(-.05, 1.72, .12, .12, dark), hr(-.055, 1.86, .13, .135, dark), hr(-.05, 2.0, .09, .11, dark)], 10)
    for s in (-1, 1):
        p.loft([dict(c=(s * .052, -.17, 1.865), u=Vector((1, 0, s * .3)) * .036, v=Z * .02, col=shine, w=h), dict(c=(s * .05, -.2, 1.865), u=Vector((1, 0, s * .3)) * .026, v=Z * .013, col=shine, w=h)], 6, (False, True))
    side = Part()
    a_, b_, d_ = (SNUFFER['Left' + n].head for n in ('UpperArm', 'LowerArm', 'Hand'))
    side.tube([(a_ - X * .07, .07), (a_, .08), (b_, .075), (b_.lerp(d_, .6), .1), (d_ - Vector((-.01, .01, .0)), .125, e), (d_ + Vector((.015, -.012, -.035)), .13, e)], c, 8, lambda q: {'LeftUpperArm': 1} if q.z > 1.43 else {'LeftLowerArm': 1}, (True, False))
    hand = {'LeftHand': 1}
    bone = rgb('#a8a2a0')
    side.loft([dict(c=d_ + Vector((0, .01, .03)), u=X * .025, v=Y * .03, col=bone, w=hand), dict(c=d_ + Vector((.02, -.03, -.06)), u=X * .025, v=Y * .04, col=bone, w=hand)], 6)
    for i in range(4):
        y = .02 - .03 * i
        side.tube([(d_ + Vector((.02, y - .02, -.05)), .012), (d_ + Vector((.035, y - .05, -.13)), .01), (d_ + Vector((.015, y - .08, -.19)), .003)], bone, 4, hand)
    p.add(side, side.mirrored())
    # the long snuffer in the right hand, its cone hanging ahead
    g = SNUFFER['RightHand'].head + Vector((-.02, -.06, -.08))
    rh = {'RightHand': 1}
    p.tube([(g + Vector((0, .25, -.95)), .018), (g, .018), (g + Vector((0, -.22, .85)), .017), (g + Vector((0, -.36, 1.12)), .016), (g + Vector((0, -.52, 1.16)), .013), (g + Vector((0, -.6, 1.06)), .01)], BRASS_DARK if rank else IRON, 6, rh)
    q = g + Vector((0, -.6, 1.06))
    cone = lambda z, a, col: dict(c=q + Z * z, u=X * a, v=Y * a, col=col, w=rh)
    p.loft([cone(.0, .015, BRASS), cone(-.05, .04, BRASS), cone(-.2, .1, BRASS), cone(-.26, .125, BRASS_DARK), cone(-.25, .1, dark), cone(-.1, .02, dark)], 8)
    if rank:                                           # the great ones wear what they have put out
        for i in range(5 + rank):
            t = TAU * i / (5 + rank)
            x, y = math.cos(t) * .13, math.sin(t) * .15 - .04
            if math.sin(t) > -.9:
                p.tube([((x, y, 1.98), .016), ((x * 1.12, y * 1.12, 2.1 + .03 * (i % 2)), .013)], WAX, 5, h), p.tube([((x * 1.12, y * 1.12, 2.1 + .03 * (i % 2)), .008), ((x * 1.14, y * 1.14, 2.14 + .03 * (i % 2)), .003)], shine, 4, h)
        for s in (-1, 1):
            t = {('Left' if s > 0 else 'Right') + 'UpperArm': .5, 'Chest': .5}
            p.loft([ring((s * .23, 0, 1.66), .11, .1, BRASS_DARK, t), ring((s * .22, 0, 1.74), .07, .07, BRASS, t), ring((s * .24, 0, 1.84), .01, .01, shine, t)], 6)
    return p


def snuffer_clips():
    R = SNUFFER

    def float_(t, lean=0.0, pace=1.0):
        s, c = math.sin(TAU * t), math.cos(TAU * t)
        return dict(HipsAt=(.02 * c, 0, .06 + .04 * s), Hips=(lean, 0, 3 * c), Skirt=(lean * .5 - 5 * math.sin(TAU * t - .9), 3 * math.cos(TAU * t - .9), 0), Chest=(4 + 2 * s, 0, -3 * c), Head=(-2 - lean * .7 - 2 * s, 0, 6 * c),
                    LeftUpperArm=(3 * s, -6, 0), RightUpperArm=(-3 * s, 4, 0), LeftLowerArm=(-14 + 4 * s, 0, 0), RightLowerArm=(-8, 0, 0), LeftHand=(8 * s, 0, 0))
    rest = float_(0)
    aim = {**rest, 'Hips': (-4, 0, 0), 'Chest': (-4, 0, 14), 'Head': (0, 0, -12), 'RightUpperArm': (-50, 0, 10), 'RightLowerArm': (-30, 0, 0), 'RightHand': (16, 0, 0), 'LeftUpperArm': (10, -22, 0), 'LeftLowerArm': (-40, 0, 0)}
    cast = {**rest, 'HipsAt': (0, -.12, .04), 'Hips': (10, 0, 0), 'Chest': (14, 0, -14), 'Head': (-14, 0, 12), 'RightUpperArm': (-72, 0, -8), 'RightLowerArm': (-6, 0, 0), 'RightHand': (58, 0, 0), 'LeftUpperArm': (24, -30, 0), 'Skirt': (14, 0, 0)}
    hit = {**rest, 'HipsAt': (0, .14, .1), 'Hips': (-14, 6, 8), 'Chest': (18, 0, 8), 'Head': (20, 10, 0), 'LeftUpperArm': (-20, -30, 0), 'RightUpperArm': (-10, 24, 0), 'Skirt': (-20, 0, 0)}
    rise = {**rest, 'HipsAt': (0, 0, .3), 'Hips': (-10, 0, 0), 'Chest': (-20, 0, 0), 'Head': (-34, 0, 0), 'LeftUpperArm': (0, -62, 0), 'RightUpperArm': (0, 62, 0), 'Skirt': (16, 0, 0)}
    sink = {**rest, 'HipsAt': (0, .1, -.42), 'Hips': (46, 0, 8), 'Chest': (14, 0, 6), 'Head': (24, 0, 0), 'Skirt': (-10, 0, 0), 'LeftUpperArm': (-30, -16, 0), 'RightUpperArm': (-30, 10, 0)}
    heap = {**sink, 'HipsAt': (0, .35, -.84), 'Hips': (87, 0, 16), 'Chest': (0, 0, 8), 'Head': (-6, 0, 24), 'Skirt': (2, 0, 0), 'LeftUpperArm': (-8, -40, 0), 'RightUpperArm': (26, 24, 0), 'LeftLowerArm': (0, 0, 0), 'RightLowerArm': (4, 0, 0), 'RightHand': (-24, 0, -92)}
    return dict(Idle=living(R, 3.0, float_), Move=living(R, 1.4, lambda t: float_(t, 16)), Attack=keyed(R, 1.2, [(0, rest), (.34, aim), (.46, aim), (.56, cast), (.7, cast), (1, rest)]),
                Hurt=keyed(R, .45, [(0, rest), (.3, hit), (1, rest)]), Dead=keyed(R, 1.7, [(0, rest), (.26, rise), (.34, rise), (.66, sink), (.84, heap), (1, heap)]))


# ---------------------------------------------------------------- the castle's heart and its gate
EVERWICK = Rig([Bone('Root', None, (0, 0, 0)), Bone('Heart', 'Root', (0, 0, 1.9)), Bone('Wick', 'Heart', (0, 0, 3.0)), Bone('Flame', 'Wick', (0, 0, 3.5))] + [Bone(f'Arm{i + 1}', 'Root', (math.cos(TAU * i / 5) * 1.0, math.sin(TAU * i / 5) * 1.0, .6)) for i in range(5)])


def everwick():
    """A heart of black wax in a cage of iron, with the first flame still on it."""
    p, rnd = Part(), random.Random(2)
    black, red, run = rgb('#33282e'), rgb('#7a2f33'), rgb('#9c4038')
    root, heart = {'Root': 1}, {'Heart': 1}
    for r, z, c in ((1.9, .25, STONE), (1.5, .55, STONE_LIGHT)):
        p.loft([ring((0, 0, z - .5), r, r, c, root), ring((0, 0, z), r, r, c, root), ring((0, 0, z + .01), r * .7, r * .7, lit(c, 1.1), root)], 10)
    wave = lambda k: lambda a: (k * math.cos(a) * math.sin(3 * a + k * 9), k * math.sin(a) * math.sin(3 * a + k * 9), 0)
    h = lambda z, a, c, k=.05: ring((0, 0, z), a, a * .9, c, heart, off=wave(k))
    vein = lambda base, at: lambda j: glow('#ff7a3a', .9) if j in ((1, 5, 8), (2, 5, 9))[at] else base
    p.loft([h(.85, .1, black), h(1.1, .45, vein(red, 0)), h(1.5, .78, vein(black, 0)), h(1.95, .92, vein(red, 1)), h(2.4, .84, vein(black, 1)), h(2.75, .55, run), h(2.95, .36, run), h(2.93, .2, glow('#ffb04a'))], 12)
    for i in range(9):
        t = TAU * (i + rnd.uniform(-.2, .2)) / 9
        d = Vector((math.cos(t), math.sin(t) * .9, 0))
        low = rnd.uniform(1.2, 1.9)
        p.tube([(d * .36 + Z * 2.93, .08), (d * .8 + Z * 2.5, .075), (d * .98 + Z * 2.0, .08), (d * (.9 if low < 1.6 else .97) + Z * low, .04)], run, 5, heart)
    p.tube([((0, 0, 2.8), .09), ((.02, 0, 3.2), .075), ((.08, .02, 3.45), .05)], rgb('#1c171b'), 6, {'Wick': 1})
    p.add(flame(Part(), .05, 0, 3.2, 3.4).bound('Flame'))
    for i in range(5):
        t = TAU * i / 5
        d, w = Vector((math.cos(t), math.sin(t), 0)), {f'Arm{i + 1}': 1}
        p.tube([(d * 1.15 + Z * .4, .12), (d * 1.45 + Z * 1.3, .1), (d * 1.35 + Z * 2.4, .085), (d * .85 + Z * 3.05, .06), (d * .5 + Z * 3.1, .015)], IRON, 6, w)
        for z, k in ((1.3, 1.5), (2.2, 1.42)):
            p.tube([(d * k + Z * z, .05), (d * (k + .28) + Z * (z + .18), .004)], IRON, 4, w)
    return p


def everwick_clips():
    R = EVERWICK

    def beat(t, k=1.0):
        a = max(0, math.sin(TAU * 2 * t)) ** 3 + .6 * max(0, math.sin(TAU * 2 * t - 1.3)) ** 3
        out = dict(HeartAt=(0, 0, .06 * a * k), Heart=(2 * k * a, 0, 3 * math.sin(TAU * t)), Wick=(3 * math.sin(TAU * t), 4 * math.cos(TAU * t), 0), Flame=(9 * math.sin(TAU * 3 * t), 9 * math.cos(TAU * 2 * t), 40 * math.sin(TAU * t)))
        for i in range(5):
            t_ = TAU * i / 5
            out[f'Arm{i + 1}'] = (math.sin(t_) * 2.5 * a * k, -math.cos(t_) * 2.5 * a * k, 0)
        return out

    def arms(angle):                                   # outwards when positive
        return {f'Arm{i + 1}': (-math.sin(TAU * i / 5) * angle, math.cos(TAU * i / 5) * angle, 0) for i in range(5)}
    flare = [(0, beat(0)), (.35, {**arms(-7), 'HeartAt': (0, 0, -.16)}), (.52, {**arms(24), 'HeartAt': (0, 0, .34), 'Flame': (0, 0, 120), 'FlameAt': (0, 0, .35)}), (.7, {**arms(20), 'HeartAt': (0, 0, .26), 'Flame': (0, 0, 200), 'FlameAt': (0, 0, .2)}), (1, beat(0))]
    hurt = [(0, beat(0)), (.3, {**arms(6), 'HeartAt': (.08, .1, -.05), 'Heart': (-8, 8, 10), 'Flame': (-40, 20, 0)}), (.6, {**arms(-3), 'HeartAt': (-.05, -.04, 0), 'Heart': (5, -5, -5)}), (1, beat(0))]
    dead = [(0, beat(0)), (.2, {**arms(10), 'HeartAt': (0, 0, .2), 'FlameAt': (0, 0, .3)}), (.5, {**arms(34), 'HeartAt': (0, 0, -.5), 'Heart': (10, 14, 20), 'FlameAt': (0, 0, -.6), 'Wick': (20, 20, 0)}),
            (.75, {**arms(64), 'HeartAt': (.1, 0, -1.0), 'Heart': (18, 34, 30), 'FlameAt': (0, 0, -1.4), 'Wick': (30, 30, 0)}), (1, {**arms(66), 'HeartAt': (.1, 0, -1.05), 'Heart': (18, 36, 30), 'FlameAt': (0, 0, -1.6), 'Wick': (34, 34, 0)})]
    return dict(Idle=living(R, 2.4, beat), Attack=keyed(R, 1.6, flare), Hurt=keyed(R, .5, hurt), Dead=keyed(R, 3.0, dead))


GATE = Rig([Bone('Root', None, (0, 0, 0)), Bone('LeftLeaf', 'Root', (2, 0, 0)), Bone('RightLeaf', 'Root', (-2, 0, 0)), Bone('Bar', 'Root', (0, -.3, 1.6))])


def gate():
    """Fills the keep's gateway: 4 wide, 4.5 high."""
    p = Part()
    for s, bone in ((1, 'LeftLeaf'), (-1, 'RightLeaf')):
        w = {bone: 1}
        for i in range(5):
            a, b = 2 * i / 5, 2 * (i + 1) / 5
            top = lambda x: 2.7 + math.sqrt(max(0, 1 - (min(1.98, x) / 2) ** 2)) * 1.78
            q = [p.vert((s * x, y, z), w) for y in (-.09, .09) for x, z in ((a + .01, .04), (b - .01, .04), (b - .01, top(b)), (a + .01, top(a)))]
            c = lit(PLANK, (.9, 1, .95, 1.08, .98)[i])
            for f in ((0, 1, 2, 3), (4, 5, 6, 7), (0, 1, 5, 4), (1, 2, 6, 5), (2, 3, 7, 6), (3, 0, 4, 7)):
                p.face([q[k] for k in f], c, (s * (a + b) / 2, 0, 1.7))
        for z in (.5, 1.6, 2.7):
            p.beam((s * .06, -.12, z), (s * 1.95, -.12, z), .07, .2, IRON, weights=w), p.beam((s * .06, .12, z), (s * 1.95, .12, z), .07, .2, IRON, weights=w)
            for i in range(5):
                p.tube([((s * (.2 + i * .4), -.15, z), .05), ((s * (.2 + i * .4), -.24, z), .008)], lit(IRON, 1.4), 5, w)
        p.tube([((s * .3, -.16, 1.25), .025), ((s * .38, -.2, 1.12), .025), ((s * .3, -.2, 1.0), .025), ((s * .22, -.2, 1.12), .025), ((s * .3, -.16, 1.25), .025)], BRASS_DARK, 5, w, (False, False))
    p.beam((-1.5, .24, 1.6), (1.5, .24, 1.6), .2, .26, OAK_DARK, weights={'Bar': 1})
    return p


def gate_clips():
    shut = {}
    shake = lambda k: dict(LeftLeaf=(0, 0, -k), RightLeaf=(0, 0, k), BarAt=(0, .02 * k, 0))
    broken = dict(LeftLeaf=(78, 0, -16), RightLeaf=(84, 0, 10), LeftLeafAt=(0, 0, .1), RightLeafAt=(0, -.1, .1), Bar=(10, 20, 30), BarAt=(0, -1.2, -1.45))
    return dict(Idle=living(GATE, 1.0, lambda t: dict(Bar=(0, 0, 0))), Hurt=keyed(GATE, .4, [(0, shut), (.2, shake(3.5)), (.45, shake(-1)), (.7, shake(1)), (1, shut)]),
                Dead=keyed(GATE, 1.4, [(0, shut), (.15, shake(7)), (.3, dict(LeftLeaf=(4, 0, 0), RightLeaf=(6, 0, 0), BarAt=(0, -.2, .2), Bar=(0, 20, 10))), (.72, broken), (.8, {**broken, 'LeftLeaf': (73, 0, -16), 'RightLeaf': (80, 0, 10)}), (.9, broken), (1, broken)]))
