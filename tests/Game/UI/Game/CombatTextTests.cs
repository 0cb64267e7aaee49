using Vantrel.Game.Tests.Network;

namespace Vantrel.Game.Tests.UI;

public class CombatTextTests
{
    private const string SCREEN = """
        <screen name="Screen">
          <UISceneGameplay combatTextTransform="#Numbers" uiCombatTextNormalDamage="Number" uiCombatTextDamageTaken="Taken"/>
          <object name="Numbers"/>
        </screen>
        <template name="Number">
          <UICombatText lifeTime="0.45" showPositiveSign="true"/><UIFollowWorldObject/><Text/>
        </template>
        <template name="Taken">
          <UICombatText lifeTime="0.45" format="{0} taken"/><UIFollowWorldObject/><Text/>
        </template>
        """;

    [Test]
    public void EachFighterShowsOneNumberAtATime()
    {
        using var hamlet = new Hamlet(more: SCREEN);
        var near = Spawn(20);
        var other = Spawn(3);
        var far = Spawn(20.5f);
        var screen = hamlet.Host.Do(() => World.Current.Instantiate(World.Current.Asset<UISceneGameplay>("Screen")));
        var numbers = screen.SceneObject.Find("Numbers")!;
        hamlet.Host.Do(() =>
        {
            foreach (int amount in (int[])[1250, -3, 0])
                screen.PrepareCombatText(near, CombatAmountType.NormalDamage, amount);
            screen.PrepareCombatText(near, CombatAmountType.None, 9);
            screen.PrepareCombatText(other, CombatAmountType.NormalDamage, 7);
            screen.PrepareCombatText(far, CombatAmountType.NormalDamage, 8);
            screen.PrepareCombatText(Hamlet.OwnOf(hamlet.Host)!, CombatAmountType.NormalDamage, 5);
        });
        hamlet.Game.Run(0.08);
        Assert.That(Read(), Is.Empty);
        hamlet.Game.Run(0.08);
        Assert.That(Read(), Is.EqualTo("+1,250 +7 5 taken"), "all at once, and nothing of the one who is too far away");
        hamlet.Game.Run(0.22);
        Assert.That(Read(), Is.EqualTo("+1,250 +7 5 taken -3 0"));
        hamlet.Host.Do(() => World.Current.DestroyNow(other.SceneObject));
        hamlet.Game.Run(0.24);
        Assert.That(Read(), Is.EqualTo("-3 0"), "the oldest go first");

        string Read() => string.Join(' ', numbers.Children.Select(number => number.Get<Text>()!.text));

        BaseMonsterCharacterEntity Spawn(float distance) =>
            hamlet.Host.Spawn<BaseMonsterCharacterEntity>("Hare", set: hare =>
            hare.Transform.Position = Hamlet.OwnOf(hamlet.Host)!.Transform.Position + new Vector3(distance, 0, 0));
    }
}
