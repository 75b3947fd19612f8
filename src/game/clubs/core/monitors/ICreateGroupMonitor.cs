namespace Velmora.Game.Clubs.Core.Monitors;

/// <summary>Announces that the player has founded a club.</summary>
public interface ICreateGroupMonitor
{
    Action? onGroupCreated { get; set; }
}
