"""Everybody who lives in Wickland, and what players wear."""
import math


import glb
from people import clothes as c
from people.body import HEAD, Face, beard, hair, hand, look, trouser
from people.skeleton import RIG
from shape import Part, X, Y, lit, rgb, ring

PLAYERS = dict(Hillfolk=('Tousled', ('#7d8c5a', '#e6d3a4', '#b4503a')), Reedfolk=('Braid', ('#4f7f86', '#e3cf9a', '#cf9b3f')))
SHIRTS = dict(Moss=('#7d8c5a', '#e6d3a4', '#b4503a'), Teal=('#4f7f86', '#e3cf9a', '#cf9b3f'), Madder=('#a5573c', '#ecd9ae', '#3f5a5c'), Fleece=('#cdbf9f', '#8a6a46', '#6d7d4f'), Slate=('#5c6672', '#d9b070', '#d9c8a0'))
HAIR_COLOURS = dict(Tousled='#7a4426', Braid='#4a4038', Bun='#a8572c', Bob='#c79a52', Cropped='#4b3528', Tail='#8c5a34', Tonsure='#8d7f70')


def body(like, glove=None, mood=0.0, old=False):
    """Head, hands and trousers: everything else is worn."""
    part = Face(like).build(mood, old)
    side = hand(rgb(like['skin']), rgb(glove) if glove else None).add(trouser(rgb(like['trousers'])))
    return part.add(side, side.mirrored())


def save(path, parts, far=.3):
    """Each part with a small twin for figures far away."""
    files, shades = {}, {}
    for key, part in parts.items():
        others = [p for k, p in parts.items() if k != key]
        files[key], shades[key] = part, part.occlusion(others)
        if far:
            small = part.reduced(far)
            files[key + 'Far'], shades[key + 'Far'] = small, small.occlusion(others)
    glb.write(path, files, RIG, ao=.55, shades=shades)


# ---------------------------------------------------------------- small things that tell a trade
def held(side, along, make):
    """Fixed in a fist, standing up from it when the arm hangs."""
    part = Part()
    make(part)
    socket = RIG[side + 'HandSocket']
    part.co = [socket.head + socket.turn @ v for v in part.co]
    return part.bound(side + 'Hand')


def hammer(p):
    p.tube([((0, 0, -.1), .013), ((0, 0, .26), .012)], c.OAK, 6)
    p.box((-.028, -.065, .24), (.028, .06, .295), rgb('#6f7c86'))


def pole(p):
    p.tube([((0, 0, -1.1), .017), ((.006, 0, 0), .016), ((0, 0, 1.0), .014)], rgb('#b98f5c'), 6)


def rushlight(p):
    p.tube([((0, 0, -.06), .009), ((0, 0, .2), .006)], c.STRAW, 5)
    p.loft([dict(c=(0, 0, .19), u=X * .011, v=Y * .011, col=c.GLASS), dict(c=(0, 0, .215), u=X * .016, v=Y * .016, col=c.GLOW), dict(c=(.004, 0, .265), u=X * .002, v=Y * .002, col=c.GLOW)], 5)


def ledger(part):
    for z, k in ((0, '#7a3f35'), (.006, '#efe3c4'), (.034, '#7a3f35')):
        part.box((-.19 - (z == .006) * -.004, -.1 + z, .8), (-.08, -.1 + z + (.028 if z == .006 else .006), .95), rgb(k), {'Hips': 1})


def candles(part):
    for i, x in enumerate((-.05, -.02, .012, .045)):
        h = (.1, .13, .115, .09)[i]
        part.tube([((x, -.17, .86), .011), ((x, -.176, .86 + h), .0105)], c.WAX, 6, {'Hips': .7, 'Spine': .3})
        part.tube([((x, -.176, .86 + h), .003), ((x, -.177, .875 + h), .002)], c.LEATHER_DARK, 4, {'Hips': .7, 'Spine': .3})


def quill(part):
    ids = [part.vert(v, HEAD) for v in ((.132, -.03, 1.575), (.158, .05, 1.64), (.176, .13, 1.735), (.15, .1, 1.73), (.14, .03, 1.655))]
    part.face(ids, rgb('#f2ead8'))
    part.face(ids[::-1], rgb('#f2ead8'))


def spools(part):
    for x, k in ((-.1, '#b4503a'), (-.065, '#4f7f86'), (-.03, '#d6b566')):
        part.tube([((x, -.135 + abs(x + .02) * .2, .87), .016), ((x, -.135 + abs(x + .02) * .2, .915), .016)], rgb(k), 6, {'Hips': 1})


def glasses(part):
    for f in (-1, 1):
        rim = []
        for i in range(9):
            x = f * .05 + .031 * math.cos(math.pi * i / 4)
            rim.append(((x, -.141 + 2.6 * x * x, 1.55 + .035 * math.sin(math.pi * i / 4)), .0026))
        part.tube(rim, c.LEATHER_DARK, 3, HEAD, (False, False))


# ---------------------------------------------------------------- the villagers
def person(base, style, colour, garment, feet='#6b4630', extras=(), whiskers=None, mood=0.0, old=False, **changes):
    like = look(base, hair=colour, **changes)
    shade = '#bdb6aa' if old else colour
    whole = body(like, mood=mood, old=old).add(garment, c.shoes(feet))
    if style:
        whole.add(hair(style, shade, like['tall']))
    if whiskers:
        whole.add(beard(whiskers, shade, like['tall']))
    for extra in extras:
        if isinstance(extra, Part):
            whole.add(extra)
        else:
            extra(whole)
    return whole


def dressed(garment, *over):
    for f in over:
        f(garment)
    return garment


def steward():
    """Marda Tallowhand: sleeves up, keys at the belt, a wax-yellow shawl."""
    g = dressed(c.smock('#7c4a3e', '#e2b45c', .34), lambda p: c.apron(p, '#e6dbc0', .032, bib=False), lambda p: c.cape(p, '#d8a94e', '#a5573c', 1.19, .022))
    return person('Hillfolk', 'Bun', '#9a5a33', g, mood=.8)


def widow():
    """Widow Quill: black wool to the ground, and a quill behind her ear."""
    g = dressed(c.smock('#3b3a46', '#6d6478', .16), lambda p: c.cape(p, '#2f2d38', '#8b7fa0', 1.14, .008))
    return person('Reedfolk', 'Bun', '#5a5560', g, '#2f2a2c', (quill, glasses), old=True, mood=-.3, iris='#56707c', eyes=.8)


def chandler():
    """Nell Oakum: an apron full of candles."""
    g = dressed(c.shirt('#6d7d4f', '#e6d3a4', '#d8a94e'), lambda p: c.apron(p, '#c9a877'), candles)
    return person('Hillfolk', 'Bob', '#c98d45', g, extras=(c.kerchief('#b4503a'),), mood=1)


def smith():
    """Osk Brasswick: a leather apron, a beard like a hearth brush, a hammer."""
    g = dressed(c.shirt('#8b5a3c', '#d9b070', None, '#3b2a20'), lambda p: c.apron(p, '#5d3f2c', .014, .5))
    return person('Hillfolk', 'Cropped', '#a34a24', g, '#3f2c22', (held('Right', 0, hammer),), 'Full', -.2, jaw=1.12, nose=1.5)


def weaver():
    """Iva Threadle: five colours and a row of spools."""
    g = dressed(c.smock('#4f7f86', '#d9b070', .3, '#a5573c'), lambda p: c.apron(p, '#b4503a', .032, .5, False), spools)
    return person('Reedfolk', 'Braid', '#33312f', g, mood=.5)


def banker():
    """Tobin Sealwax: a dark coat, a red seal of a neck cloth, the ledger."""
    g = dressed(c.shirt('#4b5a4a', '#d2a24c', '#b23c34', '#2f2420'), ledger)
    return person('Hillfolk', 'Tonsure', '#6b5a4a', g, '#3a2a24', (glasses,), 'Moustache', -.3, jaw=1.1)


def brother():
    """Brother Rushlight: undyed wool, a cord and a burning rush."""
    g = dressed(c.smock('#a08a66', '#7d6848', .12), lambda p: c.cape(p, '#8d7753', '#7d6848', 1.18, .01))
    return person('Reedfolk', None, '#6d5a44', g, '#5a4331', (c.hood('#8d7753', '#7d6848'), held('Left', 0, rushlight)), 'Moustache', .3)


def ferryman():
    """Corm Reedpole: a hat of reed, a waxed cape against the wet, his pole."""
    g = dressed(c.shirt('#58707a', '#c9b38a', None), lambda p: c.cape(p, '#6f7444', '#d6b566', 1.08, .02))
    return person('Reedfolk', 'Tail', '#3c3a36', g, '#4b3a2c', (c.reed_hat(), held('Right', 0, pole)), 'Chops', .1, trousers='#3f4a46')


def guard():
    """One of the keep's: the Watch's coat in red, an iron hat."""
    red = {rgb(c.LIVERY): rgb('#8f4a3a'), rgb(c.LIVERY_DARK): rgb('#6a352c')}
    iron, dark = rgb('#8b959b'), rgb('#59636a')
    hat = Part()
    hat.loft([ring((0, .012, 1.6), .235, .235, dark, HEAD), ring((0, .012, 1.612), .24, .24, iron, HEAD), ring((0, .012, 1.655), .156, .162, iron, HEAD), ring((0, .01, 1.73), .135, .142, lit(iron, 1.12), HEAD), ring((0, .01, 1.79), .06, .064, lit(iron, 1.2), HEAD)], 14, (False, True))
    hat.loft([ring((0, .012, 1.6), .235, .235, dark, HEAD), ring((0, .012, 1.65), .14, .145, lit(dark, .6), HEAD)], 14, (False, False), inward=True)
    return body(look('Hillfolk', hair='#54402f', jaw=1.1), '#4e3120', -.7).add(c.coat()[0].recoloured(red), c.boots()[0], hat, hair('Tonsure', '#54402f'), beard('Moustache', '#54402f'))


def captain():
    """Captain Brand: the Watch's best coat and a burnt-red cloak."""
    coat, fine = c.coat()
    low = c.boots()[0]
    like = look('Hillfolk', hair='#3d2e28', brow=1.4)
    return body(like, '#4e3120', -.8).add(coat, fine.reduced(.69), low, hair('Cropped', '#3d2e28'), beard('Moustache', '#3d2e28'))


PEOPLE = dict(Marda=steward, Quill=widow, Nell=chandler, Osk=smith, Iva=weaver, Tobin=banker, Rushlight=brother, Corm=ferryman, Brand=captain, Guard=guard,
              Villager1=lambda: person('Hillfolk', 'Cropped', '#6b4a30', c.shirt(*SHIRTS['Madder']), mood=.4),
              Villager2=lambda: person('Reedfolk', 'Bob', '#3a3230', dressed(c.smock('#7d8c5a', '#e6d3a4', .36, '#cf9b3f')), mood=.6),
              Villager3=lambda: person('Reedfolk', 'Tousled', '#57452f', dressed(c.shirt(*SHIRTS['Slate'][:2], None), lambda p: c.cape(p, '#7a6a48', '#d6b566', 1.14, .012)), extras=(c.reed_hat(),)),
              Villager4=lambda: person('Hillfolk', None, '#b0703c', dressed(c.smock('#5c6672', '#cdbf9f', .3), lambda p: c.apron(p, '#d9cdb0', .032)), extras=(c.kerchief('#8fa36a'),), mood=.3),
              Villager5=lambda: person('Hillfolk', 'Tonsure', '#8d7f70', c.shirt(*SHIRTS['Fleece']), whiskers='Full', old=True, mood=.5),
              Villager6=lambda: person('Reedfolk', 'Tail', '#8a4a28', c.shirt(*SHIRTS['Teal']), whiskers='Chops'))


def arms(like):
    """What a player sees of itself in first person."""
    part, side = Part(), hand(rgb(like['skin']), c.LEATHER)
    part.add(side, side.mirrored())
    c.sleeves(part, rgb(c.LIVERY), rgb(c.LIVERY_TRIM), .38, -.006, .8)
    return part


def build(out):
    for name, (style, shirt) in PLAYERS.items():
        like = look(name)
        save(f'{out}/people/{name}.glb', dict(Body=body(like), Hair=hair(style, like['hair'], like['tall']), Shirt=c.shirt(*shirt), Shoes=c.shoes()))
        save(f'{out}/people/{name}Arms.glb', dict(Arms=arms(like)), 0)
    for name, make in PEOPLE.items():
        save(f'{out}/people/{name}.glb', dict(Body=make()))
    for style, colour in HAIR_COLOURS.items():
        save(f'{out}/worn/Hair{style}.glb', dict(Hair=hair(style, colour)))
    for name, colours in SHIRTS.items():
        save(f'{out}/worn/Shirt{name}.glb', dict(Shirt=c.shirt(*colours)))
    for name, (plain, fine) in dict(WatchCap=c.watch_cap(), WatchCoat=c.coat(), WatchBoots=c.boots()).items():
        save(f'{out}/worn/{name}.glb', {name: plain, name + 'Fine': fine}, .35)
    for name, make in c.CLASS_COATS.items():
        # With fewer bends the robe wouldn't cover the legs.
        save(f'{out}/worn/{name}.glb', {name: make()}, .72 if name == 'LampRobe' else .35)
    glb.write(f'{out}/worn/Lantern.glb', dict(Lantern=back_lantern()), ao=.4, reach=.1)


def back_lantern():
    """Hangs from a short pole on the back, at the back socket."""
    p = Part()
    p.box((-.06, -.022, -.1), (.06, .0, .08), c.LEATHER)
    p.tube([((.0, .0, -.12), .011), ((0, .01, .1), .011), ((.03, .05, .34), .01), ((.08, .12, .4), .009), ((.13, .18, .38), .008)], c.OAK, 6)
    return p.add(c.lantern(scale=.95).moved((.13, .18, .38)))
