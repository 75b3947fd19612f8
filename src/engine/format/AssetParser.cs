using System.Xml;

namespace Velmora.Engine;

/// <summary>Reads the text of an asset file into plain descriptions.</summary>
public static class AssetParser
{
    private static readonly XmlReaderSettings _settings =
        new() { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null, IgnoreComments = true, IgnoreProcessingInstructions = true };

    /// <summary>
    /// Parses a text; the file name is for error messages. What is no proper asset raises an <see cref="AssetException"/>.
    /// </summary>
    public static AssetNode parse(string text, string file)
    {
        using var reader = XmlReader.Create(new StringReader(text), _settings);
        var lines = (IXmlLineInfo)reader;
        var open = new Stack<AssetNode>();
        AssetNode? root = null;
        try
        {
            while (reader.Read())
            {
                switch (reader.NodeType)
                {
                    case XmlNodeType.Element:
                        var node = new AssetNode(file, reader.Name, lines.LineNumber);
                        if (open.TryPeek(out var parent))
                            parent.children.Add(node);
                        root ??= node;
                        var isEmpty = reader.IsEmptyElement;
                        while (reader.MoveToNextAttribute())
                            node.attributes.Add(new(reader.Name, reader.Value));
                        if (!isEmpty)
                            open.Push(node);
                        break;
                    case XmlNodeType.Text or XmlNodeType.CDATA:
                        open.Peek().text += reader.Value.Trim();
                        break;
                    case XmlNodeType.EndElement:
                        open.Pop();
                        break;
                }
            }
        }
        catch (XmlException e)
        {
            throw new AssetException(file, e.LineNumber, "not well-formed: " + e.Message);
        }
        return root!;
    }
}
