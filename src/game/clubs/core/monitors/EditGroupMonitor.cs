namespace Velmora.Game.Clubs.Core.Monitors;

/// <inheritdoc/>
public sealed class EditGroupMonitor : IEditGroupMonitor
{
    public Action? onGroupEdited { get; set; }
}
