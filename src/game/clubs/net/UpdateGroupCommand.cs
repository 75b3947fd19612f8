using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>Changes the owner's club; every field is sent, changed or not.</summary>
public sealed class UpdateGroupCommand(
    string deviceId, int groupId, string groupName, string description, int icon, bool isOpen, int minLevel, string location)
    : BaseServerCommand(name, deviceId)
{
    public const string name = "updateGroup";

    public readonly string groupName = groupName;
    public readonly string description = description;
    public readonly int icon = icon;
    public readonly bool isOpen = isOpen;
    public readonly int minLevel = minLevel;
    public readonly int groupId = groupId;
    public readonly string location = location;

    public sealed class Response : BaseResponse;
}
