"""Draws the icons from the small scenes of things/emblems.py. Run by art/build; writes OUT/icons/**/*.png.

Things lie in the light of a candle: a warm glow behind them and a dark rim, so that soot and jet can be read on oak as well.
"""
import glob
import os
import sys

import numpy as np
from PIL import Image, ImageFilter

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, os.path.join(HERE, 'kit'))
import draw

SIZE, FINE = 128, 4
# behind skills lies a field in the colour of who uses them: inside, outside
FIELDS = dict(warden=('#8a3f2a', '#2a1512'), lampwright=('#96682a', '#2b1c0e'), fowler=('#3f6a60', '#12231f'), monster=('#5a4a6a', '#1a1420'), guild=('#5f7040', '#1b2012'))


def rgb(text):
    return np.array([int(text[i:i + 2], 16) / 255 for i in (1, 3, 5)])


def blurred(alpha, radius):
    return np.asarray(Image.fromarray((alpha * 255).astype(np.uint8)).filter(ImageFilter.GaussianBlur(radius)), float) / 255


def over(top, alpha, colour, under):
    out = alpha + under * (1 - alpha)
    share = np.divide(alpha, out, out=np.zeros_like(out), where=out > 0)[..., None]
    return top * share + colour * (1 - share), out


def icon(path, kind):
    scene = draw.Scene()
    scene.add(path)
    at = np.concatenate(scene.corners).reshape(-1, 3)
    low, high = at.min(0), at.max(0)
    size = SIZE * 2
    if kind in FIELDS or kind == 'mark':               # composed to fill a square of their own
        middle, half = np.array([0, 0, 0]), .72 if kind != 'mark' else .58
    else:
        middle = (low + high) / 2
        half = min(max(high[0] - low[0], high[1] - low[1]) / 2, .62) * 1.12
        if max(high[0] - low[0], high[1] - low[1]) > 1.4:
            middle = np.array([0, 0, 0])               # long things are cut by the frame
    picture = draw.draw(scene, size, size, middle, 20, 30, 0, 0, 2, ortho=half, rim=.9, sun=(.55, .75, .75), light=1.12, flat=kind == 'mark')
    colour, alpha = picture[..., :3], picture[..., 3]
    y, x = (np.mgrid[0:size, 0:size] + .5) / size * 2 - 1
    far = np.hypot(x, y)
    rim = np.clip(blurred(alpha, 3.2) * 2.6, 0, 1)
    if kind in FIELDS:
        inner, outer = (rgb(c) for c in FIELDS[kind])
        t = np.clip(far / 1.15, 0, 1)[..., None]
        ground = inner * (1 - t) + outer * t
        corner = np.clip((1 - np.maximum(np.hypot(np.maximum(np.abs(x) - .84, 0), np.maximum(np.abs(y) - .84, 0)) / .16, 0)) * 12, 0, 1)
        colour, alpha = over(colour, alpha, rgb('#120c0a')[None, None], rim * .85)
        colour, alpha = over(colour, alpha, ground, corner)
        alpha = alpha * corner
    else:
        light = np.clip(1 - far * 1.05, 0, 1) ** 1.4 * (.5 if kind == 'item' else .35) * (kind != 'mark')
        colour, alpha = over(colour, alpha, rgb('#160e0a')[None, None], rim * (.8 if kind != 'mark' else 1))
        colour, alpha = over(colour, alpha, rgb('#d08a3c')[None, None], light)
    pixels = np.dstack([colour * alpha[..., None], alpha]).reshape(SIZE, 2, SIZE, 2, 4).mean((1, 3))
    pixels[..., :3] /= np.maximum(pixels[..., 3:], 1e-4)
    return Image.fromarray(np.round(pixels.clip(0, 1) * 255).astype(np.uint8), 'RGBA')


def scope(size=1024):
    """What the long flashlock's glass shows."""
    y, x = (np.mgrid[0:size, 0:size] + .5) / size * 2 - 1
    far, px = np.hypot(x, y), 2 / size
    alpha = np.clip((far - .86) / .05, 0, 1)
    colour = np.zeros((size, size, 3)) + rgb('#0a0706')
    ring = np.clip(1 - np.abs(far - .9) / .012, 0, 1)[..., None]
    colour = colour * (1 - ring) + rgb('#a87838') * ring
    cross = (np.abs(x) < px * 1.2) & (np.abs(y) > .05) | (np.abs(y) < px * 1.2) & (np.abs(x) > .05)
    for i in range(1, 6):
        cross |= (np.abs(np.abs(x) - i * .12) < px) & (np.abs(y) < .018) | (np.abs(np.abs(y) - i * .12) < px) & (np.abs(x) < .018)
    dot = np.clip((.009 - far) / px, 0, 1)
    line = cross & (far < .86)
    colour[line], alpha = rgb('#1a120c'), np.maximum(alpha, line * .8)
    colour = colour * (1 - dot[..., None]) + rgb('#ff9a3c') * dot[..., None]
    return Image.fromarray(np.round(np.dstack([colour, np.maximum(alpha, dot)]) * 255).astype(np.uint8), 'RGBA')


def main(out, source):
    for path in sorted(glob.glob(f'{source}/emblems/*/**/*.glb', recursive=True)):
        kind, name = os.path.relpath(path, f'{source}/emblems')[:-4].split(os.sep, 1)
        target = f'{out}/icons/{name}.png'
        os.makedirs(os.path.dirname(target), exist_ok=True)
        icon(path, kind).save(target, optimize=True)
    scope().save(f'{out}/icons/ui/Scope.png', optimize=True)


main(sys.argv[1], sys.argv[2])
