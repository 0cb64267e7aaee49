"""Draws model files without a window or a graphics card: for contact sheets, icons and the painted sprites.

The light is that of a clear morning in the game: flat facets, a warm sun, blue light from above, olive from below.
"""
import json
import struct
from functools import lru_cache

import numpy as np

SUN, SKY, GROUND = np.array([1.26, 1.04, .74]), np.array([.34, .5, .74]), np.array([.18, .16, .1])
SUN_FROM = np.array([.5, .8, .6]) / np.linalg.norm([.5, .8, .6])


@lru_cache(maxsize=None)
def load(path):
    return Model(path)


class Model:
    def __init__(self, path):
        data = open(path, 'rb').read()
        size = struct.unpack_from('<I', data, 12)[0]
        self.json = j = json.loads(data[20:20 + size])
        self.blob = data[28 + size:]
        self.nodes = j.get('nodes', [])
        self.parent = {c: i for i, n in enumerate(self.nodes) for c in n.get('children', [])}
        self.meshes = {}
        for n in self.nodes:
            if 'mesh' in n:
                # Panes are a part of their own, so that they can be lit: here they always are.
                parts = [self.part(p) for p in j['meshes'][n['mesh']]['primitives']]
                starts = np.cumsum([0] + [len(part['at']) for part in parts])
                self.meshes[n['name']] = dict(
                    {key: np.concatenate([part[key] for part in parts]) if parts[0][key] is not None else None for key in ('at', 'colour', 'joints', 'weights')},
                    index=np.concatenate([part['index'] + start for part, start in zip(parts, starts)]), move=np.array(n.get('translation', (0, 0, 0))))
        self.joints = j['skins'][0]['joints'] if 'skins' in j else []
        self.names = [self.nodes[i]['name'] for i in self.joints]
        if self.joints:
            self.inverse = self.read(j['skins'][0]['inverseBindMatrices']).reshape(-1, 4, 4).transpose(0, 2, 1)
        self.clips = {a['name']: a for a in j.get('animations', [])}

    def part(self, primitive):
        a = primitive['attributes']
        return dict(
            at=self.read(a['POSITION']), index=self.read(primitive['indices']).reshape(-1, 3),
            colour=self.read(a['COLOR_0']) / 65535 if 'COLOR_0' in a else None,
            joints=self.read(a['JOINTS_0']) if 'JOINTS_0' in a else None,
            weights=self.read(a['WEIGHTS_0']) / 255 if 'WEIGHTS_0' in a else None)

    def read(self, index):
        a = self.json['accessors'][index]
        v = self.json['bufferViews'][a['bufferView']]
        kind = {5126: '<f4', 5123: '<u2', 5121: '<u1'}[a['componentType']]
        width = dict(SCALAR=1, VEC3=3, VEC4=4, MAT4=16)[a['type']]
        out = np.frombuffer(self.blob, kind, a['count'] * width, v['byteOffset']).astype(np.float64 if kind == '<f4' else np.int64)
        return out.reshape(-1, width) if width > 1 else out

    def length(self, clip):
        return max(self.read(s['input'])[-1] for s in self.clips[clip]['samplers'])

    def pose(self, clip=None, time=0.0, source=None):
        """Matrices of all bones by name."""
        moves = {n['name']: (np.array(n.get('translation', (0, 0, 0)), float), np.array(n.get('rotation', (0, 0, 0, 1)), float)) for n in self.nodes}
        if clip:
            source = source or self
            a = source.clips[clip]
            for ch in a['channels']:
                s = a['samplers'][ch['sampler']]
                keys, rows = source.read(s['input']), source.read(s['output'])
                t = min(max(time, keys[0]), keys[-1])
                i = min(int(np.searchsorted(keys, t, 'right')) - 1, len(keys) - 2)
                k = (t - keys[i]) / (keys[i + 1] - keys[i])
                v = rows[i] * (1 - k) + rows[i + 1] * k
                name = source.nodes[ch['target']['node']]['name']
                if name in moves:
                    moves[name] = (moves[name][0], v / np.linalg.norm(v)) if ch['target']['path'] == 'rotation' else (v, moves[name][1])
        out = {}
        for i, n in enumerate(self.nodes):                      # parents come first in our files
            m = matrix(*moves[n['name']])
            p = self.parent.get(i)
            out[n['name']] = out[self.nodes[p]['name']] @ m if p is not None else m
        return out


def matrix(move, q):
    x, y, z, w = q
    m = np.eye(4)
    m[:3, :3] = [[1 - 2 * (y * y + z * z), 2 * (x * y - z * w), 2 * (x * z + y * w)],
                 [2 * (x * y + z * w), 1 - 2 * (x * x + z * z), 2 * (y * z - x * w)],
                 [2 * (x * z - y * w), 2 * (y * z + x * w), 1 - 2 * (x * x + y * y)]]
    m[:3, 3] = move
    return m


def turned(x=0.0, y=0.0, z=0.0, move=(0, 0, 0), scale=1.0):
    """Degrees; y first, then x, then z."""
    m = np.eye(4)
    for axis, deg in ((1, y), (0, x), (2, z)):
        c, s = np.cos(np.radians(deg)), np.sin(np.radians(deg))
        r = np.eye(4)
        i, j = [(1, 2), (2, 0), (0, 1)][axis]
        r[i, i], r[i, j], r[j, i], r[j, j] = c, -s, s, c
        m = r @ m
    m[:3, :3] *= scale
    m[:3, 3] = move
    return m


class Scene:
    """Triangles in the world, ready to be drawn."""

    def __init__(self):
        self.corners, self.colours = [], []

    def add(self, path, meshes=None, clip=None, time=0.0, clips=None, world=None, pose=None, tint=None, far=False):
        model = load(path)
        bones = pose or (model.pose(clip, time, load(clips) if clips else None) if model.joints else None)
        world = np.eye(4) if world is None else world
        for name, m in model.meshes.items():
            if (meshes and name not in meshes) or (not meshes and (name.endswith('Collision') or name.endswith('Far') != far)):
                continue
            at = np.c_[m['at'] + m['move'], np.ones(len(m['at']))]
            if m['joints'] is not None:
                skin = np.stack([bones[n] @ model.inverse[i] for i, n in enumerate(model.names)])
                at = np.einsum('vk,vkij,vj->vi', m['weights'], skin[m['joints']], at)
            at = (at @ world.T)[:, :3]
            colour = m['colour'] if m['colour'] is not None else np.tile([.5, .5, .5, 1.], (len(at), 1))
            self.corners.append(at[m['index']])
            self.colours.append(colour[m['index']] * (1 if tint is None else np.array([*tint, 1])))
        return bones

    def ground(self, colour=(.2, .25, .1), size=3.0, y=0.0):
        s = size
        c = np.array([[-s, y, -s], [-s, y, s], [s, y, s], [s, y, -s]], float)
        self.corners.append(c[[[0, 1, 2], [0, 2, 3]]])
        self.colours.append(np.tile(np.array([*colour, 1], float), (2, 3, 1)))


def rounded(tri, normal, length, crease=62):
    """A normal for each corner, as if the facets were one curved skin; edges sharper than the crease stay."""
    _, at = np.unique(np.round(tri.reshape(-1, 3), 4), axis=0, return_inverse=True)
    at = at.reshape(-1)
    summed = np.zeros((at.max() + 1, 3))
    np.add.at(summed, at, np.repeat(normal * length[:, None], 3, 0))
    summed /= np.maximum(np.linalg.norm(summed, axis=1), 1e-12)[:, None]
    own, soft = normal[:, None].repeat(3, 1), summed[at].reshape(-1, 3, 3)
    return np.where(((own * soft).sum(2) > np.cos(np.radians(crease)))[..., None], soft, own)


def draw(scene, width, height, target=(0, .9, 0), distance=4.0, fov=30.0, yaw=0.0, pitch=8.0, fine=2, flat=False, rim=.55, ortho=None, sun=None,
         light=1.0, smooth=False):
    """Colour and cover (height, width, 4), 0 to 1. ortho: half the height of a view without perspective."""
    w, h = width * fine, height * fine
    image, depth = np.zeros((h * w, 4)), np.full(h * w, np.inf)
    if not scene.corners:
        return image.reshape(h, w, 4)[::fine, ::fine]
    tri, col = np.concatenate(scene.corners), np.concatenate(scene.colours)
    cy, sy, cp, sp = np.cos(np.radians(yaw)), np.sin(np.radians(yaw)), np.cos(np.radians(pitch)), np.sin(np.radians(pitch))
    back = np.array([sy * cp, sp, cy * cp])                      # from the target to the eye
    right = np.array([cy, 0, -sy])
    up = np.cross(back, right)
    p = tri - np.array(target, float)
    x, y, z = p @ right, p @ up, distance - p @ back
    normal = np.cross(tri[:, 1] - tri[:, 0], tri[:, 2] - tri[:, 0])
    length = np.linalg.norm(normal, axis=1)
    eye = np.array(target, float) + back * distance
    view = eye - tri.mean(1) if ortho is None else np.broadcast_to(back, (len(tri), 3))
    view = view / np.linalg.norm(view, axis=1)[:, None]
    normal = normal / np.maximum(length, 1e-12)[:, None]
    bent = rounded(tri, normal, length) if smooth else normal[:, None]
    keep = (length > 1e-10) & ((normal * view).sum(1) > 0) & (z.min(1) > .02)
    x, y, z, col, bent, view = x[keep], y[keep], z[keep], col[keep], bent[keep], view[keep]
    k = h / 2 / np.tan(np.radians(fov) / 2) / z if ortho is None else h / 2 / ortho
    sx, sy_ = w / 2 + x * k, h / 2 - y * k

    sun_from = SUN_FROM if sun is None else np.array(sun) / np.linalg.norm(sun)
    facing = np.maximum(bent @ sun_from, 0)[..., None]
    up_share = bent[..., 1:2] * .5 + .5
    lights = GROUND * (1 - up_share) + SKY * up_share + SUN * facing
    lights = lights + rim * SKY * (1 - (bent * view[:, None]).sum(2).clip(0, 1))[..., None] ** 3 * up_share

    x0, x1 = np.floor(sx.min(1)).clip(0, w - 1).astype(int), np.ceil(sx.max(1)).clip(0, w - 1).astype(int)
    y0, y1 = np.floor(sy_.min(1)).clip(0, h - 1).astype(int), np.ceil(sy_.max(1)).clip(0, h - 1).astype(int)
    spans = (x1 - x0 + 1) * (y1 - y0 + 1)
    area = (sx[:, 1] - sx[:, 0]) * (sy_[:, 2] - sy_[:, 0]) - (sx[:, 2] - sx[:, 0]) * (sy_[:, 1] - sy_[:, 0])
    order = np.flatnonzero((np.abs(area) > 1e-9) & (sx.max(1) >= 0) & (sx.min(1) < w) & (sy_.max(1) >= 0) & (sy_.min(1) < h))
    start = 0
    while start < len(order):
        total = np.cumsum(spans[order[start:]])
        stop = start + max(1, int(np.searchsorted(total, 4_000_000)))
        part = order[start:stop]
        start = stop
        n = spans[part]
        t = np.repeat(part, n)
        i = np.arange(n.sum()) - np.repeat(np.cumsum(n) - n, n)
        wide = (x1 - x0 + 1)[t]
        px, py = x0[t] + i % wide, y0[t] + i // wide
        fx, fy = px + .5, py + .5
        a = ((sx[t, 1] - fx) * (sy_[t, 2] - fy) - (sx[t, 2] - fx) * (sy_[t, 1] - fy)) / area[t]
        b = ((sx[t, 2] - fx) * (sy_[t, 0] - fy) - (sx[t, 0] - fx) * (sy_[t, 2] - fy)) / area[t]
        c = 1 - a - b
        inside = (a >= 0) & (b >= 0) & (c >= 0)
        t, px, py, a, b, c = (v[inside] for v in (t, px, py, a, b, c))
        if ortho is None:
            a, b, c = a / z[t, 0], b / z[t, 1], c / z[t, 2]
            far = 1 / (a + b + c)
            a, b, c = a * far, b * far, c * far
        else:
            far = a * z[t, 0] + b * z[t, 1] + c * z[t, 2]
        pixel = py * w + px
        nearest = np.argsort(-far, kind='stable')                # the nearest is written last
        t, a, b, c, far, pixel = (v[nearest] for v in (t, a, b, c, far, pixel))
        base = col[t, 0] * a[:, None] + col[t, 1] * b[:, None] + col[t, 2] * c[:, None]
        outside = base[:, 3:]                                    # the rest shines by itself
        if not flat:
            shone = lights[t, 0] if not smooth else lights[t, 0] * a[:, None] + lights[t, 1] * b[:, None] + lights[t, 2] * c[:, None]
            value = base[:, :3] * (shone * light * outside + 1.25 * (1 - outside))
        else:
            value = base[:, :3]
        win = far < depth[pixel]
        pixel, value, far = pixel[win], value[win], far[win]
        image[pixel, :3] = value
        image[pixel, 3] = 1
        depth[pixel] = far
    c = image[:, :3]
    c = c / (1 + np.maximum(c.max(1) - .8, 0))[:, None]          # keeps hues when it gets bright
    image[:, :3] = np.sqrt(c.clip(0, 1)) * image[:, 3:]
    image = image.reshape(height, fine, width, fine, 4).mean((1, 3))
    image[..., :3] /= np.maximum(image[..., 3:], 1e-6)
    return image.clip(0, 1)


def page(cells, columns, out, back=(176, 198, 212)):
    """Lays pictures of one size side by side."""
    from PIL import Image
    size = cells[0].shape[0]
    rows = -(-len(cells) // columns)
    sheet = np.zeros((rows * size, columns * size, 3)) + np.array(back) / 255
    for i, p in enumerate(cells):
        y, x = i // columns * size, i % columns * size
        sheet[y:y + size, x:x + size] = sheet[y:y + size, x:x + size] * (1 - p[..., 3:]) + p[..., :3] * p[..., 3:]
    Image.fromarray((sheet * 255 + .5).astype('uint8')).save(out)
