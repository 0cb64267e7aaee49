"""Paints the sprites of flat maps from the models, as if on a chapel wall: soft colours, a brown line round everything.
Run by art/build; writes OUT/sprites/*.png, the clips that play them (figures.xml) and the shore's tiles (shore.xml).
"""
import os
import sys

import numpy as np
from PIL import Image

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, os.path.join(HERE, 'kit'))
import draw

UNIT, FINE, FRAME, PITCH = 32, 4, 80, 32            # pixels to a metre, finer picture behind it, a figure's frame, how far one looks down
LINE, WALL = np.array([.2, .13, .1]), np.array([.86, .76, .6])
SIDES = dict(Down=0, Up=180, Left=-90, Right=90, DownLeft=-45, DownRight=45, UpLeft=-135, UpRight=135)

FIGURES = dict(
    Wayfarer=dict(parts=('people/Hillfolk.glb',), held=('weapons/Blade.glb', 'RightHandSocket'), clips='human.glb', actions=dict(
        Idle=('Idle', 4, 4), Move=('MoveForward', 8, 12), Sprint=('Sprint', 8, 15), Dead=('Dead', 7, 7), Attack=('AttackBlade1', 8, 11), Cast=('Cast', 4, 6), Activate=('Activate', 6, 10), Reload=('Reload', 8, 6))),
    Gutterling=dict(parts=('creatures/GutterlingBrawler.glb',), held=None, clips='creatures/GutterlingBrawler.glb', actions=dict(
        Idle=('Idle', 4, 4), Move=('Move', 6, 12), Sprint=('Move', 6, 17), Dead=('Dead', 7, 7), Attack=('Attack', 7, 10), Cast=('Idle', 4, 8), Activate=('Spit', 6, 8), Reload=('Hurt', 4, 8))))

# things that stand on the map: file, turned by degrees
THINGS = dict(
    Alder=('nature/Alder1.glb', 0), Willow=('nature/Willow1.glb', 0), DeadTree=('nature/DeadTree1.glb', 0), Rock=('nature/Rock1.glb', 0), BogIron=('nature/BogIron.glb', 0), ReedBed=('nature/ReedBed.glb', 0), Reeds=('nature/Reeds1.glb', 0), Bush=('nature/Bush2.glb', 0),
    Stump=('nature/Stump.glb', 0), Lily=('nature/Lily.glb', 0), Cottage=('land/CottageWax.glb', 0), Boathouse=('land/Boathouse.glb', 0), Tower=('land/KeepTower.glb', 0), LampPost=('land/LampPost.glb', -50), GreatCandle=('land/GreatCandle.glb', 0), Shrine=('land/Shrine.glb', 0),
    Barrel=('land/Barrel.glb', 0), Goods=('land/Goods.glb', 0), Fence=('land/Fence.glb', 0), Well=('land/Well.glb', 0), Stall=('land/StallFruit.glb', 0), Jetty=('land/Jetty.glb', 90), Gravestone=('land/Gravestone.glb', 0),
    Chest=('structures/QuayChest.glb', 0), Strongbox=('structures/Strongbox.glb', 0), CookFire=('structures/CookFire.glb', 0), CampLamp=('structures/CampLamp.glb', 0), Bench=('structures/JoinersBench.glb', 0), Floor=('structures/TimberFloor.glb', 0), Wall=('structures/PlankWall.glb', 0),
    Door=('structures/PlankDoor.glb', 0), Punt=('structures/Punt.glb', 90), Arch=('structures/LitArch.glb', 0), Arrow=('weapons/Arrow.glb', 0), Bottle=('items/HoneyDraught.glb', 0), Tallow=('items/Tallow.glb', 0))
PEOPLE = ('Marda', 'Nell', 'Osk', 'Corm', 'Tobin')


def painted(scene, width, height, middle):
    """A picture whose pixels are 1/UNIT metre, seen from the front and above."""
    p = draw.draw(scene, width * FINE // 2, height * FINE // 2, middle, 40, 30, 0, PITCH, 2, ortho=height / UNIT / 2, rim=.35, sun=(-.5, .8, .55), light=.98)
    k = FINE // 2
    colour, alpha = p[..., :3] * p[..., 3:], p[..., 3]
    alpha = alpha.reshape(height, k, width, k).mean((1, 3))
    colour = colour.reshape(height, k, width, k, 3).mean((1, 3)) / np.maximum(alpha, 1e-4)[..., None]
    grey = colour.mean(-1, keepdims=True)
    colour = (grey + (colour - grey) * .86) * .9 + WALL * .08     # lime and smoke have softened the paint
    solid = alpha > .45
    wide = np.pad(solid, 1)
    beside = [wide[1 + dy:height + 1 + dy, 1 + dx:width + 1 + dx] for dy, dx in ((0, 1), (0, -1), (1, 0), (-1, 0))]
    near, closed = np.any(beside, 0), np.all(beside, 0)
    out = np.zeros((height, width, 4))
    out[..., :3] = np.where(solid[..., None], colour, LINE)
    out[..., 3] = solid | near
    edge = solid & ~closed
    out[edge, :3] = out[edge, :3] * .72 + LINE * .28
    return np.round(out.clip(0, 1) * 255).astype(np.uint8)


# When an action hits, as a share of its clip, and how it sounds.
ACTS = dict(Attack=' triggerDurationRate="0.5" audioClips="sounds/Swing1.ogg sounds/Swing2.ogg"', Activate=' triggerDurationRate="0.45"',
            Reload=' triggerDurationRate="0.7" audioClips="sounds/Reload.ogg"')


def figures(out):
    lines = ['<!-- Written by art/build: the clips of the flat figures, named after figure, action and the side they face, and all sides of each action together. -->', '<content>']
    for name, f in FIGURES.items():
        rows = [(action, side) for action in f['actions'] for side in (SIDES if action == 'Idle' else list(SIDES)[:4])]
        columns = max(n for _, n, _ in f['actions'].values())
        sheet = np.zeros((len(rows) * FRAME, columns * FRAME, 4), np.uint8)
        source = draw.load(f'{out}/models/{f["clips"]}')
        poses = {}
        for row, (action, side) in enumerate(rows):
            clip, count, rate = f['actions'][action]
            loops = action in ('Idle', 'Move', 'Sprint', 'Cast')
            for i in range(count):
                time = source.length(clip) * i / (count if loops else count - 1)
                if (clip, time) not in poses:
                    poses[clip, time] = draw.load(f'{out}/models/{f["parts"][0]}').pose(clip, time, source)
                bones = poses[clip, time]
                scene, turn = draw.Scene(), draw.turned(y=SIDES[side])
                for part in f['parts']:
                    scene.add(f'{out}/models/{part}', world=turn, pose=bones)
                if f['held']:
                    scene.add(f'{out}/models/{f["held"][0]}', world=turn @ bones[f['held'][1]])
                # The feet stand in the frame's lower part, the object's place at its middle.
                sheet[row * FRAME:(row + 1) * FRAME, i * FRAME:(i + 1) * FRAME] = painted(scene, FRAME, FRAME, (0, .86 if name == 'Wayfarer' else .6, 0))
            frames = ' '.join(f'sprites/{name}.png:{i * FRAME},{row * FRAME},{FRAME},{FRAME}' for i in range(count))
            once = '' if loops else ' loop="false"'
            lines.append(f'  <SpriteClip name="{name}{action}{side}" framesPerSecond="{rate}"{once} frames="{frames}"/>')
        for action in f['actions']:
            # What isn't painted between the four sides is seen from the left or the right.
            sides = ' '.join(f'{side[0].lower()}{side[1:]}="{name}{action}{side if (action, side) in rows else side[2 if side[0] == "U" else 4:]}"' for side in SIDES)
            lines.append(f'  <{"ActionAnimation2D" if action in ACTS else "CharacterAnimation2D"} name="{name}{action}"{ACTS.get(action, "")} {sides}/>')
        Image.fromarray(sheet, 'RGBA').save(f'{out}/sprites/{name}.png', optimize=True)
    lines.append('</content>')
    with open(f'{out}/sprites/figures.xml', 'w') as file:
        file.write('\n'.join(lines) + '\n')


def things(out):
    for name, (path, turn) in {**THINGS, **{p: (f'people/{p}.glb', 10) for p in PEOPLE}}.items():
        scene = draw.Scene()
        person = path.startswith('people')
        scene.add(f'{out}/models/{path}', world=draw.turned(y=turn), clip='Idle' if person else None, clips=f'{out}/models/human.glb' if person else None)
        at = np.concatenate(scene.corners).reshape(-1, 3)
        at = at[at[:, 1] > -.05] if name not in ('Punt', 'Lily') else at
        s, c = np.sin(np.radians(PITCH)), np.cos(np.radians(PITCH))
        x, y = at[:, 0], at[:, 1] * c - at[:, 2] * s
        width, height = (int(np.ceil((v.max() - v.min()) * UNIT / 2 + 2)) * 2 for v in (x, y))
        # What is below the ground isn't painted.
        scene.corners = [np.where(q[..., 1:2] < -.05, q * [1, 0, 1], q) for q in scene.corners] if name not in ('Punt', 'Lily', 'Jetty') else scene.corners
        middle = (x.max() + x.min()) / 2, (y.max() + y.min()) / 2 * c, -(y.max() + y.min()) / 2 * s
        Image.fromarray(painted(scene, width, height, middle), 'RGBA').save(f'{out}/sprites/{name}.png', optimize=True)


# ---------------------------------------------------------------- the shore
TILE = 32


def noise(dice, size, scale):
    """Soft patches that repeat from tile to tile."""
    n = max(1, size // scale)
    grid = dice.rand(n, n)
    at = np.arange(size) / scale
    i, f = at.astype(int) % n, at - at.astype(int)
    f = f * f * (3 - 2 * f)
    j = (i + 1) % n
    rows = grid[i] * (1 - f)[:, None] + grid[j] * f[:, None]
    return rows[:, i] * (1 - f) + rows[:, j] * f


def paint(dice, low, high, scale=8, grain=.05, steps=4):
    t = noise(dice, TILE, scale) * .7 + noise(dice, TILE, scale // 2) * .3
    t = np.round(t * steps) / steps
    a, b = (np.array([int(c[i:i + 2], 16) / 255 for i in (1, 3, 5)]) for c in (low, high))
    return (a + (b - a) * t[..., None]) * (1 + grain * (dice.rand(TILE, TILE, 1) - .5))


def shore(out):
    """Sixteen grounds, then the edges of water against sand and of sand against grass: each with eight sides and eight corners."""
    dice = np.random.RandomState(5)
    water = lambda: paint(dice, '#4f7f86', '#6a9a98', 16, .04)
    deep = lambda: paint(dice, '#355f6c', '#457480', 16, .04)
    sand = lambda: paint(dice, '#c9b07c', '#dcc796', 8)
    grass = lambda: paint(dice, '#7c9048', '#9aab5a', 8)

    def strokes(base, colour, count, long, lean=0):
        for _ in range(count):
            x, y = dice.randint(2, TILE - 3), dice.randint(2 + long, TILE - 2)
            for k in range(long):
                base[y - k, (x + lean * k // 2) % TILE] = np.array([int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)])
        return base

    def waves(base):
        for _ in range(3):
            x, y, n = dice.randint(3, 20), dice.randint(4, 28), dice.randint(4, 9)
            base[y, x:x + n] = base[y, x:x + n] * .6 + .36
        return base

    def boards():
        p = paint(dice, '#7d5c3e', '#94704c', 8, .06)
        p[::8] *= .55
        p[:, 15:16][4:8] *= .6
        return p

    def slabs():
        p = paint(dice, '#8e8f88', '#a8a89c', 16, .05)
        p[::16] *= .62
        p[:16, 0] *= .62
        p[16:, 16] *= .62
        return p
    grounds = dict(w=('Water', waves(water())), W=('Deep water', waves(deep())), s=('Sand', sand()), S=('Sand with shells', strokes(sand(), '#f0e6cc', 5, 1)), g=('Grass', grass()), G=('Tall grass', strokes(grass(), '#5f7a3a', 16, 4, 1)), f=('Flowers', strokes(strokes(grass(), '#5f7a3a', 7, 3), '#e6c35a', 7, 1)),
                   m=('Mud', paint(dice, '#6b5840', '#7f6a4c', 8)), p=('Path', paint(dice, '#a58a62', '#b89c72', 8)), b=('Boards', boards()), k=('Slabs', slabs()), r=('Rock', paint(dice, '#6b7075', '#8e9290', 16, .06, 3)))
    solid = 'wWr'
    tiles = list(grounds.items())
    y, x = (np.mgrid[0:TILE, 0:TILE] + .5) / TILE
    wobble = (noise(dice, TILE, 8) - .5) * .16
    # How far a point lies on the far side of an edge, by where the second ground lies.
    sides = dict(n=.4 - y, s=y - .6, e=x - .6, w=.4 - x)
    near = {**sides, 'ne': np.maximum(sides['n'], sides['e']), 'nw': np.maximum(sides['n'], sides['w']), 'se': np.maximum(sides['s'], sides['e']), 'sw': np.maximum(sides['s'], sides['w'])}
    near.update({'c' + k: np.minimum(near[k[0]], near[k[1]]) for k in ('ne', 'nw', 'se', 'sw')})
    letters = iter('0123456789!$%()*+-./:;=?@[')
    for first, second, a, b, rim in (('Sand', 'water', sand, water, (.93, .95, .9)), ('Grass', 'sand', grass, sand, (.42, .46, .22))):
        for key, where in near.items():
            t = where + wobble
            p = np.where((t > 0)[..., None], b(), a())
            p = np.where(((t > -.05) & (t <= .02))[..., None], p * .35 + np.array(rim) * .65, p)
            place = dict(n='north', s='south', e='east', w='west', ne='north and east', nw='north and west', se='south and east', sw='south and west')[key.lstrip('c')]
            tiles.append((next(letters), (f'{first}, {second} {"in the corner " if key[0] == "c" else "to the "}{place}', p)))
    columns, cell = 8, TILE + 4                        # each has a border of its own colours, or its neighbours shine through between tiles
    sheet = np.zeros((-(-len(tiles) // columns) * cell, columns * cell, 3))
    lines = ['<!-- Written by art/build: the tiles of a shore. A map says <use template="ShoreTiles"> and gives its TileMap the rows. -->', '<content>', '  <template name="ShoreTiles">', '    <TileMap>', '      <tiles>']
    for i, (letter, (what, p)) in enumerate(tiles):
        cx, cy = i % columns * cell + 2, i // columns * cell + 2
        grey = p.mean(-1, keepdims=True)
        sheet[cy - 2:cy + TILE + 2, cx - 2:cx + TILE + 2] = np.pad((p - grey) * .86 + grey, ((2, 2), (2, 2), (0, 0)), 'edge')
        lines.append(f'        <item letter="{letter}" sprite="sprites/Shore.png:{cx},{cy},{TILE},{TILE}"{" solid=" + chr(34) + "true" + chr(34) if letter in solid else ""}/>  <!-- {what} -->')
    lines += ['      </tiles>', '    </TileMap>', '  </template>', '</content>']
    Image.fromarray(np.round(sheet.clip(0, 1) * 255).astype(np.uint8)).save(f'{out}/sprites/Shore.png', optimize=True)
    with open(f'{out}/sprites/shore.xml', 'w') as file:
        file.write('\n'.join(lines) + '\n')


def main(out):
    os.makedirs(f'{out}/sprites', exist_ok=True)
    shore(out), things(out), figures(out)


main(sys.argv[1])
