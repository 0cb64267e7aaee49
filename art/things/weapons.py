"""What hands hold: the grip at the origin, its length upwards, its edge (or a gun's underside) to the front."""
import math

from mathutils import Vector

import glb
from people.clothes import BRASS, BRASS_DARK, GLASS, GLOW, LEATHER, LEATHER_DARK, OAK, WAX
from shape import Part, X, Y, Z, lit, rgb

STEEL, STEEL_DARK, EDGE, IRON = rgb('#a9b4bb'), rgb('#6f7c86'), rgb('#dfe6e6'), rgb('#4c5358')
ASH, RED = rgb('#b98f5c'), rgb('#b4503a')


def rod(z, a, b, colour, y=0.0, x=0.0, **more):
    return dict(c=(x, y, z), u=X * a, v=Y * b, col=colour, **more)


def grip(part, low, high, r=.014, colour=LEATHER, rings=4):
    """A wound handle."""
    step = (high - low) / rings
    rows = []
    for i in range(rings):
        rows += [rod(low + step * i, r * .86, r * .98, lit(colour, .8)), rod(low + step * (i + .5), r, r * 1.15, colour)]
    part.loft(rows + [rod(high, r * .86, r * .98, colour)], 6)


def plate(part, outline, thick, face, edge, bevel=.012, flip=False):
    """A blade cut from sheet: outline (y, z) walked round, thick in the middle and sharp at the rim."""
    cy, cz = sum(p[0] for p in outline) / len(outline), sum(p[1] for p in outline) / len(outline)
    n = len(outline)
    rim = [part.vert((0, y, z)) for y, z in outline]
    for s in (-1, 1):
        inner = []
        for y, z in outline:
            d = Vector((cy - y, cz - z))
            d = d * min(.8, bevel / max(d.length, 1e-6))
            inner.append(part.vert((s * thick / 2, y + d.x, z + d.y)))
        part.face(inner, face, (-s, cy, cz))
        for i in range(n):
            j = (i + 1) % n
            part.face([rim[i], rim[j], inner[j], inner[i]], edge, (-s * .2, cy, cz))


def blade():
    p = Part()
    p.loft([rod(-.1, .012, .014, BRASS_DARK), rod(-.09, .021, .024, BRASS), rod(-.068, .015, .017, BRASS_DARK)], 6)
    grip(p, -.068, .05)
    p.loft([rod(.048, .02, .052, BRASS, -.012, p=3), rod(.066, .016, .066, BRASS_DARK, -.014, p=3)], 8)
    p.tube([((0, -.07, .055), .007), ((0, -.09, .0), .007), ((0, -.07, -.06), .007), ((0, -.015, -.085), .007)], BRASS, 5)
    # a broad single-edged blade whose tip swings up
    spine = ((.06, .016), (.25, .018), (.45, .02), (.58, .012), (.7, -.035))
    edge = ((.06, -.024), (.25, -.03), (.45, -.042), (.56, -.052), (.64, -.052), (.7, -.036))
    zs = (.06, .22, .38, .5, .6, .66)
    row = lambda z: (_at(spine, z), _at(edge, z))
    last = None
    for z in zs:
        b, e = row(z)
        mid = b + (e - b) * .45
        ids = [p.vert((0, b, z)), p.vert((.0065, mid, z)), p.vert((0, e, z)), p.vert((-.0065, mid, z))]
        if last:
            for i, c in ((0, STEEL), (1, EDGE), (2, EDGE), (3, STEEL)):
                j = (i + 1) % 4
                p.face([last[i], last[j], ids[j], ids[i]], c, (0, mid, z - .05))
        last = ids
    tip = p.vert((0, -.036, .71))
    for i, c in ((0, STEEL), (1, EDGE), (2, EDGE), (3, STEEL)):
        p.face([last[i], last[(i + 1) % 4], tip], c, (0, -.02, .6))
    p.box((-.0072, -.006, .07), (.0072, .004, .3), BRASS)
    return p


def _at(way, z):
    for (z0, y0), (z1, y1) in zip(way, way[1:]):
        if z <= z1:
            return y0 + (y1 - y0) * (z - z0) / (z1 - z0)
    return way[-1][1]


def knife():
    p = Part()
    p.loft([rod(-.07, .009, .013, BRASS_DARK), rod(-.06, .014, .019, BRASS), rod(-.05, .011, .015, BRASS_DARK)], 6)
    grip(p, -.05, .045, .0125, OAK, 3)
    p.loft([rod(.042, .014, .026, BRASS, -.003, p=3), rod(.054, .012, .03, BRASS_DARK, -.004, p=3)], 8)
    plate(p, [(.012, .05), (.014, .18), (.004, .255), (-.012, .29), (-.026, .24), (-.03, .16), (-.02, .05)], .009, STEEL, EDGE, .011)
    return p


def billhook():
    p = Part()
    p.tube([((0, 0, -.62), .017), ((.004, 0, -.2), .0155), ((-.003, 0, .4), .015), ((0, 0, 1.0), .016)], ASH, 6)
    p.loft([rod(-.66, .008, .008, IRON), rod(-.62, .021, .021, IRON), rod(-.57, .019, .019, IRON)], 6)
    for z in (-.06, .36):
        grip(p, z, z + .14, .0185, LEATHER, 4)
    p.loft([rod(.86, .019, .019, IRON), rod(.9, .022, .022, BRASS), rod(.93, .022, .022, IRON), rod(1.02, .018, .024, IRON)], 6)
    plate(p, [(.02, .98), (.028, 1.2), (.02, 1.36), (-.03, 1.47), (-.11, 1.5), (-.165, 1.44), (-.115, 1.42), (-.082, 1.36), (-.085, 1.24), (-.06, 1.08), (-.025, .98)], .02, STEEL, EDGE, .022)
    plate(p, [(.024, 1.2), (.12, 1.23), (.026, 1.3)], .014, STEEL_DARK, EDGE, .012)
    p.loft([rod(.79, .006, .03, RED, .03, p=3), rod(.68, .008, .045, RED, .05, p=3), rod(.6, .003, .02, lit(RED, .8), .06, p=3)], 5)
    return p


def bow():
    p = Part()
    limb = [((0, .0, 0), .017), ((0, -.012, .14), .0165), ((0, -.005, .32), .0145), ((0, .045, .5), .0115), ((0, .12, .64), .0085), ((0, .115, .7), .006)]
    for s in (1, -1):
        p.tube([((x, y, z * s), r, ASH if i < 3 else lit(ASH, .8)) for i, ((x, y, z), r) in enumerate(limb)], ASH, 6, flat=1.3)
        p.loft([rod(s * .22, .019, .02, RED, -.012), rod(s * .25, .019, .02, RED, -.01)], 6)
    grip(p, -.055, .055, .019, LEATHER, 4)
    p.tube([((0, .12, .655), .0022), ((0, .128, 0), .0022), ((0, .12, -.655), .0022)], WAX, 3)
    return p


def stock(p, butt, drop, wood=OAK):
    """Behind the grip, down to the shoulder."""
    p.loft([rod(.1, .02, .026, wood, -.004, p=3), rod(.0, .018, .024, wood, -.012, p=3), rod(-.06, .019, .026, lit(wood, 1.1), -.02, p=3), rod(-butt * .6, .02, .038, lit(wood, 1.1), -drop * .6, p=3),
            rod(-butt, .021, .055, wood, -drop, p=3), rod(-butt - .012, .021, .055, BRASS, -drop, p=3)], 8)
    p.tube([((0, -.035, .05), .005), ((0, -.068, .03), .005), ((0, -.062, -.01), .005), ((0, -.03, -.03), .005)], BRASS, 4)


def lens(p, z, y, r=.026):
    """The flash pan: a glass drop in which the wax spark burns."""
    p.loft([rod(z - r * 1.5, r * .9, r * .9, BRASS_DARK, y), rod(z - r, r * 1.15, r * 1.15, BRASS, y), rod(z - r * .6, r * .95, r * .95, GLASS, y), rod(z + r * .3, r * 1.05, r * 1.05, GLOW, y), rod(z + r, r * .7, r * .7, GLASS, y),
            rod(z + r * 1.3, r * .95, r * .95, BRASS, y), rod(z + r * 1.7, r * .6, r * .6, BRASS_DARK, y)], 7)


def barrel(p, low, high, r, y=.02, flare=1.0, bands=2):
    p.loft([rod(low, r * 1.25, r * 1.25, IRON, y), rod(low + .05, r * 1.2, r * 1.2, IRON, y), rod(low + .08, r, r, STEEL_DARK, y), rod(high - .05, r * .92, r * .92, STEEL_DARK, y), rod(high, r * flare, r * flare, BRASS, y), rod(high - .012, r * .6 * flare, r * .6 * flare, LEATHER_DARK, y)], 8, (True, True))
    for i in range(bands):
        z = low + (high - low) * (i + 1) / (bands + 1)
        p.loft([rod(z, r * 1.18, r * 1.35, BRASS, y - .006), rod(z + .022, r * 1.18, r * 1.35, BRASS, y - .006)], 8)


def carbine():
    """Fires in quick bursts from a drum."""
    p = Part()
    stock(p, .3, .05)
    barrel(p, .1, .52, .017, .014, 1.5, 1)
    p.loft([rod(.08, .02, .024, OAK, -.012, p=3), rod(.34, .016, .018, OAK, -.012, p=3)], 8)
    p.loft([dict(c=(-.036, -.05, .14), u=Y * .05, v=Z * .05, col=BRASS_DARK), dict(c=(-.03, -.05, .14), u=Y * .056, v=Z * .056, col=BRASS), dict(c=(.03, -.05, .14), u=Y * .056, v=Z * .056, col=BRASS_DARK), dict(c=(.036, -.05, .14), u=Y * .05, v=Z * .05, col=BRASS_DARK)], 10)
    lens(p, .1, .052, .021)
    return p


def musket():
    """One heavy shot."""
    p = Part()
    stock(p, .34, .06)
    barrel(p, .1, .95, .0165, .016, 1.9, 3)
    p.loft([rod(.08, .021, .025, OAK, -.01, p=3), rod(.5, .017, .02, OAK, -.008, p=3), rod(.78, .013, .014, lit(OAK, .85), -.004, p=3)], 8)
    p.tube([((0, -.026, .3), .0045), ((0, -.022, .9), .0045)], ASH, 5)
    lens(p, .08, .056, .025)
    p.tube([((.018, .03, .03), .006), ((.02, .075, .01), .006), ((.016, .09, .045), .007)], IRON, 5)
    return p


def long_flashlock():
    """A thin barrel and a glass to see far."""
    p = Part()
    stock(p, .36, .055, rgb('#5b4436'))
    barrel(p, .1, 1.12, .0135, .014, 1.25, 4)
    p.loft([rod(.08, .019, .023, rgb('#5b4436'), -.01, p=3), rod(.55, .015, .018, rgb('#5b4436'), -.008, p=3)], 8)
    lens(p, .05, -.012 + .06, .02)
    y = .086
    p.loft([rod(-.03, .019, .019, BRASS, y), rod(0, .02, .02, BRASS, y), rod(.02, .014, .014, BRASS_DARK, y), rod(.18, .014, .014, BRASS_DARK, y), rod(.2, .022, .022, BRASS, y), rod(.25, .024, .024, BRASS, y), rod(.246, .018, .018, rgb('#7fb3bf'), y)], 8)
    for z in (.05, .15):
        p.box((-.005, .03, z), (.005, .08, z + .015), BRASS_DARK)
    return p


def censer():
    """A brass pot of smoking wax that swings from a staff."""
    p = Part()
    p.tube([((0, 0, -.5), .014), ((0, 0, 0), .0145), ((0, 0, .55), .014), ((0, -.015, .68), .013), ((0, -.07, .74), .011), ((0, -.12, .72), .009)], OAK, 6)
    grip(p, -.06, .07, .0175, LEATHER, 4)
    grip(p, .24, .36, .0175, LEATHER, 4)
    p.loft([rod(-.53, .007, .007, BRASS_DARK), rod(-.5, .018, .018, BRASS), rod(-.46, .016, .016, BRASS_DARK)], 6)
    for a in range(3):
        t = 2 * math.pi * a / 3
        d = Vector((math.cos(t) * .05, 0, math.sin(t) * .05))
        p.tube([((0, -.12, .72), .004), (Vector((0, -.25, .72)) + d, .004)], BRASS_DARK, 4)
    r = lambda y, a, c: dict(c=(0, y, .72), u=X * a, v=Z * a, col=c)
    p.loft([r(-.235, .018, BRASS_DARK), r(-.25, .05, BRASS), r(-.272, .07, BRASS_DARK), r(-.28, .056, GLOW), r(-.292, .056, BRASS_DARK), r(-.3, .074, BRASS), r(-.34, .066, BRASS), r(-.372, .036, BRASS_DARK), r(-.385, .02, BRASS), r(-.4, .006, BRASS)], 8)
    return p


def handle(p, low, high, r=.0135, wood=ASH):
    p.tube([((0, .006, low), r * 1.25), ((0, 0, low + .06), r), ((0, -.004, (low + high) / 2), r * .95), ((0, 0, high), r)], wood, 6, flat=1.3)
    grip(p, -.05, .05, r * 1.35, LEATHER, 3)


def hatchet():
    p = Part()
    handle(p, -.12, .42)
    p.loft([rod(.34, .017, .03, IRON, .005, p=4), rod(.41, .017, .03, IRON, .005, p=4)], 8)
    plate(p, [(.03, .345), (.034, .405), (-.04, .41), (-.125, .455), (-.14, .38), (-.12, .29), (-.04, .34)], .026, STEEL_DARK, EDGE, .02)
    return p


def pick():
    p = Part()
    handle(p, -.14, .48, .0145)
    p.loft([rod(.42, .02, .026, IRON, p=4), rod(.48, .02, .026, IRON, p=4)], 8)
    p.tube([((0, -.25, .375), .003, STEEL), ((0, -.17, .43), .012, STEEL), ((0, -.07, .455), .018, IRON), ((0, .07, .455), .018, IRON), ((0, .16, .44), .014, STEEL), ((0, .23, .41), .006, STEEL)], IRON, 5, up=(1, 0, 0))
    return p


def barrel_lid():
    """A shield that once closed a barrel. It faces away from the back of the left hand."""
    p = Part()
    wood = (rgb('#8a6443'), rgb('#7a5638'), rgb('#94704d'))
    r, n = .29, 5
    for i in range(n):
        y0, y1 = -r + 2 * r * i / n, -r + 2 * r * (i + 1) / n
        y0 += .003
        half = lambda y: math.sqrt(max(0, 1.03 * r * r - y * y))
        steps = [y0, y0 * .7 + y1 * .3, y0 * .3 + y1 * .7, y1]
        pts = [(y, -half(y)) for y in steps] + [(y, half(y)) for y in reversed(steps)]
        a, b = [p.vert((.045, y, z)) for y, z in pts], [p.vert((.07 + .006 * (i % 2), y, z)) for y, z in pts]
        p.face(b, wood[i % 3], (0, (y0 + y1) / 2, 0))
        p.face(a, lit(wood[i % 3], .7), (1, (y0 + y1) / 2, 0))
        for k in range(8):
            p.face([a[k], a[(k + 1) % 8], b[(k + 1) % 8], b[k]], lit(wood[i % 3], .8), (.058, (y0 + y1) / 2, 0))
    q = lambda x, a, c: dict(c=(x, 0, 0), u=Y * a, v=Z * a, col=c)
    p.loft([q(.048, .296, lit(wood[0], .6)), q(.066, .296, lit(wood[0], .8))], 14)
    p.loft([q(.04, .292, IRON), q(.036, .31, IRON), q(.084, .31, IRON), q(.088, .292, IRON), q(.07, .285, IRON)], 14, (False, False))
    p.loft([q(.07, .075, BRASS_DARK), q(.088, .07, BRASS), q(.115, .045, BRASS), q(.125, .015, GLOW)], 8)
    for z in (-.15, .15):
        p.box((.07, -.25, z - .014), (.083, .25, z + .014), IRON)
    p.tube([((.045, .06, 0), .01), ((0, .05, 0), .012), ((0, -.05, 0), .012), ((.045, -.06, 0), .01)], LEATHER, 5)
    return p


def arrow():
    """Flies to the front."""
    p = Part()
    r = lambda y, a, c: dict(c=(0, y, 0), u=X * a, v=Z * a, col=c)
    p.loft([r(.34, .005, WAX), r(-.34, .005, ASH)], 5)
    p.loft([r(-.3, .009, BRASS), r(-.34, .017, STEEL), r(-.43, .001, STEEL)], 4, phase=0)
    for i in range(3):
        a = 2 * math.pi * i / 3
        d = Vector((math.cos(a), 0, math.sin(a)))
        ids = [p.vert(v) for v in (Vector((0, .33, 0)) + d * .004, Vector((0, .36, 0)) + d * .035, Vector((0, .26, 0)) + d * .03, Vector((0, .2, 0)) + d * .004)]
        c = rgb('#efe6d2') if i else RED
        p.face(ids, c)
        p.face(ids[::-1], c)
    return p


def cartridge():
    p = Part()
    p.loft([rod(0, .009, .009, BRASS_DARK), rod(.004, .013, .013, BRASS), rod(.01, .011, .011, BRASS), rod(.04, .011, .011, WAX), rod(.058, .009, .009, GLOW), rod(.07, .003, .003, GLOW)], 7)
    return p


MODELS = dict(Blade=blade, Knife=knife, Billhook=billhook, Bow=bow, Carbine=carbine, Musket=musket, LongFlashlock=long_flashlock, Censer=censer, Hatchet=hatchet, Pick=pick, BarrelLid=barrel_lid,
              Arrow=arrow, Cartridge=cartridge)


def build(out):
    for name, make in MODELS.items():
        glb.write(f'{out}/weapons/{name}.glb', {name: make()}, ao=.45, reach=.12)
