"""What stands outside the town: signs, the marsh's huts and walkways, the keep's upper works and its besiegers, the ring's stands.

Origins at the ground, fronts towards the viewer. What stands in water has its origin on the surface.
"""
import math
import random

from mathutils import Matrix, Vector

from people.clothes import BRASS, BRASS_DARK, WAX
from shape import Part, X, Y, Z, glow, lit, rgb, ring
from things.land import IRON, OAK, OAK_DARK, OAK_LIGHT, PLANK, ROPE, SLATE, arched_window, door, flame, gables, lantern, merlons, planks, post, thatch, turned, window
from things.nature import STONE, STONE_LIGHT, box, mossy, trunk
from things.town import courses

RED, TEAL, BOARD = rgb('#8f4a3a'), rgb('#2f5661'), rgb('#3a2c24')


# ---------------------------------------------------------------- signs: the game writes on them, in the player's language
def sign_pole():
    p = Part()
    p.blob((0, 0, .05), (.34, .3, .24), STONE, STONE_LIGHT, 1, .5, 2)
    p.beam((0, 0, -.3), (0, 0, 3.3), .15, .15, OAK, Y)
    p.loft([ring((0, 0, 3.3), .15, .15, BRASS_DARK), ring((0, 0, 3.48), .01, .01, BRASS)], 4)
    return p, trunk(.1, 3.3)


def board(outline, thick=.04):
    """Dark wood in a pale rim, upright, for an outline of x and z."""
    upright = Matrix.Rotation(math.pi / 2, 4, 'X')
    mid = sum((Vector(c) for c in outline), Vector((0, 0))) / len(outline)
    rim = [(x + math.copysign(.035, x - mid.x), z + (math.copysign(.035, z - mid.y) if abs(z - mid.y) > .01 else 0)) for x, z in outline]
    return Part().slab(outline, -thick, thick, BOARD).slab(rim, -thick * .7, thick * .7, OAK_LIGHT).moved(matrix=upright)


def sign_arm():
    """Points to the viewer's right, 2.1 far from its pole."""
    return board([(-.1, -.19), (-1.85, -.19), (-2.1, 0), (-1.85, .19), (-.1, .19)]).moved(turn=180), None


def name_board():
    """2.6 by .56, round its origin."""
    return board([(-1.2, -.28), (1.2, -.28), (1.3, 0), (1.2, .28), (-1.2, .28), (-1.3, 0)]), None


def notice_board():
    """Its board is 2.6 by 1.2, with the middle 1.7 above the ground."""
    p = board([(-1.3, 1.1), (1.3, 1.1), (1.3, 2.3), (-1.3, 2.3)])
    for x in (-1.4, 1.4):
        p.beam((x, 0, -.3), (x, 0, 2.55), .14, .14, OAK, Y)
    return p.add(thatch(2.9, .4, 2.5, .2, .16, .1, 3)), box(-1.47, -.08, 0, 1.47, .08, 2.4)


def plot(size=10.0):
    """Pegs with flags, and a cord between them that lies low enough to be stepped over."""
    p, s = Part(), size / 2
    for k in range(4):
        side = Part()
        side.beam((-s, -s, -.3), (-s, -s, 1.5), .11, .11, OAK_LIGHT, Y)
        q = [side.vert(v) for v in ((-s, -s, 1.48), (-s, -s, 1.1), (-s + .62, -s + .1, 1.26))]
        side.face(q, rgb('#e3b65a')), side.face(q[::-1], rgb('#e3b65a'))
        for i in range(1, 4):
            side.beam((-s + size * i / 4, -s, -.2), (-s + size * i / 4, -s, .26), .07, .07, OAK_LIGHT, Y)
        for i in range(16):
            side.beam((-s + size * i / 16, -s, .14), (-s + size * (i + 1) / 16, -s, .14), .045, .045, WAX if i % 2 else rgb('#b4503a'))
        p.add(side.moved(turn=90 * k))
    return p, None


# ---------------------------------------------------------------- the marsh
def stilt_hut():
    """An eel catcher's, on a deck 1.3 above the water."""
    p, rnd = Part(), random.Random(3)
    planks(p, -2.6, -2.6, 2.6, 1.9, 1.3, .45)
    for x in (-2.4, 0, 2.4):
        for y in (-2.4, 1.7):
            post(p, x, y, 2.2 if y < 0 else 1.25, cap=y < 0)
    p.beam((-2.4, -2.4, 1.1), (0, -2.4, -.1), .09, .09, OAK), p.beam((2.4, -2.4, 1.1), (0, -2.4, -.1), .09, .09, OAK)
    p.beam((-2.4, -2.4, 2.0), (0, -2.4, 1.95), .06, .08, OAK_LIGHT)
    for i in range(7):
        p.box((-2, -1.3, 1.3 + i * .32), (2, 1.7, 1.61 + i * .32), lit(PLANK, rnd.choice((.62, .74, .86))), colours={'+z': None, '-z': None})
    p.add(gables(4, 3, 3.5, 1.9, lit(PLANK, .7)).add(thatch(4, 3, 3.5, 1.9, .5, .3, 6, rgb('#968650'))).moved((0, .2, 0)))
    p.add(turned(door(.9, 1.75), .9, -1.3, 1.3, 0), turned(window(.8, .7, None), -.9, -1.32, 2.1, 0), turned(window(.7, .7, None), 2.02, .2, 2.1, 90), turned(window(.7, .7, None), -2.02, .2, 2.1, -90))
    p.tube([((2.4, -2.4, 2.0), .05), ((2.45, -2.5, 3.3), .04), ((2.5, -3.1, 3.5), .025)], OAK_DARK, 5), p.add(lantern(2).moved((2.5, -3.05, 3.48)))
    return p, box(-2, -1.3, 1.3, 2, 1.7, 4.6, box(-2.6, -2.6, -2.2, 2.6, 1.9, 1.3))


def boardwalk():
    """4 long, its deck .25 above the water: low enough to step on from a bank."""
    p = planks(Part(), -2, -.75, 2, .75, .25, .36, .07, 8, lit(PLANK, .9)).shaken(.03)
    for x, y, top in ((-1.6, -.82, .7), (-1.5, .82, .4), (1.4, -.82, .42), (1.6, .82, .8)):
        post(p, x, y, top, -1.4, .07, top > .5)
    return p, box(-2, -.75, -.6, 2, .75, .25)


def heron():
    p, grey, white = Part(), rgb('#8794a0'), rgb('#e4e6e0')
    for x, y in ((-.05, 0), (.05, .08)):
        p.tube([((x, y, -.5), .012), ((x, .04, .55), .016)], rgb('#6b5a3a'), 3)
    p.tube([((0, .42, .46), .01), ((0, .14, .6), .12), ((0, -.08, .74), .12, white), ((0, -.2, .88), .045, white), ((0, -.12, 1.04), .032, white), ((0, -.18, 1.18), .05, white), ((0, -.28, 1.18), .026, rgb('#e0a03a')), ((0, -.48, 1.13), .003)], grey, 5)
    p.tube([((0, -.18, 1.22), .02), ((0, .04, 1.17), .003)], rgb('#2f3338'), 3)
    return p, None


def standing_stone(seed=1, height=3.0):
    p = Part()
    p.loft([ring((.06 * math.sin(z * 2 + seed), 0, z * height), r, r * .6, lit(STONE, k), p=3) for z, r, k in ((-.15, .7, .9), (.2, .68, 1.1), (.55, .6, 1.25), (.88, .46, 1.4), (1, .22, 1.4))], 7)
    return mossy(p.shaken(.12, seed), .5, seed=seed), trunk(.55, height)


# ---------------------------------------------------------------- the keep and those who want it
def flag(p, x, y, z, colour, size=1.0):
    p.tube([((x, y, z), .05), ((x, y, z + 2.2 * size), .035)], OAK_DARK, 4)
    edge = [(p.vert((x + i * .6 * size, y + .16 * size * math.sin(i * 2), z + (2.15 - i * .12) * size)), p.vert((x + i * .6 * size, y + .16 * size * math.sin(i * 2), z + (1.25 + i * .09) * size))) for i in range(5)]
    for (a, b), (c, d) in zip(edge, edge[1:]):
        p.face([a, b, d, c], colour), p.face([c, d, b, a], colour)


def tower_roof():
    """For a keep tower: a lit watch room under slates. Its origin is that of the tower."""
    p = Part()
    r = lambda z, a, c: ring((0, 0, z), a, a, c)
    p.loft([r(8.4, 2.5, lit(OAK, .8)), r(10.9, 2.5, OAK_DARK), r(10.7, 3.7, SLATE), r(12, 2.4, lit(SLATE, 1.15)), r(13.6, 1.2, SLATE), r(15.8, .05, BRASS)], 10, (False, True), phase=0)
    for i in range(5):
        a = 2 * math.pi * i / 5
        p.add(window(.7, .6, None).moved((math.sin(a) * 2.42, -math.cos(a) * 2.42, 9.95), math.degrees(a)))
    flag(p, 0, 0, 15.5, RED)
    return p, None


def donjon():
    """The keep's high tower, 7 by 7, with a fire basket 17.6 up."""
    p = Part()
    for k in range(4):
        side = courses(Part(), -3.5, 3.5, -.3, 15, -3.5, k, 1.0, 1.75, lit(STONE_LIGHT, .9))
        side.box((-4, -4, 15), (4, -3.2, 16), lit(STONE, 1.2)), merlons(side, -4, 4, -3.7, 16)
        side.box((-3.8, -3.8, -.3), (-3.0, -3.0, 15), STONE)
        for x, z in ((-1.4, 11.6), (1.4, 11.6), (0, 7.6)):
            side.add(arched_window(.8, 2).moved((x, -3.52, z)))
        p.add(side.moved(turn=90 * k))
    p.box((-3.5, -3.5, 15.6), (3.5, 3.5, 15.8), STONE)
    p.add(brazier()[0].moved((0, 0, 15.4), 0, 2.0))
    return p, box(-3.8, -3.8, -.3, 3.8, 3.8, 16)


def wall_banner(colour=RED):
    """Hangs 4 down from its origin, flat before a wall."""
    p = Part()
    p.tube([((-1, -.1, 0), .05), ((1, -.1, 0), .05)], BRASS_DARK, 5)
    for half, low, y, c in ((.85, -4, -.1, rgb('#d2a24c')), (.74, -3.84, -.12, colour)):
        p.face([p.vert((x, y, z)) for x, z in ((-half, 0), (half, 0), (half, low + .6), (0, low), (-half, low + .6))], c, (0, 9, -2))
    p.box((-.16, -.15, -2.7), (.16, -.13, -1.6), WAX)
    p.face([p.vert((x, -.15, z)) for x, z in ((0, -1.55), (.2, -1.25), (0, -.7), (-.2, -1.25))], glow('#ffc860', .5), (0, 9, -1))
    return p, None


def brazier():
    """Its embers lie 1.15 above the ground."""
    p = Part()
    for i in range(3):
        d = Vector((math.cos(i * 2.094), math.sin(i * 2.094), 0))
        p.tube([(d * .42 - Z * .1, .035), (d * .16 + Z * .55, .03), (d * .3 + Z * .95, .035)], IRON, 4)
    r = lambda z, a, c: ring((0, 0, z), a, a, c)
    p.loft([r(.8, .16, IRON), r(1.0, .4, IRON), r(1.2, .47, lit(IRON, 1.3)), r(1.12, .38, glow('#ff8a3c'))], 8)
    for x, y, k in ((0, 0, 1.9), (.17, .08, 1.2), (-.15, -.1, 1.3)):
        flame(p, x, y, 1.08, k)
    return p, trunk(.35, 1.2)


def stakes():
    """4 long: crossed and pointed, against riders."""
    p = Part()
    p.tube([((-2, 0, .62), .1), ((2, 0, .62), .1)], OAK, 5)
    for i in range(8):
        x, s = -1.75 + i * .5, 1 if i % 2 else -1
        p.tube([((x, s * .7, -.1), .06), ((x, -s * .55, 1.2), .055, OAK_LIGHT), ((x, -s * .8, 1.45), .005)], lit(OAK, 1.2), 4)
    return p, box(-2, -.4, 0, 2, .4, 1.2)


def trebuchet():
    p = Part()
    for x in (-.9, .9):
        p.beam((x, -2.4, .15), (x, 2.4, .15), .26, .3, OAK_DARK)
        for y in (-1.7, 1.7):
            p.beam((x, y, .2), (x * .7, 0, 3.5), .2, .22, OAK, X)
        p.beam((x * .85, -.9, 1.75), (x * .85, .9, 1.75), .14, .16, OAK_LIGHT)
    for y in (-2, 0, 2):
        p.beam((-1.5, y, .12), (1.5, y, .12), .24, .22, OAK)
    p.tube([((-.9, 0, 3.45), .09), ((.9, 0, 3.45), .09)], IRON, 6)
    p.beam((0, -1, 2.6), (0, 3.4, 6.4), .26, .3, OAK_LIGHT, end=.45)
    p.box((-.5, -1.55, 1.2), (.5, -.45, 2.4), lit(PLANK, .85), taper=.1)
    p.tube([((0, 3.35, 6.3), .02), ((0, 3.4, 4.6), .02)], ROPE, 3), p.blob((0, 3.4, 4.45), .22, OAK_DARK, OAK, 1)
    for i, (x, y, z) in enumerate(((1.8, 1.2, .2), (2.2, 1.6, .2), (1.7, 1.8, .2), (1.9, 1.5, .55))):
        p.blob((x, y, z), .28, STONE, STONE_LIGHT, 1, .2, i)
    return p, box(-1.1, -2.4, 0, 1.1, 2.4, 3.4)


def drawbridge():
    """Lowered for good: 10 long from front to back, 4.4 wide, level with the ground."""
    p = planks(Part(), -2.2, -5, 2.2, 5, .06, .5, .16, 4, along='y')
    solid = box(-2.2, -5, -.3, 2.2, 5, .05)
    for x in (-2.25, 2.25):
        p.beam((x, -5, .1), (x, 5, .1), .22, .3, OAK_DARK)
        for y in (-2, 2):
            post(p, x, y, .1, cap=False)
        p.tube([((x, -2, .2), .035), ((x * 1.1, 1.6, 2.5), .035), ((x * 1.2, 5.2, 5.8), .035)], IRON, 4)
    return p, solid


# ---------------------------------------------------------------- the ring
def around(radius, degrees, z):
    return Vector((math.sin(math.radians(degrees)) * radius, -math.cos(math.radians(degrees)) * radius, z))


def ring_floor():
    """Flagstones in the sand, 17.6 in radius: a rim, an inner circle, and a flame of red and yellow stone."""
    p, rnd = Part(), random.Random(3)
    for a, b, n, colour, gaps in ((16.6, 17.6, 72, '#7c7a74', .04), (10.9, 11.4, 56, '#7c7a74', .3), (4.6, 5.4, 28, '#86503e', 0), (3.3, 4.6, 20, '#74726c', 0), (1.8, 3.3, 14, '#827e74', 0), (.02, 1.8, 8, '#74726c', 0)):
        for i in range(n):
            if rnd.random() >= gaps:
                t, u, g = 360 * i / n, 360 * (i + 1) / n, 2 / b
                p.face([p.vert(v) for v in (around(a + .03, t + g, .03), around(b - .03, t + g, .03), around(b - .03, u - g, .03), around(a + .03, u - g, .03))], lit(rgb(colour), rnd.choice((.85, 1, 1.15))), (0, 0, -9))
    for k, z, c in ((1, .045, '#9a4c34'), (.66, .055, '#d09a44'), (.33, .065, '#eedca4')):
        p.face([p.vert((x * k, 2.2 + (y - 2.2) * k - .5 * (1 - k), z)) for x, y in ((0, 2.9), (1.3, 2.4), (1.9, 1.1), (1.4, -.6), (.3, -2), (-.2, -3.7), (-.8, -1.8), (-1.7, -.2), (-1.9, 1.2), (-1.2, 2.4))], rgb(c), (0, 0, -9))
    return p, None


def stand(colour=RED):
    """A quarter of the ring's seats, from 16 to 74 degrees round the origin: a wall at radius 19, tiers and the posts of five awnings."""
    p, solid, rnd = Part(), Part(), random.Random(2)
    cuts = [-16 - 58 * i / 10 for i in range(11)]

    def tier(into, t, u, inner, outer, top, c, lid=None):
        into.slab([around(r, d, 0)[:2] for r, d in ((inner, t), (outer, t), (outer, u), (inner, u))], -.3, top, c, lid)
    for i, (t, u) in enumerate(zip(cuts, cuts[1:])):
        tier(p, t, u, 19, 19.5, 1.35, lit(STONE, rnd.choice((1, 1.15, 1.3))), STONE_LIGHT), tier(solid, t, u, 19, 19.5, 1.35, (1, 1, 1))
        for k in range(4):
            tier(p, t, u, 19.5 + k * 1.1, 20.6 + k * 1.1, .9 + .5 * k, lit(OAK, rnd.choice((.8, 1))), lit(PLANK, rnd.choice((.9, 1, 1.1))))
            tier(solid, t, u, 19.5 + k * 1.1, 20.6 + k * 1.1, .9 + .5 * k, (1, 1, 1))
        if i % 3 == 0:
            p.face([p.vert(v) for v in (around(18.94, t - .8, 1.37), around(18.94, u + .8, 1.37), around(18.94, u + .8, .6), around(18.94, (t + u) / 2, .3), around(18.94, t - .8, .6))], colour, around(30, t, 1))
    for t in cuts[::2]:
        p.beam(around(23.9, t, 0), around(23.9, t, 5.7), .2, .2, OAK_DARK, Y), p.beam(around(21.1, t, 1), around(21.1, t, 4.7), .13, .13, OAK_DARK, Y)
        p.add(lantern(1.7).moved(around(20.85, t, 4.2)))
    for t in (cuts[0], cuts[5], cuts[-1]):
        flag(p, *around(23.9, t, 5.6), colour, .8)
    return p, solid


def awning(colour=RED):
    """What hangs between two posts of a stand. Its origin is the foot of the post behind, to its left: that is all that can be touched."""
    p, solid = Part(), Part()
    for i in range(4):
        a, b, c = -2.9 * i, -2.9 * (i + 1), colour if i % 2 else WAX
        q = [p.vert(v) for v in (around(21, a, 4.7), around(21, b, 4.7), around(24.2, b, 5.7), around(24.2, a, 5.7))]
        hem = [q[1], q[0], p.vert(around(21, a, 4.45)), p.vert(around(21, (a + b) / 2, 4.25)), p.vert(around(21, b, 4.45))]
        for f in (q, hem):
            p.face(f, c), p.face(f[::-1], c)
    solid.beam(around(23.9, 0, 0), around(23.9, 0, 5.7), .2, .2, (1, 1, 1), Y)
    return p.moved((0, 23.9, 0)), solid.moved((0, 23.9, 0))


MODELS = dict(
    SignPole=sign_pole, SignArm=sign_arm, NameBoard=name_board, NoticeBoard=notice_board, PlotPegs=plot,
    StiltHut=stilt_hut, Boardwalk=boardwalk, Heron=heron, StandingStone1=lambda: standing_stone(1), StandingStone2=lambda: standing_stone(4, 2.3),
    TowerRoof=tower_roof, Donjon=donjon, WallBanner=wall_banner, Brazier=brazier, Stakes=stakes, Trebuchet=trebuchet, Drawbridge=drawbridge,
    RingFloor=ring_floor, StandRed=stand, StandTeal=lambda: stand(TEAL), AwningRed=awning, AwningTeal=lambda: awning(TEAL))
