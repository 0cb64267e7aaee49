"""Skeletons, posing with inverse kinematics, and clips.

A bone's rest rotation is none, so its local rotation is a turn about the axes of the body: x nods, y tilts, z turns.
Only sockets are turned, to suit what hangs on them.
"""
import math

from mathutils import Euler, Matrix, Quaternion, Vector

from glb import RATE

ONE = Quaternion()


def turn(x=0, y=0, z=0):
    """Degrees: x leans forwards, y leans to the left side's ground, z turns to the left."""
    return Euler((math.radians(x), math.radians(y), math.radians(z))).to_quaternion()


def frame(along, side):
    """The rotation that takes z to `along` and -y as near as can be to `side`."""
    z = Vector(along).normalized()
    y = -Vector(side)
    y = y - z * y.dot(z)
    if y.length < 1e-5:
        y = z.orthogonal()
    y.normalize()
    x = y.cross(z)
    return Matrix((x, y, z)).transposed().to_quaternion()


def between(rest_along, rest_side, along, side):
    return frame(along, side) @ frame(rest_along, rest_side).inverted()


class Bone:
    def __init__(self, name, parent, head, turn=None):
        self.name, self.parent, self.head, self.turn = name, parent, Vector(head), turn


class Rig:
    """Bones in their fixed order, parents first."""

    def __init__(self, bones):
        self.bones = bones
        self.by_name = {b.name: b for b in bones}
        for b in bones:
            b.offset = b.head - (self.by_name[b.parent].head if b.parent else Vector())

    def __getitem__(self, name):
        return self.by_name[name]


class Pose:
    """Local turns by bone, and how far bones are moved from their places. Turns are set from the root outwards."""

    def __init__(self, rig):
        self.rig, self.turns, self.moves = rig, {}, {}

    def set(self, bone, q):
        self.turns[bone] = q

    def spin(self, bone):
        """The bone's rotation in the body's space."""
        b = self.rig[bone]
        q = self.spin(b.parent) if b.parent else ONE
        return q @ self.turns.get(bone, ONE)

    def place(self, bone):
        """Where the bone's head is."""
        b = self.rig[bone]
        at = b.offset + self.moves.get(bone, Vector())
        return self.place(b.parent) + self.spin(b.parent) @ at if b.parent else at

    def point(self, bone, rest):
        """Where a point that moves with the bone has gone."""
        return self.place(bone) + self.spin(bone) @ (Vector(rest) - self.rig[bone].head)

    def set_spin(self, bone, q):
        parent = self.rig[bone].parent
        self.turns[bone] = (self.spin(parent).inverted() if parent else ONE) @ q

    def reach(self, upper, lower, end, target, bend, rest_bend):
        """Turns two bones so that the third's head comes to the target, the joint pointing towards `bend`."""
        r = self.rig
        a, b, c = r[upper].head, r[lower].head, r[end].head
        l1, l2 = (b - a).length, (c - b).length
        start = self.place(upper)
        line = Vector(target) - start
        d = max(abs(l1 - l2) + .002, min(line.length, l1 + l2 - .0008))
        line = line.normalized() if line.length > 1e-6 else Vector((0, 0, -1))
        bend = Vector(bend)
        bend = bend - line * bend.dot(line)
        bend = bend.normalized() if bend.length > 1e-5 else line.orthogonal().normalized()
        k = (l1 * l1 + d * d - l2 * l2) / (2 * l1 * d)
        joint = start + line * l1 * k + bend * l1 * math.sqrt(max(0, 1 - k * k))
        self.set_spin(upper, between(b - a, rest_bend, joint - start, bend))
        self.set_spin(lower, between(c - b, rest_bend, start + line * d - joint, bend))


class Recording:
    """A clip: poses at an even rate."""

    def __init__(self, rig, seconds, pose_at):
        last = max(1, round(seconds * RATE))
        self.frames = [pose_at(f / last) for f in range(last + 1)]
        self.length = last / RATE

    def track(self, bone, what):
        if what == 'translation':
            if not any(bone.name in p.moves for p in self.frames):
                return None
            return [bone.offset + p.moves.get(bone.name, Vector()) for p in self.frames]
        if not any(bone.name in p.turns for p in self.frames):
            return None
        keys = [p.turns.get(bone.name, ONE) for p in self.frames]
        if bone.turn:
            keys = [bone.turn @ q for q in keys]
        out = []
        for q in keys:
            q = q.normalized()
            if out and out[-1].dot(q) < 0 or not out and q.w < 0:
                q.negate()
            out.append(q)
        return out


def curve(keys, loop=False):
    """A smooth way through keys (time, values): values pass on without stopping, but never overshoot."""
    times = [k[0] for k in keys]
    rows = [k[1] for k in keys]
    n = len(keys)
    slopes = []
    for i in range(n):
        row = []
        for c in range(len(rows[0])):
            left = (rows[i][c] - rows[i - 1][c]) / (times[i] - times[i - 1]) if i else (
                (rows[0][c] - rows[-2][c]) / (times[-1] - times[-2]) if loop else 0)
            right = (rows[i + 1][c] - rows[i][c]) / (times[i + 1] - times[i]) if i < n - 1 else (
                (rows[1][c] - rows[0][c]) / (times[1] - times[0]) if loop else 0)
            row.append(0 if left * right <= 0 else 2 * left * right / (left + right))
        slopes.append(row)

    def at(t):
        t = t % 1 if loop and not 0 <= t <= 1 else max(times[0], min(times[-1], t))
        i = max(0, min(n - 2, next((j for j in range(n - 1) if t <= times[j + 1]), n - 2)))
        h = times[i + 1] - times[i]
        u = (t - times[i]) / h
        a, b, c, d = 2 * u ** 3 - 3 * u ** 2 + 1, u ** 3 - 2 * u ** 2 + u, -2 * u ** 3 + 3 * u ** 2, u ** 3 - u ** 2
        return [rows[i][k] * a + slopes[i][k] * h * b + rows[i + 1][k] * c + slopes[i + 1][k] * h * d for k in range(len(rows[0]))]
    return at
