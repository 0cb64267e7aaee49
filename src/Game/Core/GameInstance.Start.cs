namespace Vantrel.Game.Core;

// From the first scene to the home screen.
public sealed partial class GameInstance
{
    /// <summary>When all data is registered, and before the home scene is loaded.</summary>
    public event Action? onGameDataLoaded;

    /// <summary>For server programs, which go to a map at once.</summary>
    public bool DoNotLoadHomeScene { get; set; }

    /// <summary>Called by the database when it has registered its roots.</summary>
    public void LoadedGameData()
    {
        DevExtUtils.InvokeInstanceDevExtMethods(this, "LoadedGameData");
        AddItems([(BaseItem)DefaultWeaponItem]);
        AddWeaponTypes([DefaultWeaponType]);
        AddItems(newCharacterSetting?.startItems ?? startItems);
        AddPoolingObjects([levelUpEffect]);
        AddPoolingObjects(defaultDamageHitEffects);
        AddMapWarpPortals(warpPortalDatabase?.maps);
        AddMapNpcs(npcDatabase?.maps);
        AddCashShopItems();
        onGameDataLoaded?.Invoke();
        if (!DoNotLoadHomeScene)
            LoadHomeScene();
        // Now rather than as a pause in play, which only a player at a window would notice.
        if (World.HasGraphics)
            GC.Collect();
    }

    public void LoadHomeScene()
    {
        if (UISceneLoading.Singleton is { } loadingScreen)
            loadingScreen.LoadScene(HomeSceneName);
        else
            World.LoadScene(HomeSceneName);
    }

    protected override void OnCreate()
    {
        if (!World.ClaimSingleton(this))
            return;
        World.KeepAcrossScenes(SceneObject);
        InputManager.useMobileInputOnNonMobile = IsMobile;
        DevExtUtils.InvokeInstanceDevExtMethods(this, "OnCreate");
    }

    protected override void OnBegin() => GameDatabase.LoadData(this);

    [DevExtMethods("OnCreate")]
    internal void LogCreation() => Log.Info(this, "[DevExt] GameInstance - OnCreate");

    [DevExtMethods("LoadedGameData")]
    internal void LogLoadedGameData() => Log.Info(this, "[DevExt] GameInstance - LoadedGameData");

    /// <summary>Also registers the items on sale, or buyers would receive unknown items.</summary>
    private void AddCashShopItems()
    {
        CashShopItems.Clear();
        foreach (var cashShopItem in cashShopDatabase?.cashStopItems ?? [])
        {
            CashShopItems.TryAdd(cashShopItem.DataId, cashShopItem);
            AddItems(cashShopItem.receiveItems);
        }
    }
}
