"""Skeletons for creatures that stand like people: the same bones, other proportions, so the same way of posing serves."""
import math

from mathutils import Vector

from rig import Bone, Rig, frame
from shape import Y


class Biped(Rig):
    def __init__(self, hips, spine, chest, upper, neck, head, top, shoulder, slope, arm, legs, foot=.15):
        """Heights as (y, z) from hips to the top of the head; shoulder (x, y, z); arm: lengths to elbow, wrist, grip; legs: (x, knee, ankle)."""
        at = lambda p: Vector((0, *p))
        d = Vector((math.cos(math.radians(slope)), 0, -math.sin(math.radians(slope))))
        outer = Vector((math.sin(math.radians(slope)), 0, math.cos(math.radians(slope))))
        s = Vector(shoulder)
        self.dir, self.outer, self.shoulder, self.arm = d, outer, s, arm
        bones = [Bone('Root', None, (0, 0, 0)), Bone('Hips', 'Root', at(hips)), Bone('Spine', 'Hips', at(spine)), Bone('Chest', 'Spine', at(chest)), Bone('UpperChest', 'Chest', at(upper)),
                 Bone('Neck', 'UpperChest', at(neck)), Bone('Head', 'Neck', at(head)), Bone('HeadSocket', 'Head', at(top)), Bone('ChestSocket', 'UpperChest', at(upper))]
        for side, f in (('Left', 1), ('Right', -1)):
            m = lambda v: Vector((v[0] * f, v[1], v[2]))
            palm = arm[2] - arm[1]
            bones += [Bone(side + 'Shoulder', 'UpperChest', m(s - d * s.x * .7)), Bone(side + 'UpperArm', side + 'Shoulder', m(s)), Bone(side + 'LowerArm', side + 'UpperArm', m(s + d * arm[0])),
                      Bone(side + 'Hand', side + 'LowerArm', m(s + d * arm[1])), Bone(side + 'Fingers', side + 'Hand', m(s + d * (arm[2] + palm * .25))), Bone(side + 'Thumb', side + 'Hand', m(s + d * (arm[1] + palm * .4) - Y * palm * .5)),
                      Bone(side + 'HandSocket', side + 'Hand', m(s + d * arm[2] - outer * palm * .45), frame(-Y, m(d)))]
        x, knee, ankle = legs
        for side, f in (('Left', 1), ('Right', -1)):
            bones += [Bone(side + 'UpperLeg', 'Hips', (f * x, hips[0], hips[1] - .02)), Bone(side + 'LowerLeg', side + 'UpperLeg', (f * x * 1.05, hips[0] - .01, knee)), Bone(side + 'Foot', side + 'LowerLeg', (f * x * 1.05, hips[0] + .01, ankle)),
                      Bone(side + 'Toes', side + 'Foot', (f * x * 1.05, hips[0] + .01 - foot * .7, ankle * .35))]
        super().__init__(bones)

    def on_arm(self, t, out=0.0, forward=0.0):
        return self.shoulder + self.dir * t + self.outer * out - Y * forward

    def ring(self, t, r, colour, squash=1.0, out=0.0, forward=0.0, w=None, **more):
        """Around the left arm, t metres from the shoulder."""
        return dict(c=self.on_arm(t, out, forward), u=Y * r, v=self.outer * r * squash, col=colour, w=w or self.arm_w, **more)

    def arm_w(self, p):
        t, (elbow, wrist, _) = (p - self.shoulder).dot(self.dir), self.arm
        soft = elbow * .14
        if t < elbow * .4:
            return _blend('LeftShoulder', 'LeftUpperArm', (t + soft) / (soft * 2))
        if t < (elbow + wrist) / 2:
            return _blend('LeftUpperArm', 'LeftLowerArm', (t - elbow + soft) / (soft * 2))
        return _blend('LeftLowerArm', 'LeftHand', (t - wrist + soft) / (soft * 2))

    def leg_w(self, p):
        hip, knee, ankle = (self['Left' + n].head.z for n in ('UpperLeg', 'LowerLeg', 'Foot'))
        soft = (hip - knee) * .14
        if p.z > (hip + knee) / 2:
            return _blend('LeftUpperLeg', 'Hips', (p.z - hip + soft * .5) / (soft * 2))
        if p.z > (knee + ankle) / 2:
            return _blend('LeftLowerLeg', 'LeftUpperLeg', (p.z - knee + soft) / (soft * 2))
        return _blend('LeftFoot', 'LeftLowerLeg', (p.z - ankle + soft * .4) / soft)

    def trunk_w(self, p):
        names = ('Hips', 'Spine', 'Chest', 'UpperChest')
        z = [self[n].head.z for n in names]
        for i in range(3):
            if p.z < z[i + 1]:
                return _blend(names[i], names[i + 1], (p.z - (z[i] + z[i + 1]) / 2) / (z[i + 1] - z[i]) + .5)
        return {'UpperChest': 1}


def _blend(a, b, t):
    t = max(0, min(1, t))
    return {a: 1 - t, b: t} if 0 < t < 1 else ({a: 1} if t <= 0 else {b: 1})
