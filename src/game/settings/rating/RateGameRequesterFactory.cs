using Velmora.Game.Core.Registry;

namespace Velmora.Game.Settings.Rating;

/// <summary>Picks who asks for reviews on this platform.</summary>
public static class RateGameRequesterFactory
{
    public static IRateGameRequester create(IServiceLocator services) =>
        services.hasService<IReviewManager>()
            ? new RateGameRequesterAndroid(services.getService<IReviewManager>())
            : new RateGameRequester();
}
