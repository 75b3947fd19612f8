using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>The server says that something in the player's club has changed.</summary>
public sealed class GroupUpdatedCommand : BasePushCommand
{
    public const string name = "groupUpdated";
}
