namespace Velmora.Engine;

/// <summary>One element of an asset file, as plain data that any thread may read.</summary>
public sealed class AssetNode
{
    internal AssetNode(string file, string name, int line)
    {
        this.file = file;
        this.name = name;
        this.line = line;
    }

    /// <summary>The file it stands in, as messages name it.</summary>
    public string file { get; }

    /// <summary>The name of the element.</summary>
    public string name { get; }

    /// <summary>The line on which it begins.</summary>
    public int line { get; }

    /// <summary>Its attributes in their order.</summary>
    public List<KeyValuePair<string, string>> attributes { get; } = [];

    /// <summary>The elements in it.</summary>
    public List<AssetNode> children { get; } = [];

    /// <summary>The text in it, without the blanks around it.</summary>
    public string text { get; internal set; } = "";

    /// <summary>A copy of this element, with another value for one of its attributes.</summary>
    internal AssetNode with(string attribute, string value)
    {
        var copy = new AssetNode(file, name, line) { text = text };
        copy.attributes.AddRange(attributes.Select(pair => pair.Key == attribute ? new(attribute, value) : pair));
        copy.children.AddRange(children);
        return copy;
    }

    /// <summary>The value of an attribute, or null.</summary>
    public string? this[string attribute]
    {
        get
        {
            foreach (var (key, value) in attributes)
                if (key == attribute)
                    return value;
            return null;
        }
    }
}
