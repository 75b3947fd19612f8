using System.Numerics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Core.Tasks;
using Velmora.Game.Economy;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>Lets single coins and crystals fly over the level screen, such as those of bonuses that go off after the win.</summary>
public sealed class CurrencyLauncher : Component
{
    private const int BEZIER_PATH_SEGMENTS = PathFlight.PATH_POINTS;
    private const int READY_ITEMS = 20;

    /// <summary>World units a second.</summary>
    private static readonly IReadOnlyDictionary<CurrencyTypes, float> _flySpeed =
        new Dictionary<CurrencyTypes, float> { [CurrencyTypes.COINS] = 10, [CurrencyTypes.CRYSTALS] = 20 };

    private readonly Dictionary<CurrencyTypes, FlightPool<FlyingCurrencyItem>> _currencyPool = [];
    private readonly Queue<(Vector3 from, int amount)> _waiting = [];
    private readonly Bezier _bezier = new();
    private readonly Vector3[] _path = new Vector3[BEZIER_PATH_SEGMENTS];

    [Field] private SceneObject _coinTemplate = null!;
    [Field] private SceneObject _crystalTemplate = null!;

    private int _flyingItems;

    /// <summary>
    /// Where the counter of crystals is in the world; null until it is on the screen. Without a counter nothing flies there.
    /// </summary>
    public Func<Vector3?>? getReceiverPosition;

    /// <summary>So many crystals have reached that counter.</summary>
    public event Action<int>? onArrived;

    /// <summary>Whatever its name says, this is true when NOTHING is in the air or waits for the counter.</summary>
    public bool hasFlyingCurrencies() => _flyingItems == 0 && _waiting.Count == 0;

    /// <summary>One picture brings so many crystals to their counter, as soon as that is on the screen.</summary>
    public void launch(Vector3 from, int amount)
    {
        if (getReceiverPosition != null && sceneObject.isActive)
            _waiting.Enqueue((from, amount));
    }

    /// <summary>Flies one picture in a bow that is another one each time. Awaited, the flight ends when the picture has arrived.</summary>
    public Tween launchCurrencyOfType(Vector3 startPosition, Vector3 finishPosition, CurrencyTypes currencyType, int amount = 0)
    {
        var item = getItemFromPool(currencyType);
        item.amount = amount;
        _flyingItems++;
        return item.launchAlognThePath(buildBezierPath(startPosition.flat(), finishPosition.flat()), _flySpeed[currencyType]);
    }

    /// <summary>All that flies or waits has arrived at once.</summary>
    public void completeAll()
    {
        while (_waiting.TryDequeue(out var crystals))
            onArrived?.Invoke(crystals.amount);
        foreach (var pool in _currencyPool.Values)
            pool.items.ForEach(static item => item.sceneObject.setActive(false));
    }

    protected override void onCreated()
    {
        addPool(CurrencyTypes.COINS, _coinTemplate, SoundKeys.COIN_HITS_TARGET);
        addPool(CurrencyTypes.CRYSTALS, _crystalTemplate, SoundKeys.CRYSTAL_HITS_TARGET);
    }

    protected override void onFirstFrame() => run(fillPools());

    /// <summary>The player has left the level: the next win must not wait for what this one paid.</summary>
    protected override void onDisabled() => completeAll();

    protected override void onFrame()
    {
        if (_waiting.Count == 0 || getReceiverPosition?.Invoke() is not { } counter)
            return;
        while (_waiting.TryDequeue(out var crystals))
            launchCurrencyOfType(crystals.from, counter, CurrencyTypes.CRYSTALS, crystals.amount);
    }

    private void addPool(CurrencyTypes currencyType, SceneObject template, SoundKeys sound)
    {
        _currencyPool[currencyType] = new FlightPool<FlyingCurrencyItem>(template, transform, item => item.arrived += onItemArrived);

        void onItemArrived(FlyingCurrencyItem item)
        {
            _flyingItems--;
            SoundManager.play(sound);
            if (currencyType == CurrencyTypes.CRYSTALS && item.amount > 0)
                onArrived?.Invoke(item.amount);
        }
    }

    private IEnumerator<Wait> fillPools()
    {
        for (var count = 1; count <= READY_ITEMS; count++)
        {
            foreach (var pool in _currencyPool.Values)
                pool.prepare(count);
            yield return Wait.frame;
        }
    }

    private FlyingCurrencyItem getItemFromPool(CurrencyTypes currencyType) => _currencyPool.TryGetValue(currencyType, out var pool)
        ? pool.take()
        : throw new ArgumentException($"[CurrencyLauncher] unknown currency type: {currencyType}");

    private Vector3[] buildBezierPath(Vector3 start, Vector3 finish)
    {
        _bezier.pullTowards(start + new Vector3(FlightPaths.pickShift(), 0));
        return _bezier.getPath(start, finish, _path);
    }
}
