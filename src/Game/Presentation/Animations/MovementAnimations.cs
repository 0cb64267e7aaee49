namespace Vantrel.Game.Presentation;

/// <summary>
/// How a model moves and acts: always, or with a kind of weapon in its hands. A missing direction is shown by the clip for
/// forwards or backwards, a missing way to move by that for plain moving. A speed counts when it is above 0.
/// </summary>
public abstract class MovementAnimations : DataAsset
{
    /// <summary>
    /// Brings the clips that aren't set, by the names of <see cref="MovementClip"/>; "Move" and the like go forwards.
    /// </summary>
    public Model? model;

    /// <summary>What such names begin with for those that differ from the model's usual ones, as in "GunIdle".</summary>
    public string stance = "";

    public Clip? idleClip;
    public float idleAnimSpeedRate;
    public Clip? moveClip, moveBackwardClip, moveLeftClip, moveRightClip;
    public Clip? moveForwardLeftClip, moveForwardRightClip, moveBackwardLeftClip, moveBackwardRightClip;
    public float moveAnimSpeedRate;
    public Clip? sprintClip, sprintBackwardClip, sprintLeftClip, sprintRightClip;
    public Clip? sprintForwardLeftClip, sprintForwardRightClip, sprintBackwardLeftClip, sprintBackwardRightClip;
    public float sprintAnimSpeedRate;
    public Clip? walkClip, walkBackwardClip, walkLeftClip, walkRightClip;
    public Clip? walkForwardLeftClip, walkForwardRightClip, walkBackwardLeftClip, walkBackwardRightClip;
    public float walkAnimSpeedRate;
    public Clip? crouchIdleClip;
    public float crouchIdleAnimSpeedRate;
    public Clip? crouchMoveClip, crouchMoveBackwardClip, crouchMoveLeftClip, crouchMoveRightClip;
    public Clip? crouchMoveForwardLeftClip, crouchMoveForwardRightClip;
    public Clip? crouchMoveBackwardLeftClip, crouchMoveBackwardRightClip;
    public float crouchMoveAnimSpeedRate;
    public Clip? crawlIdleClip;
    public float crawlIdleAnimSpeedRate;
    public Clip? crawlMoveClip, crawlMoveBackwardClip, crawlMoveLeftClip, crawlMoveRightClip;
    public Clip? crawlMoveForwardLeftClip, crawlMoveForwardRightClip, crawlMoveBackwardLeftClip, crawlMoveBackwardRightClip;
    public float crawlMoveAnimSpeedRate;
    public Clip? swimIdleClip;
    public float swimIdleAnimSpeedRate;
    public Clip? swimMoveClip, swimMoveBackwardClip, swimMoveLeftClip, swimMoveRightClip;
    public Clip? swimMoveForwardLeftClip, swimMoveForwardRightClip, swimMoveBackwardLeftClip, swimMoveBackwardRightClip;
    public float swimMoveAnimSpeedRate;
    public Clip? jumpClip;
    public float jumpAnimSpeedRate;
    public Clip? fallClip;
    public float fallAnimSpeedRate;
    public Clip? hurtClip;
    public float hurtAnimSpeedRate;
    public Clip? deadClip;
    public float deadAnimSpeedRate;
    public Clip? pickupClip;
    public float pickupAnimSpeedRate;

    /// <summary>
    /// One of them is chosen for each attack. None at all: a weapon's set leaves them to the model's own.
    /// </summary>
    public List<ActionAnimation>? rightHandAttackAnimations;
    public List<ActionAnimation>? leftHandAttackAnimations;
    public ActionAnimation rightHandReloadAnimation = new();
    public ActionAnimation leftHandReloadAnimation = new();

    /// <summary>Completed at the first use and kept.</summary>
    internal MovementSet Movements => field ??= new MovementSet(
        FindClips(),
        [
            idleAnimSpeedRate, moveAnimSpeedRate, sprintAnimSpeedRate, walkAnimSpeedRate,
            crouchIdleAnimSpeedRate, crouchMoveAnimSpeedRate, crawlIdleAnimSpeedRate, crawlMoveAnimSpeedRate,
            swimIdleAnimSpeedRate, swimMoveAnimSpeedRate,
            jumpAnimSpeedRate, fallAnimSpeedRate, hurtAnimSpeedRate, deadAnimSpeedRate, pickupAnimSpeedRate,
        ]);

    /// <summary>By <see cref="MovementClip"/>.</summary>
    private Clip?[] Authored =>
    [
        idleClip,
        moveClip, moveBackwardClip, moveLeftClip, moveRightClip,
        moveForwardLeftClip, moveForwardRightClip, moveBackwardLeftClip, moveBackwardRightClip,
        sprintClip, sprintBackwardClip, sprintLeftClip, sprintRightClip,
        sprintForwardLeftClip, sprintForwardRightClip, sprintBackwardLeftClip, sprintBackwardRightClip,
        walkClip, walkBackwardClip, walkLeftClip, walkRightClip,
        walkForwardLeftClip, walkForwardRightClip, walkBackwardLeftClip, walkBackwardRightClip,
        crouchIdleClip, crouchMoveClip, crouchMoveBackwardClip, crouchMoveLeftClip, crouchMoveRightClip,
        crouchMoveForwardLeftClip, crouchMoveForwardRightClip, crouchMoveBackwardLeftClip, crouchMoveBackwardRightClip,
        crawlIdleClip, crawlMoveClip, crawlMoveBackwardClip, crawlMoveLeftClip, crawlMoveRightClip,
        crawlMoveForwardLeftClip, crawlMoveForwardRightClip, crawlMoveBackwardLeftClip, crawlMoveBackwardRightClip,
        swimIdleClip, swimMoveClip, swimMoveBackwardClip, swimMoveLeftClip, swimMoveRightClip,
        swimMoveForwardLeftClip, swimMoveForwardRightClip, swimMoveBackwardLeftClip, swimMoveBackwardRightClip,
        jumpClip, fallClip, hurtClip, deadClip, pickupClip,
    ];

    private Clip?[] FindClips()
    {
        Clip?[] clips = [.. Authored.Select((clip, i) => clip ?? FindInModel(((MovementClip)i).ToString()))];
        if (model != null && clips[(int)MovementClip.Idle] == null)
        {
            string known = string.Join(", ", model.Clips.Select(static clip => $"\"{clip.Name}\""));
            Log.Warning(this, $"Without a clip \"Idle\" it stands stiff. Rename those of the model {model.Name}: {known}.");
        }
        return clips;
    }

    private Clip? FindInModel(string name)
    {
        const string FORWARD = "Forward";
        // Missing sprint directions fall back to the move clips.
        string[] names = [name, name.EndsWith(FORWARD) ? name[..^FORWARD.Length] : name, name.Replace("Sprint", "Move")];
        return names.Select(known => model?.FindClip(stance + known)).FirstOrDefault(static clip => clip != null)
            ?? names.Select(known => model?.FindClip(known)).FirstOrDefault(static clip => clip != null);
    }
}

/// <summary>What a model plays where no weapon and no skill brings something of its own.</summary>
public sealed class DefaultAnimations : MovementAnimations
{
    public Clip? skillCastClip;
    public bool playSkillCastClipAllLayers;
    public ActionAnimation skillActivateAnimation = new();
}

public sealed class WeaponAnimations : MovementAnimations, IWeaponAnims
{
    public WeaponType? weaponType;

    WeaponType? IWeaponAnims.Data => weaponType;
}

public sealed class SkillAnimations : DataAsset, ISkillAnims
{
    public BaseSkill? skill;

    /// <summary>Shown while the skill is being cast.</summary>
    public Clip? castClip;
    public bool playCastClipAllLayers;
    public SkillActivateAnimationType activateAnimationType;
    public ActionAnimation activateAnimation = new();

    BaseSkill? ISkillAnims.Data => skill;
}
