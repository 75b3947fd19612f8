namespace Velmora.Game.Economy.Store;

/// <summary>Remembers from which screen the player went to the store.</summary>
public interface IPurchasePointMonitor
{
    void resetState();
}
