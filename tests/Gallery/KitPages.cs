/*
 * Shows the user interface widgets with made-up data, apart from any game. ReadKit adds the
 * templates of kit.xml to the world after the base class has created it, and the tests open them
 * by name. Kit fills lists through Fill and then uses Hand to bring widgets into their hovered,
 * typed, pressed and open states, with a picture of each.
 */
namespace Vantrel.Gallery;

/// <summary>The widgets' own look in every state.</summary>
public class KitPages : Page
{
    [SetUp]
    public void ReadKit() =>
        World.ReadContent(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "kit.xml")), "kit.xml");

    /// <summary>A distant name plate is drawn behind a near one.</summary>
    [Test]
    public void Plates()
    {
        // The camera looks straight along Z, so an owner's Z is the depth: 5, 8, 4 and 16. They
        // are not created in order of depth, so drawing the plates in order of creation would show
        // as a wrong overlap.
        World.Rendering.MainCamera!.Transform.EulerAngles = Vector3.Zero;
        (string, Vector3)[] owners =
        [
            ("Mirela", new(-1, -1.5f, 5)), ("Йован", new(0.4f, -1.5f, 8)),
            ("Anselm", new(0.5f, -1.6f, 4)), ("Ελένη", new(4, -1.5f, 16)),
        ];
        foreach (var (name, place) in owners)
        {
            // A real model under each plate; it is detached to stand freely and turned by 180
            // degrees to face the camera.
            var person = new ContentFile(GameContent.Folder, "models/people/Marda.glb", "").Whole<Model>().MakeTemplate();
            person.SetParent(null);
            person.Transform.Position = place;
            person.Transform.EulerAngles = new Vector3(0, 180, 0);
            var plate = World.Instantiate(World.Asset<SceneObject>("KitPlate"), person);
            plate.Transform.LocalPosition = new Vector3(0, 2, 0);
            plate.Find("Name")!.Get<Text>()!.text = name;
        }
        Look();
    }

    [Test]
    public void View()
    {
        Show("KitView");
        Look();
    }

    [Test]
    public void Kit()
    {
        var kit = Show("Kit");
        string[] icons = ["WatchBlade", "HoneyDraught", "AshBow", "OatBannock", "WatchCap", "Tallow", "AmberRing"];
        Fill(kit.Find("Bag/Body/Slots/View/Slots")!, "KitSlot", 40, (slot, i) =>
        {
            // Slots 0 to 10 are full and the other 29 empty. Seven icons repeat, so slot 7 shows
            // the first again. Amounts appear on slots 1, 4, 7 and 10, as 7, 28, 49 and 70.
            bool isFull = i < 11;
            slot.Find("Icon")!.Get<Image>()!.sprite = isFull ? Picture($"icons/{icons[i % icons.Length]}.png") : null;
            slot.Find("Icon")!.SetActive(isFull);
            slot.Find("Amount")!.Get<Text>()!.text = isFull && i % 3 == 1 ? $"{i * 7}" : "";
            slot.Find("Selected")!.SetActive(i == 2);
        });
        // The last name is far longer than the others, to show how a row deals with overlong text.
        string[] people =
        [
            "Marda Tallowhand", "Widow Quill", "Nell Oakum", "Osk Brasswick", "Iva Threadle", "Tobin Sealwax",
            "Brother Rushlight", "Corm Reedpole the Ferryman of the Long Water",
        ];
        Fill(kit.Find("People/Body/List/View/Rows")!, "KitRow", people.Length, (row, i) =>
        {
            row.Find("Name")!.Get<Text>()!.text = people[i];
            row.Find("Note")!.Get<Text>()!.text = i % 2 == 0 ? "at the quay" : "away";
            row.Find("Selected")!.SetActive(i == 1);
        });
        Pass(0.02);
        // Row 1 is marked as selected and row 3 is hovered, so both states appear in one picture.
        Hand.MoveTo(kit.Find("People/Body/List/View/Rows")!.Children[3]);
        Look();

        Hand.Click(kit.Find("Form/Search")!);
        Hand.Type("Tobin Sealwax");
        // Selects the typed text, so that the picture shows the selection as well.
        Hand.Tap(KeyCode.LeftControl, KeyCode.A);
        Look("Typed");
        Hand.Click(kit.Find("Form/Class")!);
        // The button is held down while the picture is taken; Release must follow before the next
        // click.
        Hand.Press(kit.Find("People/Body/Buttons/Talk")!);
        Look("Pressed");
        Hand.Release();
        Hand.Click(kit.Find("Form/Class")!);
        Look("Open");
    }

    /// <summary>
    /// Adds copies below the holder and passes each with its index. Index and place among the
    /// children agree only if the holder was empty before.
    /// </summary>
    private void Fill(SceneObject holder, string template, int count, Action<SceneObject, int> fill)
    {
        for (int i = 0; i < count; i++)
            fill(World.Instantiate(World.Asset<SceneObject>(template), holder), i);
    }
}
