"""Posing people by where their hands and feet are, and the way they walk.

A pose is a dict of tuples; what it leaves out is as in BASE. Places are metres in the body's rest pose, y backwards.
  hips, hipsR, spineR, chestR, neckR, headR   how far the hips move; turns in degrees: lean forwards, lean left, turn left
  R, Rd, Re, Rp                               the right fist, seen from the chest; where the held thing points; its edge; the elbow
  Rg                                          0 open hand, 1 fist
  Rf                                          the right foot: moved by x, y, z; pitch (toes up) and yaw in degrees
  Rk                                          how far the right knee points outwards
  fixed                                       share by which hands are placed in the world instead of along with the chest
  hold                                        share by which the left hand follows the thing in the right, and where along it
L... are those of the left side.
"""
import math

from mathutils import Quaternion, Vector

from people.skeleton import RIG
from rig import Pose, Recording, curve, frame, turn
from shape import Y, Z

BASE = dict(
    hips=(0, 0, -.016), hipsR=(0, 0, -6), spineR=(1.5, 0, 2), chestR=(-1, 0, 2), neckR=(2, 0, 2), headR=(-2, 0, 3), upR=(0, 0, 0),
    R=(-.265, -.11, .885), Rd=(.12, -1, .12), Re=(-.12, 0, -1), Rp=(-.35, 1, 0), Rg=(1,), Rf=(-.022, .03, 0, 0, -16), Rk=(.12,), Rs=(0, 0, 0),
    L=(.262, -.05, .865), Ld=(-.25, -1, -.1), Le=(.1, 0, -1), Lp=(.35, 1, 0), Lg=(.3,), Lf=(.022, -.04, 0, 0, 8), Lk=(.08,), Ls=(0, 0, 0),
    hold=(0, .3), fixed=(0,))


def pose(**changes):
    return {**BASE, **changes}


def solve(p, rig=RIG):
    q = Pose(rig)
    q.moves['Hips'] = Vector(p['hips'])
    for bone, key in (('Hips', 'hipsR'), ('Spine', 'spineR'), ('Chest', 'chestR'), ('UpperChest', 'upR'), ('Neck', 'neckR'), ('Head', 'headR')):
        q.set(bone, turn(*p[key]))
    body = q.spin('UpperChest')
    fists = {}
    for side, s in (('Right', 'R'), ('Left', 'L')):
        at, along, edge, elbow = q.point('UpperChest', p[s]), body @ Vector(p[s + 'd']).normalized(), body @ Vector(p[s + 'e']), body @ Vector(p[s + 'p'])
        k = p['fixed'][0]
        if k > 0:
            at, along = at.lerp(Vector(p[s]), k), along.lerp(Vector(p[s + 'd']).normalized(), k).normalized()
            edge, elbow = edge.lerp(Vector(p[s + 'e']), k), elbow.lerp(Vector(p[s + 'p']), k)
        if s == 'L' and p['hold'][0] > 0:
            k, far = p['hold']
            r_at, r_along, r_edge = fists['R']
            at = at.lerp(r_at + r_along * far, k)
            along, edge = along.lerp(r_along, k).normalized(), edge.lerp(r_edge, k)
        fists[s] = at, along, edge
        socket = rig[side + 'HandSocket']
        spin = frame(along, edge) @ socket.turn.inverted()
        wrist = at - spin @ (socket.head - rig[side + 'Hand'].head)
        # A raised arm takes the collar bone along.
        shoulder = q.place(side + 'UpperArm')
        lift = max(0, min(1, ((wrist - shoulder).normalized() @ (body @ Z) + .2) / 1.2))
        f = 1 if s == 'L' else -1
        q.set(side + 'Shoulder', turn(0, -f * 24 * lift, 0) @ turn(*p[s + 's']))
        q.reach(side + 'UpperArm', side + 'LowerArm', side + 'Hand', wrist, elbow, Y)
        # The forearm takes half of the hand's twist, or the wrist would wring like a cloth.
        arm = q.spin(side + 'LowerArm')
        local = arm.inverted() @ spin
        axis = (rig[side + 'Hand'].head - rig[side + 'LowerArm'].head).normalized()
        twist = Quaternion((local.w, *(axis * Vector((local.x, local.y, local.z)).dot(axis))))
        if twist.magnitude > 1e-4:
            twist.normalize()
            if twist.w < 0:
                twist.negate()
            q.set_spin(side + 'LowerArm', arm @ Quaternion().slerp(twist, .55))
        q.set_spin(side + 'Hand', spin)
        grip = p[s + 'g'][0]
        q.set(side + 'Fingers', turn(0, f * (14 + 52 * grip), 0))
        q.set(side + 'Thumb', turn(0, f * (6 + 22 * grip), -f * 34 * grip))
        x, y, z, pitch, yaw = p[s + 'f']
        foot, toes = rig[side + 'Foot'], rig[side + 'Toes']
        pivot = Vector((foot.head.x, foot.head.y - (toes.head.y - foot.head.y) * .52 if pitch > 0 else toes.head.y, 0))
        about = Vector((foot.head.x, 0, 0))
        yawed = turn(0, 0, yaw)
        flat = yawed @ turn(-pitch, 0, 0)
        ankle = about + yawed @ (pivot - about) + Vector((x, y, z)) + flat @ (foot.head - pivot)
        knee = yawed @ Vector((f * p[s + 'k'][0], -1, 0))
        q.reach(side + 'UpperLeg', side + 'LowerLeg', side + 'Foot', ankle, knee, -Y)
        q.set_spin(side + 'Foot', flat)
        if pitch < 0:
            q.set(side + 'Toes', turn(max(pitch, -50) * max(0, 1 - z / .08), 0, 0))
    return q


def keyed(keys, loop=False, lags=None):
    """Through key poses (time 0 to 1, pose). lags: parts of the body that come later, by share of the clip."""
    ways = {n: curve([(t, p[n]) for t, p in keys], loop) for n in BASE}
    late = {'headR': .02, 'Ld': .015, **(lags or {})}

    def at(t):
        return {n: tuple(way(t - late.get(n, 0) if loop else max(0, t - late.get(n, 0)) if t < 1 else 1)) for n, way in ways.items()}
    return at


def clip(seconds, at, rig=RIG):
    return Recording(rig, seconds, lambda t: solve(at(t), rig))


def gait(seconds, speed, heading=(0, -1), contact=.6, lift=.1, width=.0, base=None, bob=.014, bob_phase=0.0, strike=14, push=26, sway=.018, swing=.2, lean=(3, 0), twist=7, arms=None, high=0.0, yaw=0):
    """A walk in one direction at exactly the speed: the foot on the ground moves back as fast as the ground does."""
    hx, hy = heading
    along = abs(hy)                                    # 1 forwards or backwards, 0 sideways
    half = speed * seconds * contact / 2
    base = base or BASE

    def path(u):
        u %= 1
        if u < contact:
            k = u / contact
            heel = strike * max(0, 1 - k / .18) ** 1.5 if hy < 0 else 0
            toe = push * max(0, (k - .62) / .38) ** 1.4 if hy <= 0 else push * .55 * max(0, 1 - k / .3) ** 1.2
            return half * (1 - 2 * k), 0, heel - toe
        k = (u - contact) / (1 - contact)
        m = -speed * seconds * (1 - contact) * .75     # leaves and meets the ground with the ground's own motion
        s = -half * (2 * k ** 3 - 3 * k ** 2 + 1) + half * (-2 * k ** 3 + 3 * k ** 2) + m * (k ** 3 - 2 * k ** 2 + k) + m * (k ** 3 - k ** 2)
        up = math.sin(math.pi * k ** .85)
        if hy < 0:
            pitch = -push * (1 - k) ** 1.6 + strike * k ** 3 - push * .5 * math.sin(math.pi * min(1, k * 1.5)) * (k < .667)
        else:
            pitch = -push * .55 * k ** 2 * (hy > 0)
        return s, lift * up, pitch

    def at(t):
        a = 2 * math.pi * t
        s = math.cos(a)                                # the left foot is in front at 0
        p = dict(base)
        (ls, lz, lp), (rs, rz, rp) = path(t), path(t + .5)
        p['Lf'] = (hx * ls + width, hy * ls, lz, lp, 4 + yaw)
        p['Rf'] = (hx * rs - width, hy * rs, rz, rp, -4 + yaw)
        bx, by, bz = base['hips']
        p['hips'] = (sway * math.sin(a) + bx, by, bz + high + bob * math.cos(2 * a + bob_phase))
        forward = -hy
        r = base['hipsR']
        p['hipsR'] = (r[0] + lean[0] * forward * .5, 2.2 * math.sin(a) * along, twist * s * forward + hx * 0)
        p['spineR'] = (base['spineR'][0] + lean[0] * forward * .5, lean[1] * hx - 1.2 * math.sin(a), -twist * .9 * s * forward)
        p['chestR'] = (base['chestR'][0] + 1.2 * math.cos(2 * a), 0, -twist * .9 * s * forward)
        p['neckR'] = (base['neckR'][0] - lean[0] * forward * .35, 0, twist * .45 * s * forward)
        p['headR'] = (base['headR'][0] - lean[0] * forward * .35 - 1.2 * math.cos(2 * a - .6), 0, twist * .4 * s * forward)
        k = swing * forward if along else swing * .35
        for side, g in (('L', -1), ('R', 1)):          # arms go against the legs
            x, y, z = base[side]
            w = math.cos(a - .25) * g
            fore = max(0, w * (1 if k > 0 else -1))
            p[side] = (x + (-.05 if side == 'L' else .05) * fore * abs(k) / .2, y - k * w, z + abs(k) * .42 * fore + abs(k) * .1 * (1 - fore))
            d = base[side + 'd']
            p[side + 'd'] = (d[0], d[1], d[2] + 1.6 * k * w * .5)
        if arms:
            arms(p, t)
        return p
    return at
