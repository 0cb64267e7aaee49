using System.Xml;

namespace Vantrel.Bench;

/// <summary>Loading all of the game's content, beside an XML reader that only runs through the same files.</summary>
internal sealed class Content : Benchmark
{
    public override void Run()
    {
        string folder = World.FindContentFolder();
        string[] files = Directory.GetFiles(folder, "*.xml", SearchOption.AllDirectories);
        Console.WriteLine($"  {files.Length} files, {files.Sum(file => new FileInfo(file).Length) / 1024:N0} KB");
        Compare("loading all content", () =>
        {
            using var world = new World();
            world.LoadContent(folder);
        }, "reading the same files as XML", () =>
        {
            foreach (string file in files)
            {
                using var reader = XmlReader.Create(file);
                while (reader.Read())
                {
                    // The bare cost of the format.
                }
            }
        });
    }
}
