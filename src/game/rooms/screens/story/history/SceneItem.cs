using System.Xml.Serialization;

namespace Velmora.Game.Rooms.Screens.Story.History;

/// <summary>A thing in a history's scene.</summary>
public sealed class SceneItem
{
    [XmlAttribute("name")] public string? name;
    [XmlAttribute("assetPath")] public string? itemPrefabPath;
    public ScenePoint position;
    public int order;
}
