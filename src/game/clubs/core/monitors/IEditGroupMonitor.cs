namespace Velmora.Game.Clubs.Core.Monitors;

/// <summary>Announces that the player has changed their club.</summary>
public interface IEditGroupMonitor
{
    Action? onGroupEdited { get; set; }
}
