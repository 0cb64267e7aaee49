namespace Vantrel.Gallery;

/// <summary>The widgets' own look in every state.</summary>
public class KitPages : Page
{
    [Test]
    public void Kit()
    {
        World.ReadContent(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "kit.xml")), "kit.xml");
        var kit = Show("Kit");
        string[] icons = ["flame", "coin", "star", "lock", "knob"];
        Fill(kit.Find("Bag/Body/Slots/View/Slots")!, "KitSlot", 40, (slot, i) =>
        {
            bool isFull = i < 11;
            slot.Find("Icon")!.Get<Image>()!.sprite = isFull ? Picture($"ui/{icons[i % icons.Length]}.png") : null;
            slot.Find("Icon")!.SetActive(isFull);
            slot.Find("Amount")!.Get<Text>()!.text = isFull && i % 3 == 1 ? $"{i * 7}" : "";
            slot.Find("Selected")!.SetActive(i == 2);
        });
        string[] people = ["Marda Tallowhand", "Widow Quill", "Nell Oakum", "Osk Brasswick", "Iva Threadle", "Tobin Sealwax", "Brother Rushlight", "Corm Reedpole the Ferryman of the Long Water"];
        Fill(kit.Find("People/Body/List/View/Rows")!, "KitRow", people.Length, (row, i) =>
        {
            row.Find("Name")!.Get<Text>()!.text = people[i];
            row.Find("Note")!.Get<Text>()!.text = i % 2 == 0 ? "at the quay" : "away";
            row.Find("Selected")!.SetActive(i == 1);
        });
        Pass(0.02);
        PointAt(kit.Find("People/Body/List/View/Rows")!.Children[3]);
        Look();

        Click(kit.Find("Form/Search")!);
        Type("Tobin Sealwax");
        World.Input.Next.WentDown.AddRange([KeyCode.LeftControl, KeyCode.A]);
        Pass(0.02);
        World.Input.Next.WentUp.AddRange([KeyCode.LeftControl, KeyCode.A]);
        Click(kit.Find("Form/Class")!);
        Press(kit.Find("People/Body/Buttons/Talk")!);
        Look("Pressed");
        Release();
        Click(kit.Find("Form/Class")!);
        Look("Open");
    }

    private void Fill(SceneObject holder, string template, int count, Action<SceneObject, int> fill)
    {
        for (int i = 0; i < count; i++)
            fill(World.Instantiate(World.Asset<SceneObject>(template), holder), i);
    }
}
