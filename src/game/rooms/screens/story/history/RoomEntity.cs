using System.Xml.Serialization;

namespace Velmora.Game.Rooms.Screens.Story.History;

/// <summary>One room in that list.</summary>
public sealed class RoomEntity
{
    [XmlAttribute("index")] public int index;
    public string name = "";
    public int episodesCount;
}
