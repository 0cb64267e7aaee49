"""Writes art/models.md: every model with its size and triangles, every clip with its length."""
import glob
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.dont_write_bytecode = True
sys.path.insert(0, os.path.join(HERE, 'kit'))
import draw


def main(out):
    models = os.path.join(out, 'models')
    lines = ['# Models', '', 'Written by `art/build`. Sizes are width × height × depth in metres; the second figure of triangles is that of the twin for far away.', '']
    for folder in ['.'] + sorted(f for f in os.listdir(models) if os.path.isdir(os.path.join(models, f))):
        files = sorted(glob.glob(os.path.join(models, folder, '*.glb')))
        if not files:
            continue
        rows, clips = [], []
        for path in files:
            m, name = draw.load(path), os.path.basename(path)[:-4]
            for mesh, d in m.meshes.items():
                if mesh.endswith('Far') and mesh[:-3] in m.meshes or mesh.endswith('Collision'):
                    continue
                size = d['at'].max(0) - d['at'].min(0)
                far = m.meshes.get(mesh + 'Far')
                solid = 'yes' if mesh + 'Collision' in m.meshes or 'Collision' in m.meshes else ''
                rows.append(f"| {name} | {mesh} | {size[0]:.2f} × {size[1]:.2f} × {size[2]:.2f} | {len(d['index'])}{' / %d' % len(far['index']) if far else ''} | {solid} |")
            if m.clips:
                clips.append(f'| {name} | ' + ', '.join(f'{c} {m.length(c):.2f}' for c in m.clips) + ' |')
        lines += [f'## models{"" if folder == "." else "/" + folder}', '']
        if rows:
            lines += ['| file | mesh | size | triangles | collision |', '|---|---|---|---|---|', *rows, '']
        if clips:
            lines += ['| file | clips and their seconds |', '|---|---|', *clips, '']
    with open(os.path.join(HERE, 'models.md'), 'w') as f:
        f.write('\n'.join(lines).rstrip() + '\n')


main(sys.argv[1])
