"""Low-poly modelling: parts with a colour for each face and bone weights for each vertex.

Everything is modelled with z up, y to the back and x to the figure's left, in metres. Files are written by glb.py.
"""
import math
import random

import bmesh
import bpy
from mathutils import Matrix, Vector, noise
from mathutils.bvhtree import BVHTree

X, Y, Z = Vector((1, 0, 0)), Vector((0, 1, 0)), Vector((0, 0, 1))


def rgb(code):
    """'#rrggbb' to linear light, which is what model files store."""
    c = [int(code[i:i + 2], 16) / 255 for i in (1, 3, 5)]
    return tuple(v / 12.92 if v <= .04045 else ((v + .055) / 1.055) ** 2.4 for v in c)


def glow(code, share=1.0):
    """A colour that shines by itself: flames, lamp panes."""
    return (*rgb(code), share)


def pane(code, share=1.0):
    """A window or the glass of a lamp: it shines when somebody has lit it, from dusk on."""
    return (*glow(code, share), 'pane')


def mix(a, b, t):
    shine = lambda c: c[3] if len(c) > 3 else 0
    rest = tuple(x + (y - x) * t for x, y in zip(a[:3], b[:3]))
    return (*rest, shine(a) + (shine(b) - shine(a)) * t) if len(a) > 3 or len(b) > 3 else rest


def lit(colour, factor):
    return (*(min(1, v * factor) for v in colour[:3]), *colour[3:])


def blend(a, b, t):
    """Weights that go from one bone to another."""
    t = max(0, min(1, t))
    return {a: 1 - t, b: t} if 0 < t < 1 else ({a: 1} if t <= 0 else {b: 1})


def ring(centre, a, b, colour, weights=None, **more):
    """A level ring for Part.loft, a wide and b deep."""
    return dict(c=centre, u=X * a, v=Y * b, col=colour, w=weights or {}, **more)


class Part:
    def __init__(self):
        self.co, self.weights, self.faces, self.colours = [], [], [], []

    # ------------------------------------------------------------ building
    def vert(self, co, weights=None):
        self.co.append(Vector(co))
        self.weights.append(weights or {})
        return len(self.co) - 1

    def face(self, idx, colour, away_from=None):
        idx = list(dict.fromkeys(idx))
        if len(idx) < 3:
            return
        if away_from is not None:
            p = [self.co[i] for i in idx]
            n = (p[1] - p[0]).cross(p[2] - p[0])
            if len(p) > 3:
                n += (p[2] - p[0]).cross(p[3] - p[0])
            if n.dot(sum(p, Vector()) / len(p) - Vector(away_from)) < 0:
                idx.reverse()
        self.faces.append(idx)
        self.colours.append(colour)

    def loft(self, rings, seg=8, cap=(True, True), phase=.5, inward=False):
        """Skins a row of rings. Each is a dict: c centre, u and v half axes, col colour of the band that begins here
        (or f(j)), w weights (or f(point)), p corner sharpness (2 round, 4 boxy), off f(angle) -> offset."""
        rows = []
        for r in rings:
            row = []
            p = r.get('p', 2.0)
            for j in range(seg):
                a = 2 * math.pi * (j + phase) / seg
                c, s = math.cos(a), math.sin(a)
                k = (abs(c) ** p + abs(s) ** p) ** (-1 / p)
                pos = Vector(r['c']) + Vector(r['u']) * c * k + Vector(r['v']) * s * k
                if 'off' in r:
                    pos += Vector(r['off'](a))
                w = r.get('w') or {}
                row.append(self.vert(pos, w(pos) if callable(w) else w))
            rows.append(row)
        first = len(self.faces)
        for i in range(len(rows) - 1):
            col = rings[i]['col']
            for j in range(seg):
                k = (j + 1) % seg
                self.face([rows[i][j], rows[i][k], rows[i + 1][k], rows[i + 1][j]], col(j) if callable(col) else col)
        for end, flag in ((0, cap[0]), (-1, cap[1])):
            if flag:
                r, col = rings[end], rings[0 if end == 0 else -2]['col']
                mid = self.vert(sum((self.co[i] for i in rows[end]), Vector()) / seg + Vector(r.get('tip', (0, 0, 0))),
                                self.weights[rows[end][0]])
                for j in range(seg):
                    edge = [rows[end][j], rows[end][(j + 1) % seg]]
                    self.face((edge[::-1] if end == 0 else edge) + [mid], col(j) if callable(col) else col)
        # All bands are wound alike, so that a cup's inside faces inwards; the volume tells whether the whole is inside out.
        middle = sum((self.co[i] for r in rows for i in r), Vector()) / (seg * len(rows))
        volume = 0.0
        for f in self.faces[first:]:
            a, *rest = (self.co[i] - middle for i in f)
            volume += sum(a.dot(b.cross(c)) for b, c in zip(rest, rest[1:]))
        if (volume < 0) != inward:
            for f in self.faces[first:]:
                f.reverse()
        return rows

    def tube(self, points, colour, seg=6, weights=None, cap=(True, True), flat=1.0, up=None):
        """A bent rod. points: (position, radius) or (position, radius, colour)."""
        at = [Vector(p[0]) for p in points]
        rings = []
        side = None
        for i, p in enumerate(points):
            along = (at[min(i + 1, len(at) - 1)] - at[max(i - 1, 0)]).normalized()
            if side is None:
                side = along.cross(Vector(up) if up else (Z if abs(along.z) < .9 else Y)).normalized()
            else:
                side = (side - along * side.dot(along)).normalized()
            rings.append(dict(c=at[i], u=side * p[1], v=along.cross(side) * p[1] * flat, col=p[2] if len(p) > 2 else colour, w=weights or {}))
        self.loft(rings, seg, cap)
        return self

    def box(self, low, high, colour, weights=None, taper=0.0, colours=None):
        """Corners low and high. colours may name faces: '+z', '-x' ... taper draws the top in."""
        (x0, y0, z0), (x1, y1, z1) = low, high
        t = taper
        co = [(x0, y0, z0), (x1, y0, z0), (x1, y1, z0), (x0, y1, z0),
              (x0 + t, y0 + t, z1), (x1 - t, y0 + t, z1), (x1 - t, y1 - t, z1), (x0 + t, y1 - t, z1)]
        ids = [self.vert(c, weights) for c in co]
        for name, f in (('-z', (3, 2, 1, 0)), ('+z', (4, 5, 6, 7)), ('-y', (0, 1, 5, 4)), ('+x', (1, 2, 6, 5)), ('+y', (2, 3, 7, 6)), ('-x', (3, 0, 4, 7))):
            c = (colours or {}).get(name, colour)
            if c:
                self.face([ids[i] for i in f], c)
        return self

    def beam(self, a, b, width, height, colour, up=Z, weights=None, end=1.0, ends=None):
        """A squared timber from a to b; end scales the far end, ends colours the cut faces."""
        a, b, up = Vector(a), Vector(b), Vector(up)
        along = (b - a).normalized()
        if abs(along.dot(up)) > .98:
            up = Y if abs(along.y) < .9 else X
        side = along.cross(up).normalized() * width / 2
        top = side.cross(along).normalized() * height / 2
        ids = [self.vert(p + side * s * k + top * t * k, weights) for p, k in ((a, 1), (b, end)) for s, t in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
        mid = (a + b) / 2
        for f in ((0, 1, 5, 4), (1, 2, 6, 5), (2, 3, 7, 6), (3, 0, 4, 7)):
            self.face([ids[i] for i in f], colour, mid)
        for f in ((0, 1, 2, 3), (4, 5, 6, 7)):
            self.face([ids[i] for i in f], ends or colour, mid)
        return self

    def slab(self, outline, low, high, colour, top=None, weights=None):
        """A flat piece with any outline (x, y) between two heights."""
        n = len(outline)
        a = [self.vert((x, y, low), weights) for x, y in outline]
        b = [self.vert((x, y, high), weights) for x, y in outline]
        area = sum(outline[i - 1][0] * outline[i][1] - outline[i][0] * outline[i - 1][1] for i in range(n))
        order = range(n) if area > 0 else range(n - 1, -1, -1)
        self.face([b[i] for i in order], top or colour)
        self.face([a[i] for i in reversed(list(order))], colour)
        for i in range(n):
            j = (i + 1) % n
            self.face([a[i], a[j], b[j], b[i]] if area > 0 else [a[j], a[i], b[i], b[j]], colour)
        return self

    def blob(self, centre, size, low, high, detail=2, rough=.22, seed=0, weights=None, steps=4, jitter=.1):
        """A lumpy ball (size: a number or three); its faces go from one colour to another with height."""
        size = Vector((size, size, size)) if isinstance(size, (int, float)) else Vector(size)
        rnd = random.Random(seed * 7919 + 13)
        bm = bmesh.new()
        bmesh.ops.create_icosphere(bm, subdivisions=detail, radius=1)
        base = len(self.co)
        for v in bm.verts:
            n = v.co.normalized()
            r = 1 + rough * noise.noise(n * 1.7 + Vector((seed * 7.3, 0, 0)))
            p = Vector(centre) + Vector((n.x * size.x, n.y * size.y, n.z * size.z)) * r
            self.vert(p, weights(p) if callable(weights) else weights)
        for f in bm.faces:
            t = f.calc_center_median().z * .5 + .5
            t = round((t + rnd.uniform(-jitter, jitter)) * steps) / steps      # few steps keep vertices shared
            self.face([v.index + base for v in f.verts], mix(low, high, max(0, min(1, t))), centre)
        bm.free()
        return self

    # ------------------------------------------------------------ changing
    def mirrored(self):
        """The same on the other side, for the other side's bones."""
        m = Part()
        swap = lambda n: 'Right' + n[4:] if n.startswith('Left') else 'Left' + n[5:] if n.startswith('Right') else n
        m.co = [Vector((-v.x, v.y, v.z)) for v in self.co]
        m.weights = [{swap(n): x for n, x in w.items()} for w in self.weights]
        m.faces = [list(reversed(f)) for f in self.faces]
        m.colours = list(self.colours)
        return m

    def add(self, *others):
        for other in others:
            base = len(self.co)
            self.co += [v.copy() for v in other.co]
            self.weights += other.weights
            self.faces += [[i + base for i in f] for f in other.faces]
            self.colours += other.colours
        return self

    def moved(self, by=(0, 0, 0), turn=0.0, scale=1.0, matrix=None):
        """A copy, turned about z by degrees."""
        m = Part()
        matrix = matrix or Matrix.Translation(by) @ Matrix.Rotation(math.radians(turn), 4, 'Z') @ Matrix.Scale(scale, 4)
        m.co = [matrix @ v for v in self.co]
        m.weights, m.colours = list(self.weights), list(self.colours)
        m.faces = [list(f) if matrix.determinant() > 0 else list(reversed(f)) for f in self.faces]
        return m

    def bound(self, bone):
        """All of it moves with one bone."""
        self.weights = [{bone: 1}] * len(self.co)
        return self

    def recoloured(self, swap):
        m = self.moved()
        m.colours = [swap.get(c, c) for c in self.colours]
        return m

    def worn(self, seed=1, amount=.08):
        """Gives each face one of three shades, so that timber and thatch don't look moulded."""
        rnd = random.Random(seed)
        self.colours = [lit(c, 1 + amount * rnd.choice((-1, 0, 1))) for c in self.colours]
        return self

    def shaken(self, amount, seed=1):
        """Moves vertices a little: nothing in the marsh is straight."""
        for v in self.co:                                # noise_vector gives other values at each start
            at = v * 3.1 + Vector((seed * 5.7, 0, 0))
            v += Vector([noise.noise(at + Vector((0, 0, 37 * k))) for k in range(3)]) * amount
        return self

    def over(self, tree, gap, start=0):
        """Lifts vertices from `start` on until they lie gap(point) outside another surface."""
        for v in self.co[start:]:
            far = gap(v)
            for _ in range(3):
                near, normal, _, _ = tree.find_nearest(v)
                depth = (v - near).dot(normal)
                if depth >= far or depth < -.12:
                    break
                v += normal * (far - depth)
        return self

    def follow(self, other, share, start=0):
        """Moves with the surface below: share(point) of the weights comes from there."""
        tree = other.bvh()
        for i in range(start, len(self.co)):
            k = share(self.co[i])
            if k > 0:
                near, _, face, _ = tree.find_nearest(self.co[i])
                corner = min(other.faces[face], key=lambda j: (other.co[j] - near).length)
                total = {n: x * (1 - k) for n, x in self.weights[i].items()}
                for n, x in other.weights[corner].items():
                    total[n] = total.get(n, 0) + x * k
                self.weights[i] = total
        return self

    # ------------------------------------------------------------ finishing
    def triangles(self):
        return sum(len(f) - 2 for f in self.faces)

    def bvh(self):
        return BVHTree.FromPolygons(self.co, self.faces)

    def occlusion(self, others=(), rays=40, reach=.25, ground=False):
        """How open each vertex is, 0 to 1."""
        trees = [self.bvh()] + [o.bvh() for o in others if o.faces]
        normals = [Vector() for _ in self.co]
        for f in self.faces:
            p = [self.co[i] for i in f]
            n = (p[1] - p[0]).cross(p[2] - p[0])
            for i in f:
                normals[i] += n
        dirs = []
        for i in range(rays):
            z = 1 - 2 * (i + .5) / rays
            r, a = math.sqrt(1 - z * z), i * 2.399963
            dirs.append(Vector((r * math.cos(a), r * math.sin(a), z)))
        out = []
        for v, n in zip(self.co, normals):
            n = n.normalized() if n.length > 0 else Z
            start = v + n * (.006 + reach * .02)
            free = total = 0.0
            for d in dirs:
                k = d.dot(n)
                if k <= .05:
                    continue
                total += k
                hits = [h for h in (t.ray_cast(start, d, reach)[3] for t in trees) if h is not None]
                if ground and d.z < 0 and start.z >= 0 and start.z / -d.z < reach:
                    hits.append(start.z / -d.z)
                free += k * (min(hits) / reach if hits else 1)
            out.append(free / total if total else 1)
        return out

    def reduced(self, ratio):
        """The same shape with fewer triangles. Colours travel as material numbers."""
        palette = list(dict.fromkeys(self.colours))
        mesh = bpy.data.meshes.new('full')
        mesh.from_pydata([tuple(v) for v in self.co], [], self.faces)
        for _ in palette:
            mesh.materials.append(None)
        number = {c: i for i, c in enumerate(palette)}
        for poly, colour in zip(mesh.polygons, self.colours):
            poly.material_index = number[colour]
        obj = bpy.data.objects.new('full', mesh)
        bpy.context.collection.objects.link(obj)
        names = sorted({n for w in self.weights for n in w})
        for n in names:
            obj.vertex_groups.new(name=n)
        for i, w in enumerate(self.weights):
            for n, x in w.items():
                if x > 0:
                    obj.vertex_groups[n].add([i], x, 'REPLACE')
        obj.modifiers.new('Fewer', 'DECIMATE').ratio = ratio
        graph = bpy.context.evaluated_depsgraph_get()
        small = bpy.data.meshes.new_from_object(obj.evaluated_get(graph), preserve_all_data_layers=True, depsgraph=graph)
        result = Part()
        result.co = [v.co.copy() for v in small.vertices]
        result.weights = [{names[g.group]: g.weight for g in v.groups if g.weight > 0} for v in small.vertices]
        result.faces = [list(p.vertices) for p in small.polygons]
        result.colours = [palette[p.material_index] for p in small.polygons]
        bpy.data.objects.remove(obj)
        return result
