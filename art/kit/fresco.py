"""The ground of flat maps, painted on a wall from the letters of their tiles: land, water and the border round the picture."""
import numpy as np

from brush import INK, blur, noise, sample, stroke, wash

UNIT, COARSE = 40, 8                               # pixels to a tile; the same where shapes are made, before they are drawn out
WALL, OCHRE, CREAM = np.array([.93, .88, .77]), np.array([.69, .34, .23]), np.array([.96, .88, .68])
# Each ground: light and dark paint, and strokes of (length, width, strokes for a pixel) with their angle.
GROUNDS = dict(
    W=((.36, .56, .62), (.30, .48, .57), (22, 3, .004), 0), w=((.53, .71, .70), (.44, .63, .65), (20, 2.4, .005), 0),
    s=((.93, .84, .63), (.87, .76, .53), (12, 3, .006), .1), g=((.69, .73, .40), (.58, .65, .33), (9, 2.4, .012), 1.45),
    G=((.66, .71, .39), (.55, .63, .32), (10, 2.2, .02), 1.5), p=((.87, .77, .56), (.80, .68, .47), (11, 4, .007), .05),
    m=((.64, .55, .38), (.55, .48, .34), (12, 3.5, .008), .05), k=((.80, .77, .68), (.72, .69, .61), (8, 5, .004), .3),
    r=((.66, .64, .60), (.56, .54, .53), (10, 5, .006), .7))
BORDER = (.35, 1.75)                               # from the picture's edge to both sides of the painted band


def shore(rows, seed=5):
    """Rows of letters from top to bottom; what has no ground is wall."""
    dice = np.random.RandomState(seed)
    letters = np.array([list(row) for row in rows])
    height, width = letters.shape[0] * UNIT, letters.shape[1] * UNIT
    y, x = np.mgrid[0:height, 0:width].astype(np.float32)
    # No edge of a painting is straight, whatever the tiles say.
    wide, fine = .5 * UNIT, .16 * UNIT
    by = y + (noise(dice, height, width, 1.7 * UNIT) - .5) * wide * 2 + (noise(dice, height, width, .35 * UNIT) - .5) * fine * 2
    bx = x + (noise(dice, height, width, 1.7 * UNIT) - .5) * wide * 2 + (noise(dice, height, width, .35 * UNIT) - .5) * fine * 2
    inside = letters != '.'
    filled = spread(letters)
    shares = {kind: share(filled == kind, by, bx) for kind in GROUNDS if (filled == kind).any()}
    kinds = list(shares)
    order = np.argsort(np.stack([shares[kind] for kind in kinds]), 0)
    best = order[-1]
    margin = np.take_along_axis(np.stack([shares[kind] for kind in kinds]), order[-2:], 0)
    margin = margin[1] - margin[0]

    colour = np.zeros((height, width, 3))
    patches = noise(dice, height, width, 3.2 * UNIT) * .6 + noise(dice, height, width, .8 * UNIT) * .4
    for i, kind in enumerate(kinds):
        light, dark, *_ = GROUNDS[kind]
        here = best == i
        colour[here] = np.array(dark) + (np.array(light) - dark) * np.clip(patches[here] * 1.7 - .35, 0, 1)[:, None]
    colour = blur(colour, 1)
    for i, kind in enumerate(kinds):
        *_, (length, thick, count), angle = GROUNDS[kind]
        colour = stroke(dice, colour, colour.copy(), (best == i) & (margin > .05), [(length, thick, count)], hue=.016, light=.07, angle=angle)

    water = sum(shares[kind] for kind in 'wW' if kind in shares)
    colour = coast(dice, colour, water)
    land = np.isin(best, [kinds.index(kind) for kind in 'gGmpks' if kind in kinds]) & (water < .3)
    edge = np.clip(1 - margin / .07, 0, 1) * land * (.35 + .65 * noise(dice, height, width, 30))
    colour = colour * (1 - .26 * edge[..., None]) + np.array([.36, .38, .18]) * .26 * edge[..., None]
    if 'k' in kinds:
        colour = slabs(dice, colour, best == kinds.index('k'))
    where = {kind: (best == i) & (margin > .2) for i, kind in enumerate(kinds)}
    colour = grow(dice, colour, where)
    colour = wash(dice, colour)
    return frame(dice, colour, inside).clip(0, 1)


def spread(letters):
    """The ground goes on below the border, so that it has no edge of its own there, and water below boards."""
    rows, columns = np.nonzero((letters != '.').any(1))[0], np.nonzero((letters != '.').any(0))[0]
    y, x = (np.arange(n).clip(at[0], at[-1]) for n, at in ((letters.shape[0], rows), (letters.shape[1], columns)))
    letters = letters[np.ix_(y, x)]
    return np.where(letters == 'b', 'w', letters)


def share(mask, y, x):
    """How much of the neighbourhood is of one kind."""
    coarse = blur(np.kron(mask, np.ones((COARSE, COARSE))), COARSE // 2)
    return sample(coarse[..., None], y * COARSE / UNIT, x * COARSE / UNIT)[..., 0].astype(np.float32)


def coast(dice, colour, water):
    """Wet sand, foam, and two more lines of it where the waves come in."""
    height, width = water.shape
    wet = np.clip(1 - np.abs(water - .25) / .25, 0, 1) * (water < .5)
    colour = colour * (1 - .16 * wet[..., None])
    breaks = noise(dice, height, width, 26)
    for level, thick, strength, gap in ((.52, .035, .85, .1), (.74, .02, .5, .45), (.93, .012, .35, .55)):
        foam = np.clip(1.5 - np.abs(water - level - (breaks - .5) * .05) / thick, 0, 1) * strength * np.clip((breaks - gap) * 5 + .5, 0, 1)
        colour = colour * (1 - foam[..., None]) + np.array([.98, .97, .9]) * foam[..., None]
    return colour


def slabs(dice, colour, where):
    """Flagstones, laid by eye."""
    height, width = where.shape
    y, x = np.mgrid[0:height, 0:width] + (np.stack([noise(dice, height, width, 24), noise(dice, height, width, 24)]) - .5) * 12
    row = np.floor(y / 27)
    column = np.floor((x + row % 2 * 17 + np.sin(row * 5) * 6) / 35)
    tone = np.sin(row * 12.9898 + column * 78.233) * 43758.5453
    tone = tone - np.floor(tone)
    near = np.minimum(np.minimum(y % 27, 27 - y % 27), np.minimum((x + row % 2 * 17 + np.sin(row * 5) * 6) % 35, 35 - (x + row % 2 * 17 + np.sin(row * 5) * 6) % 35))
    line = np.clip(1.6 - near / 1.3, 0, 1) * where * .42
    colour = colour * (1 + (tone - .5) * .12 * where)[..., None]
    return colour * (1 - line[..., None]) + np.array([.42, .36, .27]) * line[..., None]


def dab(colour, y, x, tint, radius=2.0, strength=.85, flat=.7):
    """One touch of the brush."""
    r = int(radius + 2)
    y, x = int(y), int(x)
    if r < y < colour.shape[0] - r and r < x < colour.shape[1] - r:
        by, bx = np.mgrid[-r:r + 1, -r:r + 1]
        cover = np.clip(radius + .5 - np.hypot(bx, by / flat), 0, 1) * strength
        part = colour[y - r:y + r + 1, x - r:x + r + 1]
        part += (np.array(tint) - part) * cover[..., None]


def line(colour, y, x, dy, dx, length, tint, strength=.8):
    """A blade, a ripple or a crack: thin, and thinner at its end."""
    for i in range(int(length * 1.5)):
        k = i / (length * 1.5)
        py, px = y + dy * k * length, x + dx * k * length
        i, j = int(py), int(px)
        if 0 <= i < colour.shape[0] - 1 and 0 <= j < colour.shape[1] - 1:
            fy, fx = py - i, px - j
            for oy, ox, cover in ((0, 0, (1 - fy) * (1 - fx)), (0, 1, (1 - fy) * fx), (1, 0, fy * (1 - fx)), (1, 1, fy * fx)):
                colour[i + oy, j + ox] += (np.array(tint) - colour[i + oy, j + ox]) * cover * strength * (1 - k * .6)


def grow(dice, colour, where):
    """Tufts, flowers, shells, pebbles and ripples, in groups as they are found."""
    def places(kind, one_in):
        if kind not in where:
            return []
        ys, xs = np.nonzero(where[kind])
        return [(ys[k], xs[k]) for k in dice.randint(0, max(len(ys), 1), len(ys) // one_in)] if len(ys) else []

    for kind, one_in, tints in (('g', 1500, ((.42, .52, .24), (.50, .58, .26), (.78, .80, .48))), ('G', 500, ((.38, .47, .22), (.46, .55, .25))), ('m', 2600, ((.42, .42, .24),)), ('s', 15000, ((.62, .62, .34),))):
        for y, x in places(kind, one_in):
            tint = tints[dice.randint(len(tints))]
            for _ in range(dice.randint(3, 7)):
                lean = dice.randn() * .32
                line(colour, y + dice.randn(), x + dice.randn() * 3.5, -1, lean, dice.uniform(6, 13), tint)
    for y, x in places('g', 26000):
        tint = ((.98, .95, .86), (.93, .73, .30), (.80, .36, .28), (.62, .55, .76))[dice.randint(4)]
        for _ in range(dice.randint(4, 11)):
            fy, fx = y + dice.randn() * 11, x + dice.randn() * 17
            line(colour, fy + 6, fx, -1, 0, 6, (.42, .52, .24), .7)
            dab(colour, fy, fx, tint, dice.uniform(1.5, 2.6), .95, .8)
            dab(colour, fy, fx, (.85, .60, .25), .6)
    for kind, one_in, tint in (('p', 3000, (.66, .55, .40)), ('s', 5200, (.98, .93, .82)), ('m', 5000, (.47, .40, .29))):
        for y, x in places(kind, one_in):
            radius = dice.uniform(1.1, 2.9)
            dab(colour, y + 1, x + .6, np.array(tint) * .72, radius, .5, .6)
            dab(colour, y, x, np.array(tint) * dice.uniform(.92, 1.08), radius, .8, .6)
    for kind, one_in in (('w', 3600), ('W', 4200)):
        for y, x in places(kind, one_in):
            long = dice.uniform(9, 30)
            for k in range(2):
                line(colour, y + k * .8, x, .06 * dice.randn(), 1, long, (.80, .90, .86) if dice.rand() < .7 else (.30, .47, .55), .42)
    return colour


def frame(dice, colour, inside):
    """The wall round the picture, with a band of small flames and waves as borders have."""
    height, width = colour.shape[:2]
    rows, columns = np.nonzero(inside.any(1))[0], np.nonzero(inside.any(0))[0]
    top, bottom, left, right = rows[0], rows[-1] + 1, columns[0], columns[-1] + 1
    y, x = np.mgrid[0:height, 0:width] / UNIT + (np.stack([noise(dice, height, width, 60), noise(dice, height, width, 60)]) - .5) * .14
    out = np.maximum(np.maximum(top - y, y - bottom), np.maximum(left - x, x - right))

    wall = WALL * (1 + (noise(dice, height, width, 150) - .5) * .16 + (noise(dice, height, width, 30) - .5) * .07 + (noise(dice, height, width, 5) - .5) * .05)[..., None]
    stains = np.clip(noise(dice, height, width, 210) * 2.2 - 1.25, 0, 1)[..., None] * .2
    wall = wall * (1 - stains) + np.array([.74, .64, .46]) * stains
    for _ in range(46):
        crack(dice, wall)

    # Along the band, s runs and t goes across it, 0 to 1 from the picture outwards.
    t = (out - BORDER[0]) / (BORDER[1] - BORDER[0])
    level = (np.maximum(top - y, y - bottom) >= np.maximum(left - x, x - right))
    s = np.where(level, x - (left + right) / 2, y - (top + bottom) / 2)
    step = s / 1.55 + .5
    u, number = (step - np.floor(step) - .5) * 1.55, np.floor(step)
    v = (t - .5) * (BORDER[1] - BORDER[0])
    # Flames burn upwards on all four sides.
    side, up = np.where(level, u, v), np.where(level, np.where(y < top, v, -v), -u)
    flame = np.hypot(side / (.2 - .16 * (up + .1).clip(0, 1)), up / .44) < 1
    core = np.hypot(side / .08, (up + .13) / .2) < 1
    wave = np.abs(v - .17 * np.sin(u * np.pi / .775 * 2)) < .05
    band = np.where((number % 2 == 0)[..., None], np.where(core[..., None], np.array([.86, .52, .25]), CREAM), np.array([.92, .78, .5]))
    has = np.where(number % 2 == 0, flame, wave & (np.abs(u) < .66)) & (np.abs(v) < .5)
    paint = np.where(has[..., None], band, OCHRE * (1 + (noise(dice, height, width, 18) - .5) * .2)[..., None])
    stripe = (t > .07) & (t < .13) | (t > .87) & (t < .93)
    paint = np.where(stripe[..., None], CREAM, paint)
    worn = noise(dice, height, width, 34) * .6 + noise(dice, height, width, 8) * .4
    on_band = ((t > 0) & (t < 1) & (worn < .73)).astype(float)
    on_picture = ((out < .04 - np.clip(worn - .62, 0, 1) * 2.2)).astype(float)
    pen = np.clip(1.4 - np.abs(out - .12) / .03, 0, 1) * (worn < .66)

    cover, picture = (blur(mask, 1)[..., None] for mask in (on_band, on_picture))
    wall = wall * (1 - cover * .93) + paint * cover * .93
    wall = wall * (1 - pen[..., None] * .7) + INK * pen[..., None] * .7
    wall = wall * (1 - picture) + colour * picture
    return wall * (1 - np.clip((out - 2) / 14, 0, .3))[..., None]


def crack(dice, wall):
    """Old plaster."""
    y, x, turn = dice.uniform(0, wall.shape[0]), dice.uniform(0, wall.shape[1]), dice.uniform(0, 6.3)
    for _ in range(dice.randint(8, 40)):
        turn += dice.randn() * .5
        line(wall, y + 1, x + 1, np.sin(turn), np.cos(turn), 9, (1, .97, .88), .5)
        line(wall, y, x, np.sin(turn), np.cos(turn), 9, (.52, .44, .33), .55)
        y, x = y + np.sin(turn) * 9, x + np.cos(turn) * 9


def splash(size=240, seed=12):
    """Paint that has dropped on the picture."""
    dice = np.random.RandomState(seed)
    y, x = (np.mgrid[0:size, 0:size] + .5) / size * 2 - 1
    angle = np.arctan2(y, x)
    edge = .66 + .1 * np.sin(angle * 5 + 1) + .07 * np.sin(angle * 9 + 2) + (noise(dice, size, size, 26) - .5) * .2
    inside = edge - np.hypot(x, y * 1.25)
    for _ in range(9):
        turn, far = dice.uniform(0, 6.28), dice.uniform(.74, .92)
        inside = np.maximum(inside, dice.uniform(.03, .07) - np.hypot(x - far * np.cos(turn), y - far * np.sin(turn) * .8))
    cover = np.clip(inside * size / 5, 0, 1)
    colour = np.array([.24, .33, .56]) + (noise(dice, size, size, 40) * .6 + noise(dice, size, size, 12) * .4)[..., None] * np.array([.14, .2, .2])
    rim = np.clip(1 - inside / .05, 0, 1)[..., None] * .45
    return np.dstack([wash(dice, colour * (1 - rim) + np.array([.13, .15, .32]) * rim), cover * .9]).clip(0, 1)


def rooms(size=64, seed=3):
    """Tiles for what is under a roof, side by side: two of stone floor, a carpet, a wall and its foot."""
    dice = np.random.RandomState(seed)
    y, x = np.mgrid[0:size, 0:size] / size

    def tile(light, dark, lines, strokes=.02, angle=.2):
        patches = np.clip(noise(dice, size, size, 26) * 1.5 - .25, 0, 1)[..., None]
        paint = np.array(dark) + (np.array(light) - dark) * patches
        paint = stroke(dice, paint, paint.copy(), np.ones((size, size), bool), [(8, 3, strokes)], light=.06, angle=angle)
        for line_at, strength in lines:
            paint = paint * (1 - (line_at * strength)[..., None]) + np.array([.33, .25, .2]) * (line_at * strength)[..., None]
        return wash(dice, paint)

    def joint(at):
        return np.clip(1.5 - np.abs(at) * size / 1.4, 0, 1)
    stone = (.80, .74, .62), (.70, .64, .54)
    return np.concatenate([
        tile(*stone, [(joint(y), .5), (joint(y - .5), .5), (joint(x - .3) * (y < .5), .5), (joint(x - .8) * (y >= .5), .5)]),
        tile(*stone, [(joint(y), .5), (joint(y - .5), .5), (joint(x - .65) * (y < .5), .5), (joint(x - .2) * (y >= .5), .5)]),
        tile((.74, .33, .26), (.62, .25, .22), [(joint(x - .1), .6), (joint(x - .9), .6)], angle=1.5),
        tile((.93, .86, .70), (.84, .76, .60), [(joint(y - .03), 1)], angle=1.2),
        tile((.60, .43, .30), (.50, .35, .25), [(joint(y), .7), (joint(y - .12), .5), (joint(x - .25), .4), (joint(x - .75), .4), (joint(y - .96), .9)], angle=1.55)], 1).clip(0, 1)


def plaster(size=512, seed=9):
    """What shows through all paint, people included: grain and hairlines, to be laid over the picture again and again."""
    dice = np.random.RandomState(seed)

    def grain(scale):
        n = size // scale
        grid = np.pad(dice.rand(n, n), ((0, 3), (0, 3)), 'wrap')
        at = np.arange(size) / scale
        return sample(grid[..., None], *np.meshgrid(at, at, indexing='ij'))[..., 0]
    height = grain(2) * .45 + grain(4) * .3 + grain(16) * .25
    slope = np.roll(height, 1, 0) - height + np.roll(height, 1, 1) - height
    dark, light = np.clip(slope - .06, 0, 1) * .55, np.clip(-slope - .06, 0, 1) * .5
    tint = np.where((dark > light)[..., None], np.array([.28, .2, .14]), np.array([1, .97, .88]))
    return np.dstack([tint, np.maximum(dark, light).clip(0, .2)])
