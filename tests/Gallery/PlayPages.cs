using Vantrel.Game.Control;
using Vantrel.Game.Entities;
using Vantrel.Game.Network;
using Vantrel.Game.Player;

namespace Vantrel.Gallery;

/// <summary>The screens of play, over a game that runs.</summary>
public class PlayPages : Page
{
    private SceneObject hud = null!;

    private static BasePlayerCharacterEntity Player => BasePlayerCharacterController.OwningCharacter!;

    [SetUp]
    public void BeginPlay()
    {
        World.Rendering.MainCamera!.IsEnabled = false;
        Hour = null;
        new GameStarter { StartType = GameStartType.SinglePlayer, CharacterName = "Mirela", ClassName = "Warden" }.Begin("Start");
        while (BasePlayerCharacterController.OwningCharacter == null)
            Pass(0.02);
        hud = BaseUISceneGameplay.Singleton!.SceneObject;
        Pass(0.5);
    }

    [Test]
    public void Hud()
    {
        (Player.CurrentHp, Player.CurrentMp, Player.CurrentFood, Player.StatPoint) = (71, 22, 38, 3);
        Player.Buffs.Add(MakeBuff(BuffType.PotionBuff, "WillowTea", 8));
        Player.Buffs.Add(MakeBuff(BuffType.SkillBuff, "ThickSkin", 0.5f));
        Pass(0.6);
        var screen = hud.Get<UISceneGameplay>()!;
        foreach (var type in Enum.GetValues<CombatAmountType>())
        {
            screen.PrepareCombatText(Player, type, 12);
            Pass(0.12);
        }
        Look("", 0.02);
    }

    [Test]
    public void Sheet()
    {
        (Player.StatPoint, Player.Gold, Player.Exp) = (3, 12450, 60);
        Player.Currencies.Add(CharacterCurrency.Create(BaseGameData.MakeDataId("WaxMark"), 12));
        Pass(0.1);
        Hand.Tap(KeyCode.Y);
        Look();
        Hand.Click(hud.Find("Sheet/Body/Person/Brawn/Add")!);
        Pass(0.1);
        Assert.That((Player.StatPoint, hud.Find("Sheet/Body/Person/Brawn/Amount")!.Get<Text>()!.text), Is.EqualTo((2, "9")));
    }

    [Test]
    public void Death()
    {
        Hand.Tap(KeyCode.Escape);
        Look("Menu");
        Hand.Click(hud.Find("SystemMenu/Box/Ways/On")!);
        Player.CurrentHp = 0;
        Player.ValidateRecovery(Player);
        Look();
        Hand.Click(hud.Find("Death/Box/Buttons/Respawn")!);
        Pass(0.5);
        Assert.That((Player.IsDead(), hud.Find("Death")!.IsActive), Is.EqualTo((false, false)));
    }

    private static CharacterBuff MakeBuff(BuffType type, string name, float rest)
    {
        var buff = CharacterBuff.Create(type, BaseGameData.MakeDataId(name), 1);
        buff.buffRemainsDuration = rest;
        return buff;
    }
}
