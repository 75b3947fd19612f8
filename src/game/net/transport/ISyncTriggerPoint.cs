namespace Velmora.Game.Net.Transport;

/// <summary>Says when it is time to synchronise something with the server.</summary>
public interface ISyncTriggerPoint
{
    event Action onSync;
}
