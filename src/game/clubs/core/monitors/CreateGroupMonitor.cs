namespace Velmora.Game.Clubs.Core.Monitors;

/// <inheritdoc/>
public sealed class CreateGroupMonitor : ICreateGroupMonitor
{
    public Action? onGroupCreated { get; set; }
}
