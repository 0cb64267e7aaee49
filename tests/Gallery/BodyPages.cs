using Vantrel.Game.Control;
using Vantrel.Game.Entities;
using Vantrel.Game.Network;
using Vantrel.Game.Player;

namespace Vantrel.Gallery;

/// <summary>Each controller in a running game: characters running and fighting, and the camera in tight places.</summary>
public class BodyPages : Page
{
    private static BasePlayerCharacterEntity Player => BasePlayerCharacterController.OwningCharacter!;

    private static FollowCameraControls View => BasePlayerCharacterController.Singleton!.CacheGameplayCameraControls!;

    [Test]
    public void Marksman()
    {
        Begin("ReedMarksman", "Fowler", "TallowRing");
        LookAtKeys("Aim Fire Sights View Stance HoldKey", "Point");
        Wield("FlashlockCarbine");
        Hold(KeyCode.Mouse0, "fire", 0.5);
        Hold(KeyCode.D, "strafe", 0.5);
        foreach (int pitch in new[] { -35, 40, 6 })
        {
            View.xRotation = pitch;
            Hold(KeyCode.Mouse0, $"pitch{pitch}", 0.45);
        }
        Hand.Tap(KeyCode.C);
        Look("crouch", 0.5);
        Hand.Tap(KeyCode.T);
        Hold(KeyCode.W, "crawl", 0.6);
    }

    [Test]
    public void FirstPerson()
    {
        Begin("ReedMarksman", "Fowler", "TallowRing");
        Hand.Tap(KeyCode.V);
        foreach (string weapon in new[] { "AshBow", "WatchBlade", "FlashlockCarbine", "LongFlashlock" })
        {
            Wield(weapon);
            Look(weapon, 0.4);
            Hold(KeyCode.Mouse0, $"{weapon}-fire", weapon == "FlashlockCarbine" ? 0.12 : 0.3);
            Pass(0.7);
        }
        Hand.Tap(KeyCode.Mouse1);
        Look("scope", 0.5);
    }

    [Test]
    public void Duellist() => RunAndFight("HillDuellist", "Face Fire Jump", "Point");

    [Test]
    public void Dancer() => RunAndFight("ReedDancer", "Face Fire", "Point Jump");

    [Test]
    public void TightPlaces()
    {
        Begin("HillWayfarer", "Warden", "Candlewharf");
        var osk = World.FindAll<NpcEntity>().First(static person => person.SceneObject.Name.StartsWith("Osk")).Transform;
        for (int yaw = 0; yaw < 360; yaw += 90)
            LookFrom($"smithy{yaw}", osk.Position + osk.Forward * 1.3f, yaw);
        var arch = World.FindAll<WarpPortalEntity>().First(static portal => portal.warpToMapInfo?.Id == "Reedmoor");
        View.xRotation = 8;
        LookFrom("arch", arch.Transform.Position + Vector3.UnitZ * 3, 0);
        Assert.That(arch.SceneObject.Opacity, Is.LessThan(0.5f));
        LookFrom("wall", new Vector3(0, 0, -8), 0);
        var wall =
            new SceneObject("Wall") { Transform = { Position = Player.Transform.Position + new Vector3(0, 3, -0.86f) } };
        wall.Add<BoxCollider>().size = new Vector3(8, 6, 1);
        Look("wall", 0.8);
        Assert.That(Player.SceneObject.Opacity, Is.EqualTo(1), "seen with its back to a wall");
    }

    private void Begin(string body, string className, string map)
    {
        World.Rendering.MainCamera!.IsEnabled = false;
        Hour = 11;
        new GameStarter { StartType = GameStartType.SinglePlayer, BodyName = body, ClassName = className, MapName = map }
            .Begin("Start");
        while (BasePlayerCharacterController.OwningCharacter == null)
            Pass(0.02);
        Pass(0.8);
    }

    private void RunAndFight(string body, string shownKeys, string hiddenKeys)
    {
        Begin(body, "Warden", "Reedmoor");
        LookAtKeys(shownKeys, hiddenKeys);
        Hand.MoveTo(World.ScreenSize * new Vector2(0.3f, 0.4f));
        Hold(KeyCode.W, "north", 0.7);
        Hold(KeyCode.D, "east", 0.4);
        Look("stand", 0.3);
        Hold(KeyCode.Mouse0, "attack", 0.3);
        Pass(0.6);
        Player.Teleport(World.FindAll<VehicleEntity>()[0].Transform.Position + Vector3.UnitX * 2);
        Pass(0.2);
        Hand.Tap(KeyCode.E);
        Look("ride", 0.5);
        Hand.Tap(KeyCode.X);
        Hold(KeyCode.S, "south", 0.6);
    }

    /// <summary>Both arguments are names of lines in the key list.</summary>
    private void LookAtKeys(string shown, string hidden)
    {
        var menu = BaseUISceneGameplay.Singleton!.SceneObject.Find("SystemMenu")!;
        Look("hints", 0.02);
        Hand.Tap(KeyCode.Escape);
        // Aiming bodies get their cursor back first.
        Pass(0.1);
        Hand.Click(menu.Find("Box/Ways/Keys")!);
        Look("keys", 0.1);
        var lines = menu.Find("Keys/Body")!.Children.Where(static line => line.IsActive).Select(static line => line.Name);
        Assert.That(lines, Is.SupersetOf(shown.Split(' ')).And.None.AnyOf(hidden.Split(' ')));
        Hand.Tap(KeyCode.Escape);
        Hand.Tap(KeyCode.Escape);
    }

    private void Wield(string weapon)
    {
        var item = CharacterItem.Create(World.Asset<BaseItem>(weapon));
        item.ammo = 12;
        Player.EquipWeapons = new EquipWeapons { rightHand = item };
        Pass(0.1);
    }

    /// <summary>The picture is taken just before the key is released.</summary>
    private void Hold(KeyCode key, string picture, double seconds)
    {
        World.Input.Next.WentDown.Add(key);
        Look(picture, seconds);
        Hand.Release(key);
    }

    private void LookFrom(string picture, Vector3 place, float yaw)
    {
        Player.Teleport(place);
        View.yRotation = yaw;
        Look(picture, 0.9);
    }
}
