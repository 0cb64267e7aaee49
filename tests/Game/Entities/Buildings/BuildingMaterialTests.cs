namespace Vantrel.Game.Tests.Entities;

public class BuildingMaterialTests : GameTest
{
    [TestCase("CanBuild", ExpectedResult = "Green 0 1")]
    [TestCase("CanBuild CannotBuild", ExpectedResult = "Red 1 0")]
    [TestCase("CannotBuild Unknow", ExpectedResult = "Red 1 0")]
    [TestCase("CanBuild CannotBuild Default", ExpectedResult = "Wood 1 1")]
    public string EachStateHasItsMaterialAndColour(string states)
    {
        World.ReadContent("""
            <content>
              <Material name="Wood"/><Material name="Green"/><Material name="Red"/>
              <template name="Wall">
                <BuildingMaterial canBuildMaterials="Green" cannotBuildMaterials="Red"/>
                <MeshRenderer materials="Wood"/><SpriteRenderer/>
              </template>
            </content>
            """);
        var wall = World.Instantiate(World.Asset<SceneObject>("Wall"));
        foreach (string state in states.Split(' '))
            wall.Get<BuildingMaterial>()!.CurrentState = Enum.Parse<BuildingMaterial.State>(state);
        var color = wall.Get<SpriteRenderer>()!.color;
        return $"{wall.Get<MeshRenderer>()!.materials.Single().Name} {color.R} {color.G}";
    }
}
