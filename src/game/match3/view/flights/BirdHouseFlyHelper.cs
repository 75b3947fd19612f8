using System.Numerics;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>Lets the birds of an opened bird house fly to their cells.</summary>
public sealed class BirdHouseFlyHelper : Component
{
    public const int FLY_ITEMS_POOL_SIZE = 21;

    private static readonly Shared<BirdHouseFlyHelper?> _instance = new();

    private readonly BirdHouseFlyAnimation _animation = new();

    private FlightPool<BirdHouseFlyItem> _flyItemsPool = null!;

    /// <summary>Null where no field is on a screen.</summary>
    public static BirdHouseFlyHelper? instance => exists(_instance.value) ? _instance.value : null;

    /// <summary>Calls back exactly once, also when no bird can be shown: the caller keeps a cell blocked until then.</summary>
    public void fly(Vector3 startPosition, Vector3 endPosition, Action? onComplete)
    {
        var bird = _flyItemsPool.findResting();
        if (bird == null)
            Log.warning("No available fly items in the pool.");
        if (bird != null && sceneObject.isActive)
            bird.fly(_animation.getPath(startPosition, endPosition), _animation.getDuration(startPosition, endPosition), onComplete);
        else
            onComplete?.Invoke();
    }

    protected override void onCreated()
    {
        _instance.value = this;
        _flyItemsPool = new FlightPool<BirdHouseFlyItem>(Resources.load<SceneObject>("Prefabs/GameScene/Entities/birdhouse_bird")!, transform);
        _flyItemsPool.prepare(FLY_ITEMS_POOL_SIZE);
    }
}
