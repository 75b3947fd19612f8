using System.Numerics;
using Velmora.Game.Match3.View.Flights;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Match3.View.BirdHouses;

/// <summary>Lets the birds of an opened bird house fly to their cells.</summary>
public sealed class BirdHouseFlyHelper : Component
{
    public const int FLY_ITEMS_POOL_SIZE = 21;

    private static readonly Shared<BirdHouseFlyHelper?> _instance = new();

    private readonly BirdHouseFlyAnimation _animation = new();

    private FlightPool<BirdHouseFlyItem> _flyItemsPool = null!;

    /// <summary>Null where no field is on a screen.</summary>
    public static BirdHouseFlyHelper? instance => exists(_instance.value) ? _instance.value : null;

    /// <summary>
    /// Calls back exactly once, also when no bird can be shown. Without a time the flight takes as long as its way asks for.
    /// </summary>
    public void fly(Vector3 startPosition, Vector3 endPosition, Action? onComplete, float? seconds = null)
    {
        if (sceneObject.isActive)
            _flyItemsPool.take().fly(_animation.getPath(startPosition, endPosition),
                seconds ?? _animation.getDuration(startPosition, endPosition), onComplete);
        else
            onComplete?.Invoke();
    }

    /// <summary>Ends all flights now.</summary>
    public void clear() => _flyItemsPool.items.ForEach(static bird => bird.sceneObject.setActive(false));

    protected override void onCreated()
    {
        _instance.value = this;
        _flyItemsPool =
            new FlightPool<BirdHouseFlyItem>(Resources.load<SceneObject>(ENTITIES_TEMPLATES_PATH + "birdhouse_bird")!, transform);
        _flyItemsPool.prepare(FLY_ITEMS_POOL_SIZE);
    }
}
