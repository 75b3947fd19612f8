using System.Xml.Serialization;

namespace Velmora.Spare.Rooms;

/// <summary>A thing in a history's scene.</summary>
public sealed class SceneItem
{
    [XmlAttribute("name")] public string? name;
    [XmlAttribute("assetPath")] public string? itemPrefabPath;
    public ScenePoint position;
    public int order;
}
