using System.Xml.Serialization;

namespace Velmora.Game.Rooms.Screens.Story.History;

/// <summary>A document that lists the rooms which have a history.</summary>
[XmlRoot("Rooms")]
public sealed class HistoryEntity
{
    public int totalEpisodesCount;
    [XmlArray("Rooms"), XmlArrayItem("Room")] public List<RoomEntity> rooms = [];
}
