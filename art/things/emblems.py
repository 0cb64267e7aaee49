"""What icons show: small scenes, posed to be looked at from the front. art/icons.py draws them."""
import math
import random

from mathutils import Matrix, Vector

import glb
from creatures import beasts, gutterling, others
from people import clothes
from people.body import LOOKS, Face, hair, hand
from people.clothes import BRASS, BRASS_DARK, LEATHER, WAX
from shape import Part, X, Y, Z, glow, lit, rgb, ring
from things import items, land, weapons
from things.items import RED, at
from things.land import OAK, OAK_DARK, OAK_LIGHT, flame

EMBER, HOT, CUT = glow('#ff8a3c'), glow('#ffd98a'), glow('#fff0d0')
TAU = 2 * math.pi


def seen(part, yaw=0.0, pitch=0.0, roll=0.0, size=1.0, x=0.0, z=0.0, y=0.0):
    """Turned towards the viewer, made `size` high or wide, its middle at x, z."""
    r = math.radians
    m = Matrix.Rotation(r(roll), 4, 'Y') @ Matrix.Rotation(r(pitch), 4, 'X') @ Matrix.Rotation(r(yaw), 4, 'Z')
    p = part.moved(matrix=m)
    low, high = (Vector(f(v[i] for v in p.co) for i in range(3)) for f in (min, max))
    k = size / max(high.x - low.x, high.z - low.z)
    mid = (low + high) / 2
    return p.moved(matrix=Matrix.Translation((x, y, z)) @ Matrix.Scale(k, 4) @ Matrix.Translation(-mid))


def only(part, *bones):
    """What mostly moves with these bones."""
    keep = [max(w, key=w.get) in bones for w in part.weights]
    p = Part()
    p.co, p.weights = part.co, part.weights
    for f, c in zip(part.faces, part.colours):
        if all(keep[i] for i in f):
            p.faces.append(f)
            p.colours.append(c)
    used = sorted({i for f in p.faces for i in f})
    number = {i: n for n, i in enumerate(used)}
    p.co, p.weights, p.faces = [part.co[i] for i in used], [part.weights[i] for i in used], [[number[i] for i in f] for f in p.faces]
    return p


def flat(points, colour, y=0.0):
    """A field that faces the viewer: points (x, z)."""
    p = Part()
    mid = p.vert((sum(a for a, _ in points) / len(points), y, sum(b for _, b in points) / len(points)))
    ids = [p.vert((a, y, b)) for a, b in points]
    for i in range(len(ids)):
        p.face([mid, ids[i], ids[(i + 1) % len(ids)]], colour, (0, 99, 0))
    return p


def arc(r, start, end, width, colour, x=0.0, z=0.0, y=0.0, n=12):
    """A crescent: the trace of a blow. Degrees from the right, against the clock."""
    p, rows = Part(), []
    for i in range(n + 1):
        t = i / n
        a = math.radians(start + (end - start) * t)
        w = width * math.sin(math.pi * t) ** .8 + .002
        rows.append([p.vert((x + math.cos(a) * k, y, z + math.sin(a) * k)) for k in (r - w, r)])
    for a, b in zip(rows, rows[1:]):
        p.face([a[0], b[0], b[1], a[1]], colour, (0, 99, 0))
    return p


def star(r, points, colour, x=0.0, z=0.0, y=0.0, inner=.42, turn=0.0):
    return flat([(x + math.cos(TAU * i / (2 * points) + turn) * r * (1 if i % 2 == 0 else inner), z + math.sin(TAU * i / (2 * points) + turn) * r * (1 if i % 2 == 0 else inner)) for i in range(2 * points)], colour, y)


def sparks(count, spread, seed=1, colour=HOT, size=.035, x=0.0, z=0.0, y=-.6):
    p, rnd = Part(), random.Random(seed)
    for i in range(count):
        a, r = rnd.uniform(0, TAU), spread * rnd.uniform(.5, 1)
        p.add(star(size * rnd.uniform(.6, 1.3), 4, colour, x + math.cos(a) * r, z + math.sin(a) * r, y, .35))
    return p


def cloud(colours, places, seed=1, rough=.25):
    p = Part()
    for i, (x, z, s) in enumerate(places):
        p.blob((x, 0, z), (s, s * .7, s * .9), colours[0], colours[1], 2, rough, seed * 10 + i, steps=3)
    return p


def big_flame(size=1.0, colours=('#d8452a', '#f08a34', '#ffc45a', '#fff0bc')):
    """Tongues one before another."""
    p = Part()
    shape = [(0, -.5), (.22, -.44), (.33, -.22), (.3, 0), (.2, .14), (.21, .02), (.12, .16), (.06, .5), (-.06, .26), (-.12, .1), (-.17, .22), (-.28, .02), (-.34, -.2), (-.24, -.43)]
    for i, (c, k, dz) in enumerate(zip(colours, (1, .78, .54, .3), (0, -.07, -.14, -.2))):
        p.add(flat([(x * k * size, (z * k + dz) * size) for x, z in shape], glow(c), -.1 * i))
    return p


def open_hand():
    """Palm up, towards the viewer."""
    p = hand(rgb('#e0a884'))
    return p


def fist(skin='#d99a78'):
    p, s = Part(), rgb(skin)
    p.loft([at(-.62, .17, LEATHER), at(-.3, .2, lit(LEATHER, 1.15)), at(-.28, .24, lit(LEATHER, 1.4)), at(-.2, .24, lit(LEATHER, 1.4)), at(-.18, .17, s)], 9)
    p.loft([ring((0, 0, -.2), .17, .14, s), ring((0, 0, -.05), .28, .19, s, p=3), ring((0, 0, .18), .31, .2, s, p=3), ring((0, 0, .27), .26, .15, lit(s, 1.08), p=3)], 10)
    for i in range(4):
        x = -.225 + .15 * i
        p.loft([dict(c=(x, -.14, .25), u=X * .07, v=Z * .06, col=lit(s, 1.08)), dict(c=(x, -.26, .2), u=X * .075, v=Z * .075, col=lit(s, 1.12)), dict(c=(x, -.27, .06), u=X * .072, v=Z * .07, col=s), dict(c=(x, -.2, -.02), u=X * .06, v=Z * .05, col=lit(s, .85))], 7)
    p.tube([((.25, -.1, -.06), .075), ((.16, -.3, -.02), .075), ((-.02, -.34, .02), .065), ((-.1, -.32, .03), .03)], lit(s, 1.05), 7)
    return p


def head(name, style):
    like = LOOKS[name]
    return Face(like).build(.3).add(hair(style, like['hair'], like['tall']))


def bust(name, style, shirt):
    p = head(name, style).add(clothes.shirt(*shirt))
    q = Part()
    q.co, q.weights = p.co, p.weights
    for f, c in zip(p.faces, p.colours):
        if all(p.co[i].z > 1.25 and abs(p.co[i].x) < .24 for i in f):
            q.faces.append(f), q.colours.append(c)
    return only(q, *{max(w, key=w.get) for w in q.weights})


def feather(colour=rgb('#efe6d2'), edge=RED):
    p = Part()
    left = [(0, -.5), (-.1, -.3), (-.16, 0), (-.14, .25), (0, .55)]
    p.add(flat(left + [(0, 0)], colour), flat([(-x * .8, z) for x, z in left][::-1] + [(0, 0)], lit(colour, .82)))
    p.add(flat([(-.14, .25), (0, .55), (.11, .25), (0, .3)], edge, -.02))
    p.tube([((0, -.03, -.75), .014), ((0, -.03, .45), .008)], BRASS_DARK, 4)
    return p


def seal(colour, mark):
    p, c = Part(), rgb(colour)
    wave = lambda a: (.02 * math.cos(a) * math.sin(5 * a), 0, .02 * math.sin(a) * math.sin(5 * a))
    q = lambda y, r, col: dict(c=(0, y, 0), u=X * r, v=Z * r, col=col, off=wave)
    p.loft([q(.05, .42, lit(c, .7)), q(0, .5, c), q(-.06, .48, lit(c, 1.12)), q(-.07, .39, lit(c, .72)), q(-.05, .36, lit(c, .72))], 14, (False, False))
    p.add(flat([(math.cos(TAU * i / 14) * .45, math.sin(TAU * i / 14) * .45) for i in range(14)], lit(c, 1.05), -.045))
    return p.add(mark)


def candle_mark(colour, y=-.12, k=1.0):
    return flat([(-.07 * k, -.22 * k), (.07 * k, -.22 * k), (.07 * k, .06 * k), (-.07 * k, .06 * k)], colour, y).add(flat([(0, .09 * k), (.06 * k, .16 * k), (0, .32 * k), (-.06 * k, .16 * k)], colour, y))


def scroll():
    p, c = Part(), rgb('#ead9ac')
    p.add(flat([(-.32, -.36), (.32, -.36), (.32, .36), (-.32, .36)], c, 0))
    for z in (-.38, .38):
        p.tube([((-.38, 0, z), .065), ((.38, 0, z), .065)], lit(c, .9), 8), p.tube([((-.44, 0, z), .035), ((.44, 0, z), .035)], OAK, 6)
    for i, w in enumerate((.46, .4, .48, .3)):
        p.add(flat([(-.24, .2 - .12 * i), (-.24 + w, .2 - .12 * i), (-.24 + w, .235 - .12 * i), (-.24, .235 - .12 * i)], rgb('#7a5a40'), -.02))
    return p.add(star(.07, 8, RED, .17, -.24, -.04, .8))


def satchel():
    p = Part()
    p.loft([at(-.36, .34, LEATHER, .16, p=4), at(-.3, .42, LEATHER, .2, p=4), at(.1, .42, LEATHER, .2, p=4), at(.2, .36, LEATHER, .16, p=4)], 8)
    p.box((-.44, -.24, -.08), (.44, -.14, .22), lit(LEATHER, 1.3), taper=.01), p.box((-.06, -.28, -.18), (.06, -.2, .06), BRASS)
    p.tube([((-.4, 0, .12), .035), ((-.34, 0, .42), .035), ((0, 0, .58), .035), ((.34, 0, .42), .035), ((.4, 0, .12), .035)], lit(LEATHER, .8), 5)
    return p


def letter():
    c = rgb('#ecdcb2')
    p = flat([(-.5, -.32), (.5, -.32), (.5, .32), (-.5, .32)], c, 0)
    p.add(flat([(-.5, .32), (0, -.06), (.5, .32)], lit(c, .85), -.03), flat([(-.47, .32), (0, -.02), (.47, .32)], lit(c, 1.05), -.05))
    return p.add(seal('#b23c34', Part()).moved((0, -.15, -.03), 0, .3))


def gear():
    p, n = Part(), 8
    pts = []
    for i in range(n):
        for k, r in ((-.28, .36), (-.2, .48), (.2, .48), (.28, .36)):
            a = TAU * (i + k) / n
            pts.append((math.cos(a) * r, math.sin(a) * r))
    ids = [[p.vert((x, y, z)) for x, z in pts] for y in (-.09, .09)]
    inner = [[p.vert((math.cos(TAU * i / (4 * n)) * .17, y, math.sin(TAU * i / (4 * n)) * .17)) for i in range(4 * n)] for y in (-.09, .09)]
    m = 4 * n
    for i in range(m):
        j = (i + 1) % m
        k, l = (i - 1) % m, i
        p.face([ids[0][i], ids[0][j], inner[0][l], inner[0][k]], lit(BRASS, 1.1 if i % 4 else 1), (0, 9, 0))
        p.face([ids[0][i], ids[0][j], ids[1][j], ids[1][i]], BRASS_DARK, (0, 0, 0)), p.face([inner[0][i], inner[0][j], inner[1][j], inner[1][i]], BRASS_DARK, (0, 0, 0))
        p.faces[-1].reverse()
    return p


def heart(colour='#c23a34'):
    c = rgb(colour)
    pts = [(0, -.5), (.3, -.2), (.48, .08), (.44, .32), (.24, .42), (.07, .33), (0, .2), (-.07, .33), (-.24, .42), (-.44, .32), (-.48, .08), (-.3, -.2)]
    p = Part()
    rim, mid = [p.vert((x, 0, z)) for x, z in pts], [p.vert((x * .55, -.16, z * .55 + .02)) for x, z in pts]
    for i in range(12):
        p.face([rim[i], rim[(i + 1) % 12], mid[(i + 1) % 12], mid[i]], c, (0, 9, 0))
    p.face(mid, lit(c, 1.25), (0, 9, 0))
    return p.add(flat([(-.3, .24), (-.2, .3), (-.12, .24), (-.22, .16)], rgb('#f0a090'), -.2))


def drop(colour='#4f9fb8'):
    c = rgb(colour)
    pts = [(0, .55), (.14, .24), (.3, -.04), (.34, -.24), (.24, -.44), (0, -.52), (-.24, -.44), (-.34, -.24), (-.3, -.04), (-.14, .24)]
    p = Part()
    rim, mid = [p.vert((x, 0, z)) for x, z in pts], [p.vert((x * .52, -.16, z * .52 - .1)) for x, z in pts]
    for i in range(10):
        p.face([rim[i], rim[(i + 1) % 10], mid[(i + 1) % 10], mid[i]], c, (0, 9, 0))
    p.face(mid, lit(c, 1.3), (0, 9, 0))
    return p.add(flat([(-.16, -.1), (-.08, .02), (-.06, -.16), (-.14, -.26)], rgb('#d6f0f4'), -.2))


def arrow_sign(colour):
    c = rgb(colour)
    return flat([(0, .5), (0, -.2), (-.36, -.42)], lit(c, 1.15)).add(flat([(0, .5), (.36, -.42), (0, -.2)], lit(c, .85)))


def censer():
    """The pot alone: its staff would leave no room for it."""
    p = Part()
    p.loft([at(-.46, .05, BRASS_DARK), at(-.42, .12, BRASS), at(-.36, .08, BRASS_DARK), at(-.3, .24, BRASS), at(-.12, .36, BRASS), at(-.02, .36, BRASS_DARK), at(-.01, .31, glow('#ff9a3c', .9)), at(.05, .31, glow('#ffc46a', .9)), at(.06, .37, BRASS_DARK), at(.1, .35, BRASS), at(.26, .2, BRASS), at(.32, .07, BRASS_DARK), at(.38, .06, BRASS), at(.42, .02, BRASS)], 9)
    for a in (.4, 2.5, 4.6):
        p.tube([((math.cos(a) * .36, math.sin(a) * .36, .06), .018), ((math.cos(a) * .06, math.sin(a) * .06, .7), .016)], BRASS_DARK, 4)
    p.add(cloud((rgb('#7c757c'), rgb('#c9c0bd')), ((-.34, .3, .13), (-.42, .5, .1), (-.3, .62, .075)), 3))
    return p.add(cloud((rgb('#7c757c'), rgb('#c9c0bd')), ((.34, .24, .12), (.44, .4, .09)), 5))


def beetle():
    return seen(others.beetle(), 200, 28, 0, 1)


def ram_head():
    return seen(only(beasts.ram(), 'Head', 'Jaw'), 38, 8, 0, 1)


def w(make, roll=45, size=1.25, yaw=60, pitch=0):
    """A held thing, slanting from lower left to upper right."""
    return seen(make(), yaw, pitch, roll, size)


def crossed(a, b, size=1.1):
    return seen(a(), 60, 0, 42, size).add(seen(b(), -60, 0, -42, size, y=.3))


def coat():
    return seen(clothes.coat()[0], -12, 0, 0, 1.1)


def moth():
    p = others.moth()
    return seen(p, 0, 78, 0, 1.15)


def skills():
    yield 'HookedCut', 'warden', arc(.62, -40, 130, .16, CUT, -.05, -.05, -.5).add(arc(.5, -20, 140, .1, EMBER, -.05, -.05, -.52), seen(bold(weapons.billhook()), 70, 0, 38, 2.3, -.38, -.42), sparks(6, .6, 2))
    yield 'KneeKick', 'warden', seen(only(clothes.boots()[0], 'LeftLowerLeg', 'LeftFoot', 'LeftToes'), 62, 0, -32, .95, .1, .06).add(star(.34, 8, EMBER, -.36, -.34, .3, .45), star(.2, 8, CUT, -.36, -.34, .2, .45))
    yield 'ThickSkin', 'warden', seen(weapons.barrel_lid(), -78, 0, 8, .95).add(arc(.62, 30, 150, .08, HOT), arc(.62, 210, 330, .08, HOT))
    yield 'SteadyHands', 'warden', seen(fist(), 14, 0, 18, .95).add(arc(.6, 200, 340, .06, HOT, y=.3), arc(.6, 20, 160, .06, HOT, y=.3))
    yield 'OpenTable', 'warden', seen(items.bannock(), 20, -24, 0, .8, -.12, -.2).add(seen(mug(), 30, -12, 0, .55, .36, .1, -.4), steam(-.12, .2))
    yield 'WaxBolt', 'lampwright', comet()
    yield 'ChokingAsh', 'lampwright', cloud((rgb('#4a444c'), rgb('#8d848a')), ((-.25, -.1, .34), (.22, -.14, .36), (0, .2, .38), (-.38, .22, .2), (.4, .2, .22))).add(sparks(9, .6, 4, EMBER, .04))
    yield 'HearthSong', 'lampwright', big_flame(1.0).moved((-.12, 0, -.04)).add(note(.38, .12), note(.2, .36, .7))
    yield 'LendLight', 'lampwright', seen(palm(), 0, 0, 0, .9, 0, -.3).add(big_flame(.62).moved((0, -.3, .26)))
    yield 'LanternStance', 'lampwright', rays(12, .66, glow('#f0a040', .7)).add(seen(clothes.lantern(), 20, 0, 0, .92, y=-.4))
    yield 'CallBeetles', 'lampwright', beetle().moved(scale=.95).add(sparks(6, .58, 7))
    yield 'WarmRing', 'lampwright', candle_ring()
    yield 'Relight', 'lampwright', seen(items.great_candle(), 0, -6, 0, .95, 0, -.16).add(rays(10, .5, glow('#ffd98a', .8), z=.32, y=.4), star(.2, 4, CUT, 0, .32, -.6, .3))
    yield 'EmberRain', 'lampwright', rain()
    yield 'ScatterShot', 'fowler', Part().add(*(seen(weapons.cartridge(), 0, 0, a, .62, math.sin(math.radians(a)) * .28, math.cos(math.radians(a)) * .1 - .16, -.1 * i) for i, a in enumerate((-42, 42, 0)))).add(*(star(.13, 4, HOT, math.sin(math.radians(a)) * .56, math.cos(math.radians(a)) * .44 + .04, -.6, .3) for a in (-42, 0, 42)))
    yield 'Fletching', 'fowler', seen(weapons.arrow(), 0, 78, 0, 1.3).moved(matrix=Matrix.Rotation(math.radians(45), 4, 'Y')).add(seen(feather(), 0, 0, -38, .85, .22, -.14, -.4))
    yield 'CallRam', 'fowler', ram_head()
    yield 'SootBreath', 'monster', breath()
    yield 'LastGasp', 'monster', skull()
    yield 'SharedLarder', 'guild', seen(land.sack()[0], 0, -8, 0, .9, -.12, .02).add(seen(items.bannock(), 20, -24, 0, .5, .3, -.3, -.5))
    yield 'LongTable', 'guild', table()


def mug():
    p = Part()
    p.loft([at(0, .2, OAK), at(.36, .18, OAK_LIGHT), at(.37, .155, OAK_DARK), at(.3, .15, rgb('#e3b65a'))], 9)
    for z in (.05, .29):
        p.loft([at(z, .212, BRASS_DARK), at(z + .04, .208, BRASS_DARK)], 9, (False, False))
    p.tube([((.17, 0, .08), .028), ((.32, 0, .12), .028), ((.32, 0, .26), .028), ((.16, 0, .3), .028)], OAK, 5)
    return p.add(cloud((rgb('#e6d9b4'), rgb('#fbf3da')), ((-.07, .37, .09), (.07, .38, .09), (0, .41, .08)), 2, .1))


def steam(x, z):
    p = Part()
    for i in range(3):
        p.tube([((x - .16 + .16 * i, 0, z), .014), ((x - .12 + .16 * i, 0, z + .09), .02), ((x - .18 + .16 * i, 0, z + .18), .02), ((x - .14 + .16 * i, 0, z + .27), .006)], glow('#f2e3c0', .6), 4)
    return p


def note(x, z, k=1.0):
    c = glow('#ffe3a0', .8)
    p = Part()
    p.blob((0, -.3, 0), (.085, .04, .065), c, c, 1, 0, 1, steps=1)
    p.box((.055, -.32, 0), (.085, -.29, .34), c), p.add(flat([(.055, .34), (.085, .34), (.22, .2), (.2, .1), (.16, .2), (.055, .26)], c, -.31))
    return p.moved((x, 0, z), 0, k)


def palm():
    p = open_hand()
    return seen(p.moved(matrix=Matrix.Rotation(math.radians(-48), 4, 'Y')), 100, 62, 0, 1)


def rays(n, r, colour, x=0.0, z=0.0, y=.5):
    p = Part()
    for i in range(n):
        a = TAU * i / n
        long = r if i % 2 == 0 else r * .78
        p.add(flat([(x + math.cos(a - .09) * r * .45, z + math.sin(a - .09) * r * .45), (x + math.cos(a) * long, z + math.sin(a) * long), (x + math.cos(a + .09) * r * .45, z + math.sin(a + .09) * r * .45)], colour, y))
    return p


def comet():
    p = Part()
    for i, (c, k) in enumerate((('#c9452a', 1), ('#f08a34', .74), ('#ffd27a', .48))):
        pts = [(.44, .34), (.5, .2), (.46, .02), (.32, -.08), (.1, -.06), (-.2, -.3), (-.08, -.08), (-.5, -.4), (-.2, .04), (-.42, .04), (-.06, .18), (-.2, .34), (.12, .3), (.3, .42)]
        p.add(flat([((x - .3) * k + .3, (z - .16) * k + .16) for x, z in pts], glow(c), -.05 * i))
    p.blob((.3, -.4, .17), (.19, .15, .18), lit(WAX, .95), glow('#ffe9b8', .4), 2, .2, 3)
    return p


def candle_ring():
    p = Part()
    for i in range(8):
        a = TAU * i / 8 + .2
        x, y = math.cos(a) * .5, math.sin(a) * .5
        c = Part()
        c.tube([((0, 0, 0), .055), ((0, 0, .2 + .04 * (i % 2)), .05)], WAX, 6), flame(c, 0, 0, .2 + .04 * (i % 2), .62)
        p.add(c.moved((x, y, 0)))
    pts = [((math.cos(TAU * i / 16) * .5, math.sin(TAU * i / 16) * .5, .0), .022) for i in range(17)]
    p.tube(pts, HOT, 4)
    return seen(p, 0, 32, 0, 1.15)


def rain():
    p = Part()
    for i, (x, z, k) in enumerate(((-.34, .3, .8), (.02, .36, .7), (.34, .14, 1), (-.1, -.06, 1.05), (.24, -.34, .75), (-.38, -.32, .85))):
        q = Part()
        q.add(flat([(.0, -.17), (.09, -.08), (.07, .03), (.2, .34), (-.02, .1), (-.09, -.06)], glow('#d8452a'), 0), flat([(0, -.14), (.055, -.07), (.05, .02), (.12, .2), (-.01, .05), (-.05, -.06)], HOT, -.05))
        p.add(q.moved((x, -.01 * i, z), 0, k))
    return p


def breath():
    p = cloud((rgb('#2a262e'), rgb('#5a525c')), ((.42, .16, .26), (.16, -.02, .2), (.36, -.2, .27), (.04, -.16, .13), (.52, .0, .26)))
    return p.add(seen(only(gutterling.build('Spitter', False), 'Head'), 24, 0, 0, .74, -.3, .02, -.4), sparks(5, .3, 5, EMBER, .04, .4, .0, -.8))


def skull():
    """A candle burnt down to a grin."""
    p, c = Part(), lit(WAX, .92)
    p.loft([at(-.42, .2, lit(c, .8), p=3), at(-.3, .27, c, p=2.6), at(-.05, .37, c), at(.2, .38, lit(c, 1.05)), at(.4, .28, lit(c, 1.08)), at(.46, .16, lit(c, .8)), at(.42, .08, rgb('#3a302c'))], 11)
    tree = p.bvh()
    on = lambda x, z, k: tree.ray_cast(Vector((x, -3, z)), Y)[0].y - k
    for s in (-1, 1):
        p.add(flat([(s * .15 + .105 * math.cos(TAU * i / 7), .1 + .105 * math.sin(TAU * i / 7)) for i in range(7)], rgb('#1c171b'), on(s * .15, .1, .06)), star(.05, 6, EMBER, s * .15, .09, on(s * .15, .1, .1), .7))
    p.add(flat([(0, -.02), (.05, -.12), (-.05, -.12)], rgb('#1c171b'), on(0, -.08, .03)))
    for i in range(4):
        x = -.13 + .085 * i
        p.add(flat([(x - .03, -.2), (x + .03, -.2), (x + .026, -.32), (x - .026, -.32)], rgb('#1c171b'), on(0, -.26, .05)))
    p.tube([((0, 0, .42), .02), ((.03, 0, .52), .016)], rgb('#1c171b'), 5)
    p.tube([((.04, 0, .56), .02), ((-.03, 0, .66), .03), ((.06, 0, .76), .035), ((0, 0, .88), .01)], rgb('#8d848a'), 5)
    return p


def table():
    p = Part()
    p.box((-1, -.25, .5), (1, .25, .58), OAK_LIGHT)
    for x in (-.8, .8):
        p.box((x - .06, -.2, 0), (x + .06, .2, .5), OAK)
    for y in (-.5, .5):
        p.box((-.9, y - .09, .26), (.9, y + .09, .31), OAK)
        for x in (-.7, .7):
            p.box((x - .04, y - .07, 0), (x + .04, y + .07, .26), OAK_DARK)
    for x in (-.6, 0, .6):
        p.tube([((x, 0, .58), .045), ((x, 0, .76), .04)], WAX, 6), flame(p, x, 0, .76, .5)
    for x in (-.3, .3):
        p.add(mug().moved((x, -.06, .58), 0, .45))
    return seen(p, 28, 24, 0, 1.2)


def bold(part):
    """A long weapon made stouter and paler: thin dark wood is lost on the oak of a slot."""
    p = part.moved(matrix=Matrix.Diagonal((1.7, 1.7, 1, 1)))
    p.colours = [(*(min(1, v ** .62 * 1.15) for v in c[:3]), *c[3:]) for c in p.colours]
    return p


def things():
    diagonal = dict(WatchBlade=(weapons.blade, 60), GuttingKnife=(weapons.knife, 60), Hatchet=(weapons.hatchet, 68), RockPick=(weapons.pick, 76), AshBow=(weapons.bow, 82), FlashlockCarbine=(weapons.carbine, 74), FlashlockMusket=(weapons.musket, 74), LongFlashlock=(weapons.long_flashlock, 74),
                    Blade=(weapons.blade, 60), Knife=(weapons.knife, 60), Pick=(weapons.pick, 76), Bow=(weapons.bow, 82), Flashlock=(weapons.carbine, 74))
    for name, (make, yaw) in diagonal.items():
        yield name, 'item', seen(make() if make in (weapons.blade, weapons.knife) else bold(make()), yaw, 0, 45, 1.2)
    yield 'Billhook', 'item', seen(weapons.billhook(), 70, 0, 40, 1.9, -.3, -.33)
    yield 'SmokeCenser', 'item', seen(censer(), 0, 0, 0, 1.1)
    yield 'Censer', 'item', seen(censer(), 0, 0, 0, 1.1)
    yield 'BarrelLid', 'item', seen(weapons.barrel_lid(), -72, -6, 0, 1.05)
    for name in ('BareFists', 'Fists'):
        yield name, 'item', seen(fist(), 16, 0, 14, 1.05)
    for name in ('WatchCoat', 'Coat'):
        yield name, 'item', coat()
    for name, make in clothes.CLASS_COATS.items():
        yield name, 'item', seen(make(), -12, 0, 0, 1.1)
    for name in ('WatchCap', 'Hat'):
        yield name, 'item', seen(clothes.watch_cap()[0], 24, 0, 0, 1)
    for name in ('WatchBoots', 'Boots'):
        yield name, 'item', seen(clothes.boots()[0], 38, -10, 0, 1)
    yield 'Ring', 'item', seen(items.MODELS['TinRing'](), 24, -8, 0, 1)
    yield 'WatchLivery', 'item', seen(clothes.coat()[0].add(clothes.coat()[1], clothes.watch_cap()[0], clothes.watch_cap()[1], clothes.boots()[0]), 14, 0, 0, 1.15)
    yield 'Arrow', 'item', seen(weapons.arrow(), 0, 80, 0, 1.4).moved(matrix=Matrix.Rotation(math.radians(45), 4, 'Y'))
    yield 'GooseArrow', 'item', seen(items.arrows(), -90, 74, 0, 1.3).moved(matrix=Matrix.Rotation(math.radians(45), 4, 'Y'))
    yield 'Cartridge', 'item', seen(weapons.cartridge(), 0, -10, 24, 1)
    done = {*diagonal, *clothes.CLASS_COATS, 'Billhook', 'SmokeCenser', 'BarrelLid', 'WatchCoat', 'WatchCap', 'WatchBoots', 'GooseArrow'}
    lying = dict(OatBannock=-34, RawEel=-58, SmokedEel=-50, SpoiledEel=-58, CleanLedger=-50, PrimerOfSparks=-50, BookOfForgetting=-50, TimberFloor=-34, AmberBead=-24, JetBead=-24, BogIron=-30, Charcoal=-30)
    for name, make in items.MODELS.items():
        if name not in done:
            # Looking down on a thing means tipping it towards the viewer.
            yield name, 'item', seen(make(), 24 if name not in ('PlankWall', 'PlankDoor') else 34, -lying.get(name, -16), 0, 1.05)


def signs():
    yield 'Brawn', 'sign', seen(fist(), 16, 0, 0, 1)
    yield 'Deftness', 'sign', seen(feather(), 0, 0, 34, 1.15)
    yield 'Wits', 'sign', rays(10, .6, glow('#f0a040', .6)).add(seen(items.great_candle(), 0, 8, 0, .95, 0, -.06, -.4))
    yield 'Grit', 'sign', seen(only(clothes.boots()[0], 'LeftLowerLeg', 'LeftFoot', 'LeftToes'), 60, 8, 0, .85, 0, .1).add(seen(land.mossy(Part().blob((0, 0, 0), (1, .7, .3), rgb('#6b7075'), rgb('#a5a79f'), 2, .5, 4)), 0, 0, 0, 1.0, 0, -.4, .2))
    yield 'Blow', 'sign', star(.6, 9, glow('#d8452a', .8), 0, 0, .5, .55).add(star(.44, 9, HOT, 0, 0, .4, .5), seen(hammer(), 40, 0, -40, .95, y=-.3))
    yield 'Flame', 'sign', big_flame(1.1)
    yield 'Soot', 'sign', cloud((rgb('#2a262e'), rgb('#625a66')), ((-.22, -.12, .32), (.24, -.1, .34), (0, .2, .36))).add(sparks(5, .34, 3, EMBER, .05))
    yield 'WaxMark', 'sign', seal('#d8a94e', candle_mark(rgb('#7a4c22')))
    yield 'MothBounty', 'sign', seal('#8a8f98', seen(others.moth(), 0, 90, 0, .72, y=-.3))
    yield 'Warden', 'sign', seen(weapons.blade(), 60, 0, 45, 1.3, y=.4).add(seen(weapons.barrel_lid(), -80, 0, 0, .74, -.08, -.08, -.4))
    yield 'Lampwright', 'sign', seen(censer(), 0, 0, 0, 1.1).add(sparks(5, .5, 2))
    yield 'Fowler', 'sign', seen(weapons.bow(), 90, 0, 45, 1.15).add(seen(weapons.arrow(), 0, 80, 0, 1.25, y=-.3).moved(matrix=Matrix.Rotation(math.radians(-45), 4, 'Y')))
    yield 'Hillfolk', 'sign', seen(bust('Hillfolk', 'Tousled', ('#7d8c5a', '#e6d3a4', '#b4503a')), 20, 4, 0, 1.1)
    yield 'Reedfolk', 'sign', seen(bust('Reedfolk', 'Braid', ('#4f7f86', '#e3cf9a', '#cf9b3f')), 20, 4, 0, 1.1)
    yield 'Lamplighters', 'sign', pennant('#2f5661').add(seen(clothes.lantern(), 0, 0, 0, .62, 0, .08, -.5))
    yield 'Nightcarters', 'sign', pennant('#4a3a5c').add(wheel())
    yield 'Hp', 'sign', heart()
    yield 'Mp', 'sign', big_flame(1.1, ('#2f5f9c', '#4f9fd0', '#a0e0f0', '#f0ffff'))
    yield 'Stamina', 'sign', seen(only(clothes.boots()[0], 'LeftLowerLeg', 'LeftFoot', 'LeftToes'), 62, 0, -12, .9, .04, 0).add(seen(feather(), 0, 0, 64, .7, .3, .12, -.4))
    yield 'Food', 'sign', seen(items.bannock(), 20, 40, 0, 1)
    yield 'Water', 'sign', drop()
    yield 'ui/Inventory', 'sign', satchel()
    yield 'ui/Equipment', 'sign', coat()
    yield 'ui/Character', 'sign', seen(bust('Hillfolk', 'Cropped', ('#a5573c', '#ecd9ae', '#3f5a5c')), 20, 4, 0, 1.1)
    yield 'ui/Skills', 'sign', seen(items.MODELS['PrimerOfSparks'](), 24, 50, 0, 1.05)
    yield 'ui/Quests', 'sign', scroll()
    yield 'ui/Summons', 'sign', beetle()
    yield 'ui/Party', 'sign', seen(head('Hillfolk', 'Bob'), 30, 0, 0, .72, -.24, .04, -.4).add(seen(head('Reedfolk', 'Tousled'), -20, 0, 0, .72, .26, -.02, .4))
    yield 'ui/Guild', 'sign', pennant('#8f4a3a').add(candle_mark(WAX, -.2, 1.5))
    yield 'ui/Friends', 'sign', seen(mug(), 30, 12, 16, .72, .28, 0).add(seen(mug().mirrored(), -30, 12, -16, .72, -.28, 0, -.3), star(.12, 6, HOT, 0, .42, -.8, .4))
    yield 'ui/CashShop', 'sign', seen(items.purse(), 10, 16, 0, 1)
    yield 'ui/Mail', 'sign', letter()
    yield 'ui/Settings', 'sign', gear()
    yield 'ui/Build', 'sign', crossed(hammer, weapons.hatchet)
    yield 'ui/Attack', 'sign', crossed(weapons.blade, weapons.blade)
    yield 'ui/Reload', 'sign', arc(.5, 60, 350, .12, HOT).add(flat([(.62, .02), (.34, .02), (.48, -.24)], HOT, -.1), seen(weapons.cartridge(), 0, 0, 20, .55, y=-.3))
    yield 'ui/Sprint', 'sign', seen(clothes.boots()[0], 62, 0, -14, .85, .06).add(*(flat([(-.6, z), (-.3, z + .02), (-.3, z + .06), (-.6, z + .05)], HOT, -.5) for z in (-.2, 0, .2)))
    yield 'ui/Jump', 'sign', seen(clothes.boots()[0], 40, -8, 0, .6, 0, .2).add(*(arrow_sign('#e3b65a').moved((x, -.3, -.36), 0, .34) for x in (-.2, .2)))
    yield 'ui/Crouch', 'sign', seen(clothes.boots()[0], 40, -8, 0, .6, 0, -.2).add(*(arrow_sign('#e3b65a').moved(matrix=Matrix.Translation((x, -.3, .38)) @ Matrix.Rotation(math.pi, 4, 'Y') @ Matrix.Scale(.34, 4)) for x in (-.2, .2)))
    yield 'ui/Crawl', 'sign', seen(clothes.boots()[0], 62, 0, -80, .75, 0, -.14).add(flat([(-.55, .26), (.55, .26), (.55, .36), (-.55, .36)], HOT, -.5))
    yield 'ui/Activate', 'sign', seen(palm(), 0, 0, 0, 1)
    yield 'ui/PickUp', 'sign', seen(palm(), 0, 0, 0, .8, 0, -.2).add(seen(items.bead('#e08a2a', .5), 0, 0, 0, .45, 0, .3, -.4))
    yield 'ui/MarkSelf', 'mark', arrow_sign('#ffe0a0')
    yield 'ui/MarkAlly', 'mark', flat([(math.cos(TAU * i / 10) * .4, math.sin(TAU * i / 10) * .4) for i in range(10)], rgb('#6fc0a8'))
    yield 'ui/MarkEnemy', 'mark', star(.5, 4, rgb('#e0523c'), inner=.45, turn=math.pi / 4)
    yield 'ui/MarkPerson', 'mark', flat([(0, .5), (.4, .05), (0, -.5), (-.4, .05)], rgb('#e3b65a'))
    yield 'ui/MarkQuest', 'mark', flat([(-.12, .5), (.12, .5), (.07, -.12), (-.07, -.12)], glow('#ffd060')).add(flat([(math.cos(TAU * i / 8) * .1, -.34 + math.sin(TAU * i / 8) * .1) for i in range(8)], glow('#ffd060')))


def hammer():
    p = Part()
    p.tube([((0, 0, -.5), .05), ((0, 0, .3), .042)], OAK_LIGHT, 6)
    p.loft([dict(c=(0, -.26, .34), u=X * .1, v=Z * .1, col=rgb('#8f9ba3'), p=4), dict(c=(0, -.2, .34), u=X * .115, v=Z * .115, col=rgb('#6f7c86'), p=4), dict(c=(0, .14, .34), u=X * .1, v=Z * .1, col=rgb('#6f7c86'), p=4), dict(c=(0, .26, .34), u=X * .1, v=Z * .025, col=rgb('#a9b4bb'), p=4)], 8)
    return p


def pennant(colour):
    c = rgb(colour)
    p = flat([(-.36, .5), (0, .5), (0, -.55), (-.36, -.34)], lit(c, 1.15)).add(flat([(0, .5), (.36, .5), (.36, -.34), (0, -.55)], c))
    for x in (-1, 1):
        p.add(flat([(x * .36, .5), (x * .3, .5), (x * .3, -.37), (x * .36, -.34)], rgb('#e3b65a'), -.03))
    p.tube([((-.46, 0, .52), .04), ((.46, 0, .52), .04)], BRASS, 6)
    return p


def wheel():
    from things.structures import wheel as make
    p = Part()
    make(p, 0, 0, 0, .26)
    return seen(p, 90, 0, 20, .56, 0, .06, -.5)


def build(out):
    import shutil
    shutil.rmtree(f'{out}/emblems', ignore_errors=True)
    for source in (things, skills, signs):
        for name, kind, part in source():
            glb.write(f'{out}/emblems/{kind}/{name}.glb', {'Emblem': part}, ao=.45 if kind != 'mark' else 0, reach=.16)
