using Velmora.Game.Clubs.Net;

namespace Velmora.Game.Clubs.Core.Monitors;

/// <inheritdoc/>
public sealed class JoinGroupMonitor : IJoinGroupMonitor
{
    public Action<GetUserGroupCommand.Response>? onJoinToGroupSuccess { get; set; }

    public Action<string>? onJoinToGroupError { get; set; }
}
