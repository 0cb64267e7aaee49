namespace Vantrel.Game.UI;

/// <summary>Refills a panel when the watched parts of the local player change, at most once a frame.</summary>
internal sealed class PlayerWatch(UIBase panel, PlayerParts parts, Action refill)
{
    private BasePlayerCharacterEntity? player;

    /// <summary>
    /// Call when the panel is activated. Subscribes to nothing while the panel is inactive or there is no player.
    /// </summary>
    /// <param name="isWanted">False for a panel that currently shows another character.</param>
    public void Begin(bool isWanted = true)
    {
        End();
        if (!isWanted || !panel.SceneObject.ActiveInHierarchy
            || BasePlayerCharacterController.OwningCharacter is not { } player)
            return;
        this.player = player;
        if (Has(PlayerParts.Class))
            player.onDataIdChange += OnChange;
        if (Has(PlayerParts.Level))
            player.onLevelChange += OnChange;
        if (Has(PlayerParts.Weapons))
        {
            player.onEquipWeaponSetChange += OnChange;
            player.onSelectableWeaponSetsOperation += OnChange;
        }
        if (Has(PlayerParts.Attributes))
            player.onAttributesOperation += OnChange;
        if (Has(PlayerParts.Skills))
            player.onSkillsOperation += OnChange;
        if (Has(PlayerParts.Buffs))
            player.onBuffsOperation += OnChange;
        if (Has(PlayerParts.EquipItems))
            player.onEquipItemsOperation += OnChange;
        if (Has(PlayerParts.NonEquipItems))
            player.onNonEquipItemsOperation += OnChange;
        if (Has(PlayerParts.Summons))
            player.onSummonsOperation += OnChange;
        if (Has(PlayerParts.Hotkeys))
            player.onHotkeysOperation += OnChange;
        if (Has(PlayerParts.Quests))
            player.onQuestsOperation += OnChange;
        if (Has(PlayerParts.Currencies))
            player.onCurrenciesOperation += OnChange;
    }

    public void End()
    {
        if (player == null)
            return;
        player.onDataIdChange -= OnChange;
        player.onLevelChange -= OnChange;
        player.onEquipWeaponSetChange -= OnChange;
        player.onSelectableWeaponSetsOperation -= OnChange;
        player.onAttributesOperation -= OnChange;
        player.onSkillsOperation -= OnChange;
        player.onBuffsOperation -= OnChange;
        player.onEquipItemsOperation -= OnChange;
        player.onNonEquipItemsOperation -= OnChange;
        player.onSummonsOperation -= OnChange;
        player.onHotkeysOperation -= OnChange;
        player.onQuestsOperation -= OnChange;
        player.onCurrenciesOperation -= OnChange;
        player = null;
    }

    private bool Has(PlayerParts part) => (parts & part) != 0;

    private void OnChange<T>(T value) => panel.World.Ui.BeforeLayout(panel, refill);

    private void OnChange(SyncListOperation operation, int index) => panel.World.Ui.BeforeLayout(panel, refill);
}

/// <summary>What a panel shows of the local player.</summary>
[Flags]
internal enum PlayerParts
{
    Class = 1,

    /// <summary>The weapon sets, and which one is active.</summary>
    Weapons = 2,
    Attributes = 4,
    Skills = 8,
    Buffs = 16,
    EquipItems = 32,
    NonEquipItems = 64,
    Summons = 128,
    Hotkeys = 256,
    Quests = 512,
    Currencies = 1024,
    Level = 2048,
}
