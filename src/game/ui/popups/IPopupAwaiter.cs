namespace Velmora.Game.Ui.Popups;

/// <summary>Waits until popups that are showing have closed.</summary>
public interface IPopupAwaiter
{
    /// <summary>Calls back once all of these popups that show now have closed; at once when none does.</summary>
    void awaitPopups(IEnumerable<Type> popupsToAwait, Action allPopupsClosed);
}
