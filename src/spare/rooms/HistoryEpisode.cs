using System.Xml.Serialization;

namespace Velmora.Spare.Rooms;

/// <summary>The pets of an episode, and what they do.</summary>
public sealed class HistoryEpisode
{
    [XmlAttribute("index")] public int index;
    [XmlAttribute("name")] public string? name;
    [XmlArray("ScenePets"), XmlArrayItem("Pet")] public List<ScenePet> ScenePets = [];
    [XmlArray("HistoryItems"), XmlArrayItem("SceneAction")] public List<SceneAction> HistoryItems = [];
}
