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
from creatures import creatures
from people import clips, people
from people.skeleton import RIG
from things import emblems, items, land, marks, moor, nature, structures, town, weapons


def human(out):
    glb.write(f'{out}/human.glb', {}, RIG, clips.all_clips())
    people.build(out)


def solids(folder, *modules):
    """Models that stand in the world, with their collision and, where it pays, a twin for far away."""
    def build(out):
        for module in modules:
            for name, make in module.MODELS.items():
                made = make()
                parts = made[0] if isinstance(made[0], dict) else {name: made[0]}
                files, shades = {}, {}
                others = list(parts.values())
                for key, part in parts.items():
                    files[key] = part
                    shades[key] = part.occlusion([o for o in others if o is not part], 32, REACH.get(folder, .5), True) if part.triangles() > 40 and not name.startswith(THIN) else [1] * len(part.co)
                    if part.triangles() > 260 and len(parts) == 1 and not name.startswith(THIN):
                        small = part.reduced(.35)
                        files[key + 'Far'], shades[key + 'Far'] = small, small.occlusion((), 32, REACH.get(folder, .5), True)
                if made[1]:
                    files[name + 'Collision'] = made[1]
                glb.write(f'{out}/{folder}/{name}.glb', files, ao=.55, shades=shades, places=made[2] if len(made) > 2 else None)
    return build


REACH = dict(nature=.7, land=.7)
THIN = ('Grass', 'Sedge', 'Reed', 'Lily', 'Cotton', 'Plaza', 'RingFloor', 'Plot')     # blades and flagstones: no shadow of their own, no twin for far away
GROUPS = dict(people=human, weapons=weapons.build, nature=solids('nature', nature), land=solids('land', land), town=solids('land', town), moor=solids('land', moor), structures=solids('structures', structures), creatures=creatures.build, items=items.build, marks=marks.build, emblems=emblems.build)

out, *wanted = sys.argv[sys.argv.index('--') + 1:]
for group in wanted or GROUPS:
    start = time.time()
    GROUPS[group](out)
    print(f'{group}: {time.time() - start:.1f} s')
