using Vantrel.Game.Tests.Network;

namespace Vantrel.Game.Tests.UI;

public class StorageTests
{
    private const string SCREEN = """
        <screen name="Screen">
          <UISceneGameplay uiPlayerStorageItems="#Storage"/><object name="Storage" active="false"><UIStorageItems/></object>
        </screen>
        <template name="Box"><StorageEntity canUseByEveryone="true"/><SphereCollider radius="0.2"/></template>
        """;

    [Test]
    public void ASecondStorageStaysOpenUntilThePanelIsClosedOrTheBoxIsGone([Values] bool isBoxGone)
    {
        using var hamlet = new Hamlet(
            more: SCREEN, prepare: static peer => GameInstance.AddBuildingEntities(peer.World.Assets<BuildingEntity>()));
        var (host, ann) = (hamlet.Host, hamlet.Find("Ann"));
        var panel = host.Do(() =>
        {
            var screen = World.Current.Instantiate(World.Current.Asset<UISceneGameplay>("Screen"));
            screen.OnControllerSetup(ann);
            return screen.uiPlayerStorageItems!;
        });
        foreach (string id in (string[])["chest", "barrel"])
        {
            var box = host.Do(() => host.Manager.CreateBuildingEntity(new BuildingSaveData
            {
                Id = id,
                EntityId = host.World.Asset<StorageEntity>("Box").Identity.TemplateId,
                CurrentHp = 1,
                Position = ann.Transform.Position,
            }, initialize: false))!;
            host.Do(() => ann.OpenStorage(StorageType.Building, box));
            hamlet.Game.Run(0.5);
            Assert.That(
                (panel.IsVisible(), ann.CurrentStorageId), Is.EqualTo((true, new StorageId(StorageType.Building, id))));
        }
        if (isBoxGone)
            host.Do(() => host.Manager.DestroyBuildingEntity("barrel"));
        else
            host.Do(panel.Hide);
        hamlet.Game.Run(0.5);
        Assert.That((panel.IsVisible(), ann.CurrentStorageId), Is.EqualTo((false, StorageId.Empty)));
    }
}
