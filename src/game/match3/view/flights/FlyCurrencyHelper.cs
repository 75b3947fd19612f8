using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Core.Sound;
using Velmora.Game.Economy;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>
/// Sends what was won to the wallet bar: a few pictures one after another, each with its share. The shares can add up to a
/// little less than the amount.
/// </summary>
public sealed class FlyCurrencyHelper : Component
{
    private const int DEFAULT_COIN_AWARD = 16;
    private const int MAX_OBJECTS_TO_TOP_PANEL = 8;
    private const int MAX_CRYSTALS_TO_TOP_PANEL = 4;

    private readonly Dictionary<string, TemplatePool<FlyCurrencyItem>> _pools = [];
    private readonly HashSet<FlyCurrencyItem> _flying = [];

    /// <summary>So many pictures are about to set out.</summary>
    public Action<int>? sendCurrencyToFly;

    /// <summary>A picture has set out with so much.</summary>
    public Action<int>? itemFlyStartCallback;

    /// <summary>A picture has arrived with so much.</summary>
    public Action<int>? itemFlyEndCallback;

    /// <summary>The last picture has set out.</summary>
    public Action? lastItemFlewOutCallback;

    /// <summary>The last picture has arrived.</summary>
    public Action? lastItemFlyEndCallback;

    public void flyCurrencyWithAward(Vector3 startPosition, Vector3 finishPosition, int award, CurrencyTypes currencyType)
    {
        sceneObject.setActive(true);
        var count = countPictures(award, currencyType);
        var (time, pause) = getTimes(currencyType);
        var (left, flying) = (award, count);
        sendCurrencyToFly?.Invoke(count);
        for (var i = 0; i < count; i++)
        {
            var share = Math.Min((award + 1) / count, left);
            left -= share;
            var isLast = i == count - 1;
            var pool = findPool(currencyType);
            var item = pool.take();
            _flying.Add(item);
            item.fly(startPosition, finishPosition, time, i * pause, currencyType is not (CurrencyTypes.CRYSTALS or CurrencyTypes.TICKETS), setOut, arrive, () => pool.giveBack(item));

            void setOut()
            {
                itemFlyStartCallback?.Invoke(share);
                if (isLast)
                    lastItemFlewOutCallback?.Invoke();
            }

            void arrive()
            {
                _flying.Remove(item);
                itemFlyEndCallback?.Invoke(share);
                if (--flying == 0)
                    lastItemFlyEndCallback?.Invoke();
                playHit(currencyType);
            }
        }
    }

    /// <summary>Everything has arrived at once.</summary>
    public void completeAllFlyingTweens()
    {
        foreach (var item in _flying.ToArray())
            item.completeTween();
    }

    protected override void onDisabled() => completeAllFlyingTweens();

    private static int countPictures(int award, CurrencyTypes currency) => currency switch
    {
        CurrencyTypes.CRYSTALS => MAX_CRYSTALS_TO_TOP_PANEL,
        CurrencyTypes.COINS => Math.Clamp(award / DEFAULT_COIN_AWARD, 1, MAX_OBJECTS_TO_TOP_PANEL),
        _ => Math.Clamp(award, 1, MAX_OBJECTS_TO_TOP_PANEL),
    };

    private static (float time, float pause) getTimes(CurrencyTypes currency) => currency switch
    {
        CurrencyTypes.CRYSTALS => (1, 0.2f),
        CurrencyTypes.TICKETS => (1.12f, 1.12f),
        _ => (1.12f, 0.245f),
    };

    private static void playHit(CurrencyTypes currency)
    {
        if (currency is CurrencyTypes.COINS or CurrencyTypes.CRYSTALS or CurrencyTypes.TICKETS)
            SoundManager.play(currency switch
            {
                CurrencyTypes.COINS => SoundKeys.COIN_HITS_TARGET,
                CurrencyTypes.CRYSTALS => SoundKeys.CRYSTAL_HITS_TARGET,
                _ => SoundKeys.TICKET_HITS_TARGET,
            });
    }

    private TemplatePool<FlyCurrencyItem> findPool(CurrencyTypes currency)
    {
        var name = currency is CurrencyTypes.CRYSTALS or CurrencyTypes.TICKETS ? "crystal_fly" : "coin_fly";
        if (!_pools.TryGetValue(name, out var pool))
            _pools.Add(name, pool = new TemplatePool<FlyCurrencyItem>(Resources.load<SceneObject>("Prefabs/Effects/" + name)!, transform));
        return pool;
    }
}
