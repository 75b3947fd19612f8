namespace Velmora.Game.Clubs.Core.Monitors;

/// <summary>Announces that the player has left their club.</summary>
public interface ILeaveGroupMonitor
{
    Action? onGroupLeft { get; set; }
}
