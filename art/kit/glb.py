"""Writes and reads the game's model files (binary glTF: y up, z to the front). """
import json
import os
import struct

from mathutils import Vector
from mathutils.geometry import tessellate_polygon

FLOAT, SHORT, BYTE = 5126, 5123, 5121
PANE = dict(name='Pane', pbrMetallicRoughness=dict(baseColorFactor=[1, 1, 1, 1]))     # dull by day
RATE = 30                      # clips are stored at this many frames a second


def y_up(v):
    return (v[0], v[2], -v[1])


class File:
    def __init__(self):
        self.bytes = bytearray()
        self.json = dict(asset=dict(version='2.0', generator='Vantrel art'), scene=0, scenes=[dict(nodes=[])], nodes=[],
                         accessors=[], bufferViews=[])

    def accessor(self, kind, shape, rows, target=None, bounds=False, normalized=False):
        code, width = {FLOAT: ('f', 4), SHORT: ('H', 2), BYTE: ('B', 1)}[kind]
        flat = [x for r in rows for x in r] if shape != 'SCALAR' else list(rows)
        while len(self.bytes) % 4:
            self.bytes.append(0)
        view = dict(buffer=0, byteOffset=len(self.bytes), byteLength=len(flat) * width)
        if target:
            view['target'] = target
        self.json['bufferViews'].append(view)
        self.bytes += struct.pack(f'<{len(flat)}{code}', *flat)
        a = dict(bufferView=len(self.json['bufferViews']) - 1, componentType=kind, count=len(rows), type=shape)
        if normalized:
            a['normalized'] = True
        if bounds:
            as32 = lambda x: struct.unpack('<f', struct.pack('<f', x))[0]
            columns = list(zip(*rows)) if shape != 'SCALAR' else [rows]
            a['min'], a['max'] = [as32(min(c)) for c in columns], [as32(max(c)) for c in columns]
        self.json['accessors'].append(a)
        return len(self.json['accessors']) - 1

    def write(self, path):
        while len(self.bytes) % 4:
            self.bytes.append(0)
        if self.bytes:
            self.json['buffers'] = [dict(byteLength=len(self.bytes))]
        text = json.dumps({k: v for k, v in self.json.items() if v != []}, separators=(',', ':')).encode()
        text += b' ' * (-len(text) % 4)
        os.makedirs(os.path.dirname(path), exist_ok=True)
        with open(path, 'wb') as f:
            f.write(struct.pack('<4sII', b'glTF', 2, 12 + 8 + len(text) + 8 + len(self.bytes)))
            f.write(struct.pack('<I4s', len(text), b'JSON') + text)
            f.write(struct.pack('<I4s', len(self.bytes), b'BIN\0') + self.bytes)


def _cut(corners):
    """Triangles of a face, wound as it is; faces may have dents."""
    n = len(corners)
    if n <= 4:
        return [k for i in range(1, n - 1) for k in (0, i, i + 1)]
    normal = sum((a.cross(b) for a, b in zip(corners, corners[1:] + corners[:1])), Vector())
    out = []
    for i, j, k in tessellate_polygon([corners]):
        a, b, c = corners[i], corners[j], corners[k]
        out += (i, j, k) if (b - a).cross(c - a).dot(normal) >= 0 else (i, k, j)
    return out


def _colour(colour, light):
    """Alpha tells how much of the light comes from outside: 0 for what shines by itself."""
    shine = colour[3] if len(colour) > 3 else 0
    light += (1 - light) * shine
    return (*(round(65535 * min(1, c * light)) for c in colour[:3]), round(65535 * (1 - shine)))


def _primitive(file, part, points, triangles, origin, hidden, light, number):
    attributes = dict(POSITION=file.accessor(FLOAT, 'VEC3', [y_up(part.co[i] - origin) for i, _ in points], 34962, True))
    if not hidden:
        attributes['COLOR_0'] = file.accessor(SHORT, 'VEC4', [
            _colour(colour, light[i]) for i, colour in points], 34962, normalized=True)
    if number and not hidden:
        joints, weights = [], []
        for i, _ in points:
            w = sorted(((x, number[n]) for n, x in part.weights[i].items() if x > 0), key=lambda e: (-e[0], e[1]))[:4]
            if not w:
                raise ValueError(f'a vertex at {tuple(part.co[i])} has no bone')
            total = sum(x for x, _ in w)
            amounts = [round(255 * x / total) for x, _ in w]
            amounts[0] += 255 - sum(amounts)
            pairs = [(n, a) for (_, n), a in zip(w, amounts) if a > 0]
            pairs += [(0, 0)] * (4 - len(pairs))
            joints.append([n for n, _ in pairs])
            weights.append([a for _, a in pairs])
        attributes['JOINTS_0'] = file.accessor(BYTE, 'VEC4', joints, 34962)
        attributes['WEIGHTS_0'] = file.accessor(BYTE, 'VEC4', weights, 34962, normalized=True)
    indices = file.accessor(SHORT, 'SCALAR', triangles, 34963)
    return dict(attributes=attributes, indices=indices)


def write(path, parts, rig=None, clips=None, ao=.5, reach=.25, ground=False, around=(), shades=None, places=None):
    """parts: name -> Part. A name that ends in Collision is stored without colours. Clips: name -> Recording.
    places: where a part's own origin lies, for lids and doors that turn."""
    file = File()
    nodes, scene = file.json['nodes'], file.json['scenes'][0]['nodes']
    joint = {}
    if rig:
        for bone in rig.bones:
            node = dict(name=bone.name, translation=list(y_up(bone.offset)))
            if bone.turn:
                w, x, y, z = bone.turn
                node['rotation'] = [x, z, -y, w]
            joint[bone.name] = len(nodes)
            nodes.append(node)
            if bone.parent:
                nodes[joint[bone.parent]].setdefault('children', []).append(joint[bone.name])
            else:
                scene.append(joint[bone.name])
        inverse = []
        for bone in rig.bones:                         # columns of the inverse: turned back, then moved back
            x, y, z = y_up(bone.head)
            if bone.turn:
                m = bone.turn.to_matrix()
                m = m.transposed()
                axes = [y_up(m[0]), y_up(m[2]), y_up(-m[1])]
            else:
                axes = [(1, 0, 0), (0, 1, 0), (0, 0, 1)]
            rows = [[a[i] for a in axes] for i in range(3)]
            inverse.append((*rows[0], 0, *rows[1], 0, *rows[2], 0, *(-(a[0] * x + a[1] * y + a[2] * z) for a in axes), 1))
        file.json['skins'] = [dict(joints=[joint[b.name] for b in rig.bones], skeleton=0, inverseBindMatrices=file.accessor(FLOAT, 'MAT4', inverse))]
    number = {b.name: i for i, b in enumerate(rig.bones)} if rig else {}
    for name, part in parts.items():
        hidden = name.endswith('Collision')
        origin = Vector((places or {}).get(name, (0, 0, 0)))
        shade = (shades or {}).get(name) or ([1] * len(part.co) if hidden or not ao else part.occlusion(around, reach=reach, ground=ground))
        primitives = []
        for is_pane in (False, True):
            points, triangles = {}, []
            for face, colour in zip(part.faces, part.colours):
                if (not hidden and len(colour) > 4) != is_pane:
                    continue
                ids = [points.setdefault((i, None if hidden else colour), len(points)) for i in face]
                for k in _cut([part.co[i] for i in face]):
                    triangles.append(ids[k])
            if triangles:
                primitives.append(_primitive(file, part, points, triangles, origin, hidden, [1 - ao * (1 - x) for x in shade], number))
                if is_pane:
                    file.json['materials'] = [PANE]
                    primitives[-1]['material'] = 0
        file.json.setdefault('meshes', []).append(dict(name=name, primitives=primitives))
        node = dict(name=name, mesh=len(file.json['meshes']) - 1)
        if origin.length:
            node['translation'] = list(y_up(origin))
        if rig and not hidden:
            node['skin'] = 0
        scene.append(len(nodes))
        nodes.append(node)
    times = {}
    for name, clip in (clips or {}).items():
        channels, samplers = [], []
        count = len(clip.frames)
        for bone in rig.bones:
            for what, width in (('rotation', 'VEC4'), ('translation', 'VEC3')):
                keys = clip.track(bone, what)
                if keys is None:
                    continue
                if what == 'rotation':
                    rows = [(q.x, q.z, -q.y, q.w) for q in keys]
                else:
                    rows = [y_up(v) for v in keys]
                still = all(max(abs(a - b) for a, b in zip(r, rows[0])) < 1e-6 for r in rows)
                if still:
                    rows = [rows[0], rows[0]]
                key = (2 if still else count, count)
                if key not in times:
                    times[key] = file.accessor(FLOAT, 'SCALAR', [0, (count - 1) / RATE] if still else [f / RATE for f in range(count)], bounds=True)
                samplers.append(dict(input=times[key], output=file.accessor(FLOAT, width, rows), interpolation='LINEAR'))
                channels.append(dict(sampler=len(samplers) - 1, target=dict(node=joint[bone.name], path=what)))
        file.json.setdefault('animations', []).append(dict(name=name, channels=channels, samplers=samplers))
    file.write(path)
