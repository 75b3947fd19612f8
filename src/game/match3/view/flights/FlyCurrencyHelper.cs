using System.Numerics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Economy;
using static Velmora.Game.Core.Constants.ApplicationConstants;
using static Velmora.Game.Economy.Flights.WinRewardFlyController;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>
/// Sends what was won to the wallet bar: a few pictures one after another, each with its share. The shares can add up to a
/// little less than the amount.
/// </summary>
public sealed class FlyCurrencyHelper : Component
{
    public const int MAX_CRYSTALS_TO_TOP_PANEL = 4;

    private const int ITEMS_OF_A_CURRENCY = 20;

    private readonly Dictionary<CurrencyTypes, FlightPool<FlyCurrencyItem>> _flyCurrencyItems = [];
    private readonly Action _tellLastFlewOut;

    /// <summary>The pictures of all fans that haven't arrived yet.</summary>
    private int _flyingCount;

    public FlyCurrencyHelper() => _tellLastFlewOut = () => lastItemFlewOutCallback?.Invoke();

    /// <summary>So many pictures are about to set out.</summary>
    public Action<int>? sendCurrencyToFly;

    /// <summary>A picture has set out with so much.</summary>
    public Action<int>? itemFlyStartCallback;

    /// <summary>A picture has arrived with so much.</summary>
    public Action<int>? itemFlyEndCallback;

    /// <summary>The last picture of a fan is on its way.</summary>
    public Action? lastItemFlewOutCallback;

    /// <summary>Nothing is in the air any more.</summary>
    public Action? lastItemFlyEndCallback;

    public void flyCurrencyWithAward(Vector3 startPosition, Vector3 finishPosition, int award, CurrencyTypes currencyType)
    {
        sceneObject.setActive(true);
        var count = countPictures(award, currencyType);
        var (flyTime, delayBetweenItems) = getTimes(currencyType);
        sendCurrencyToFly?.Invoke(count);
        Tween.to(this, static _ => 0f, static (_, _) => { }, 1, delayBetweenItems * count).onComplete(_tellLastFlewOut);
        startItemsFly([startPosition.flat(), finishPosition.flat()], count, delayBetweenItems, award, currencyType, flyTime);
        if (!isActiveAndEnabled)
            completeAllFlyingTweens();
    }

    /// <summary>Everything has arrived at once, also what had not set out yet.</summary>
    public void completeAllFlyingTweens()
    {
        Tween.completeAll(this);
        foreach (var pool in _flyCurrencyItems.Values)
            for (var i = 0; i < pool.items.Count; i++)
                pool.items[i].completeTween();
    }

    protected override void onCreated()
    {
        foreach (var currency in Enum.GetValues<CurrencyTypes>())
        {
            var template = Resources.load<SceneObject>(TEMPLATE_EFFECTS_PATH + (isCoinLike(currency) ? "coin_fly" : "crystal_fly"))!;
            _flyCurrencyItems[currency] = new FlightPool<FlyCurrencyItem>(template, transform, item =>
            {
                item.flyStartCallback += award => itemFlyStartCallback?.Invoke(award);
                item.flyEndCallback += award => onItemFlyEnded(award, currency);
            });
        }
    }

    protected override void onFirstFrame() => run(init());

    protected override void onDisabled() => completeAllFlyingTweens();

    /// <summary>Makes the pictures a few at a time. A fan that comes sooner makes what it needs.</summary>
    private IEnumerator<Wait> init()
    {
        for (var count = 1; count <= ITEMS_OF_A_CURRENCY; count++)
        {
            foreach (var pool in _flyCurrencyItems.Values)
                pool.prepare(count);
            yield return Wait.frame;
        }
    }

    private void startItemsFly(ReadOnlySpan<Vector3> path, int count, float flyDelay, int award, CurrencyTypes typeToFly, float timeToFly)
    {
        _flyingCount += count;
        var left = award;
        for (var i = 0; i < count; i++)
        {
            var share = Math.Min((award + 1) / count, left);
            left -= share;
            _flyCurrencyItems[typeToFly].take().startFlyByPath(path, share, timeToFly, i * flyDelay, isCoinLike(typeToFly));
        }
    }

    private void onItemFlyEnded(int award, CurrencyTypes currency)
    {
        itemFlyEndCallback?.Invoke(award);
        if (--_flyingCount == 0)
            lastItemFlyEndCallback?.Invoke();
        if (getHitSound(currency) is { } sound)
            SoundManager.play(sound);
    }

    private static bool isCoinLike(CurrencyTypes currency) => currency is not (CurrencyTypes.CRYSTALS or CurrencyTypes.TICKETS);

    private static int countPictures(int award, CurrencyTypes currency) => currency switch
    {
        CurrencyTypes.CRYSTALS => MAX_CRYSTALS_TO_TOP_PANEL,
        CurrencyTypes.COINS => Math.Clamp(award / DEFAULT_COIN_AWARD, 1, MAX_OBJECTS_TO_TOP_PANEL),
        _ => Math.Clamp(award, 1, MAX_OBJECTS_TO_TOP_PANEL),
    };

    private static (float flyTime, float delayBetweenItems) getTimes(CurrencyTypes currency) => currency switch
    {
        CurrencyTypes.CRYSTALS => (1, 0.2f),
        CurrencyTypes.TICKETS => (1.12f, 1.12f),
        _ => (1.12f, 0.245f),
    };

    private static SoundKeys? getHitSound(CurrencyTypes currency) => currency switch
    {
        CurrencyTypes.COINS => SoundKeys.COIN_HITS_TARGET,
        CurrencyTypes.CRYSTALS => SoundKeys.CRYSTAL_HITS_TARGET,
        CurrencyTypes.TICKETS => SoundKeys.TICKET_HITS_TARGET,
        _ => null,
    };
}
