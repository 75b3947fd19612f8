namespace Velmora.Game.Tracking.Attribution;

/// <summary>Finds out which advertisement brought the player.</summary>
public interface IAttributionDataReceiver
{
    event Action<AttributionEventData> dataRecieved;

    void requestData();
}
