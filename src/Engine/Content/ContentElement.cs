using System.Xml;

namespace Vantrel.Engine.Content;

/// <summary>A position in a content file.</summary>
internal readonly record struct ContentPlace(string File, int Line, int Column);

internal readonly record struct ContentAttribute(string Name, string Value, ContentPlace Place);

/// <summary>An element of a content file, as it is written.</summary>
internal sealed class ContentElement
{
    private static readonly XmlReaderSettings Settings = new()
    {
        IgnoreComments = true,
        IgnoreWhitespace = true,
        IgnoreProcessingInstructions = true,
    };

    private ContentElement(XmlReader reader, string file)
    {
        Name = reader.LocalName;
        Place = PlaceOf(reader, file);
        bool isEmpty = reader.IsEmptyElement;
        if (reader.HasAttributes)
        {
            Attributes = new ContentAttribute[reader.AttributeCount];
            for (int i = 0; reader.MoveToNextAttribute(); i++)
                Attributes[i] = new ContentAttribute(reader.Name, reader.Value, PlaceOf(reader, file));
            reader.MoveToElement();
        }
        if (isEmpty)
            return;
        List<ContentElement>? children = null;
        while (reader.Read() && reader.NodeType != XmlNodeType.EndElement)
        {
            if (reader.NodeType == XmlNodeType.Element)
                (children ??= []).Add(new ContentElement(reader, file));
            else
                Text += reader.Value;
        }
        if (children != null)
            Children = children;
    }

    public string Name { get; }

    public ContentPlace Place { get; }

    public ContentAttribute[] Attributes { get; } = [];

    public IReadOnlyList<ContentElement> Children { get; } = [];

    /// <summary>The inner text, for values too long for an attribute.</summary>
    public string Text { get; } = "";

    /// <summary>The file's outermost element. Throws <see cref="XmlException"/>.</summary>
    public static ContentElement Read(TextReader text, string file)
    {
        using var reader = XmlReader.Create(text, Settings);
        reader.MoveToContent();
        var root = new ContentElement(reader, file);
        while (reader.Read())
        {
            // Reads to the end, so that the reader reports anything after the root element.
        }
        return root;
    }

    public string? Attribute(string name)
    {
        foreach (var attribute in Attributes)
        {
            if (attribute.Name == name)
                return attribute.Value;
        }
        return null;
    }

    private static ContentPlace PlaceOf(XmlReader reader, string file)
    {
        var lines = (IXmlLineInfo)reader;
        return new ContentPlace(file, lines.LineNumber, lines.LinePosition);
    }
}
