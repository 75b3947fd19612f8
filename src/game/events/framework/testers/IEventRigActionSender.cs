namespace Velmora.Game.Events.Framework.Testers;

/// <summary>What the screen of one event does when all are used at once.</summary>
public interface IEventRigActionSender
{
    /// <summary>Tells the event of the chosen outcome. Nothing is shown for it.</summary>
    Task sendAction();

    /// <summary>Writes down anew how the event stands, from what is known already.</summary>
    void updateStatus();
}
