using System.Xml.Serialization;

namespace Velmora.Spare.Rooms;

/// <summary>One thing that a pet says or does.</summary>
public sealed class SceneAction
{
    [XmlAttribute("index")] public int index;
    [XmlAttribute("action")] public PetActionEnum action;
    public int petIndex;
    public string? text;
    public ScenePoint movePoint;
    public int roomItemIndex;
}
