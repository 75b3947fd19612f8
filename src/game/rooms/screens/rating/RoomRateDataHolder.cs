namespace Velmora.Game.Rooms.Screens.Rating;

/// <summary>Keeps the player's ratings, and tells when they have come from the server.</summary>
public sealed class RoomRateDataHolder
{
    private RoomRateData _data = RoomRateData.Empty;

    public event Action<RoomRateData>? onDataChanged;

    public RoomRateData getData() => _data;

    public void setData(RoomRateData data)
    {
        _data = data;
        onDataChanged?.Invoke(data);
    }
}
