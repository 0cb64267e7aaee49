"""Bodies, faces and hair. A look is a dict of colours and proportions; see LOOKS."""
import math

from mathutils import Vector

from people.skeleton import DIR, OUTER, SHOULDER, on_arm
from shape import Part, X, Y, Z, blend, lit, mix, rgb, ring

HEAD = {'Head': 1}
WHITE, PUPIL = rgb('#fbf6ee'), rgb('#241d26')

LOOKS = dict(
    # jaw: how broad the lower face is; tall: how long the head is; nose: its size; eyes: how open they are
    Hillfolk=dict(skin='#e9b08a', blush='#d98468', iris='#4c6a78', hair='#7a4426', jaw=1.06, tall=.985, nose=1.2, eyes=1.0, brow=1.2, trousers='#54473f'),
    Reedfolk=dict(skin='#c99a72', blush='#b87a58', iris='#6b7a34', hair='#2f3a3a', jaw=.93, tall=1.03, nose=.85, eyes=.9, brow=.8, trousers='#4d5546'),
)


def look(base, **changes):
    return {**LOOKS[base], **changes}


# ---------------------------------------------------------------- how the skin follows the bones
def torso_w(p):
    for low, high, a, b in ((.93, 1.02, 'Hips', 'Spine'), (1.04, 1.13, 'Spine', 'Chest'), (1.16, 1.26, 'Chest', 'UpperChest')):
        if p.z < high:
            return blend(a, b, (p.z - low) / (high - low))
    side = abs(p.x) - .11
    if side > 0 and p.z > 1.22:
        return blend('UpperChest', ('Left' if p.x > 0 else 'Right') + 'Shoulder', side / .05 * .6)
    return {'UpperChest': 1}


def skirt_w(p):
    t = max(0, min(1, (.95 - p.z) / .16)) * .9
    left = max(0, min(1, .5 + p.x / .16))
    return {'Hips': 1 - t, 'LeftUpperLeg': t * left, 'RightUpperLeg': t * (1 - left)}


def arm_w(p):
    t = (p - SHOULDER).dot(DIR)
    if t < .07:
        return blend('LeftShoulder', 'LeftUpperArm', (t + .03) / .08)
    if t < .35:
        return blend('LeftUpperArm', 'LeftLowerArm', (t - .2) / .07)
    return blend('LeftLowerArm', 'LeftHand', (t - .425) / .035)


def leg_w(p):
    if p.z > .74:
        return blend('LeftUpperLeg', 'Hips', (p.z - .78) / .12)
    if p.z > .2:
        return blend('LeftLowerLeg', 'LeftUpperLeg', (p.z - .44) / .08)
    return blend('LeftFoot', 'LeftLowerLeg', (p.z - .09) / .05)


def foot_w(p):
    return blend('LeftFoot', 'LeftToes', (-p.y - .08) / .04)


def arm(t, r, colour, squash=1.0, out=0.0, forward=0.0, w=arm_w, **more):
    """A ring around the left arm, t metres from the shoulder."""
    return dict(c=on_arm(t, out, forward), u=Y * r, v=OUTER * r * squash, col=colour, w=w, **more)


# ---------------------------------------------------------------- parts
def hand(skin, glove=None):
    """The left hand with its wrist."""
    part, palm = Part(), glove or skin
    w = {'LeftHand': 1}
    part.loft([arm(.255, .039, skin), arm(.33, .038, palm), arm(.4, .034, palm), arm(.44, .031, palm, .8), arm(.47, .041, palm, .62, w=w),
               arm(.535, .043, palm, .5, w=w), arm(.55, .035, palm, .4, w=w)], 8, (False, True))
    for i, length in enumerate((.06, .068, .064, .05)):
        f = .033 - i * .022
        part.loft([arm(.528, .0132, palm, 1.1, 0, f, w={'LeftFingers': .5, 'LeftHand': .5}), arm(.528 + length * .55, .0125, skin, 1, -.008, f, w={'LeftFingers': 1}),
                   arm(.528 + length, .0095, skin, 1, -.024, f, w={'LeftFingers': 1})], 5, (False, True))
    part.loft([arm(.468, .017, palm, 1, -.004, .026, w=w), arm(.5, .0145, skin, 1, -.012, .052, w={'LeftThumb': 1}),
               arm(.534, .01, skin, 1, -.024, .06, w={'LeftThumb': 1})], 5, (False, True))
    return part


def trouser(colour):
    """The left leg down to the ankle."""
    part, dark = Part(), lit(colour, .86)
    part.loft([ring((.074, 0, .93), .07, .082, colour, leg_w), ring((.088, 0, .82), .08, .088, colour, leg_w),
               ring((.099, -.002, .66), .077, .083, colour, leg_w), ring((.1, -.008, .53), .062, .067, dark, leg_w),
               ring((.1, -.01, .48), .061, .067, dark, leg_w), ring((.1, -.004, .43), .058, .062, colour, leg_w),
               ring((.1, .006, .3), .058, .066, colour, leg_w), ring((.1, .012, .16), .046, .052, colour, leg_w),
               ring((.1, .012, .1), .044, .05, colour, leg_w)], 8, (True, False))
    return part


class Face:
    """A head with features laid onto its surface."""

    def __init__(self, like):
        self.like = like
        self.skin = rgb(like['skin'])
        self.dark = mix(self.skin, rgb(like['blush']), .45)
        jaw, tall = like['jaw'], like['tall']
        self.z = lambda z: 1.43 + (z - 1.43) * tall
        skull = self.skull = Part()
        r = lambda y, z, a, b, k=1.0, **m: ring((0, y, self.z(z)), a * k, b, self.skin, HEAD, **m)
        skull.loft([r(-.052, 1.412, .034, .03, jaw), r(-.037, 1.428, .07, .066, jaw), r(-.019, 1.46, .098, .097, (jaw + 1) / 2 * jaw ** .5, p=2.25),
                    r(-.008, 1.505, .115, .115, jaw ** .5, p=2.25), r(-.002, 1.56, .122, .125, p=2.2), r(.002, 1.62, .124, .129, p=2.15),
                    r(.004, 1.675, .113, .12), r(.006, 1.72, .08, .086)], 14)
        self.tree = skull.bvh()

    def on(self, x, z, lift):
        hit = self.tree.ray_cast(Vector((x, -1, self.z(z))), Y)[0]
        return hit - Y * lift

    def decal(self, points, colour, lift, bulge=0.0):
        s = self.skull
        cx, cz = (sum(p[i] for p in points) / len(points) for i in (0, 1))
        mid = s.vert(self.on(cx, cz, lift + bulge), HEAD)
        ids = [s.vert(self.on(x, z, lift), HEAD) for x, z in points]
        for i in range(len(ids)):
            s.face([mid, ids[i], ids[(i + 1) % len(ids)]], colour, (0, 0, 1.56))

    def build(self, mood=0.0, old=False):
        """mood: -1 stern to 1 merry."""
        like, s = self.like, self.skull
        hair, blush = rgb(like['hair']), rgb(like['blush'])
        if old:
            hair = mix(hair, rgb('#cfc8bd'), .7)
        open_, nose, brow = like['eyes'], like['nose'], like['brow']
        oval = lambda cx, cz, a, b, n=8: [(cx + a * math.cos(t), cz + b * math.sin(t)) for t in (2 * math.pi * (i + .5) / n for i in range(n))]
        for f in (-1, 1):
            x = f * .05
            self.decal(oval(x * 1.24, 1.513, .02, .011, 6), mix(self.skin, blush, .55), .0012)
            self.decal(oval(x, 1.55, .021, .03 * open_), WHITE, .0022, .002)
            self.decal(oval(x - f * .002, 1.548, .0158, .0262 * open_), rgb(like['iris']), .0042, .0015)
            self.decal(oval(x - f * .002, 1.549, .0105, .0185 * open_), PUPIL, .0062, .001)
            self.decal(oval(x + .004, 1.56, .0054, .007, 6), WHITE, .0095)
            # the upper lid gives the eye its line
            top = 1.55 + .03 * open_
            self.decal([(x - f * .024, top - .011), (x, top - .002), (x + f * .026, top - .012), (x + f * .024, top - .004), (x, top + .0055), (x - f * .022, top - .004)][::f],
                       mix(hair, PUPIL, .5), .0056, .001)
            inner, outer = 1.596 + .006 * mood, 1.6 - .004 * mood
            t = .0095 * brow
            self.decal([(f * .024, inner), (f * .052, inner + .008), (f * .079, outer), (f * .077, outer + t * .7), (f * .05, inner + .008 + t), (f * .024, inner + t)],
                       hair, .005, .0025)
            ear = [dict(c=(f * .113, .012, self.z(1.54)), u=Y * .022, v=Z * .034, col=self.skin, w=HEAD),
                   dict(c=(f * .137, .022, self.z(1.549)), u=Y * .02, v=Z * .034, col=self.dark, w=HEAD),
                   dict(c=(f * .13, .02, self.z(1.548)), u=Y * .01, v=Z * .018, col=self.dark, w=HEAD)]
            s.loft(ear, 6, (False, True))
        lip, up = mix(blush, rgb('#7c3b34'), .45), .004 * mood
        self.decal([(-.024, 1.4725 + up * 1.5), (0, 1.467), (.024, 1.4725 + up * 1.5), (.017, 1.4775 + up), (0, 1.4745), (-.017, 1.4775 + up)], lip, .002)
        n = [s.vert(self.on(x, z, l), HEAD) for x, z, l in (
            (0, 1.546, 0), (-.0145 * nose, 1.51, 0), (.0145 * nose, 1.51, 0), (0, 1.516, .021 * nose), (0, 1.503, .001))]
        for f, c in (((0, 1, 3), self.skin), ((0, 3, 2), self.skin), ((1, 4, 3), self.dark), ((2, 3, 4), self.dark)):
            s.face([n[i] for i in f], c, (0, 0, 1.52))
        s.loft([ring((0, .008, 1.33), .052, .052, self.dark, {'UpperChest': 1}), ring((0, .006, 1.385), .047, .049, self.dark, {'Neck': 1}),
                ring((0, .004, 1.46), .048, .05, self.dark, HEAD)], 8, (False, False))
        return s


# ---------------------------------------------------------------- hair
class Hair:
    def __init__(self, colour, tall=1.0):
        self.part, self.z = Part(), lambda z: 1.43 + (z - 1.43) * tall
        self.base, self.light = colour, lit(mix(colour, rgb('#e0b070'), .12 * min(1, sum(colour) * 2.5)), 1.22)

    def cap(self, fringe=.1, low=1.53, bulk=1.0, nape=.062):
        drop = lambda k: lambda a: (0, 0, k * max(0, -math.sin(a)) ** 1.5 - nape * k / fringe * max(0, math.sin(a)) ** 1.5)
        r = lambda y, z, a, b, c, **m: ring((0, y, self.z(z)), a * bulk, b * bulk, c, HEAD, **m)
        self.part.loft([r(.018, low, .122, .122, self.base, off=drop(fringe)), r(.012, 1.6, .135, .138, self.base, off=drop(fringe * .5)),
                        r(.01, 1.665, .132, .137, self.base, off=drop(.012)), r(.01, 1.72, .108, .114, self.light),
                        r(.012, 1.757, .062, .066, self.light)], 12, (False, True))
        return self

    def lock(self, angle, z, length, width, drop=1.0, out=.02, sweep=0.0, r=.132, light=False, weights=HEAD):
        """Grows from the skull at an angle (0: front) and falls down and outwards."""
        a = math.radians(angle)
        radial, tangent = Vector((math.sin(a), -math.cos(a), 0)), Vector((math.cos(a), math.sin(a), 0))
        base = Vector((0, .01, self.z(z))) + radial * r
        tip = base + radial * out - Z * drop * length + tangent * sweep + radial * (1 - drop) * length
        mid = (base + tip) / 2 + radial * (.016 + out * .3) + Z * .012
        colour = self.light if light else self.base
        self.part.loft([dict(c=base - radial * .02 + Z * .01, u=tangent * width * .8, v=(radial + Z) * .012, col=colour, w=HEAD),
                        dict(c=mid, u=tangent * width, v=radial * .016, col=colour, w=weights),
                        dict(c=tip, u=tangent * .003, v=radial * .003, col=colour, w=weights)], 5, (False, True))
        return self

    def knot(self, centre, size, seed=3):
        self.part.blob(centre, size, self.base, self.light, 1, .25, seed, HEAD, steps=1)
        return self

    def braid(self, points, width):
        """Strands that cross along a line of (x, y, z, weights)."""
        for i, (a, b) in enumerate(zip(points, points[1:])):
            k = width * (1 - .4 * i / len(points))
            side = (Vector(b[:3]) - Vector(a[:3])).cross(Y).normalized() * k * .35
            for j, t in enumerate((0, .5)):
                at = Vector(a[:3]).lerp(Vector(b[:3]), t) + side * (1 if j else -1)
                self.part.blob(at, (k * .85, k * .8, k), self.base, self.light, 1, .1, 2 * i + j, a[3], steps=1)
        return self


def hair(style, colour, tall=1.0):
    h = Hair(rgb(colour), tall)
    if style == 'Tousled':
        h.cap()
        for a, z, n, w, d, o, s, l in ((-58, 1.675, .14, .04, 1, .012, .01, 0), (-30, 1.7, .12, .046, 1, .018, -.026, 1), (0, 1.712, .1, .046, 1, .022, -.034, 0),
                                       (26, 1.71, .1, .044, 1, .02, -.03, 1), (52, 1.685, .13, .042, 1, .014, 0, 0), (82, 1.64, .15, .04, 1, .006, -.01, 0),
                                       (-82, 1.64, .15, .04, 1, .006, .01, 0), (112, 1.62, .17, .05, .95, .014, 0, 1), (-112, 1.62, .17, .05, .95, .014, 0, 0),
                                       (142, 1.61, .18, .052, .9, .012, 0, 0), (-142, 1.61, .18, .052, .9, .012, 0, 1), (180, 1.61, .19, .056, .9, .01, 0, 0)):
            h.lock(a, z, n, w, d, o, s, light=l)
        for a, z, s in ((160, 1.742, .03), (-150, 1.735, -.02), (20, 1.752, -.05)):
            h.lock(a, z, .1, .042, .5, 0, s, .075, True)
    elif style == 'Braid':
        h.cap(.115)
        for a, z, n, w, s, l in ((-24, 1.715, .12, .05, -.05, 1), (24, 1.715, .12, .05, .05, 0), (-58, 1.69, .16, .046, -.02, 0), (58, 1.69, .16, .046, .02, 1),
                                 (88, 1.65, .17, .046, 0, 0), (-88, 1.65, .17, .046, 0, 0), (125, 1.63, .17, .055, 0, 1), (-125, 1.63, .17, .055, 0, 0), (180, 1.63, .19, .06, 0, 0)):
            h.lock(a, z, n, w, 1, .006, s, light=l)
        chest = {'UpperChest': 1}
        turn = {'Head': .4, 'UpperChest': .6}
        h.braid([(.05, .128, 1.5, HEAD), (.075, .135, 1.455, HEAD), (.1, .13, 1.412, turn), (.125, .1, 1.38, turn), (.142, .05, 1.36, chest), (.146, -.005, 1.342, chest), (.142, -.058, 1.315, chest), (.134, -.1, 1.28, chest),
                 (.126, -.125, 1.24, chest), (.12, -.136, 1.198, chest), (.115, -.138, 1.158, {'UpperChest': .6, 'Chest': .4})], .036)
        h.part.loft([dict(c=(.113, -.138, 1.135), u=X * .017, v=Y * .017, col=rgb('#cf9b3f'), w=chest), dict(c=(.112, -.138, 1.12), u=X * .018, v=Y * .018, col=rgb('#cf9b3f'), w=chest),
                     dict(c=(.11, -.136, 1.075), u=X * .006, v=Y * .006, col=h.base, w=chest)], 6)
    elif style == 'Bun':
        h.cap(.12)
        for a, z, n, w, s, l in ((-20, 1.72, .1, .05, -.06, 0), (22, 1.72, .1, .05, .06, 1), (-60, 1.69, .13, .045, -.03, 1), (60, 1.69, .13, .045, .03, 0),
                                 (95, 1.64, .13, .045, .03, 0), (-95, 1.64, .13, .045, -.03, 0)):
            h.lock(a, z, n, w, 1, -.004, s, light=l)
        h.knot((0, .13, h.z(1.7)), (.062, .055, .058))
    elif style == 'Bob':
        h.cap(.1, 1.5, 1.03)
        for i, a in enumerate(range(-72, 73, 24)):
            if abs(a) < 50:
                h.lock(a, 1.715, .115, .05, 1, .014, -.02, light=i % 2)
        for i, a in enumerate((68, 92, 116, 140, 164, 188, 212, 236, 260, 292)):
            h.lock(a, 1.62, .22, .045, 1, .012 + .006 * (i % 2), 0, .134, light=i % 3 == 1)
    elif style == 'Cropped':
        h.cap(.125, 1.56, .985)
        for i, a in enumerate(range(-160, 181, 40)):
            h.lock(a, 1.74, .07, .05, .35, .004, .02, .07, i % 2)
        for a in (-30, 0, 30):
            h.lock(a, 1.72, .06, .04, .8, .004, .02, .122, a == 0)
        for f in (-1, 1):
            h.lock(f * 86, 1.6, .08, .028, 1, -.004, 0, .128)
    elif style == 'Tail':
        h.cap(.12)
        for a, z, n, w, s, l in ((-28, 1.72, .12, .052, -.05, 1), (10, 1.725, .1, .05, .05, 0), (42, 1.705, .14, .05, .04, 1), (72, 1.67, .17, .036, .01, 0), (-66, 1.68, .17, .036, -.01, 0)):
            h.lock(a, z, n, w, 1, .01, s, light=l)
        h.knot((0, .14, h.z(1.655)), (.036, .03, .034))
        down = {'Head': .75, 'UpperChest': .25}
        for a, n, l in ((180, .3, 0), (168, .26, 1), (193, .25, 1)):
            h.lock(a, 1.65, n, .045, .93, .04, 0, .165, l, down)
    elif style == 'Tonsure':
        for i, a in enumerate(range(60, 301, 20)):
            h.lock(a, 1.62, .095, .036, 1, .006, 0, .126, i % 2)
        for i, a in enumerate(range(-50, 51, 20)):
            h.lock(a, 1.665, .045, .034, 1, .006, 0, .12, i % 2)
    else:
        raise ValueError(f'no hair style {style}')
    return h.part


HAIR_STYLES = ('Tousled', 'Braid', 'Bun', 'Bob', 'Cropped', 'Tail', 'Tonsure')


def beard(style, colour, tall=1.0):
    h = Hair(rgb(colour), tall)
    if style in ('Full', 'Moustache'):
        for f in (-1, 1):
            h.part.loft([dict(c=(f * .004, -.128, h.z(1.4965)), u=Z * .008, v=Y * .01, col=h.base, w=HEAD),
                         dict(c=(f * .026, -.125, h.z(1.49)), u=Z * .0105, v=Y * .012, col=h.base, w=HEAD),
                         dict(c=(f * .05, -.105, h.z(1.474)), u=Z * .003, v=Y * .005, col=h.base, w=HEAD)], 5)
    if style == 'Full':
        for a, z, n, w, o, l in ((0, 1.462, .1, .04, .012, 1), (-24, 1.47, .095, .04, .01, 0), (24, 1.47, .095, .04, .01, 0), (-48, 1.485, .09, .038, .004, 1),
                                 (48, 1.485, .09, .038, .004, 1), (-70, 1.52, .1, .034, 0, 0), (70, 1.52, .1, .034, 0, 0)):
            h.lock(a, z, n, w, 1, o, 0, .112, l)
    elif style == 'Chops':
        for f in (-1, 1):
            for a, z, n in ((80, 1.56, .09), (62, 1.515, .075), (46, 1.485, .06)):
                h.lock(f * a, z, n, .032, 1, .004, 0, .116, a == 62)
    return h.part
