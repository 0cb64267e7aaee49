namespace Vantrel.Engine.Tests.Content;

public class LoaderTests
{
    private World world = null!;

    [SetUp]
    public void MakeWorld() => world = new World();

    [TearDown]
    public void EndWorld() => world.Dispose();

    [Test]
    public void EveryKindOfFieldIsRead()
    {
        world.ReadContent("""
            <content>
              <layer name="Building" index="10"/>
              <tag name="Obstacle"/>
              <scene name="Moor"/>
              <Lantern name="Oil" amount="-3" share="0.25" isLit="true" label="Oil lamp" parts="Wick Glass" place="1 2 3"
                       turn="0 90 0" tint="#FF000080" area="1 2 3 4" layer="Building" layers="Building Water" tag="Obstacle"
                       home="Moor" next="Wax" weights="1 2.5">
                <fuel litres="2"><reserve litres="1"/></fuel>
                <spares><item litres="5"/><item litres="6"/></spares>
                <mixed><Fuel litres="7"/><ScentedFuel litres="8" scent="Clove"/></mixed>
                <lines><item>One line</item><item>and another</item></lines>
              </Lantern>
              <Lantern name="Wax" next="Oil"/>
            </content>
            """);
        var oil = world.Asset<Lantern>("Oil");
        Assert.Multiple(() =>
        {
            Assert.That((oil.amount, oil.share, oil.isLit, oil.label), Is.EqualTo(((short)-3, 0.25f, true, "Oil lamp")));
            Assert.That(oil.parts, Is.EqualTo(LanternParts.Wick | LanternParts.Glass));
            Assert.That(oil.place, Is.EqualTo(new Vector3(1, 2, 3)));
            Assert.That(Vector3.Transform(Vector3.UnitZ, oil.turn).X, Is.EqualTo(1).Within(1e-5));
            Assert.That(oil.tint, Is.EqualTo(new Color(1, 0, 0, 128 / 255f)));
            Assert.That(oil.area, Is.EqualTo(new Rect(1, 2, 3, 4)));
            Assert.That((oil.layer.LayerIndex, oil.layers.Bits), Is.EqualTo((10, 1 << 10 | 1 << 4)));
            Assert.That((oil.tag.Tag, oil.home.SceneName), Is.EqualTo(("Obstacle", "Moor")));
            Assert.That((oil.next, oil.next!.next), Is.EqualTo((world.Asset<Lantern>("Wax"), oil)));
            Assert.That(oil.weights, Is.EqualTo(new[] { 1, 2.5f }));
            Assert.That((oil.fuel.litres, oil.fuel.reserve!.litres), Is.EqualTo((2, 1)));
            Assert.That(oil.spares.Select(fuel => fuel.litres), Is.EqualTo(new[] { 5, 6 }));
            Assert.That(oil.mixed.OfType<ScentedFuel>().Single().scent, Is.EqualTo("Clove"));
            Assert.That(oil.lines, Is.EqualTo(new[] { "One line", "and another" }));
        });
    }

    [Test]
    public void AUsedTemplateIsACopyThatCanBeOverriddenPieceByPiece()
    {
        world.ReadContent("""
            <content>
              <use template="Lamp" name="Beacon" position="0 5 0">
                <Lamp reach="9"><glass tint="Red"/></Lamp>
                <at path="Wick"><Lamp shines="#Mirror"/></at>
                <object name="Mirror"/>
              </use>
              <template name="Lamp">
                <Lamp reach="3" shines="#Wick"><glass tint="Blue" thickness="2"/></Lamp>
                <Lamp reach="4"/>
                <object name="Wick"><Lamp oil="Oil" shines="#"/></object>
              </template>
              <Lantern name="Oil"/>
            </content>
            """);
        var beacon = world.Asset<SceneObject>("Beacon");
        var wick = beacon.Find("Wick")!.Get<Lamp>()!;
        Assert.Multiple(() =>
        {
            Assert.That(beacon.GetAll<Lamp>().Select(lamp => lamp.reach), Is.EqualTo(new[] { 9, 4 }));
            Assert.That(beacon.Get<Lamp>()!.shines, Is.SameAs(beacon.Find("Wick")), "a reference follows into the copy");
            Assert.That((wick.oil?.Name, wick.shines?.Name), Is.EqualTo(("Oil", "Mirror")));
            Assert.That(world.Asset<SceneObject>("Lamp").Find("Wick")!.Get<Lamp>()!.shines!.Name, Is.EqualTo("Lamp"));
            Assert.That((beacon.Get<Lamp>()!.glass!.tint, beacon.Get<Lamp>()!.glass!.thickness), Is.EqualTo(("Red", 2)));
            Assert.That(world.Asset<Lamp>("Lamp").glass!.tint, Is.EqualTo("Blue"), "what is shared stays as it is");
            Assert.That(world.Assets<Lamp>().Select(lamp => lamp.SceneObject.Name), Is.EqualTo(new[] { "Beacon", "Lamp" }));
        });
    }

    [Test]
    public void EventsCallMethodsPropertiesAndSwitches()
    {
        world.ReadContent("""
            <content>
              <template name="Lamp">
                <Lamp/>
                <object name="Wick"><Lamp/></object>
                <on event="onLit" target="#Wick" call="SetActive" arg="false"/>
                <on event="onLit" target="#" call="Refill" arg="7"/>
                <on event="onDimmed" target="#" call="Level"/>
              </template>
            </content>
            """);
        using var entry = world.Enter();
        var first = world.Instantiate(world.Asset<Lamp>("Lamp"));
        var second = world.Instantiate(first);
        second.onLit.Invoke();
        second.onDimmed.Invoke(0.5f);
        Assert.Multiple(() =>
        {
            Assert.That((second.reach, second.Level, second.SceneObject.Children[0].IsActive), Is.EqualTo((7, 0.5f, false)));
            Assert.That((first.reach, first.Level, first.SceneObject.Children[0].IsActive), Is.EqualTo((0, 0f, true)));
        });
    }

    [Test]
    public void InnerAssetsAreNamedByTheirOwnerAndFoundByTheirOwnNames()
    {
        world.ReadContent("""
            <content>
              <LanternRow name="Quay">
                <lanterns><Lantern name="First" next="Last"/><Lantern name="Last" next="First"/></lanterns>
              </LanternRow>
              <LanternRow name="Mole"><lanterns><Lantern name="First"/></lanterns></LanternRow>
            </content>
            """);
        var lanterns = world.Asset<LanternRow>("Quay").lanterns;
        Assert.That(lanterns.Select(lantern => lantern.next!.Name), Is.EqualTo(new[] { "Quay 1", "Quay 0" }));
    }

    [TestCase("<Lantern name='Oil' lable='x'/>", "(1,30): Lantern \"Oil\": no field \"lable\" (label?)")]
    [TestCase("<Lantrn name='Oil'/>", "(1,11): no kind of data \"Lantrn\" (Lantern?)")]
    [TestCase("<Lantern/>", "(1,11): Lantern: it has no name")]
    [TestCase("<Lantern name='Oil' amount='40000'/>", "Lantern \"Oil\": amount: \"40000\" lies outside -32768 to 32767")]
    [TestCase("<Lantern name='Oil' share='NaN'/>", "share: \"NaN\" is no number")]
    [TestCase("<Lantern name='Oil' isLit='yes'/>", "isLit: \"yes\" is neither true nor false")]
    [TestCase("<Lantern name='Oil' parts='Wik'/>", "parts: \"Wik\" isn't one of Wick, Glass")]
    [TestCase("<Lantern name='Oil' place='1 2'/>", "place: \"1 2\" hasn't the numbers of a Vector3")]
    [TestCase("<Lantern name='Oil' next='Wax'/><Lantern name='Waxy'/>", "next: no Lantern \"Wax\" (Waxy?)")]
    [TestCase("<Lantern name='Oil' next='Wax'/><Lantern name='Rig|Wax'/>", "next: no Lantern \"Wax\" (Rig|Wax?)")]
    [TestCase("<Lantern name='Oil' layer='Wter'/>", "layer: no layer \"Wter\" (Water?)")]
    [TestCase("<Lantern name='Oil'/><Lantern name='Oil'/>", "Lantern \"Oil\": there is a Lantern of this name already")]
    [TestCase("<Lantern name='Oil' label='a'><label>b</label></Lantern>", "Lantern \"Oil\": \"label\" is set twice")]
    [TestCase("<Lantern name='Oil' fuel='3'/>", "fuel: it is written as an element <fuel …/>")]
    [TestCase("<Lantern name='Oil'></Lantrn>", "(1,32): The 'Lantern' start tag")]
    [TestCase("<template name='A'><Lamp shines='#Wik'/><object name='Wick'/></template>",
        "Lamp \"A\": shines: no object \"#Wik\" (Wick?)")]
    [TestCase("<template name='A'><Lamp clip='no.wav'/></template>", "clip: \"no.wav\": there is no content folder")]
    [TestCase("<template name='A'><object name='B'><Lmp/></object></template>", "\"A/B\": no component \"Lmp\" (Lamp?)")]
    [TestCase("<template name='A'><use template='B'/></template><use name='B' template='A'/>", "it would contain itself")]
    [TestCase("<template name='A'><Lamp/><on event='onLight' target='#' call='Refill'/></template>",
        "\"A\": no event \"onLight\" (onLit?)")]
    [TestCase("<template name='A'><Lamp/><on event='onLit' target='#' call='Refil'/></template>",
        "no method \"Refil\" (Refill?)")]
    [TestCase("<template name='A'><Lamp/><on event='onLit' target='#' call='Refill'/></template>",
        "\"Refill\" doesn't take what the event gives")]
    [TestCase("<template name='A'/><screen name='A'/>", "screen \"A\": there is a template of this name already")]
    public void AnErrorIsReportedWithItsPositionAndASuggestion(string text, string expected)
    {
        var fault = Assert.Throws<ContentException>(() => world.ReadContent($"<content>{text}</content>", "lamps.xml"));
        Assert.That(fault!.Message, Does.StartWith("lamps.xml(1,").And.Contains(expected));
    }

    [TestCase("clip='bel.wav'", "\"bel.wav\": no such file (bell.wav?)")]
    [TestCase("clip='bell.wav'", "\"bell.wav\": it is neither a WAV nor an Ogg Vorbis sound")]
    [TestCase("picture='dot.png'", "\"dot.png\": it is no picture")]
    [TestCase("motion='hare.glb:Run'", "\"hare.glb:Run\": hare.glb is no glTF model")]
    [TestCase("shines='hare.glb'", "\"hare.glb\": hare.glb is no glTF model")]
    public void ABrokenFileIsAnErrorWhereItIsNamed(string field, string expected)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            foreach (string name in new[] { "bell.wav", "dot.png", "hare.glb" })
                File.WriteAllText(Path.Combine(folder, name), "nothing of the kind");
            File.WriteAllText(
                Path.Combine(folder, "a.xml"), $"<content>\n<template name='A'><Lamp {field}/></template></content>");
            var fault = Assert.Throws<ContentException>(() => world.LoadContent(folder));
            Assert.That(fault!.Message, Does.Contain("a.xml(2,26): Lamp \"A\": ").And.Contains(expected));
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    [Test]
    public void AllErrorsOfAllFilesAreReportedTogether()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            Directory.CreateDirectory(Path.Combine(folder, "b"));
            File.WriteAllText(Path.Combine(folder, "b", "x.xml"), "<content><Lantern name='B' x='1' y='2'/></content>");
            File.WriteAllText(
                Path.Combine(folder, "a.xml"), "<content>\n  <Lantern name='A' label='&amp;' next='C'/></content>");
            var fault = Assert.Throws<ContentException>(() => world.LoadContent(folder));
            string name = Path.GetFileName(folder);
            Assert.That(fault!.Errors.Select(error => (error.File, error.Line)),
                Is.EqualTo(new[] { ($"{name}/a.xml", 2), ($"{name}/b/x.xml", 1), ($"{name}/b/x.xml", 1) }));
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }
}

[Flags]
public enum LanternParts
{
    Wick = 1,
    Glass = 2,
}

public class Fuel
{
    public int litres;
    public Fuel? reserve;
}

public sealed class ScentedFuel : Fuel
{
    public string scent = "";
}

public sealed class Lantern : DataAsset
{
    public short amount;
    public float share;
    public bool isLit;
    public string label = "";
    public LanternParts parts;
    public Vector3 place;
    public Quaternion turn;
    public Color tint;
    public Rect area;
    public LayerReference layer;
    public LayerMask layers;
    public TagReference tag;
    public SceneReference home;
    public Lantern? next;
    public float[] weights = [];
    public Fuel fuel = new();
    public List<Fuel> spares = [];
    public List<Fuel> mixed = [];
    public List<string> lines = [];
}

public sealed class LanternRow : DataAsset
{
    public List<Lantern> lanterns = [];
}

public sealed class Glass : IShared
{
    public string tint = "";
    public int thickness;
}

public sealed class Lamp : Component
{
    public int reach;
    public SceneObject? shines;
    public Lantern? oil;
    public SoundClip? clip;
    public Sprite? picture;
    public Clip? motion;
    public Glass? glass;
    public ContentEvent onLit = new();
    public ContentEvent<float> onDimmed = new();

    public float Level { get; set; }

    public void Refill(int reach) => this.reach = reach;
}
