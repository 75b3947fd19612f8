namespace Velmora.Game.Content.Updates;

/// <summary>Tells when configurations are current. Failed loads are announced too: the game goes on with what it holds.</summary>
public interface IConfigMonitor
{
    /// <summary>Raised after every load. Records have been replaced, so read them again.</summary>
    event Action onConfigsUpdated;

    /// <summary>Calls back when the first load has ended, at once when it has.</summary>
    void ensureConfigsUpdated(Action onUpdate);
}
