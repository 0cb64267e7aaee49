"""Frames and signs of all screens: oak, brass and candlelight. Run by art/build; writes OUT/ui/*.png.

Frames are stretched from their middle, so their corners hold all that has a shape. What is drawn in white is coloured by the
screens. Shapes are distances to an outline: below 0 lies inside.
"""
import os
import sys

import numpy as np
from PIL import Image

OAK, DEEP = '#372A1F', '#1F1711'
BRASS, BRASS_LOW, LINE = '#C79B5B', '#6F5231', '#0C0805'
WAX, WAX_LOW = '#D69A43', '#94601F'


def rgb(text):
    return np.array([int(text[i:i + 2], 16) / 255 for i in (1, 3, 5)])


def grid(width, height):
    y, x = np.mgrid[0:height, 0:width]
    return x + .5, y + .5


def box(width, height, inset=0., radius=6.):
    x, y = grid(width, height)
    px = np.abs(x - width / 2) - (width / 2 - inset - radius)
    py = np.abs(y - height / 2) - (height / 2 - inset - radius)
    return np.hypot(np.maximum(px, 0), np.maximum(py, 0)) + np.minimum(np.maximum(px, py), 0) - radius


def inside(distance):
    return np.clip(.5 - distance, 0, 1)


def ring(distance, width):
    """A line just inside the outline."""
    return inside(distance) * (1 - inside(distance + width))


def down(shape, top, bottom):
    """Colours from top to bottom."""
    t = np.linspace(0, 1, shape[0])[:, None, None]
    return np.broadcast_to(rgb(top) * (1 - t) + rgb(bottom) * t, (*shape, 3)).copy()


class Picture:
    """Layers one over another, from an empty picture on."""

    def __init__(self, width, height):
        self.colour, self.alpha = np.zeros((height, width, 3)), np.zeros((height, width))

    def lay(self, colour, alpha):
        colour = rgb(colour) if isinstance(colour, str) else colour
        out = alpha + self.alpha * (1 - alpha)
        share = np.divide(alpha, out, out=np.zeros_like(out), where=out > 0)[..., None]
        self.colour = colour * share + self.colour * (1 - share)
        self.alpha = out
        return self

    def save(self, name):
        pixels = np.dstack([self.colour, self.alpha])
        Image.fromarray(np.round(pixels.clip(0, 1) * 255).astype(np.uint8), 'RGBA').save(f'{OUT}/{name}.png', optimize=True)


def grain(width, height, strength):
    """Long streaks as in planed oak. They stand stretching, since they are streaks."""
    noise = np.random.RandomState(7).rand(height, width + 160) - .5
    kernel = np.hanning(120)
    long = np.array([np.convolve(row, kernel / kernel.sum(), 'valid')[:width] for row in noise])
    long = long / np.abs(long).max()
    return (1 + strength * long)[..., None]


def window():
    size = 224
    shape, p = box(size, size, 0, 9), Picture(size, size)
    wood = down((size, size), OAK, DEEP) * grain(size, size, .13)
    edge = np.clip(-shape / 46, 0, 1)[..., None]
    p.lay(wood * (.72 + .28 * edge), inside(shape) * .965)
    p.lay(LINE, ring(shape, 1.2))
    p.lay(down((size, size), BRASS, BRASS_LOW), ring(shape + 1.2, 1.6))
    p.lay(LINE, ring(shape + 2.8, 1.2) * .8)
    # brass plates with a nail hold the corners
    x, y = grid(size, size)
    cx, cy = np.minimum(x, size - x), np.minimum(y, size - y)
    plate = np.maximum(np.minimum(cx, cy) - 7.5, np.maximum(cx, cy) - 24 + np.minimum(cx, cy) * .9)
    plate = np.maximum(plate, shape + 1.2)
    light = 1.08 - .38 * (y / size)
    p.lay(LINE, inside(plate - 1.1) * inside(shape + 1.2) * .75)
    p.lay(rgb(BRASS) * light[..., None] * .86, inside(plate))
    p.lay(rgb('#F3D59A') * light[..., None], ring(plate, 1) * .5)
    nail = np.hypot(cx - 8, cy - 8) - 2.6
    p.lay(LINE, inside(nail - 1) * .6)
    p.lay('#F6DDA8', inside(nail) * .9)
    p.save('window')


def shadow():
    p = Picture(80, 80)
    p.lay('#000000', np.clip(1 - (box(80, 80, 14, 12) + 2) / 15, 0, 1) ** 1.7 * .6)
    p.save('shadow')


def title():
    w, h = 96, 40
    p, shape = Picture(w, h), box(w, h, 0, 5)
    p.lay(down((h, w), '#4A3626', '#2C2018') * grain(w, h, .07), inside(shape) * .9)
    p.lay(down((h, w), '#7A5A36', '#120C08'), ring(shape, 1) * .8)
    x, y = grid(w, h)
    p.lay(BRASS, inside(np.abs(y - h + 2.5) - .6) * inside(shape + 3) * .8)
    p.save('title')


def raised(name, top, bottom, edge, shine, size=36, radius=6):
    """Something to press: a lit upper edge, a shaded lower one."""
    p, shape = Picture(size, size), box(size, size, 1, radius)
    p.lay('#000000', np.clip(.5 - (box(size, size, 1, radius) - .6), 0, 1) * .45)
    p.lay(down((size, size), top, bottom), inside(shape))
    x, y = grid(size, size)
    p.lay('#FFFFFF', ring(shape + 1, 1) * np.clip(1 - y / size * 2.2, 0, 1) * shine)
    p.lay('#000000', ring(shape + 1, 1.4) * np.clip(y / size * 2 - 1, 0, 1) * .3)
    p.lay(down((size, size), edge, '#3B2917'), ring(shape, 1.1))
    p.save(name)


def sunken(name, top, bottom, edge, size=36, radius=5, alpha=.92):
    """Something to look into: shaded from above."""
    p, shape = Picture(size, size), box(size, size, .5, radius)
    p.lay(down((size, size), top, bottom), inside(shape) * alpha)
    x, y = grid(size, size)
    p.lay('#000000', inside(shape) * np.clip(1 - (-shape) / 5, 0, 1) ** 2 * np.clip(1.25 - y / size, 0, 1) * .6)
    p.lay(down((size, size), '#100B07', edge), ring(shape, 1.2))
    p.save(name)


def glow(name, size=36, radius=6, colour='#FFC66A', fill=.14, line=.95, reach=7):
    """Laid over a frame while the pointer is on it: candlelight from the edges."""
    p, shape = Picture(size, size), box(size, size, 1, radius)
    p.lay(colour, inside(shape) * (fill + .3 * np.clip(1 + shape / reach, 0, 1) ** 2))
    p.lay('#FFE2A6', ring(shape, 1.4) * line)
    p.save(name)


def gauge():
    p, shape = Picture(24, 24), box(24, 24, 0, 5)
    p.lay(down((24, 24), '#0C0806', '#221910'), inside(shape) * .92)
    p.lay(down((24, 24), '#000000', '#7D6140'), ring(shape, 1) * .9)
    p.save('gauge')
    p, shape = Picture(24, 24), box(24, 24, 0, 4)
    x, y = grid(24, 24)
    shade = np.where(y < 11, 1 - y * .012, .80 - (y - 11) * .014)
    p.lay(np.repeat(shade[..., None], 3, 2), inside(shape))
    p.lay('#FFFFFF', ring(shape + .5, 1) * np.clip(1 - y / 9, 0, 1) * .6)
    p.save('gauge-fill')


def plain(name, size, radius, fill, line):
    """White; the screens choose the colour."""
    p, shape = Picture(size, size), box(size, size, .5, radius)
    p.lay('#FFFFFF', inside(shape) * fill)
    p.lay('#FFFFFF', ring(shape, 1.2) * line)
    p.save(name)


def divider():
    w, h = 160, 9
    x, y = grid(w, h)
    fade = np.clip(1 - np.abs(x - w / 2) / (w / 2), 0, 1) ** .6
    p = Picture(w, h)
    p.lay(BRASS, inside(np.abs(y - h / 2) - .3) * fade * .8)
    p.lay('#E8C184', inside((np.abs(x - w / 2) * .7 + np.abs(y - h / 2)) - 3.4))
    p.save('divider')


def tab():
    w, h = 40, 36
    x, y = grid(w, h)
    for name, top, bottom, edge in (('tab', '#3A2B1E', '#221912', '#6B5132'), ('tab-on', '#6B4B2B', '#3B2A1D', '#E0B26A')):
        p, shape = Picture(w, h), box(w, h + 24, .5, 7)[:h]
        p.lay(down((h, w), top, bottom), inside(shape))
        p.lay(down((h, w), edge, '#3B2917'), ring(shape, 1.2))
        if name == 'tab-on':
            p.lay('#FFC66A', inside(np.abs(y - 2.6) - 1) * inside(shape + 5) * .9)
        p.save(name)


def arc(radius, start, end, middle=12):
    """Short strokes along a circle round (12, middle), clockwise from the right, in degrees."""
    points = [(12 + radius * np.cos(t), middle + radius * np.sin(t)) for t in np.radians(np.linspace(start, end, 25))]
    return [(*a, *b) for a, b in zip(points, points[1:])]


# Signs are strokes between points of a field of 24 by 24.
SIGNS = dict(
    close=(2.6, [(6.5, 6.5, 17.5, 17.5), (17.5, 6.5, 6.5, 17.5)]),
    check=(2.8, [(5, 12.5, 10, 17.5), (10, 17.5, 19, 7)]),
    plus=(2.6, [(12, 5, 12, 19), (5, 12, 19, 12)]),
    minus=(2.6, [(5, 12, 19, 12)]),
    down=(2.6, [(6, 9, 12, 15.5), (12, 15.5, 18, 9)]),
    up=(2.6, [(6, 15, 12, 8.5), (12, 8.5, 18, 15)]),
    left=(2.6, [(15, 6, 8.5, 12), (8.5, 12, 15, 18)]),
    right=(2.6, [(9, 6, 15.5, 12), (15.5, 12, 9, 18)]),
    lock=(2, [(6, 11, 18, 11), (18, 11, 18, 19), (18, 19, 6, 19), (6, 19, 6, 11), (8.5, 11, 8.5, 8), (8.5, 8, 10.2, 5.4), (10.2, 5.4, 13.8, 5.4), (13.8, 5.4, 15.5, 8), (15.5, 8, 15.5, 11), (12, 14, 12, 16)]),
    search=(2.2, [(14.8, 14.8, 19.5, 19.5)]),
    menu=(2.2, [(5, 7, 19, 7), (5, 12, 19, 12), (5, 17, 19, 17)]),
    swap=(2, [(5, 8.5, 19, 8.5), (15.5, 5, 19, 8.5), (15.5, 12, 19, 8.5), (5, 16, 19, 16), (8.5, 12.5, 5, 16), (8.5, 19.5, 5, 16)]),
    aim=(1.8, [(12, 2.5, 12, 7.5), (12, 16.5, 12, 21.5), (2.5, 12, 7.5, 12), (16.5, 12, 21.5, 12), *arc(6.5, 0, 360)]),
    leave=(2.2, [(12, 4, 12, 15), (7.5, 10.5, 12, 15), (16.5, 10.5, 12, 15), (5, 19.5, 19, 19.5)]),
    turn=(2.2, [*arc(7, 30, 315), (17, 7, 17.4, 2.6), (17, 7, 12.6, 7.6)]),
    eye=(1.8, [*arc(2.6, 0, 360), *arc(11, 215, 325, 18.3), *arc(11, 35, 145, 5.7)]),
    erase=(1.9, [(3, 12, 8.5, 6), (8.5, 6, 21, 6), (21, 6, 21, 18), (21, 18, 8.5, 18), (8.5, 18, 3, 12), (11.5, 9.5, 16.5, 14.5), (16.5, 9.5, 11.5, 14.5)]),
    star=(1.9, [(12, 4, 14.4, 9.4), (14.4, 9.4, 20.2, 10), (20.2, 10, 15.9, 13.9), (15.9, 13.9, 17.1, 19.6), (17.1, 19.6, 12, 16.7), (12, 16.7, 6.9, 19.6), (6.9, 19.6, 8.1, 13.9), (8.1, 13.9, 3.8, 10), (3.8, 10, 9.6, 9.4), (9.6, 9.4, 12, 4)]),
)


def strokes_of(x, y, strokes):
    """The distance to the nearest of some straight lines."""
    distance = np.full(x.shape, 1e3)
    for ax, ay, bx, by in strokes:
        along = np.clip(((x - ax) * (bx - ax) + (y - ay) * (by - ay)) / max((bx - ax) ** 2 + (by - ay) ** 2, 1e-6), 0, 1)
        distance = np.minimum(distance, np.hypot(x - ax - along * (bx - ax), y - ay - along * (by - ay)))
    return distance


def sign(name, width, strokes, scale=2):
    """White, with a soft shade, twice the size at which it is mostly shown."""
    size = 24 * scale
    x, y = grid(size, size)
    distance = strokes_of(x, y, np.array(strokes) * scale) - width * scale / 2
    if name == 'search':
        distance = np.minimum(distance, np.abs(np.hypot(x - 10 * scale, y - 10 * scale) - 5.5 * scale) - width * scale / 2)
    Picture(size, size).lay('#FFFFFF', inside(distance)).save(name)


def marks():
    """Over heads: seals of wax for quests, and the arrow that points at the player's target."""
    x, y = grid(96, 112)
    disc = np.hypot(x - 48, y - 48) - 36
    seal = np.minimum(disc, np.maximum((np.abs(x - 48) + (y - 104)) * .7, 70 - y))
    dot = lambda cx, cy, r: np.hypot(x - cx, y - cy) - r
    for name, top, bottom, shape in (
            ('quest-new', '#FFE98A', '#F0A020', np.minimum(strokes_of(x, y, [(48, 26, 48, 52)]) - 6.5, dot(48, 69, 6.5))),
            ('quest-ongoing', '#D8D0C0', '#948A78', np.minimum.reduce([dot(48 + shift, 48, 6) for shift in (-18, 0, 18)])),
            ('quest-done', '#C8F58A', '#58B040', strokes_of(x, y, [(30, 50, 43, 63), (43, 63, 66, 35)]) - 6)):
        p = Picture(96, 112).lay(top, np.clip(1 - seal / 12, 0, 1) ** 2 * .6).lay(LINE, inside(seal - 3))
        p.lay(down((112, 96), top, bottom), inside(seal)).lay('#FFFFFF', ring(disc + 3, 2) * .45)
        p.lay(DEEP, inside(shape)).save(name)
    x, y = grid(56, 48)
    arrow = strokes_of(x, y, [(12, 13, 28, 34), (28, 34, 44, 13)]) - 6
    Picture(56, 48).lay(LINE, inside(arrow - 3.5)).lay('#FFFFFF', inside(arrow)).save('target')


def round_things():
    x, y = grid(40, 40)
    p, shape = Picture(40, 40), np.hypot(x - 20, y - 20) - 18
    p.lay('#000000', inside(shape - 1.5) * .5)
    p.lay(down((40, 40), '#F0C988', '#9A6E38'), inside(shape))
    p.lay(down((40, 40), '#FFF0CF', '#5E4220'), ring(shape, 1.6))
    p.lay('#5E4220', ring(shape + 8, 1.4) * .5)
    p.save('knob')
    for name, colour, rim in (('coin', '#F2C14E', '#8A5B14'), ('cash', '#8FC7C2', '#2F6965')):
        p, shape = Picture(40, 40), np.hypot(x - 20, y - 20) - 17
        p.lay('#000000', inside(np.hypot(x - 20, y - 21.5) - 17.5) * .4)
        p.lay(down((40, 40), colour, rim) * .35 + rgb(colour) * .65, inside(shape))
        p.lay(rim, ring(shape, 2.2))
        p.lay(rim, ring(shape + 5, 1.3) * .6)
        flame = np.hypot((x - 20) * (1.7 - (y - 20) * .07), (y - 21.5) * .82) - 7
        p.lay(rim, inside(flame) * .85)
        p.lay('#FFFFFF', inside(np.hypot(x - 14, y - 12) - 2.4) * .55)
        p.save(name)


def flame():
    """The sign of the game: the light of a candle."""
    w, h = 48, 64
    x, y = grid(w, h)
    t = (y - 34) / 24
    half = 13.5 * np.sqrt(np.clip(1 - t ** 2, 0, 1)) * np.where(t < 0, np.clip(1 + t, 0, 1) ** .55, 1)
    shape = np.abs(x - 24 - 2.2 * np.sin(t * 2.4)) - half + .9
    p = Picture(w, h)
    p.lay('#FF9A2E', np.clip(1 - np.hypot((x - 24) / 22, (y - 36) / 28), 0, 1) ** 1.6 * .55)
    p.lay(down((h, w), '#FFB84A', '#F07A1E'), inside(shape))
    core = np.hypot((x - 24) / 7.5, (y - 42) / 13) - 1
    p.lay('#FFF3C4', np.clip(.5 - core * 4, 0, 1) * inside(shape))
    p.save('flame')


# The letters of the game's name, 100 high: strokes with half their width in the middle, drops of wax with a negative one, and
# a 0 behind those that begin in another; "o" is the bowl of the R.
NAME = [
    (84, [(4, -4, 42, 104, 8.5), (81, -4, 44, 104, 4.5)]),
    (84, [(42, -6, 3, 104, 4.5), (40, -6, 81, 104, 8.5), (18, 66, 66, 66, 3.8)]),
    (84, [(8, 0, 8, 100, 4.5), (8, -4, 73, 104, 8.5), (76, 0, 76, 100, 4.5)]),
    (86, [(0, 5, 86, 5, 5.2), (43, 5, 43, 100, 8.5), (14, 8, 14, 15, -3.4), (25, 8, 25, 25, -3.8), (64, 8, 64, 19, -3.6)]),
    (76, [(9, 0, 9, 100, 8.5), 'o', (34, 48, 72, 104, 8.5, 0)]),
    (64, [(9, 0, 9, 100, 8.5), (12, 5, 62, 5, 4.6), (12, 50, 52, 50, 3.8), (12, 95, 64, 95, 4.6)]),
    (62, [(9, 0, 9, 100, 8.5), (12, 95, 62, 95, 4.6)]),
]


def name():
    """The game's name in wax. The T is a candle and burns."""
    w, h, size, gap, top = 640, 208, .86, 20, 104
    x, y = grid(w, h)
    at = (w / size - sum(width for width, _ in NAME) - gap * (len(NAME) - 1)) / 2
    u, v = x / size, (y - top) / size
    shape = np.full((h, w), 1e3)
    for width, strokes in NAME:
        for stroke in strokes:
            if stroke == 'o':
                cx, cy, rx, ry = at + 38, 27, 27, 23.5
                turn = np.hypot((u - cx) / rx, (v - cy) / ry)
                thick = 4 + 4.5 * np.clip((u - cx) / rx, 0, 1)
                part = np.maximum(np.abs(turn - 1) * ry - thick, cx - u)
                for line in (cy - ry, cy + ry):
                    part = np.minimum(part, np.maximum(np.abs(v - line) - 4, np.abs(u - at - 23) - 16))
            else:
                ax, ay, bx, by, half, *free = stroke
                is_drop, half = half < 0, abs(half)
                length = np.hypot(bx - ax, by - ay)
                dx, dy = (bx - ax) / length, (by - ay) / length
                along = (u - at - ax) * dx + (v - ay) * dy
                away = np.abs((u - at - ax) * dy - (v - ay) * dx)
                # wider towards the ends, as if cut with a broad knife
                flare = 1 + .55 * np.abs(np.clip(along / length, .5 if free else 0, 1) * 2 - 1) ** 7
                part = np.maximum(away - half * flare, np.abs(along - length / 2) - length / 2)
                if is_drop:
                    part = np.hypot(away, along - np.clip(along, 0, length)) - half
            # Feet and heads stand on the line, however the stroke leans.
            shape = np.minimum(shape, np.maximum(part, np.abs(v - 50) - 50))
        if width == 86:
            candle, fx = np.maximum(np.abs(u - at - 43) - 6, np.abs(v + 11) - 13), (u - at - 43) * size
        at += width + gap
    shape = np.minimum(shape, candle) * size

    p = Picture(w, h)
    fy = y - (top - 24 * size - 24)
    p.lay('#FF9A2E', np.clip(1 - np.hypot(fx / 92, fy / 78), 0, 1) ** 2.2 * .6)
    p.lay('#FF9A2E', np.clip(1 - shape / 20, 0, 1) ** 2.4 * .24)
    p.lay('#120904', np.clip(1 - (shape - 1.5) / 6, 0, 1) ** 1.5 * .75)
    p.lay('#1C0F06', inside(shape - 2))
    t = np.clip((y - top) / (100 * size), 0, 1)[..., None]
    wax = np.where(t < .5, rgb('#FFF0CC') * (1 - t * 2) + rgb('#F3C06A') * t * 2, rgb('#F3C06A') * (2 - t * 2) + rgb('#C17A2C') * (t * 2 - 1))
    p.lay(wax, inside(shape))
    p.lay('#FFFBEA', ring(shape, 1.3) * np.clip(1 - t[..., 0] * 1.1, 0, 1) * .8)
    p.lay('#7A4012', ring(shape, 1.3) * np.clip(t[..., 0] * 1.4 - .4, 0, 1) * .6)
    # wick and flame
    p.lay('#2A1608', inside(np.maximum(np.abs(fx) - 1.4, np.abs(fy - 20) - 5)))
    up = (fy - 2) / 21
    half = 9.5 * np.sqrt(np.clip(1 - up ** 2, 0, 1)) * np.where(up < 0, np.clip(1 + up, 0, 1) ** .55, 1)
    fire = np.abs(fx - 1.8 * np.sin(up * 2.4)) - half + .9
    p.lay('#FFA63A', inside(fire))
    p.lay('#FFF3C4', np.clip(.5 - (np.hypot(fx / 5.4, (fy - 8) / 11) - 1) * 4, 0, 1) * inside(fire))
    p.save('name')


def wearer():
    """Whoever stands behind the places for what is worn: hat, coat and boots."""
    w, h = 120, 260
    x, y = grid(w, h)
    x = np.abs(x - w / 2)

    def part(top, bottom, *widths):
        """Half widths from top to bottom, at even steps."""
        t = np.clip((y - top) / (bottom - top), 0, 1) * (len(widths) - 1)
        return np.maximum(x - np.interp(t, range(len(widths)), widths), np.maximum(top - y, y - bottom))

    def limb(top, bottom, half):
        (ax, ay), (bx, by) = top, bottom
        t = np.clip(((x - ax) * (bx - ax) + (y - ay) * (by - ay)) / ((bx - ax) ** 2 + (by - ay) ** 2), 0, 1)
        return np.hypot(x - ax - (bx - ax) * t, y - ay - (by - ay) * t) - half

    shape = np.minimum.reduce([
        part(10, 30, 11, 15, 16),
        np.hypot(x / 29, (y - 31) / 4) * 4 - 4,
        np.hypot(x / 12.5, (y - 42) / 16) * 12 - 12,
        part(54, 68, 6, 6, 9),
        limb((0, 74), (20, 76), 10),
        part(74, 178, 29, 27, 25, 28, 32, 36),
        limb((28, 78), (41, 118), 7.5), limb((41, 118), (43, 156), 6.5),
        limb((15, 170), (14, 238), 9), limb((14, 244), (20, 246), 7.5),
    ])
    Picture(w, h).lay('#FFFFFF', inside(shape)).save('wearer')


def fine():
    """Round the picture of what is better made."""
    edge = box(36, 36, 1, 5)
    p = Picture(36, 36)
    p.lay('#6FBF5C', np.clip(1 + edge / 9, 0, 1) ** 2 * inside(edge) * .3)
    p.lay('#7FCB6A', ring(edge, 1.5) * .85)
    p.save('fine')


def dusk():
    """Darkens the edge of the screen behind what is read there."""
    x, _ = grid(256, 128)                              # tall, because a stretched picture fades out over half a pixel at its edges
    Picture(256, 128).lay('#0B0705', np.clip(1 - x / 256, 0, 1) ** 1.3).save('dusk')


def touch_controls():
    """The world shows through them."""
    def disc(size, inset):
        x, y = grid(size, size)
        return Picture(size, size), np.hypot(x - size / 2, y - size / 2) - size / 2 + inset, x - size / 2, y - size / 2

    for picture, size, top, bottom, alpha in (('touch-button', 128, '#8A6A45', '#45311F', .82), ('touch-knob', 128, WAX, WAX_LOW, .95)):
        p, shape, x, y = disc(size, 4)
        p.lay('#000000', np.clip(1 - shape / 4, 0, 1) ** 2 * .4 * (1 - inside(shape)))
        p.lay(down((size, size), top, bottom), inside(shape) * alpha)
        p.lay(down((size, size), '#F3D59A', BRASS_LOW), ring(shape, 3.5))
        p.lay(LINE, ring(shape + 3.5, 1.8) * .6)
        p.save(picture)
    p, shape, x, y = disc(128, 4)
    p.lay('#FFC66A', inside(shape) * np.clip(1 + shape / 30, 0, 1) ** 2 * .75).lay('#FFE9B8', ring(shape, 5))
    p.save('touch-lit')
    p, shape, x, y = disc(200, 3)
    p.lay(DEEP, inside(shape) * (.22 + .3 * np.clip(1 + shape / 60, 0, 1) ** 2))
    p.lay(down((200, 200), '#F3D59A', BRASS_LOW), ring(shape, 2.6) * .9)
    far, near = np.maximum(np.abs(x), np.abs(y)), np.minimum(np.abs(x), np.abs(y))
    p.lay('#F3DDB4', inside(np.maximum((far + near - 86) * .7, 76 - far)) * .8)
    p.save('touch-ring')


def gamepad_signs():
    """Buttons are shown by their place, which is the same on every gamepad: the lit one of four."""
    x, y = grid(48, 48)
    places = dict(north=(24, 10), east=(38, 24), south=(24, 38), west=(10, 24))
    cross = np.maximum(box(48, 48, 2, 3), np.minimum(np.abs(x - 24), np.abs(y - 24)) - 7.5)
    for (face, (cx, cy)), arm in zip(places.items(), ('up', 'right', 'down', 'left')):
        p = Picture(48, 48)
        for place in places.values():
            shape = np.hypot(x - place[0], y - place[1]) - 8.6
            p.lay(LINE, inside(shape - 1.2) * .8)
            p.lay(*(('#FFD27A', inside(shape)) if place == (cx, cy) else ('#9C8B72', inside(shape + 1.2))))
        p.save(f'pad-{face}')
        p = Picture(48, 48).lay(LINE, inside(cross - 1.5) * .85).lay('#8A7A63', inside(cross))
        p.lay('#FFD27A', inside(np.maximum(cross, 6 - ((x - 24) * (cx - 24) + (y - 24) * (cy - 24)) / 14)))
        p.save(f'pad-{arm}')
    Picture(48, 48).lay(LINE, inside(cross - 1.5) * .85).lay('#FFD27A', inside(cross)).save('pad-cross')


def focus():
    """Round the control on which a gamepad stands."""
    shape = box(36, 36, 1, 9)
    Picture(36, 36).lay(LINE, ring(shape - 1, 4.4) * .7).lay('#FFF0C4', ring(shape, 2.4)).save('focus')


def cursors():
    """They point with the pixel (3, 3)."""
    x, y = grid(32, 32)

    def polygon(*corners):
        """Convex, clockwise."""
        sides = zip(corners, corners[1:] + corners[:1])
        return np.maximum.reduce([((x - ax) * (by - ay) - (y - ay) * (bx - ax)) / np.hypot(bx - ax, by - ay) for (ax, ay), (bx, by) in sides])

    def outlined(*parts):
        p, shape = Picture(32, 32), np.minimum.reduce([part for part, _ in parts])
        p.lay(LINE, inside(shape - 1.3))
        for part, colours in parts:
            p.lay(down((32, 32), *colours), inside(part))
        return p

    arrow = np.minimum(polygon((3, 3), (21, 17), (10.5, 18)), polygon((3, 3), (11.5, 17.5), (4, 26)))
    outlined((arrow, ('#FFF0CF', '#C79B5B'))).save('cursor')
    outlined((arrow, ('#FFE9A8', '#FF9A2E'))).save('cursor-lit')
    outlined(
        (polygon((3, 3), (9, 4.5), (22, 17.5), (17.5, 22), (4.5, 9)), ('#FFFFFF', '#9AA4AC')),
        (polygon((22, 19.5), (29.5, 27), (27, 29.5), (19.5, 22)), ('#C0442C', '#C0442C')),
        (polygon((24, 13.5), (26, 15.5), (15.5, 26), (13.5, 24)), ('#F3D59A', BRASS)),
    ).save('cursor-attack')


OUT = os.path.join(sys.argv[1], 'ui')
os.makedirs(OUT, exist_ok=True)
window()
shadow()
title()
raised('button', '#6A4E33', '#402D1D', '#B08A56', .28)
raised('button-main', WAX, WAX_LOW, '#FFE0A0', .45)
raised('thumb', '#B58B50', '#6E5030', '#E8C48A', .35, 20, 5)
sunken('slot', '#19120D', '#2A2018', '#6B5338')
sunken('well', '#150F0B', '#1D150F', '#5A452F', alpha=.72)
sunken('field', '#120C08', '#1C140E', '#8A6B44')
sunken('track', '#0E0906', '#1A120C', '#4A3826', 20)
sunken('tooltip', '#1B130D', '#241A12', '#B08A56', alpha=.975)
glow('glow')
glow('slot-on', fill=.05, line=1, reach=5)
gauge()
plain('row', 24, 4, 1, 0)
plain('ring', 36, 6, 0, 1)
divider()
tab()
for sign_name, (stroke, parts) in SIGNS.items():
    sign(sign_name, stroke, parts)
marks()
round_things()
flame()
name()
dusk()
wearer()
fine()
touch_controls()
gamepad_signs()
focus()
cursors()
