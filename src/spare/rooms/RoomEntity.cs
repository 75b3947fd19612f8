using System.Xml.Serialization;

namespace Velmora.Spare.Rooms;

/// <summary>One room in that list.</summary>
public sealed class RoomEntity
{
    [XmlAttribute("index")] public int index;
    public string name = "";
    public int episodesCount;
}
