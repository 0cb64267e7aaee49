"""All creatures with their clips: Idle, Move, Attack, Hurt, Dead and what else they do."""
import glb
from creatures import beasts, brute, gutterling, others
from things.nature import box


def save(out, name, body, rig, clips, solid=None):
    small = body.reduced(.35)
    files, shades = dict(Body=body, BodyFar=small), dict(Body=body.occlusion(), BodyFar=small.occlusion())
    if solid:
        files['BodyCollision'] = solid
    glb.write(f'{out}/creatures/{name}.glb', files, rig, clips, ao=.55, shades=shades)


def build(out):
    for kind in gutterling.KINDS:
        moves = gutterling.clips(kind)
        for lean in (False, True):
            save(out, f'Gutterling{kind}{"Lean" if lean else ""}', gutterling.build(kind, lean), gutterling.RIG, moves)
    moves = others.snuffer_clips()
    for name in others.ELITES:
        save(out, name, others.snuffer(name), others.SNUFFER, moves)
    save(out, 'TallowBrute', brute.build(), brute.RIG, brute.clips())
    save(out, 'SootHare', beasts.hare(), beasts.HARE, beasts.hare_clips())
    save(out, 'MoorRam', beasts.ram(), beasts.RAM, beasts.ram_clips())
    save(out, 'AshMoth', others.moth(), others.MOTH, others.moth_clips())
    save(out, 'LampBeetle', others.beetle(), others.BEETLE, others.beetle_clips())
    save(out, 'Everwick', others.everwick(), others.EVERWICK, others.everwick_clips())
    save(out, 'KeepGate', others.gate(), others.GATE, others.gate_clips(), box(-2, -.12, 0, 2, .12, 4.5))
