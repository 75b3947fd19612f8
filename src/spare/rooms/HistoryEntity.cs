using System.Xml.Serialization;

namespace Velmora.Spare.Rooms;

/// <summary>A document that lists the rooms which have a history. No room comes with one today.</summary>
[XmlRoot("Rooms")]
public sealed class HistoryEntity
{
    public int totalEpisodesCount;
    [XmlArray("Rooms"), XmlArrayItem("Room")] public List<RoomEntity> rooms = [];
}
