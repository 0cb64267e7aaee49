"""The one skeleton of all people. The order of its bones is a contract: clothes find their bones by number."""
import math

from mathutils import Vector

from rig import Bone, Rig, frame
from shape import Y

SLOPE = math.radians(42)
DIR = Vector((math.cos(SLOPE), 0, -math.sin(SLOPE)))      # along the left arm
OUTER = Vector((math.sin(SLOPE), 0, math.cos(SLOPE)))     # the back of the left hand
SHOULDER = Vector((.162, 0, 1.312))
GRIP = .515                                               # the fist's middle, from the shoulder


def on_arm(t, out=0.0, forward=0.0):
    return SHOULDER + DIR * t + OUTER * out - Y * forward


def _bones():
    yield Bone('Root', None, (0, 0, 0))
    yield Bone('Hips', 'Root', (0, 0, .9))
    yield Bone('Spine', 'Hips', (0, 0, .98))
    yield Bone('Chest', 'Spine', (0, 0, 1.08))
    yield Bone('UpperChest', 'Chest', (0, 0, 1.2))
    yield Bone('Neck', 'UpperChest', (0, .008, 1.36))
    yield Bone('Head', 'Neck', (0, 0, 1.43))
    yield Bone('HeadSocket', 'Head', (0, .01, 1.75))
    yield Bone('ChestSocket', 'UpperChest', (0, -.1, 1.26))
    yield Bone('BackSocket', 'UpperChest', (0, .13, 1.24))
    for side, f in (('Left', 1), ('Right', -1)):
        m = lambda v: Vector((v[0] * f, v[1], v[2]))
        yield Bone(side + 'Shoulder', 'UpperChest', m((.03, 0, 1.33)))
        yield Bone(side + 'UpperArm', side + 'Shoulder', m(SHOULDER))
        yield Bone(side + 'LowerArm', side + 'UpperArm', m(on_arm(.235)))
        yield Bone(side + 'Hand', side + 'LowerArm', m(on_arm(.445)))
        yield Bone(side + 'Fingers', side + 'Hand', m(on_arm(.53)))
        yield Bone(side + 'Thumb', side + 'Hand', m(on_arm(.47, 0, .03)))
        # What is held points forwards when the arm hangs, its edge downwards.
        yield Bone(side + 'HandSocket', side + 'Hand', m(on_arm(GRIP, -.035)), frame(-Y, m(DIR)))
    for side, f in (('Left', 1), ('Right', -1)):
        m = lambda v: Vector((v[0] * f, v[1], v[2]))
        yield Bone(side + 'UpperLeg', 'Hips', m((.092, 0, .86)))
        yield Bone(side + 'LowerLeg', side + 'UpperLeg', m((.1, -.006, .48)))
        yield Bone(side + 'Foot', side + 'LowerLeg', m((.1, .012, .1)))
        yield Bone(side + 'Toes', side + 'Foot', m((.1, -.1, .03)))
    yield Bone('FeetSocket', 'Root', (0, 0, 0))


RIG = Rig(list(_bones()))
