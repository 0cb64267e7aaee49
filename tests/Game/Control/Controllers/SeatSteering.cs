using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Control;

/// <summary>What the tests of controllers do with a player of a session.</summary>
internal static class SeatSteering
{
    public static T Controller<T>(this Seat seat) where T : BasePlayerCharacterController =>
        seat.Do(static () => (T)BasePlayerCharacterController.Singleton!);

    public static void Hold(this Seat seat, params KeyCode[] keys) => seat.World.Input.Next.WentDown.AddRange(keys);

    public static void LetGo(this Seat seat, params KeyCode[] keys) => seat.World.Input.Next.WentUp.AddRange(keys);

    public static void MoveTo(this Seat seat, Vector3 position) => seat.OnServer(character => character.Teleport(position));

    /// <summary>Puts a new weapon into the right hand, loaded with the given ammunition.</summary>
    public static void Wield(this Seat seat, string weapon, short ammo = 0) => seat.OnServer(character =>
    {
        var item = CharacterItem.Create(character.World.Asset<BaseItem>(weapon));
        item.ammo = ammo;
        character.EquipWeapons = new EquipWeapons { rightHand = item };
    });

    /// <summary>The screen position of a world point.</summary>
    public static Vector2 PointOf(this Seat seat, Vector3 position) =>
        seat.Controller<BasePlayerCharacterController>().CacheGameplayCamera!.WorldToScreenPoint(position).AsVector2();
}
