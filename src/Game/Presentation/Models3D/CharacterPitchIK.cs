namespace Vantrel.Game.Presentation;

/// <summary>Bends a character's upper body to where it aims, up and down. Beside the character's entity.</summary>
public sealed class CharacterPitchIK : Component
{
    /// <summary>The one beside it when unset.</summary>
    public Animator? animator;

    /// <summary>Of the bone, about which it turns.</summary>
    public Axis axis = Axis.Z;
    public HumanBone pitchBone = HumanBone.UpperChest;

    /// <summary>Degrees, added to the pitch.</summary>
    public Vector3 rotateOffset;
    public bool inversePitch = true;

    /// <summary>The share of the way that the body bends in a second: 25 takes 0.04 seconds for all of it.</summary>
    public float lerpDamping = 25;

    /// <summary>Degrees up and down; 0 means no limit.</summary>
    public float maxAngle;

    private BaseCharacterEntity? characterEntity;
    private Quaternion pitchRotation = Quaternion.Identity;

    protected override void OnBegin()
    {
        characterEntity = SceneObject.Get<BaseCharacterEntity>();
        animator ??= SceneObject.Get<Animator>();
        IsEnabled = characterEntity != null && animator != null;
    }

    protected override void OnFrame()
    {
        if (!characterEntity.IsAlive() || characterEntity.IsDead())
            return;
        float pitch = Limit(characterEntity.Pitch) * (inversePitch ? -1 : 1);
        var bent = axis switch
        {
            Axis.X => MathEx.Euler(-pitch, 0, 0),
            Axis.Y => MathEx.Euler(0, pitch, 0),
            Axis.Z => MathEx.Euler(0, 0, pitch),
            _ => Quaternion.Identity,
        };
        float share = Math.Clamp(lerpDamping * World.DeltaTime, 0, 1);
        pitchRotation = Quaternion.Lerp(pitchRotation, bent * MathEx.Euler(rotateOffset), share);
    }

    protected override void OnPoseAdjust(int layer)
    {
        if (characterEntity.IsAlive() && !characterEntity.IsDead())
            animator!.SetBoneRotation(pitchBone, pitchRotation);
    }

    /// <summary>From 0 to 360, of which the upper half looks up.</summary>
    private float Limit(float pitch)
    {
        if (maxAngle <= 0)
            return pitch;
        return pitch < 180 ? Math.Min(pitch, maxAngle) : Math.Max(pitch, 360 - maxAngle);
    }

    public enum Axis
    {
        X = 0,
        Y = 1,
        Z = 2,
    }
}
