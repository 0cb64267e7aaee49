"""The clips of people. Feet don't slide at SPEEDS, in metres a second: those of the game's people, who are slower backwards."""
import math

from people.motion import BASE, clip, gait, keyed, pose

TAU = 2 * math.pi
SPEEDS = dict(Walk=2.3, Move=4.6, Sprint=6.9, CrouchMove=1.61, CrawlMove=.69)
BACKWARDS = .75


def wave(t, lag=0.0):
    return math.sin(TAU * (t - lag))


# ---------------------------------------------------------------- standing, crouching, lying, swimming
def idle(t):
    s, c = wave(t), math.cos(TAU * t)
    b = BASE
    return pose(hips=(.007 * c, 0, -.018 - .004 * s), spineR=(1.5 + .8 * s, .5 * c, 2), chestR=(-1 + 1.3 * s, 0, 2), headR=(-2 - 1.1 * s, .8 * c, 4 + 3 * c),
                R=(b['R'][0], b['R'][1], b['R'][2] + .005 * s), L=(b['L'][0], b['L'][1], b['L'][2] + .005 * s), Rd=(.12, -1, .12 + .03 * s))


WALK = pose(hipsR=(0, 0, 0), spineR=(1, 0, 0), chestR=(0, 0, 0), headR=(-1, 0, 0), neckR=(1, 0, 0), L=(.258, -.06, .875))
RUN = pose(hips=(0, 0, -.055), hipsR=(2, 0, 0), spineR=(2, 0, 0), chestR=(0, 0, 0), neckR=(0, 0, 0), headR=(0, 0, 0), R=(-.262, -.14, 1.0), Rd=(.2, -1, .4), Re=(-.1, -.3, -1),
           Rp=(-.5, 1, .1), L=(.262, -.14, 1.0), Ld=(-.3, -1, .5), Le=(.1, -.3, -1), Lp=(.5, 1, .1), Lg=(.75,))
CROUCH = pose(hips=(0, .04, -.29), hipsR=(18, 0, -4), spineR=(14, 0, 2), chestR=(8, 0, 2), neckR=(-12, 0, 0), headR=(-20, 0, 2), R=(-.25, -.25, .99), Rd=(.15, -1, .15), L=(.21, -.3, 1.03), Ld=(-.5, -1, .2),
              Lg=(.5,), Lf=(.04, -.15, 0, 0, 12), Rf=(-.04, .17, 0, -26, -14), Rk=(.3,), Lk=(.3,))


def crouch_idle(t):
    s = wave(t)
    return {**CROUCH, 'hips': (0, .04, -.29 - .006 * s), 'chestR': (8 + 1.2 * s, 0, 2), 'headR': (-20 - s, 0, 2 + 6 * math.cos(TAU * t))}


def slanted(at, degrees):
    """Half way between two gaits the hips look where the feet go, and the chest stays where it looks."""
    def f(t):
        p = at(t)
        for part, share in (('hipsR', 1), ('spineR', -.5), ('chestR', -.5)):
            x, y, z = p[part]
            p[part] = (x, y, z + degrees * share)
        return p
    return f


def crawl(seconds, speed):
    span = speed * seconds * .6

    def at(t):
        a = TAU * t
        s, c = wave(t), math.cos(a)
        m = 1 if speed else 0

        def limb(u):
            """How far forwards, and how high: it moves back evenly while it carries."""
            u %= 1
            if u < .6:
                return span * (.5 - u / .6), 0
            k = (u - .6) / .4
            return span * (k * k * (3 - 2 * k) - .5), .05 * math.sin(math.pi * k)
        (lh, lhz), (rh, rhz), (ll, llz), (rl, rlz) = limb(t), limb(t + .5), limb(t + .5), limb(t)
        breathe = (1 - m) * .004 * s
        return pose(hips=(.014 * s * m, .24, -.66 + breathe + .01 * m * math.cos(2 * a)), hipsR=(76, 0, 6 * c * m), spineR=(-4, 5 * s * m, -5 * c * m), chestR=(-10, 0, -4 * c * m), upR=(0, 0, 0),
                    neckR=(-26, 0, 0), headR=(-36, 0, (1 - m) * 10 * s), fixed=(1,), R=(-.24, -.62 - rh, .075 + rhz), L=(.24, -.62 - lh, .075 + lhz), Rd=(.2, -1, .1), Ld=(-.2, -1, .1), Re=(.1, -.2, -1), Le=(-.1, -.2, -1),
                    Rp=(-1, .3, .15), Lp=(1, .3, .15), Rf=(-.1, .86 - rl, rlz, -78, -14), Lf=(.1, .86 - ll, llz, -78, 14), Rk=(1.4,), Lk=(1.4,))
    return at


def swim_idle(t):
    """Treads water; the surface is at the shoulders."""
    s, c = wave(t), math.cos(TAU * t)
    kick = lambda u: (.16 * math.sin(TAU * u), .16 + .05 * math.cos(TAU * u), -34 + 16 * math.sin(TAU * u))
    (ly, lz, lp), (ry, rz, rp) = kick(t), kick(t + .5)
    return pose(hips=(0, .03, .02 + .03 * wave(2 * t)), hipsR=(10, 0, 4 * s), spineR=(4, 0, -2 * s), chestR=(-2, 0, -2 * s), headR=(-10, 0, 4 * c),
                R=(-.42 - .06 * c, -.24 - .08 * s, 1.14 + .03 * c), L=(.42 + .06 * c, -.24 - .08 * s, 1.14 + .03 * c), Rd=(.5, -1, .1 + .3 * s), Ld=(-.5, -1, .1 + .3 * s),
                Re=(-.6, -.4, -.3), Le=(.6, -.4, -.3), Rp=(-.5, .8, -.4), Lp=(.5, .8, -.4), Lg=(.1,), Lf=(.05, ly, lz, lp, 10), Rf=(-.05, ry, rz, rp, -10), Lk=(.3,), Rk=(.3,))


def swim_keys():
    """A breast stroke: glide, sweep, tuck, kick."""
    body = dict(hipsR=(62, 0, 0), spineR=(4, 0, 0), chestR=(-8, 0, 0), neckR=(-20, 0, 0), headR=(-34, 0, 0), Lg=(0,), Rk=(.5,), Lk=(.5,))
    glide = pose(**body, hips=(0, .34, .16), R=(-.1, -.14, 1.8), L=(.1, -.14, 1.8), Rd=(.3, -1, .3), Ld=(-.3, -1, .3), Re=(0, 0, 1), Le=(0, 0, 1), Rp=(-1, .4, 0), Lp=(1, .4, 0),
                 Rf=(-.0, 1.17, .58, -88, 0), Lf=(.0, 1.17, .58, -88, 0))
    sweep = {**glide, 'hips': (0, .31, .19), 'hipsR': (56, 0, 0), 'R': (-.5, -.2, 1.46), 'L': (.5, -.2, 1.46), 'Re': (-.6, -.5, .6), 'Le': (.6, -.5, .6), 'Rf': (-.04, 1.08, .5, -86, -6), 'Lf': (.04, 1.08, .5, -86, 6)}
    tuck = {**glide, 'hips': (0, .3, .22), 'hipsR': (50, 0, 0), 'R': (-.14, -.3, 1.2), 'L': (.14, -.3, 1.2), 'Re': (0, -.3, 1), 'Le': (0, -.3, 1), 'Rf': (-.12, .55, .5, -70, -24), 'Lf': (.12, .55, .5, -70, 24), 'Rk': (1.2,), 'Lk': (1.2,)}
    kick = {**glide, 'hips': (0, .32, .18), 'hipsR': (58, 0, 0), 'R': (-.08, -.2, 1.58), 'L': (.08, -.2, 1.58), 'Rf': (-.26, .95, .5, -80, -16), 'Lf': (.26, .95, .5, -80, 16), 'Rk': (.9,), 'Lk': (.9,)}
    return [(0, glide), (.3, sweep), (.55, tuck), (.76, kick), (1, glide)]


# ---------------------------------------------------------------- once
START = idle(0)
start = lambda **changes: {**START, **changes}

AIR = pose(hips=(0, -.02, .04), hipsR=(6, 0, 0), spineR=(2, 0, 0), chestR=(-4, 0, 0), headR=(2, 0, 0), R=(-.42, -.1, 1.12), L=(.42, -.08, 1.14), Rd=(-.3, -1, .5), Ld=(.2, -1, .4), Re=(-.5, 0, -1), Le=(.5, 0, -1), Rp=(-.3, 1, -.2), Lp=(.3, 1, -.2),
           Lf=(.03, -.2, .24, -18, 4), Rf=(-.03, .2, .1, -46, -4))


def jump_keys():
    """The ground is left with the first picture: the legs push, then draw up."""
    push = pose(hips=(0, -.05, .04), hipsR=(8, 0, 0), spineR=(0, 0, 0), chestR=(-8, 0, 0), headR=(-10, 0, 0), R=(-.3, -.3, 1.3), L=(.3, -.32, 1.34), Rd=(0, -1, .9), Ld=(0, -1, .9), Rp=(-.7, .7, -.4), Lp=(.7, .7, -.4), Rf=(-.01, .12, .02, -56, -6), Lf=(.01, .02, .02, -56, 6))
    tuck = {**AIR, 'hips': (0, 0, .02), 'hipsR': (14, 0, 0), 'spineR': (8, 0, 0), 'headR': (-8, 0, 0), 'R': (-.4, -.2, 1.24), 'L': (.4, -.2, 1.26), 'Lf': (.03, -.22, .38, -24, 4), 'Rf': (-.03, .16, .24, -52, -4)}
    return [(0, push), (.14, push), (.56, tuck), (1, AIR)]


def land_keys():
    """The knees take up the fall, and the body comes up again without haste."""
    touch = pose(hips=(0, .01, -.06), hipsR=(8, 0, 0), spineR=(4, 0, 0), headR=(-6, 0, 0), R=(-.4, -.1, 1.1), L=(.4, -.1, 1.12), Rd=(0, -1, 0), Ld=(0, -1, 0), Rf=(-.02, .04, 0, 0, -10), Lf=(.02, -.04, 0, 0, 8))
    low = {**touch, 'hips': (0, .05, -.23), 'hipsR': (26, 0, 0), 'spineR': (14, 0, 0), 'chestR': (6, 0, 0), 'neckR': (-10, 0, 0), 'headR': (-22, 0, 0), 'R': (-.34, .04, .92), 'L': (.36, -.08, .94), 'Rk': (.3,), 'Lk': (.3,)}
    return [(0, touch), (.22, low), (.36, {**low, 'hips': (0, .05, -.22)}), (1, START)]


def fall(t):
    s, c = wave(t), math.cos(TAU * t)
    return {**AIR, 'R': (-.46 - .02 * s, -.06 - .05 * c, 1.2 + .05 * s), 'L': (.46 + .02 * c, -.05 + .05 * s, 1.22 - .05 * c), 'chestR': (-4 + 2 * s, 0, 0), 'hipsR': (8, 2 * c, 0),
            'Lf': (.03, -.16 + .05 * c, .2 + .02 * s, -20, 4), 'Rf': (-.03, .16 - .05 * c, .12 - .02 * s, -42, -4)}


def hurt_keys():
    hit = start(hips=(-.02, .07, -.06), hipsR=(-10, 3, -14), spineR=(14, 3, -8), chestR=(16, 0, -10), neckR=(10, 0, -4), headR=(16, 6, -12), R=(-.27, -.24, 1.0), Rd=(.5, -1, .5), L=(.12, -.3, 1.16), Ld=(-1, -.5, .5), Le=(0, -.3, -1), Lg=(.8,),
                Rf=(-.03, .16, 0, -16, -20))
    back = start(hips=(-.01, .03, -.035), hipsR=(-2, 1, -8), spineR=(5, 0, -2), chestR=(6, 0, -2), headR=(4, 0, 0), L=(.2, -.2, 1.0), Ld=(-.7, -1, .2), Rf=(-.026, .08, 0, -6, -18))
    return [(0, start()), (.22, hit), (.36, {**hit, 'hips': (-.02, .08, -.066)}), (.66, back), (1, start())]


def dead_keys():
    """Knees give way, then the body falls on its side and settles."""
    reel = start(hips=(0, .06, -.05), hipsR=(-12, 0, -8), spineR=(-8, 0, -4), chestR=(-10, 0, -4), neckR=(-14, 0, 0), headR=(-20, 6, 0), R=(-.4, -.06, 1.1), L=(.38, -.12, 1.16), Lg=(.1,))
    knees = start(hips=(0, .0, -.46), hipsR=(8, 4, -6), spineR=(14, 4, 0), chestR=(12, 4, 0), neckR=(14, 0, 0), headR=(20, 8, 0), R=(-.3, -.16, .86), L=(.28, -.14, .84), Rd=(.3, -1, -.4), Lf=(.06, .3, .0, -80, 6), Rf=(-.06, .34, .0, -80, -6), Lk=(.2,), Rk=(.2,))
    lying = start(hips=(.22, .04, -.765), hipsR=(16, 80, 12), spineR=(8, 4, 4), chestR=(6, 6, 6), neckR=(10, 8, 0), headR=(10, 12, 8), R=(-.12, -.42, 1.1), L=(.16, -.36, 1.36), Rd=(.4, -1, -.3), Ld=(-.1, -.6, .8), Re=(.5, 0, -1), Lg=(.2,), Rg=(.6,),
                  Lf=(-.54, -.02, .03, -62, -84), Rf=(-.34, .2, .14, -62, -84), Lk=(.0,), Rk=(.0,))
    drop = {**lying, 'hips': (.2, .04, -.735), 'hipsR': (16, 74, 12), 'headR': (4, 2, 4)}
    return [(0, start()), (.16, reel), (.42, knees), (.5, {**knees, 'hips': (.03, .0, -.47), 'hipsR': (8, 14, -4)}), (.74, lying), (.82, drop), (.92, lying), (1, lying)]


def pickup_keys():
    low = start(fixed=(1,), hips=(0, .1, -.37), hipsR=(46, 0, 8), spineR=(14, 0, 4), chestR=(8, 0, 4), neckR=(-4, 0, 0), headR=(-6, 0, 0), L=(.08, -.46, .1), Ld=(-.7, -.7, 0), Le=(0, -.4, -1), Lp=(.5, .6, .5), Lg=(.1,),
                R=(-.3, -.2, .62), Rd=(.1, -1, .1), Re=(-.1, 0, -1), Rp=(-.5, 1, 0), Lf=(.05, -.14, 0, 0, 10), Rf=(-.04, .16, 0, -28, -12), Rk=(.3,), Lk=(.3,))
    up = start(hips=(0, .04, -.12), hipsR=(16, 0, 2), spineR=(8, 0, 2), L=(.13, -.32, 1.0), Ld=(-.8, -.6, .3), Lg=(.9,), headR=(14, 0, 6), Lf=(.03, -.1, 0, 0, 9), Rf=(-.03, .1, 0, -12, -14))
    return [(0, start()), (.42, low), (.54, {**low, 'Lg': (.95,)}), (.8, up), (1, start())]


# ---------------------------------------------------------------- blows: the body winds up first, the weapon comes last
GUARD = start(hips=(0, .0, -.05), hipsR=(4, 0, -14), spineR=(3, 0, -2), headR=(-4, 0, 12), Lf=(.03, -.13, 0, 0, 4), Rf=(-.04, .14, 0, -8, -24), L=(.2, -.28, 1.1), Ld=(-.4, -.6, .9), Lg=(.9,))


def fist_keys():
    wind = {**GUARD, 'hipsR': (2, 0, -26), 'spineR': (2, 0, -12), 'chestR': (-2, 0, -14), 'headR': (-2, 0, 34), 'R': (-.26, .02, 1.16), 'Rd': (.3, -.5, .9), 'Re': (0, -1, -.4), 'Rp': (-.6, 1, -.2)}
    hit = {**GUARD, 'hips': (0, -.09, -.07), 'hipsR': (10, 0, 22), 'spineR': (5, 0, 12), 'chestR': (4, 0, 14), 'headR': (-8, 0, -30), 'R': (-.06, -.56, 1.3), 'Rd': (.95, -.1, .2), 'Re': (0, -1, 0), 'Rp': (-1, .1, -.5), 'Rs': (0, 0, 16),
           'L': (.22, -.16, 1.12), 'Rf': (-.03, .1, 0, -34, -6)}
    return [(0, start()), (.26, wind), (.44, hit), (.56, {**hit, 'R': (-.07, -.54, 1.29)}), (1, start())]


def blade1_keys():
    wind = start(hips=(-.01, .05, -.05), hipsR=(-3, 0, -30), spineR=(-4, 0, -12), chestR=(-5, 0, -14), neckR=(0, 0, 16), headR=(0, 0, 30), R=(-.3, .03, 1.56), Rd=(.05, .62, .8), Re=(0, -.8, .6), Rp=(-1, .3, -.3), L=(.2, -.34, 1.16),
                 Ld=(-.5, -.8, .5), Lg=(.2,), Lf=(.03, -.14, .0, 6, 2), Rf=(-.04, .16, 0, 0, -36))
    peak = {**wind, 'R': (-.27, .06, 1.6), 'Rd': (.1, .8, .6), 'hips': (-.01, .04, -.05)}
    hit = start(hips=(.01, -.11, -.1), hipsR=(12, 0, 16), spineR=(8, 0, 10), chestR=(8, 0, 12), neckR=(-6, 0, -10), headR=(-12, 0, -20), R=(-.04, -.5, 1.2), Rd=(.1, -1, .08), Re=(.55, 0, -.85), Rp=(-.9, .4, -.6), Rs=(0, 0, 12),
                L=(.3, .0, .98), Ld=(-.1, -1, -.3), Lg=(.4,), Lf=(.03, -.26, 0, 0, 4), Rf=(-.04, .17, 0, -30, -22))
    after = {**hit, 'hipsR': (14, 0, 26), 'chestR': (10, 0, 18), 'headR': (-12, 0, -30), 'R': (.16, -.36, .94), 'Rd': (.86, -.5, -.45), 'Re': (.2, .6, -.8), 'hips': (.015, -.12, -.11)}
    return [(0, start()), (.27, wind), (.36, peak), (.5, hit), (.62, after), (.72, {**after, 'Rd': (.9, -.3, -.5)}), (1, start())]


def blade2_keys():
    """Backhand, from the left hip up and out to the right."""
    wind = start(hips=(.01, .02, -.07), hipsR=(6, 0, 26), spineR=(4, 0, 14), chestR=(4, 0, 16), neckR=(0, 0, -16), headR=(-6, 0, -30), R=(.2, -.3, 1.06), Rd=(.8, .3, .1), Re=(-.2, -.8, 0), Rp=(-.8, .2, -.7), L=(.3, .02, 1.0), Ld=(0, -1, 0),
                 Lg=(.5,), Lf=(.03, -.12, 0, 0, 14), Rf=(-.03, .14, 0, -14, -6))
    hit = start(hips=(-.01, -.1, -.08), hipsR=(8, 0, -8), spineR=(5, 0, -6), chestR=(4, 0, -8), neckR=(-4, 0, 6), headR=(-8, 0, 12), R=(-.16, -.52, 1.24), Rd=(.1, -1, .12), Re=(-1, 0, -.1), Rp=(-.8, .5, -.6), L=(.32, .06, 1.06), Lg=(.3,),
                Lf=(.03, -.22, 0, 0, 8), Rf=(-.04, .16, 0, -26, -16))
    after = {**hit, 'hipsR': (4, 0, -28), 'chestR': (0, 0, -18), 'headR': (-6, 0, 30), 'R': (-.44, -.26, 1.36), 'Rd': (-.85, -.35, .4), 'Re': (-.4, .8, 0), 'Rp': (-.5, .7, -.8)}
    return [(0, start()), (.28, wind), (.36, {**wind, 'Rd': (.75, .45, .1)}), (.5, hit), (.64, after), (.74, {**after, 'Rd': (-.9, -.1, .45)}), (1, start())]


def stab(side):
    """A quick thrust with either knife."""
    o = 'L' if side == 'R' else 'R'
    f = -1 if side == 'R' else 1
    g = -f
    wind = start(**{'hips': (0, .02, -.08), 'hipsR': (8, 0, f * 20), 'spineR': (6, 0, f * 8), 'chestR': (4, 0, f * 10), 'headR': (-12, 0, -f * 26), side: (f * .24, .04, 1.08), side + 'd': (0, -1, .1), side + 'e': (f * .2, 0, -1),
                    side + 'g': (1,), o: (g * .2, -.32, 1.14), o + 'd': (f * .4, -1, .5), o + 'g': (1,), 'Lf': (.03, -.12, 0, 0, 6), 'Rf': (-.03, .13, 0, -12, -18)})
    hit = start(**{'hips': (0, -.1, -.11), 'hipsR': (14, 0, -f * 20), 'spineR': (7, 0, -f * 10), 'chestR': (5, 0, -f * 14), 'headR': (-16, 0, f * 28), side: (f * .03, -.57, 1.24), side + 'd': (-f * .06, -1, .06), side + 'e': (f, 0, -.4), side + 's': (0, 0, -f * 14),
                   side + 'p': (f * .7, .3, -.9), side + 'g': (1,), o: (g * .26, -.04, 1.06), o + 'd': (0, -1, .2), o + 'g': (1,), 'Lf': (.03, -.22, 0, 0, 4), 'Rf': (-.03, .14, 0, -32, -14)})
    return [(0, start()), (.24, wind), (.44, hit), (.56, {**hit, side: (f * .04, -.54, 1.23)}), (1, start())]


def billhook_keys():
    """A chop from above, then the hook is swept back across."""
    two = dict(hold=(1, .42), Lg=(1,), Lp=(.9, .5, -.4))
    ready = start(**two, hips=(0, 0, -.05), hipsR=(4, 0, -20), headR=(-4, 0, 18), R=(-.22, -.14, .98), Rd=(.35, -.8, .65), Re=(.2, -.6, -.6), Lf=(.04, -.15, 0, 0, 6), Rf=(-.05, .16, 0, 0, -34))
    wind = {**ready, 'hips': (0, .06, -.03), 'hipsR': (-4, 0, -26), 'spineR': (-6, 0, -8), 'chestR': (-8, 0, -8), 'headR': (4, 0, 28), 'R': (-.2, -.16, 1.3), 'Rd': (.16, .3, 1), 'Re': (0, -1, .3), 'Rp': (-1, .2, -.2)}
    chop = {**ready, 'hips': (0, -.12, -.14), 'hipsR': (18, 0, 2), 'spineR': (12, 0, 4), 'chestR': (10, 0, 6), 'headR': (-22, 0, -6), 'R': (-.12, -.3, 1.0), 'Rd': (.1, -1, .42), 'Re': (0, -.3, -1), 'Lf': (.04, -.28, 0, 0, 4), 'Rf': (-.05, .18, 0, -26, -26)}
    dip = {**chop, 'Rd': (.1, -1, .26), 'R': (-.12, -.28, .96)}
    left = {**chop, 'hips': (.01, -.06, -.1), 'hipsR': (10, 0, 34), 'spineR': (6, 0, 10), 'chestR': (4, 0, 10), 'headR': (-14, 0, -32), 'R': (.0, -.3, 1.08), 'Rd': (.9, -.45, .15), 'Re': (-.5, -.9, 0)}
    sweep = {**chop, 'hips': (-.01, -.1, -.1), 'hipsR': (8, 0, -10), 'spineR': (5, 0, -4), 'chestR': (3, 0, -6), 'headR': (-12, 0, 10), 'R': (-.14, -.34, 1.1), 'Rd': (.05, -1, .06), 'Re': (-1, 0, 0)}
    far = {**sweep, 'hipsR': (4, 0, -42), 'spineR': (3, 0, -10), 'headR': (-8, 0, 36), 'R': (-.24, -.2, 1.12), 'Rd': (-.6, -.8, .2), 'Re': (-.8, .6, 0)}
    return [(0, start(**POLE)), (.1, ready), (.2, wind), (.3, chop), (.37, dip), (.56, left), (.7, sweep), (.8, far), (1, start(**POLE))]


def censer_keys():
    """Both hands swing the bowl from behind the right shoulder all the way round."""
    two = dict(hold=(1, .4), Lg=(1,), Lp=(.9, .5, -.4))
    wind = start(**two, hips=(0, .03, -.07), hipsR=(2, 0, -40), spineR=(0, 0, -14), chestR=(-2, 0, -14), headR=(-2, 0, 44), R=(-.24, -.2, 1.14), Rd=(-.7, .3, .55), Re=(-.4, -1, 0), Lf=(.04, -.16, 0, 0, 0), Rf=(-.05, .17, 0, 0, -44))
    front = {**wind, 'hips': (0, -.09, -.12), 'hipsR': (12, 0, 4), 'spineR': (6, 0, 4), 'chestR': (5, 0, 6), 'headR': (-14, 0, -6), 'R': (-.1, -.38, 1.16), 'Rd': (.05, -1, .05), 'Re': (1, 0, 0), 'Rf': (-.05, .18, 0, -22, -24)}
    far = {**front, 'hips': (.01, -.08, -.1), 'hipsR': (8, 0, 40), 'spineR': (4, 0, 14), 'chestR': (2, 0, 14), 'headR': (-8, 0, -40), 'R': (.06, -.34, 1.2), 'Rd': (.85, -.35, .25), 'Re': (.4, 1, 0)}
    return [(0, start(**POLE)), (.28, wind), (.36, {**wind, 'Rd': (-.75, .2, .5)}), (.5, front), (.64, far), (.74, {**far, 'Rd': (.9, -.2, .3)}), (1, start(**POLE))]


def kick_keys():
    """The knee comes up, and the heel goes for the other's knee."""
    up = start(hips=(.06, .04, -.05), hipsR=(-4, 3, 4), spineR=(8, 0, 0), chestR=(6, 0, 0), headR=(-4, 0, -4), Rf=(.03, -.2, .4, 10, -4), Lf=(.01, .0, 0, 0, 16), R=(-.32, .02, 1.02), L=(.2, -.32, 1.14), Ld=(-.4, -.8, .6), Lg=(.8,))
    hit = {**up, 'hips': (.06, -.02, -.07), 'hipsR': (-18, 3, 18), 'spineR': (10, 0, -6), 'chestR': (10, 0, -8), 'headR': (2, 0, -6), 'Rf': (.08, -.74, .4, 26, -2), 'R': (-.4, .14, 1.08), 'Rd': (.1, -.8, -.5)}
    return [(0, start()), (.27, up), (.45, hit), (.56, {**hit, 'Rf': (.08, -.72, .39, 24, -2)}), (.76, {**up, 'Rf': (.0, -.1, .2, 0, -8)}), (1, start())]


def bow_keys():
    """The bow is in the left hand, upright; the right hand draws to the cheek and lets go."""
    aim = start(fixed=(1,), hips=(0, .02, -.04), hipsR=(2, 0, -44), spineR=(0, 0, -14), chestR=(0, 0, -12), neckR=(0, 0, 28), headR=(0, 4, 40), L=(-.08, -.57, 1.37), Ld=(-.06, 0, 1), Le=(0, -1, 0), Lp=(1, .2, -.8), Lg=(1,),
                R=(-.085, -.34, 1.39), Rd=(-.1, .1, 1), Re=(0, -1, 0), Rp=(-1, .5, .1), Rg=(.85,), Lf=(.05, -.17, 0, 0, -8), Rf=(-.05, .16, 0, 0, -62))
    drawn = {**aim, 'R': (-.115, -.04, 1.42), 'Rp': (-1, .6, .2), 'chestR': (-2, 0, -16), 'hips': (0, .035, -.045)}
    loose = {**drawn, 'R': (-.2, .08, 1.43), 'Rg': (.1,), 'Rd': (-.2, .3, 1), 'L': (-.08, -.59, 1.35), 'hips': (0, .02, -.04)}
    reach = start(R=(-.16, .06, 1.44), Rd=(.1, .8, .5), Re=(0, 0, 1), Rp=(-1, .2, .4), hipsR=(0, 0, -20), headR=(0, 0, 16), L=(.26, -.3, 1.12), Ld=(0, -.1, 1), Le=(.3, -1, 0), Lg=(1,), Lf=(.04, -.1, 0, 0, 2), Rf=(-.04, .1, 0, 0, -36))
    return [(0, start(**BOW)), (.16, reach), (.34, aim), (.54, drawn), (.66, drawn), (.7, loose), (.82, loose), (1, start(**BOW))]


# How long things are carried; the upper body of a stance goes over any gait.
POLE = dict(R=(-.2, -.22, 1.0), Rd=(.5, -.55, .9), Re=(0, -1, -.3), Rp=(-.8, 1, -.1), Rg=(1,), hold=(1, .4), Lg=(1,), Lp=(.8, .6, -.4))
GUN = dict(R=(-.17, -.23, 1.03), Rd=(.85, -.45, .6), Re=(.3, -.6, -1), Rp=(-1, .8, -.2), Rg=(1,), hold=(1, .27), Lg=(.9,), Lp=(.8, .5, -.7))
BOW = dict(L=(.27, -.13, .93), Ld=(.06, -.75, .75), Le=(.2, -.8, -.8), Lg=(1,))

SHOULDERED = start(fixed=(1,), hips=(0, .02, -.05), hipsR=(6, 0, -28), spineR=(3, 0, -6), chestR=(2, 0, -6), neckR=(2, -4, 14), headR=(2, -8, 24), R=(-.125, -.29, 1.325), Rd=(.0, -1, .0), Re=(0, 0, -1), Rp=(-1, .2, -.7), Rg=(1,),
                   hold=(1, .23), Lg=(.8,), Lp=(.4, 0, -1), Lf=(.04, -.17, 0, 0, 0), Rf=(-.05, .16, 0, 0, -44))


def flashlock_keys():
    kick = {**SHOULDERED, 'hips': (-.01, .055, -.05), 'hipsR': (-1, 0, -31), 'spineR': (-3, 0, -8), 'R': (-.13, -.22, 1.35), 'Rd': (0, -1, .2), 'headR': (-4, -8, 26)}
    return [(0, SHOULDERED), (.12, SHOULDERED), (.22, kick), (.45, {**SHOULDERED, 'hips': (0, .03, -.052)}), (1, SHOULDERED)]


def chop_keys():
    """Into a trunk: from behind the right shoulder round to the front, where the axe sticks until it is wrenched out."""
    wind = start(hips=(-.01, .05, -.05), hipsR=(0, 0, -34), spineR=(-3, 0, -14), chestR=(-4, 0, -14), neckR=(0, 0, 18), headR=(2, 0, 36), R=(-.34, .06, 1.4), Rd=(-.3, .55, .75), Re=(-.3, -.8, .4), Rp=(-1, .3, -.2),
                 L=(.06, -.38, 1.2), Ld=(-.7, -.6, .3), Lg=(.5,), Lf=(.04, -.17, 0, 0, 2), Rf=(-.05, .17, 0, 0, -40))
    hit = start(hips=(.01, -.07, -.1), hipsR=(12, 0, 18), spineR=(7, 0, 10), chestR=(6, 0, 12), neckR=(-3, 0, -10), headR=(-12, 0, -22), R=(-.07, -.47, 1.12), Rd=(.2, -.95, .1), Re=(.9, .2, -.42), Rp=(-.8, .5, -.7), Rs=(0, 0, 12),
                L=(.3, .04, 1.0), Ld=(0, -1, -.2), Lg=(.5,), Lf=(.04, -.24, 0, 0, 6), Rf=(-.05, .18, 0, -24, -22))
    wrench = {**hit, 'hips': (0, 0, -.08), 'hipsR': (8, 0, 4), 'chestR': (3, 0, 2), 'headR': (-8, 0, -6), 'R': (-.14, -.38, 1.13), 'Rd': (.12, -.95, .1)}
    return [(0, start()), (.3, wind), (.39, {**wind, 'R': (-.35, .1, 1.42), 'Rd': (-.35, .7, .6)}), (.5, hit), (.64, {**hit, 'R': (-.068, -.466, 1.117)}), (.76, wrench), (1, start())]


def swing_keys():
    """Stone: high over the shoulder, down, and the tool sticks for a moment."""
    wind = start(hips=(0, .05, -.02), hipsR=(-6, 0, -22), spineR=(-8, 0, -8), chestR=(-8, 0, -10), headR=(8, 0, 26), R=(-.2, .02, 1.56), Rd=(.1, .7, .7), Re=(0, -.7, .7), Rp=(-1, 0, -.2), L=(.22, -.3, 1.1), Ld=(-.6, -.8, .4), Lg=(.5,),
                 Lf=(.04, -.14, 0, 0, 4), Rf=(-.04, .15, 0, 0, -28))
    hit = start(hips=(0, -.06, -.14), hipsR=(24, 0, 8), spineR=(14, 0, 6), chestR=(12, 0, 8), headR=(-22, 0, -10), R=(-.06, -.46, 1.08), Rd=(.05, -.98, -.1), Re=(.1, 0, -1), Rp=(-.9, .4, -.5), L=(.26, .02, .98), Lg=(.5,),
                Lf=(.04, -.2, 0, 0, 4), Rf=(-.04, .17, 0, -18, -22))
    pull = {**hit, 'hips': (0, 0, -.09), 'hipsR': (16, 0, 0), 'R': (-.1, -.38, 1.08), 'Rd': (.05, -1, .1)}
    return [(0, start()), (.3, wind), (.4, {**wind, 'Rd': (.1, .85, .5)}), (.52, hit), (.64, {**hit, 'R': (-.06, -.455, 1.07)}), (.78, pull), (1, start())]


def reload_keys():
    """Barrel up, a cartridge from the pouch, rammed home, back to the shoulder."""
    tip = start(hips=(0, .01, -.03), hipsR=(4, 0, -12), spineR=(6, 0, 0), chestR=(5, 0, 0), neckR=(8, 0, 0), headR=(14, 0, 10), R=(-.12, -.26, 1.0), Rd=(.55, -.35, .8), Re=(0, -1, -.2), Rp=(-1, .5, -.2), L=(.2, -.36, 1.24), Ld=(-.7, -.5, .4), Lp=(.8, .4, -.6), Lg=(.8,), hold=(0, .3),
                Lf=(.03, -.12, 0, 0, 6), Rf=(-.04, .1, 0, 0, -30))
    pouch = {**tip, 'L': (.2, -.12, .93), 'Ld': (-.3, -.6, -.8), 'Lg': (.4,), 'headR': (20, 0, 20)}
    drop = {**tip, 'L': (.18, -.42, 1.4), 'Ld': (-.7, -.4, .1), 'Lg': (1,), 'headR': (0, 0, 12)}
    ram = {**tip, 'L': (.12, -.38, 1.27), 'Ld': (-.7, -.4, .1), 'Lg': (1,), 'R': (-.12, -.26, .98)}
    return [(0, SHOULDERED), (.12, tip), (.27, pouch), (.36, {**pouch, 'Lg': (1,)}), (.52, drop), (.6, ram), (.66, drop), (.74, ram), (.88, {**tip, 'hold': (.7, .3)}), (1, SHOULDERED)]


def cast(t):
    """Held while a skill is prepared: both hands gather light before the chest."""
    s, c = wave(t), math.cos(TAU * t)
    return start(hips=(0, .02, -.05 + .008 * s), hipsR=(-2, 0, -8), spineR=(-3, 0, 0), chestR=(-5 + 1.5 * s, 0, 0), neckR=(4, 0, 0), headR=(6, 0, 8), R=(-.19 - .03 * c, -.37 - .03 * s, 1.3 + .05 * c), L=(.19 + .03 * c, -.37 + .03 * s, 1.3 - .05 * c),
                 Rd=(.25, -.5, .9), Ld=(-.3, -.3, 1), Re=(.3, -1, -.3), Le=(-1, -.4, 0), Rp=(-1, .5, -.6), Lp=(1, .5, -.6), Lg=(.05,), Lf=(.04, -.12, 0, 0, 6), Rf=(-.04, .1, 0, -4, -26))


def activate_keys():
    """The gathered light is thrown."""
    gather = {**cast(0), 'hips': (0, .05, -.07), 'chestR': (-8, 0, -8), 'R': (-.22, -.2, 1.3), 'L': (.16, -.16, 1.34)}
    throw = start(hips=(0, -.11, -.08), hipsR=(10, 0, -8), spineR=(6, 0, -4), chestR=(6, 0, -6), headR=(-14, 0, 12), L=(.14, -.58, 1.36), Ld=(-.3, 0, 1), Le=(-.2, -1, .2), Lp=(1, .3, -.7), Lg=(0,), Ls=(0, 0, -14), R=(-.26, -.1, 1.14), Rd=(-.1, -1, .6), Rp=(-.6, 1, -.2),
                  Lf=(.04, -.24, 0, 0, 4), Rf=(-.04, .15, 0, -30, -20))
    return [(0, start()), (.2, gather), (.4, throw), (.56, {**throw, 'L': (.14, -.57, 1.35), 'hips': (0, -.105, -.085)}), (1, start())]


def row(t):
    """Sits on a thwart .42 high with an oar in each hand; made for the punt."""
    a = TAU * t
    s, c = math.sin(a), math.cos(a)
    y, z = -.42 + .19 * c, .8 + .06 * s
    return pose(hips=(0, .1, -.39), hipsR=(6 + 14 * c, 0, 0), spineR=(3 + 8 * c, 0, 0), chestR=(2 + 5 * c, 0, 0), neckR=(-6 * c, 0, 0), headR=(-14 * c, 0, 0), fixed=(1,), R=(-.2, y, z), L=(.2, y, z), Rd=(-1, .1, .1), Ld=(1, .1, .1), Re=(0, -1, .2), Le=(0, -1, .2),
                Rp=(-.8, .6, -.5), Lp=(.8, .6, -.5), Lg=(1,), Lf=(.04, -.52, .14, 16, 4), Rf=(-.04, -.52, .14, 16, -4), Lk=(.25,), Rk=(.25,))


def ride(t):
    """Astride, the reins in both hands; the back gives way to the steps below."""
    s, c = math.sin(2 * TAU * t), math.cos(2 * TAU * t)
    return pose(hips=(0, .08, -.36 + .012 * s), hipsR=(4 + 1.5 * c, 0, 0), spineR=(3 - 1.5 * c, 0, 0), chestR=(2 - 1.5 * c, 0, 0), headR=(-5 + 1.5 * s, 0, 0), R=(-.11, -.42, .98 + .01 * c), L=(.11, -.42, .98 + .01 * c), Rd=(.5, -.4, .9), Ld=(-.5, -.4, .9),
                Re=(0, -1, -.3), Le=(0, -1, -.3), Rp=(-.8, .8, -.3), Lp=(.8, .8, -.3), Lg=(1,), Lf=(.17, -.18, .12, 6, 14), Rf=(-.17, -.18, .12, 6, -14), Lk=(.9,), Rk=(.9,))


def sit(t):
    """On a bench .48 high, the hands on the knees, with time to look about."""
    s, c = wave(t), math.cos(TAU * t)
    return pose(hips=(0, .1, -.365), hipsR=(2, 0, 0), spineR=(4 + .8 * s, 0, 0), chestR=(3 + 1.2 * s, 0, 0), headR=(-4 - s, .8 * c, 9 * c), R=(-.15, -.33, .66), L=(.15, -.33, .66), Rd=(.1, -1, -.3), Ld=(-.1, -1, -.3), Re=(-.4, .2, -1), Le=(.4, .2, -1),
                Rp=(-.9, .7, -.2), Lp=(.9, .7, -.2), Lg=(.15,), Rg=(.15,), Lf=(.07, -.42, 0, 0, 8), Rf=(-.07, -.42, 0, 0, -8), Lk=(.2,), Rk=(.2,))


def hammer_keys():
    """Two blows and a look at what came of them; the anvil is .77 high."""
    left = dict(L=(.16, -.4, .98), Ld=(-.4, -1, -.3), Le=(.3, .2, -1), Lp=(.8, .6, -.2), Lg=(1,), Lf=(.03, -.12, 0, 0, 10), Rf=(-.03, .1, 0, 0, -16))
    up = pose(hips=(0, 0, -.03), spineR=(2, 0, -8), chestR=(-2, 0, -8), headR=(6, 0, 8), R=(-.24, -.18, 1.52), Rd=(.1, -.3, 1), Re=(-.5, .4, -.8), Rp=(-1, .5, 0), Rg=(1,), **left)
    down = pose(hips=(0, .01, -.07), spineR=(12, 0, 6), chestR=(8, 0, 6), headR=(4, 0, -4), R=(-.06, -.5, 1.0), Rd=(.1, -1, -.1), Re=(-.4, .3, -1), Rp=(-1, .5, 0), Rg=(1,), **left)
    rest = pose(hips=(0, 0, -.04), spineR=(7, 0, 0), chestR=(5, 0, 0), headR=(10, 0, 4), R=(-.2, -.38, 1.08), Rd=(.1, -1, .3), Re=(-.4, .3, -1), Rp=(-1, .5, 0), Rg=(1,), **left)
    return [(0, rest), (.16, up), (.24, down), (.3, down), (.44, up), (.52, down), (.6, down), (.74, rest), (1, rest)]


def stir(t):
    """Both hands on a long spoon, round and round."""
    s, c = math.sin(TAU * t), math.cos(TAU * t)
    return pose(hips=(.02 * s, 0, -.03), spineR=(9 + 2 * c, 0, 3 * s), chestR=(6 + 2 * c, 0, 4 * s), headR=(6, 0, -5 * s), R=(-.06 + .09 * s, -.42 - .07 * c, 1.22), L=(.05 + .1 * s, -.46 - .08 * c, 1.06), Rd=(.5, -.7, -.3), Ld=(-.5, -.7, -.3), Re=(-.6, .2, -1), Le=(.6, .2, -1),
                Rp=(-1, .5, 0), Lp=(1, .5, 0), Rg=(1,), Lg=(1,))


def carried(at, stance, sway=1.0):
    """A gait or idle with both hands on what is carried, which swings a little with the steps."""
    def f(t):
        p = {**at(t), **stance}
        if 'R' in stance:
            x, y, z = stance['R']
            p['R'] = (x + .012 * sway * math.sin(TAU * t), y, z + .014 * sway * math.cos(2 * TAU * t))
        else:
            x, y, z = stance['L']
            p['L'] = (x, y - .04 * sway * math.cos(TAU * t), z + .012 * sway * math.cos(2 * TAU * t))
        return p
    return f


# What a player sees of itself: hands are held higher, and the body keeps still under the camera.
STILL = dict(hipsR=(0, 0, 0), spineR=(0, 0, 0), chestR=(0, 0, 0), neckR=(0, 0, 0), headR=(0, 0, 0))
IN_VIEW = dict(Idle=dict(R=(-.2, -.45, 1.34), Rd=(.22, -1, .6), Re=(-.1, -.5, -1), Rp=(-1, .4, -.7), L=(.27, -.44, 1.21), Ld=(-.5, -.8, .6), Le=(.2, -.5, -1), Lp=(1, .4, -.7), Lg=(.75,)),
               GunIdle=dict(R=(-.13, -.34, 1.31), Rd=(.045, -1, .03), Re=(0, 0, -1), Rp=(-1, .3, -.8), Rg=(1,), hold=(1, .18), Lg=(.85,), Lp=(.4, .3, -1), fixed=(1,), upR=(0, 30, -35)),
               KnifeIdle=dict(R=(-.2, -.45, 1.34), Rd=(.22, -1, .6), Re=(-.1, -.5, -1), Rp=(-1, .4, -.7), L=(.34, -.45, 1.26), Ld=(-.3, -1, .5), Le=(.1, -.5, -1), Lp=(1, .4, -.7), Lg=(1,)),
               PoleIdle=dict(R=(-.16, -.32, 1.24), Rd=(.16, -1, .42), Re=(0, -.5, -1), Rp=(-1, .3, -.7), Rg=(1,), hold=(1, .26), Lg=(1,), Lp=(.5, .3, -1), fixed=(1,), upR=(0, 25, -32)),
               BowIdle=dict(L=(.02, -.48, 1.29), Ld=(-.45, 0, 1), Le=(-.1, -1, 0), Lp=(1, .2, -.8), Lg=(1,), R=(-.16, -.3, 1.22), Rd=(-.2, -.4, 1), Re=(0, -1, 0), Rp=(-1, .5, -.5), Rg=(.6,)))


def in_view(stance, moving):
    def f(t):
        s, c = wave(t), math.cos(2 * TAU * t)
        x, z = (.012 * s, .012 * c) if moving else (0, .005 * s)
        p = pose(**STILL, **stance)
        for side in 'RL':
            a = p[side]
            p[side] = (a[0] + x, a[1], a[2] + z)
        return p
    return f


def in_view_blow():
    rest = pose(**STILL, **IN_VIEW['Idle'])
    wind = {**rest, 'R': (-.3, -.36, 1.52), 'Rd': (-.35, -.5, .95), 'Re': (.3, -1, -.2)}
    hit = {**rest, 'R': (0, -.49, 1.36), 'Rd': (.5, -1, .1), 'Re': (.6, -.2, -.8), 'L': (.26, -.36, 1.22)}
    after = {**hit, 'R': (.13, -.42, 1.2), 'Rd': (.95, -.5, -.25)}
    return [(0, rest), (.3, wind), (.5, hit), (.64, after), (1, rest)]


def in_view_stab(side):
    rest, f = pose(**STILL, **IN_VIEW['KnifeIdle']), 1 if side == 'L' else -1
    back = {**rest, side: (f * .28, -.34, 1.3), side + 'd': (f * -.1, -1, .35)}
    hit = {**rest, side: (f * .08 + .06, -.58, 1.36), side + 'd': (f * -.25, -1, .15)}
    return [(0, rest), (.24, back), (.44, hit), (.56, hit), (1, rest)]


def in_view_sweep():
    """To the left and back."""
    rest = pose(**STILL, **IN_VIEW['PoleIdle'])
    at = lambda x, z, *along: {**rest, 'R': (x, -.3, z), 'Rd': along}
    return [(0, rest), (.16, at(-.22, 1.28, -.45, -1, .5)), (.3, at(-.14, 1.24, .2, -1, .16)), (.4, at(-.1, 1.2, .75, -1, .05)),
            (.56, at(-.1, 1.24, .7, -1, .35)), (.7, at(-.14, 1.24, .2, -1, .16)), (.8, at(-.2, 1.22, -.4, -1, .1)), (1, rest)]


def in_view_swing():
    rest = pose(**STILL, **IN_VIEW['PoleIdle'])
    at = lambda z, *along: {**rest, 'R': (-.16, -.32, z), 'Rd': along}
    return [(0, rest), (.3, at(1.3, .05, -.7, .9)), (.5, at(1.24, .2, -1, .12)), (.64, at(1.2, .25, -1, -.12)), (1, rest)]


def in_view_shot():
    rest = pose(**STILL, **IN_VIEW['GunIdle'])
    kick = {**rest, 'R': (-.135, -.27, 1.33), 'Rd': (.045, -1, .16)}
    return [(0, rest), (.12, rest), (.24, kick), (.5, {**rest, 'R': (-.13, -.32, 1.315)}), (1, rest)]


def in_view_draw():
    rest = pose(**STILL, **IN_VIEW['BowIdle'])
    aim = {**rest, 'L': (-.06, -.56, 1.33), 'Ld': (-.12, 0, 1), 'R': (-.08, -.4, 1.33), 'Rd': (-.1, .1, 1), 'Rg': (.85,)}
    drawn = {**aim, 'R': (-.12, -.12, 1.35)}
    loose = {**drawn, 'R': (-.2, -.06, 1.35), 'Rg': (.1,), 'L': (-.06, -.58, 1.32)}
    return [(0, rest), (.3, aim), (.54, drawn), (.66, drawn), (.7, loose), (.82, loose), (1, rest)]


def in_view_reload():
    """Muzzle up, a cartridge, and back."""
    rest = pose(**STILL, **IN_VIEW['GunIdle'])
    tip = {**rest, 'R': (-.1, -.34, 1.16), 'Rd': (.4, -.7, .9), 'hold': (0, .23), 'L': (.14, -.4, 1.34), 'Ld': (-.7, -.4, .2), 'Lg': (1,)}
    fetch = {**tip, 'L': (.24, -.2, 1.0), 'Lg': (.4,)}
    return [(0, rest), (.14, tip), (.32, fetch), (.52, tip), (.6, {**tip, 'L': (.1, -.36, 1.27)}), (.68, tip), (.76, {**tip, 'L': (.1, -.36, 1.27)}), (.88, tip), (1, rest)]


def all_clips():
    s = SPEEDS
    run = dict(base=RUN, contact=.34, lift=.2, bob=.026, bob_phase=3.5, strike=6, push=44, swing=.2, lean=(10, 0), twist=10, sway=.008)
    side = dict(base=RUN, contact=.44, lift=.09, bob=.018, bob_phase=3.4, strike=0, push=16, swing=.12, twist=0, sway=.0)
    keys = lambda seconds, k, **m: clip(seconds, keyed(k, **m))
    walk = dict(base=WALK, contact=.6, lift=.075, bob=.015, bob_phase=3.1, high=-.012)
    crouch = dict(base={**CROUCH, 'hipsR': (18, 0, 0), 'headR': (-20, 0, 0)}, contact=.58, lift=.1, swing=.08, bob=.012, bob_phase=3.1, width=.035, lean=(4, 0), push=18, strike=8)
    sprint = {**run, 'contact': .27, 'lift': .3, 'push': 54, 'swing': .27, 'lean': (20, 0), 'twist': 13, 'bob': .032}
    back = {**run, 'lean': (3, 0), 'contact': .42, 'lift': .1, 'push': 22, 'strike': 0, 'swing': .11, 'twist': 6}

    def slant(frames, speed, ahead, left, **way):
        """Between two directions: ahead 1 or -1, left 1 or -1."""
        degrees = 32 * ahead * left
        speed *= 1 if ahead > 0 else BACKWARDS
        return frames / 30, slanted(gait(frames / 30, speed, (left * .707, -ahead * .707), yaw=degrees, **way), degrees)

    def round_about(name, frames, **way):
        """A slow gait in all directions."""
        still = {**way, 'push': 12, 'strike': 0, 'twist': 0, 'swing': .08}
        seconds, speed = frames / 30, s[name]
        gaits = {'': gait(seconds, speed, **way), 'Backward': gait(seconds, speed * BACKWARDS, (0, 1), **{**still, 'twist': 4}),
                 'Left': gait(seconds, speed, (1, 0), **{**still, 'width': .07}), 'Right': gait(seconds, speed, (-1, 0), **{**still, 'width': .07})}
        return {**{name + where: (seconds, at) for where, at in gaits.items()},
                **{name + a + b: slant(frames, speed, ahead, left, **(way if ahead > 0 else still)) for a, ahead in (('Forward', 1), ('Backward', -1)) for b, left in (('Left', 1), ('Right', -1))}}
    standing = dict(
        Idle=(3.2, idle),
        MoveForward=(18 / 30, gait(18 / 30, s['Move'], **run)),
        MoveBackward=(17 / 30, gait(17 / 30, s['Move'] * BACKWARDS, (0, 1), **back)),
        MoveLeft=(14 / 30, gait(14 / 30, s['Move'], (1, 0), width=.1, **side, lean=(2, 5))),
        MoveRight=(14 / 30, gait(14 / 30, s['Move'], (-1, 0), width=.1, **side, lean=(2, 5))),
        MoveForwardLeft=slant(18, s['Move'], 1, 1, **run),
        MoveForwardRight=slant(18, s['Move'], 1, -1, **run),
        MoveBackwardLeft=slant(17, s['Move'], -1, 1, **back),
        MoveBackwardRight=slant(17, s['Move'], -1, -1, **back),
        Sprint=(16 / 30, gait(16 / 30, s['Sprint'], **sprint)),
        SprintForwardLeft=slant(16, s['Sprint'], 1, 1, **sprint),
        SprintForwardRight=slant(16, s['Sprint'], 1, -1, **sprint),
        **round_about('Walk', 21, **walk),
        CrouchIdle=(2.8, crouch_idle),
        **round_about('CrouchMove', 27, **crouch))
    stances = {name + way: clip(seconds, carried(at, stance, 'Idle' not in way)) for name, stance in (('Pole', POLE), ('Gun', GUN), ('Bow', BOW)) for way, (seconds, at) in standing.items()}
    return {
        **{name: clip(*way) for name, way in standing.items()},
        'CrawlIdle': clip(2.8, crawl(2.8, 0)),
        'CrawlMove': clip(38 / 30, crawl(38 / 30, s['CrawlMove'])),
        'CrawlMoveBackward': clip(38 / 30, crawl(38 / 30, -s['CrawlMove'] * BACKWARDS)),
        'SwimIdle': clip(1.6, swim_idle),
        'SwimMove': keys(1.05, swim_keys(), loop=True),
        'Jump': keys(.5, jump_keys()),
        'Fall': clip(.9, fall),
        'Land': keys(.5, land_keys()),
        'Hurt': keys(.5, hurt_keys()),
        'Dead': keys(1.5, dead_keys()),
        'Pickup': keys(.9, pickup_keys()),
        'AttackFist': keys(.6, fist_keys()),
        'AttackBlade1': keys(.8, blade1_keys()),
        'AttackBlade2': keys(.8, blade2_keys()),
        'AttackKnifeRight': keys(.5, stab('R')),
        'AttackKnifeLeft': keys(.5, stab('L')),
        'AttackBillhook': keys(1.5, billhook_keys()),
        'AttackBow': keys(1.1, bow_keys()),
        'AttackFlashlock': keys(.5, flashlock_keys()),
        'AttackChop': keys(1.0, chop_keys()),
        'AttackSwing': keys(1.0, swing_keys()),
        'AttackCenser': keys(1.0, censer_keys()),
        'AttackKick': keys(.7, kick_keys()),
        'Reload': keys(1.8, reload_keys()),
        'Cast': clip(1.2, cast),
        'Activate': keys(.7, activate_keys()),
        'Row': clip(1.7, row),
        'Ride': clip(1.2, ride),
        'Sit': clip(4, sit),
        'Hammer': keys(2.4, hammer_keys(), loop=True),
        'Stir': clip(2.6, stir),
        **stances,
        'FpsAttack': keys(.7, in_view_blow()),
        'FpsChopAttack': keys(1, in_view_blow()),
        'FpsKnifeRightAttack': keys(.5, in_view_stab('R')),
        'FpsKnifeLeftAttack': keys(.5, in_view_stab('L')),
        'FpsBillhookAttack': keys(1.5, in_view_sweep()),
        'FpsCenserAttack': keys(1, in_view_swing()),
        'FpsGunAttack': keys(.5, in_view_shot()),
        'FpsBowAttack': keys(1.1, in_view_draw()),
        'FpsGunReload': keys(1.8, in_view_reload()),
        **{'Fps' + name: clip(2.4, in_view(stance, False)) for name, stance in IN_VIEW.items()},
        **{'Fps' + name.replace('Idle', 'Move'): clip(.67, in_view(stance, True)) for name, stance in IN_VIEW.items()},
    }
