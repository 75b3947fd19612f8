namespace Velmora.Game.Clubs.Core.Monitors;

/// <inheritdoc/>
public sealed class LeaveGroupMonitor : ILeaveGroupMonitor
{
    public Action? onGroupLeft { get; set; }
}
