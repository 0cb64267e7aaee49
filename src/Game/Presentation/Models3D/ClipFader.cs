namespace Vantrel.Game.Presentation;

/// <summary>Cross-fades clips by name. The death clip isn't restarted by repeated requests.</summary>
internal sealed class ClipFader(ClipPlayer player)
{
    private static readonly string Dead = MovementSet.NameOf(MovementClip.Dead);

    private string last = "";

    public bool IsActing => player.IsPlaying(MovementSet.ACTION) || player.IsPlaying(MovementSet.CAST_SKILL);

    public Clip? Find(string name) => player.Find(name);

    public void Replace(string name, Clip? clip, float speed = 1)
    {
        player.Remove(name);
        if (clip == null)
            return;
        player.Store(name, clip);
        player.SetSpeed(name, speed);
    }

    public void CrossFade(MovementClip clip, float seconds, WrapMode wrapMode = WrapMode.Loop) =>
        CrossFade(MovementSet.NameOf(clip), seconds, wrapMode);

    public void CrossFade(string name, float seconds, WrapMode wrapMode = WrapMode.Loop)
    {
        if (player.IsPlaying(name) || (name == Dead && last == Dead))
            return;
        (last, player.WrapMode) = (name, wrapMode);
        player.CrossFade(name, seconds);
    }
}
