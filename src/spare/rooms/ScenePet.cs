using System.Xml.Serialization;

namespace Velmora.Spare.Rooms;

/// <summary>A pet in a history's scene.</summary>
public sealed class ScenePet
{
    [XmlAttribute("assetPath")] public string? petPrefabPath;
    public ScenePoint position;
}
