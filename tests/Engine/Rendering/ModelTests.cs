using System.Runtime.InteropServices;
using System.Text.Json;
using System.Text.Json.Serialization;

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
    public void MeshesMayHaveNoNamesOrTheSame()
    {
        using var world = new World { HasGraphics = true };
        using var entry = world.Enter();
        var model = Read("odd.gltf", MakeFile((null, 3), (null, 6), ("Cube", 9), ("Cube", 12)));
        var drawn = model.MakeTemplate().GetAllInChildren<MeshRenderer>();
        Assert.That(drawn.Select(static one => one.mesh!.Positions.Length), Is.EqualTo((int[])[3, 6, 9, 12]));
        Assert.That(model.FindMesh("Mesh1")!.Positions, Has.Length.EqualTo(6));
    }

    [Test]
    public void ACollisionMeshStaysWhereItsOwnNodeIs()
    {
        using var world = new World { HasGraphics = true };
        using var entry = world.Enter();
        var model = Read("mill.gltf", MakeFile(("Mill", 3), ("MillCollision", 3)));
        var mill = model.MakeTemplate().GetInChildren<MeshCollider>()!;
        Assert.That(mill.Transform.ToWorld(mill.mesh!.Positions[0]), Is.EqualTo(new Vector3(-1, 0, 0)));
    }

    /// <summary>Exporters turn what was modelled with z up, and scale what was modelled in centimetres.</summary>
    [TestCase("", 2, 0)]
    [TestCase("""
        ,"rotation":[-0.7071068,0,0,0.7071068]
        """, 0, 2)]
    [TestCase("""
        ,"scale":[0.01,0.01,0.01]
        """, 0.02f, 0)]
    [TestCase("""
        ,"translation":[0,1,0]
        """, 2, 2)]
    public void AModelKeepsItsOwnTurnSizeAndPlaceWhereverItIsPut(string ownPlace, float x, float y)
    {
        using var world = new World { HasGraphics = true };
        using var entry = world.Enter();
        var cone = Read("cone.gltf", $$$"""
            {"asset":{"version":"2.0"},"scenes":[{"nodes":[0]}],"nodes":[{"name":"Cone"{{{ownPlace}}},"mesh":0}],
            "meshes":[{"primitives":[{"attributes":{"POSITION":0}}]}],
            "accessors":[{"componentType":5126,"type":"VEC3","count":3}]}
            """).MakeTemplate().Transform;
        (cone.LocalPosition, cone.LocalRotation, cone.LocalScale) = (default, MathEx.Euler(0, 90, 0), new Vector3(2));
        var tip = cone.SceneObject.GetInChildren<MeshRenderer>()!.Transform.ToWorld(Vector3.UnitZ);
        Assert.That(Vector3.Distance(tip, new Vector3(x, y, 0)), Is.LessThan(1e-4));
    }

    [Test]
    public void APointHangsOnNoBoneWithoutWeightEvenIfThatIsItsFirst()
    {
        byte[] data = [0, 1, 2, 3, .. MemoryMarshal.AsBytes<float>([0, 0.5f, 0.5f, 0])];
        var mesh = Read("skin.gltf", $$$"""
            {"asset":{"version":"2.0"},"scenes":[{"nodes":[0]}],"nodes":[{"mesh":0}],
            "meshes":[{"primitives":[{"attributes":{"POSITION":0,"JOINTS_0":1,"WEIGHTS_0":2}}]}],
            "buffers":[{"byteLength":20,"uri":"data:application/octet-stream;base64,{{{Convert.ToBase64String(data)}}}"}],
            "bufferViews":[{"buffer":0,"byteLength":4},{"buffer":0,"byteOffset":4,"byteLength":16}],
            "accessors":[{"componentType":5126,"type":"VEC3","count":1},
            {"bufferView":0,"componentType":5121,"type":"VEC4","count":1},
            {"bufferView":1,"componentType":5126,"type":"VEC4","count":1}]}
            """).Meshes[0];
        Assert.That(mesh.Joints.Zip(mesh.Weights), Is.EquivalentTo(((byte, byte)[])[(0, 0), (1, 127), (2, 128), (3, 0)]));
    }

    [Test]
    public void AnInvalidModelFileThrowsWithTheReason()
    {
        Assert.That(() => Read("broken.glb", "glTF but not really"),
            Throws.TypeOf<InvalidDataException>().With.Message.StartsWith("broken.glb is no glTF model: "));
        Assert.That(() => Read("large.gltf", MakeFile(("Hill", 65_538))),
            Throws.TypeOf<InvalidDataException>().With.Message.StartsWith("Hill has 65538 points; 65535 is the most"));
    }

    private static Model Read(string name, string text)
    {
        string folder = TestContext.CurrentContext.WorkDirectory;
        File.WriteAllText(Path.Combine(folder, name), text);
        return Model.Read(new ContentFile(folder, name, ""));
    }

    /// <summary>Each mesh has a node of its own, a metre beside the last; its points are all in one place.</summary>
    private static string MakeFile(params (string? Name, int Points)[] meshes) => JsonSerializer.Serialize(
        new
        {
            asset = new { version = "2.0" },
            scenes = new[] { new { nodes = meshes.Select(static (_, i) => i) } },
            nodes = meshes.Select(static (_, i) => new { mesh = i, translation = new[] { i, 0, 0 } }),
            meshes = meshes.Select(static (mesh, i) =>
                new { name = mesh.Name, primitives = new[] { new { attributes = new { POSITION = i } } } }),
            accessors = meshes.Select(static mesh => new { componentType = 5126, type = "VEC3", count = mesh.Points }),
        },
        new JsonSerializerOptions { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull });
}
