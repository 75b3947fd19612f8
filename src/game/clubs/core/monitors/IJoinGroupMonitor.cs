using Velmora.Game.Clubs.Net;

namespace Velmora.Game.Clubs.Core.Monitors;

/// <summary>Announces that the player has joined a club.</summary>
public interface IJoinGroupMonitor
{
    Action<GetUserGroupCommand.Response>? onJoinToGroupSuccess { get; set; }

    Action<string>? onJoinToGroupError { get; set; }
}
