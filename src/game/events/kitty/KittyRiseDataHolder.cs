/*
 * Keeps the latest state of the climb, Empty until one is set, and stores a new one before raising
 * the event, so that a listener who calls getData gets the new state too.
 */
namespace Velmora.Game.Events.Kitty;

/// <inheritdoc cref="IKittyRiseDataHolder"/>
public sealed class KittyRiseDataHolder : IKittyRiseDataHolder, IKittyRiseDataSetter
{
    private KittyRiseData _data = KittyRiseData.Empty;

    public event IKittyRiseDataHolder.KittyRiseDataDelegate? onDataChanged;

    public KittyRiseData getData() => _data;

    public void setData(KittyRiseData data)
    {
        _data = data;
        onDataChanged?.Invoke(data);
    }
}
