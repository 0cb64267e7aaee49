"""Run by art/build inside Blender: builds the models of the named groups."""
import os
import sys
import time

HERE = os.path.dirname(os.path.abspath(__file__))
sys.dont_write_bytecode = True
sys.path[:0] = [HERE, os.path.join(HERE, 'kit')]

import bpy

bpy.ops.wm.read_factory_settings(use_empty=True)

import glb
from people import clips, people
from people.skeleton import RIG
from things import weapons


def human(out):
    glb.write(f'{out}/human.glb', {}, RIG, clips.all_clips())
    people.build(out)


GROUPS = dict(people=human, weapons=weapons.build)

out, *wanted = sys.argv[sys.argv.index('--') + 1:]
for group in wanted or GROUPS:
    start = time.time()
    GROUPS[group](out)
    print(f'{group}: {time.time() - start:.1f} s')
