using System.Xml.Serialization;

namespace Velmora.Spare.Rooms;

/// <summary>A document with a room's scene and its episodes. No room comes with one today.</summary>
[XmlRoot("RoomHistory")]
public sealed class RoomHistory
{
    public string? Background;
    [XmlArray("SceneItems"), XmlArrayItem("Item")] public List<SceneItem> SceneItems = [];
    [XmlArray("HistoryEpisodes"), XmlArrayItem("Episode")] public List<HistoryEpisode> HistoryEpisodes = [];
}
