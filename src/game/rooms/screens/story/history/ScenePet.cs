using System.Xml.Serialization;

namespace Velmora.Game.Rooms.Screens.Story.History;

/// <summary>A pet in a history's scene.</summary>
public sealed class ScenePet
{
    [XmlAttribute("assetPath")] public string? petPrefabPath;
    public ScenePoint position;
}
