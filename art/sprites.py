"""Paints flat maps as if on a chapel wall: people, things and the ground on which they stand.
Run by art/build; writes OUT/sprites/*.png, the clips of the figures (figures.xml) and a template for each thing (things.xml).
"""
import os
import re
import sys
from multiprocessing import Pool

import numpy as np
from PIL import Image

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, os.path.join(HERE, 'kit'))
import brush
import draw
import fresco

UNIT = 64                                          # pixels to a metre
SUN = np.array([-.5, .8, .55])
SHADE = .55                                        # how long shadows are, of what the sun would make them
SIDES = dict(Down=0, Up=180, Left=-90, Right=90, DownLeft=-45, DownRight=45, UpLeft=-135, UpRight=135)

# ---------------------------------------------------------------- figures
FRAME, COLUMNS, FEET = 160, 16, .2                 # a figure's frame, frames in a row, the ground's height in the frame
PITCH, THINGS_PITCH = 20, 32                       # from how far above one looks; at people less, or one would see their crowns
HEAD = 1.28                                        # small figures speak with their heads

HUMAN = dict(Idle=('Idle', 4, 4), Move=('MoveForward', 8, 12), Sprint=('Sprint', 8, 15), Dead=('Dead', 7, 7), Attack=('AttackBlade1', 8, 11),
             Cast=('Cast', 4, 6), Activate=('Activate', 6, 10), Reload=('Reload', 8, 6), Ride=('Ride', 2, 2))
BLADE = ('weapons/Blade.glb', 'RightHandSocket')
FIGURES = dict(
    Wayfarer=dict(body='people/Hillfolk.glb', held=BLADE, clips='human.glb', actions=HUMAN),
    Pilgrim=dict(body='people/Reedfolk.glb', held=BLADE, clips='human.glb', actions=HUMAN),
    Ram=dict(body='creatures/MoorRam.glb', clips='creatures/MoorRam.glb', actions=dict(Idle=('Idle', 4, 4), Move=('Move', 8, 14))),
    Gutterling=dict(body='creatures/GutterlingBrawler.glb', clips='creatures/GutterlingBrawler.glb', actions=dict(
        Idle=('Idle', 4, 4), Move=('Move', 6, 12), Sprint=('Move', 6, 17), Dead=('Dead', 7, 7), Attack=('Attack', 7, 10), Cast=('Idle', 4, 8),
        Activate=('Spit', 6, 8), Reload=('Hurt', 4, 8))),
    # Who only stands there is seen from one side.
    **{name: dict(body=f'people/{name}.glb', clips='human.glb', turn=turn, actions=dict(Idle=(clip, 6, 4)))
       for name, clip, turn in (('Marda', 'Idle', 12), ('Nell', 'Idle', -15), ('Rushlight', 'Idle', 20), ('Corm', 'PoleIdle', 10))})
LOOPS = ('Idle', 'Move', 'Sprint', 'Cast', 'Ride')
# When an action hits, as a share of its clip, and how it sounds.
ACTS = dict(Attack=' triggerDurationRate="0.5" audioClips="sounds/Swing1.ogg sounds/Swing2.ogg"', Activate=' triggerDurationRate="0.45"',
            Reload=' triggerDurationRate="0.7" audioClips="sounds/Reload.ogg"')

# ---------------------------------------------------------------- things
LEAVES = dict(hand=3, kinds=((6, 4, .05), (4, 2.6, .09)), light=.11)
BLADES = dict(hand=.8, pen=.35)
TINY = dict(hand=.6, pen=.8, kinds=((5, 2.4, .05),))
# Each stands on the ground as it is modelled: file, turned by degrees, how it is painted.
THINGS = dict(
    Alder=('nature/Alder1.glb', 0, LEAVES), Alder2=('nature/Alder2.glb', 30, LEAVES), Willow=('nature/Willow1.glb', 0, LEAVES),
    Bush=('nature/Bush1.glb', 0, LEAVES), Bush2=('nature/Bush2.glb', 0, LEAVES), DeadTree=('nature/DeadTree1.glb', 0, dict(pen=.8)), Stump=('nature/Stump.glb', 0, {}),
    Rock=('nature/Rock1.glb', 0, {}), Boulder=('nature/Boulder.glb', 20, {}), BogIron=('nature/BogIron.glb', 0, {}), Log=('nature/Log.glb', 25, {}),
    ReedBed=('nature/ReedBed.glb', 0, BLADES), Reeds=('nature/Reeds1.glb', 0, BLADES), Sedge=('nature/Sedge.glb', 0, BLADES),
    Mushrooms=('nature/Mushrooms.glb', 0, TINY), Lily=('nature/Lily.glb', 0, TINY),
    Cottage=('land/CottageWax.glb', -24, {}), Boathouse=('land/Boathouse.glb', -20, {}), Chapel=('land/Chapel.glb', 0, dict(scale=.75)),
    GreatCandle=('land/GreatCandle.glb', 0, {}), Shrine=('land/Shrine.glb', -20, TINY), Well=('land/Well.glb', -20, {}), Stall=('land/StallCandles.glb', -12, {}),
    LampPost=('land/LampPost.glb', -50, TINY), Destination=('marks/Destination.glb', 0, TINY), Signpost=('land/Signpost.glb', 15, TINY), Fence=('land/Fence.glb', 0, TINY), Barrel=('land/Barrel.glb', 0, TINY),
    Goods=('land/Goods.glb', 0, TINY), Sack=('land/Sack.glb', 0, TINY), Nets=('land/Nets.glb', 0, TINY), FlowerTub=('land/FlowerTub.glb', 0, TINY), Gravestone=('land/Gravestone.glb', -15, TINY),
    Jetty=('land/Jetty.glb', 90, {}), Punt=('structures/Punt.glb', 90, {}),
    Chest=('structures/QuayChest.glb', -18, TINY), CookFire=('structures/CookFire.glb', 0, TINY), Bench=('structures/JoinersBench.glb', -10, TINY),
    Arch=('structures/LitArch.glb', 0, {}), Table=('land/InnTable.glb', 0, TINY), Candles=('land/Candles.glb', 0, TINY),
    Gob=('marks/SootGob.glb', 0, TINY))
AFLOAT = ('Punt', 'Lily', 'Jetty')                 # a part of them is below the water
FLYING = ('Gob',)                                  # down the picture, and without a shadow


def shadow(scene, width, height, view):
    """What the sun leaves dark on the ground."""
    flat = draw.Scene()
    for corners in scene.corners:
        fallen = (corners - SUN / SUN[1] * corners[..., 1:2].clip(0) * [SHADE, 1, SHADE]) * [1, 0, 1]
        flat.corners.append(np.concatenate([fallen, fallen[:, ::-1]]))
        flat.colours.append(np.ones((len(fallen) * 2, 3, 4)))
    dark = brush.blur(draw.draw(flat, width, height, flat=True, **view)[..., 3], 2)
    return np.dstack([np.zeros((height, width, 3)) + brush.DUSK * .6, dark * .34])


def painted(scene, width, height, middle, pitch, has_shadow=True, **how):
    view = dict(target=middle, distance=60, pitch=pitch, ortho=height / UNIT / 2)
    lit, plain = (draw.draw(scene, width * 2, height * 2, rim=.35, sun=SUN, light=1.06, smooth=True, flat=flat, **view) for flat in (False, True))
    picture = brush.paint(lit, plain, **how)
    return brush.over(picture, shadow(scene, width, height, view)) if has_shadow else picture


SOLID, TINTS, COVERS = 200, 6, 9                   # a box of colours: full ones, and thin ones that let so much through


def save(picture, path):
    """A box of colours is enough for a painting, and small."""
    pixels = np.round(brush.bleed(picture) * 255).astype(np.uint8)
    colour, cover = pixels[..., :3], pixels[..., 3]
    solid, thin = cover > 250, (cover > 4) & (cover <= 250)

    def choose(where, count):
        """The best colours for some of the pixels, and the nearest of them for each pixel."""
        if not where.any():
            return np.zeros((count, 3), np.uint8), np.zeros(cover.shape, int)
        # What is rare counts more than its share: a lit window is small.
        kinds, number = np.unique(colour[where] // 4 * 4, axis=0, return_counts=True)
        box = Image.fromarray(kinds.repeat(np.sqrt(number).astype(int), 0)[None]).quantize(count, Image.Quantize.MEDIANCUT)
        palette = np.array(box.getpalette()[:count * 3], np.uint8).reshape(-1, 3)
        return np.resize(palette, (count, 3)), np.array(Image.fromarray(colour).quantize(palette=box, dither=Image.Dither.NONE))
    full, nearest = choose(solid, SOLID)
    tints, tint = choose(thin, TINTS)
    level = np.round(cover / 255 * COVERS).astype(int).clip(1, COVERS) - 1
    index = np.where(solid, nearest, np.where(thin, SOLID + tint * COVERS + level, 255)).astype(np.uint8)
    out = Image.fromarray(index, 'P')
    out.putpalette(np.concatenate([full, tints.repeat(COVERS, 0), np.zeros((256 - SOLID - TINTS * COVERS, 3), np.uint8)]).tobytes())
    thinness = np.tile(np.round(np.arange(1, COVERS + 1) / COVERS * 255), TINTS).astype(np.uint8)
    out.save(path, optimize=True, transparency=bytes([255] * SOLID) + thinness.tobytes() + bytes(256 - SOLID - TINTS * COVERS))


def frame(job):
    models, figure, side, clip, time = job
    body, source = draw.load(f'{models}/{figure["body"]}'), draw.load(f'{models}/{figure["clips"]}')
    bones = body.pose(clip, time, source)
    if figure['clips'] == 'human.glb':
        bones['Head'] = bones['Head'] @ np.diag([HEAD, HEAD, HEAD, 1])
    scene, turn = draw.Scene(), draw.turned(y=figure.get('turn', SIDES[side]))
    scene.add(f'{models}/{figure["body"]}', world=turn, pose=bones)
    if 'held' in figure:
        scene.add(f'{models}/{figure["held"][0]}', world=turn @ bones[figure['held'][1]])
    height = (.5 - FEET) * FRAME / UNIT / np.cos(np.radians(PITCH))
    # What carries a rider throws the shadow.
    return painted(scene, FRAME, FRAME, (0, height, 0), PITCH, clip != 'Ride', kinds=(), hand=.5, pen=.75)


def figures(out, pool):
    lines = ['<!-- Written by art/build: the clips of the flat figures, named after figure, action and the side they face, and all sides of each action together. -->', '<content>']
    for name, figure in FIGURES.items():
        only = 'turn' in figure
        jobs, clips, source = [], [], draw.load(f'{out}/models/{figure["clips"]}')
        for action, (clip, count, rate) in figure['actions'].items():
            for side in ['Down'] if only else SIDES if action == 'Idle' else list(SIDES)[:4]:
                places = range(len(jobs), len(jobs) + count)
                jobs += [(f'{out}/models', figure, side, clip, source.length(clip) * i / (count if action in LOOPS else count - 1)) for i in range(count)]
                frames = ' '.join(f'sprites/{name}.png:{i % COLUMNS * FRAME},{i // COLUMNS * FRAME},{FRAME},{FRAME}' for i in places)
                clips.append((action, side))
                lines.append(f'  <AnimationClip2D name="{name}{action}{side}" framesPerSec="{rate}"{"" if action in LOOPS else " loop=" + chr(34) + "false" + chr(34)} frames="{frames}"/>')
        for action in figure['actions']:
            # What isn't painted between the four sides is seen from the left or the right.
            sides = ' '.join(f'{side[0].lower()}{side[1:]}="{name}{action}{side if (action, side) in clips else side[2 if side[0] == "U" else 4:]}"' for side in SIDES if not only or side == 'Down')
            lines.append(f'  <{"ActionAnimation2D" if action in ACTS else "CharacterAnimation2D"} name="{name}{action}"{ACTS.get(action, "")} {sides}/>')
        sheet = np.zeros((-(-len(jobs) // COLUMNS) * FRAME, min(len(jobs), COLUMNS) * FRAME, 4))
        for i, picture in enumerate(pool.imap(frame, jobs, 8)):
            y, x = i // COLUMNS * FRAME, i % COLUMNS * FRAME
            sheet[y:y + FRAME, x:x + FRAME] = picture
        save(sheet, f'{out}/sprites/{name}.png')
    write(f'{out}/sprites/figures.xml', lines)


def thing(job):
    out, name, (path, turn, how) = job
    scene, how = draw.Scene(), dict(how)
    scale = how.pop('scale', 1)
    world = draw.turned(y=turn, scale=scale) if name not in FLYING else draw.turned(x=90 - THINGS_PITCH)
    scene.add(f'{out}/models/{path}', world=world)
    if name not in AFLOAT + FLYING:
        # What is below the ground isn't painted.
        scene.corners = [corners * [1, 0, 1] + corners.clip(0) * [0, 1, 0] for corners in scene.corners]
    at = np.concatenate(scene.corners).reshape(-1, 3)
    if name not in FLYING:
        at = np.concatenate([at, (at - SUN / SUN[1] * at[:, 1:2].clip(0) * [SHADE, 1, SHADE])])       # room for the shadow
    c, s = np.cos(np.radians(THINGS_PITCH)), np.sin(np.radians(THINGS_PITCH))
    x, y = at[:, 0], at[:, 1] * c - at[:, 2] * s
    width, height = (int(np.ceil((v.max() - v.min()) * UNIT / 2) + 4) * 2 for v in (x, y))
    middle = (x.max() + x.min()) / 2, (y.max() + y.min()) / 2
    picture = painted(scene, width, height, (middle[0], middle[1] * c, -middle[1] * s), THINGS_PITCH, name not in FLYING, **how)
    save(picture, f'{out}/sprites/{name}.png')
    pivot = .5 - middle[0] * UNIT / width, .5 - middle[1] * UNIT / height
    return f'  <template name="{name}Picture"><SpriteRenderer sprite="sprites/{name}.png" pivot="{pivot[0]:.4f} {pivot[1]:.4f}"/></template>'


def things(out, pool):
    lines = ['<!-- Written by art/build: things of flat maps, each with its foot where its object is. -->', '<content>']
    write(f'{out}/sprites/things.xml', lines + pool.map(thing, [(out, name, how) for name, how in THINGS.items()], 1))


def ground(out):
    """The map says where land and water are; this paints them."""
    with open(f'{out}/maps/chapel-frieze.xml') as file:
        rows = re.findall(r'<item>(.*?)</item>', re.search(r'<rows>(.*?)</rows>', file.read(), re.S)[1])
    Image.fromarray(np.round(fresco.shore(rows) * 255).astype(np.uint8)).save(f'{out}/sprites/Shore.jpg', quality=92)
    Image.fromarray(np.round(fresco.rooms() * 255).astype(np.uint8)).save(f'{out}/sprites/Rooms.png', optimize=True)
    save(fresco.splash(), f'{out}/sprites/Puddle.png')
    # Hardly there anywhere: the box of colours would be too coarse for it.
    grain = Image.fromarray(np.round(fresco.plaster() * 255).astype(np.uint8), 'RGBA')
    grain.quantize(64, Image.Quantize.FASTOCTREE).save(f'{out}/sprites/Plaster.png', optimize=True)


def write(path, lines):
    with open(path, 'w') as file:
        file.write('\n'.join(lines) + '\n</content>\n')


def main(out, *wanted):
    os.makedirs(f'{out}/sprites', exist_ok=True)
    with Pool() as pool:
        if not wanted or 'things' in wanted:
            things(out, pool)
        if not wanted or 'figures' in wanted:
            figures(out, pool)
    if not wanted or 'ground' in wanted:
        ground(out)


if __name__ == '__main__':
    main(*sys.argv[1:])
