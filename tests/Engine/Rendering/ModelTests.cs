namespace Vantrel.Engine.Tests.Rendering;

public class ModelTests
{
    private static string Content
    {
        get
        {
            var folder = new DirectoryInfo(TestContext.CurrentContext.TestDirectory);
            while (!Directory.Exists(Path.Combine(folder!.FullName, "content")))
                folder = folder.Parent;
            return Path.Combine(folder.FullName, "content");
        }
    }

    [Test]
    public void AModelStandsOnTheGroundFacesForwardAndIsNotMirrored()
    {
        using var world = new World { HasGraphics = true };
        using var entry = world.Enter();
        var figure = new ContentFile(Content, "models/people/Hillfolk.glb", "").Whole<Model>().MakeTemplate();
        figure.SetParent(null);
        var body = figure.GetInChildren<SkinnedMeshRenderer>()!;
        Assert.That(body.Bounds.Min.Y, Is.EqualTo(0).Within(0.15));
        Assert.That(body.Bounds.Max.Y, Is.EqualTo(1.75).Within(0.15));
        Transform Bone(string name) => body.bones.Single(bone => bone.SceneObject.Name == name);
        Assert.That(Bone("RightHand").Position.X, Is.GreaterThan(0.2f));
        Assert.That(Bone("LeftToes").Position.Z, Is.GreaterThan(Bone("LeftFoot").Position.Z));

        // The clips are in a separate file and bind to the bones by name.
        var player = figure.Add<ClipPlayer>();
        player.Store("Dead", Clip.Read(new ContentFile(Content, "models/human.glb", "Dead")));
        player.WrapMode = WrapMode.Once;
        player.CrossFade("Dead", 0);
        for (int i = 0; i < 30; i++)
            world.Frame(0.1);
        Assert.That(body.Bounds.Max.Y, Is.LessThan(1), "it lies down");
    }

    [Test]
    public void AnInvalidModelFileThrowsWithItsName()
    {
        string file = Path.Combine(TestContext.CurrentContext.WorkDirectory, "broken.glb");
        File.WriteAllText(file, "glTF but not really");
        var fault = Assert.Throws<InvalidDataException>(
            () => Model.Read(new ContentFile(Path.GetDirectoryName(file)!, "broken.glb", "")));
        Assert.That(fault!.Message, Does.StartWith("broken.glb is no glTF model: "));
    }
}
