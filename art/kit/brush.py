"""Turns drawn models into paint on a wall: wobbling lines of ink, strokes that follow the form, washes that are never even."""
import numpy as np

INK, DUSK, LIME = np.array([.24, .15, .12]), np.array([.28, .26, .44]), np.array([1, .94, .78])


def noise(dice, height, width, scale):
    """Soft patches about as large as the scale, 0 to 1."""
    grid = dice.rand(int(height / scale) + 3, int(width / scale) + 3)
    y, x = np.arange(height) / scale, np.arange(width) / scale
    i, j = y.astype(int), x.astype(int)
    fy, fx = ((f * f * (3 - 2 * f)) for f in (y - i, x - j))
    rows = grid[i] * (1 - fy)[:, None] + grid[i + 1] * fy[:, None]
    return rows[:, j] * (1 - fx) + rows[:, j + 1] * fx


def blur(a, radius):
    """Three boxes are nearly a bell."""
    size = 2 * radius + 1
    for axis in (0, 1) * 3:
        pad = [(radius + 1, radius) if k == axis else (0, 0) for k in range(a.ndim)]
        sums = np.cumsum(np.pad(a, pad, 'edge'), axis)
        a = (np.take(sums, range(size, sums.shape[axis]), axis) - np.take(sums, range(sums.shape[axis] - size), axis)) / size
    return a


def sample(a, y, x):
    """What lies between the pixels."""
    y, x = y.clip(0, a.shape[0] - 1.001), x.clip(0, a.shape[1] - 1.001)
    i, j = y.astype(int), x.astype(int)
    fy, fx = (y - i)[..., None], (x - j)[..., None]
    return (a[i, j] * (1 - fx) + a[i, j + 1] * fx) * (1 - fy) + (a[i + 1, j] * (1 - fx) + a[i + 1, j + 1] * fx) * fy


def wobble(dice, a, amount):
    """An unsteady hand."""
    height, width = a.shape[:2]
    y, x = np.mgrid[0:height, 0:width].astype(float)
    return sample(a, *(at + (noise(dice, height, width, 14) - .5) * 3.2 * amount + (noise(dice, height, width, 5) - .5) * amount for at in (y, x)))


def stroke(dice, picture, colours, where, kinds, hue=.012, light=.05, angle=None):
    """Lays strokes of (length, width, strokes for a pixel) over a picture, in its own colours, along the form or an angle."""
    ys, xs = np.nonzero(where)
    if not len(ys):
        return picture
    if angle is None:
        down, right = np.gradient(blur(colours.mean(2), 2))
        angle = np.arctan2(down, right) + np.pi / 2
    for length, wide, share in kinds:
        r = int(np.ceil(max(length, wide)))
        by, bx = np.mgrid[-r:r + 1, -r:r + 1]
        picture = np.pad(picture, ((r, r), (r, r), (0, 0)), 'edge')
        for k in dice.randint(0, len(ys), int(len(ys) * share)):
            y, x = ys[k], xs[k]
            turn = (angle if np.isscalar(angle) else angle[y, x]) + dice.randn() * .35
            along, across = (bx * np.cos(turn) + by * np.sin(turn)) / length, (by * np.cos(turn) - bx * np.sin(turn)) / wide
            cover = np.clip((1 - along ** 2 - across ** 2) * 2.2, 0, 1) * (.47 + .15 * np.sin(across * 9 + k))
            colour = colours[y, x] * (1 + dice.randn() * light) + dice.randn(3) * hue
            part = picture[y:y + 2 * r + 1, x:x + 2 * r + 1]
            part += (colour - part) * cover[..., None]
        picture = picture[r:-r, r:-r]
    return picture


def wash(dice, colour):
    """Pigment gathers in the valleys of the wall, and shadows turn blue."""
    height, width = colour.shape[:2]
    colour = colour * (1 + (noise(dice, height, width, 40) - .5) * .13 + (noise(dice, height, width, 11) - .5) * .07 + (dice.rand(height, width) - .5) * .04)[..., None]
    dark = 1 - colour.mean(2, keepdims=True)
    return (colour * (1 - .1 * dark) + DUSK * .1 * dark) * .93 + LIME * .07


def paint(lit, plain, seed=1, hand=1.6, kinds=((11, 4.2, .03), (7, 2.6, .05)), pen=1.0, light=.05, fine=2):
    """lit: a drawn model; plain: the same without light, in which the lines are found. Both so much finer than the result."""
    dice = np.random.RandomState(seed)
    height, width = lit.shape[:2]
    both = wobble(dice, np.dstack([lit[..., :3] * lit[..., 3:], lit[..., 3:], plain[..., :3] * plain[..., 3:]]), hand)
    cover = both[..., 3]
    colour, plain = (both[..., part] / np.maximum(cover, 1e-3)[..., None] for part in (slice(3), slice(4, 7)))
    if kinds:
        soft = blur(colour * cover[..., None], 2) / np.maximum(blur(cover, 2), 1e-3)[..., None]
        colour = stroke(dice, soft, colour, cover > .5, kinds, light=light)
    colour = wash(dice, colour)

    # Ink where colours meet, and round the whole.
    press = .45 + .55 * noise(dice, height, width, 18)
    plain = blur(plain, 1)
    edges = sum(np.abs(np.gradient(plain, axis=axis)).sum(2) for axis in (0, 1))
    ink = np.clip(edges * 3.2 - .25, 0, 1) * .55 * press * (cover > .5)
    near = blur(cover, 2)
    ink = np.maximum(ink, np.clip(1 - np.clip((near - .6) * 3.4, 0, 1), 0, 1) * (.62 + .38 * press)) * min(pen, 1)
    round_it = np.clip((near - .08 - .3 * (1 - pen)) * 3 * (1 + 1.5 * noise(dice, height, width, 22)), 0, 1) * pen
    colour = colour * (1 - ink[..., None]) + INK * ink[..., None]
    return shrink(np.dstack([colour.clip(0, 1), np.maximum(round_it, np.clip((cover - .35) * 3, 0, 1))]), fine)


def shrink(p, fine):
    height, width = p.shape[0] // fine, p.shape[1] // fine
    p = np.dstack([p[..., :3] * p[..., 3:], p[..., 3:]]).reshape(height, fine, width, fine, 4).mean((1, 3))
    p[..., :3] /= np.maximum(p[..., 3:], 1e-3)
    return p.clip(0, 1)


def over(top, below):
    """One picture on another."""
    alpha = top[..., 3:] + below[..., 3:] * (1 - top[..., 3:])
    colour = (top[..., :3] * top[..., 3:] + below[..., :3] * below[..., 3:] * (1 - top[..., 3:])) / np.maximum(alpha, 1e-3)
    return np.dstack([colour, alpha])


def bleed(p):
    """Gives clear pixels the colour of their neighbours, or dark seams would show where the picture is enlarged."""
    colour, known = p[..., :3] * (p[..., 3:] > .02), (p[..., 3:] > .02).astype(float)
    for _ in range(3):
        near, count = blur(colour * known, 1), blur(known, 1)
        colour = np.where(known > 0, colour, near / np.maximum(count, 1e-6))
        known = np.maximum(known, count > 1e-3)
    return np.dstack([colour, p[..., 3]])
