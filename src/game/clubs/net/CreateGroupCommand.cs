using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>Founds a club, whose owner and only member the player then is.</summary>
public sealed class CreateGroupCommand(
    string deviceId, string groupName, string description, int icon, bool isOpen, int minLevel, string location)
    : SerializableServerCommand<CreateGroupCommand.Response>(name, deviceId, countsOnce: true)
{
    public const string name = "createGroup";

    public readonly string groupName = groupName;
    public readonly string description = description;
    public readonly int icon = icon;
    public readonly bool isOpen = isOpen;
    public readonly int minLevel = minLevel;
    public readonly string location = location;

    /// <summary>What the player was shown, in crystals. It is paid when the club stands.</summary>
    public int price;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public int groupId;
        }
    }
}
