using Velmora.Game.Core.Registry;

namespace Velmora.Game.Rooms.Screens.Rating;

/// <summary>Sets the ratings of rooms up, once the player is known.</summary>
public sealed class RoomRateCompositionRoot
{
    public void compose(IServiceLocator services)
    {
        if (services.hasService<RoomRateDataHolder>())
            return;
        services.registerService(new RoomRateDataHolder());
        services.createWithInjection<RoomRateDataRequester>().updateRatingAsync().forget();
    }
}
