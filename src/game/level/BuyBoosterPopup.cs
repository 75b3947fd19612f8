using Velmora.Game.Economy.Store;
using Velmora.Game.Match3.Boosters;

namespace Velmora.Game.Level;

/// <summary>Sells boosters that are chosen before a level.</summary>
public sealed class BuyBoosterPopup : BaseBuyBoosterPopup
{
    private static readonly Shared<Action<PreGameBoosterTypes>?> _onBoosterBought = new();

    public static event Action<PreGameBoosterTypes>? onBoosterBought
    {
        add => _onBoosterBought.value += value;
        remove => _onBoosterBought.value -= value;
    }

    /// <summary>The booster on sale.</summary>
    public PreGameBoosterTypes type { get; private set; }

    /// <summary>Says which booster is on sale; called before it is shown.</summary>
    public void setup(PreGameBoosterTypes type) => this.type = type;

    protected override void fill()
    {
        var (header, description) = type switch
        {
            PreGameBoosterTypes.ROCKET => ("buyRocket", "rocketPreLevelDesc"),
            PreGameBoosterTypes.BOMB => ("buyBomb", "bombPreLevelDesc"),
            PreGameBoosterTypes.TWO_GLIDERS => ("buyDoublePlane", "doublePlanesPreLevelDesc"),
            _ => ("buyRainbow", "rainbowPreLevelDesc"),
        };
        var boosters = player.preGameBoosters;
        show(StartLevelBooster.getPicturePath(type, false), header, description, boosters.getAddAmmountByType((int)type),
            $"{texts.translate("buy")}  {crystal} {boosters.getPriceByType((int)type)}");
    }

    protected override bool tryToBuy()
    {
        if (!player.preGameBoosters.tryToBuy((int)type))
            return false;
        PrelevelBoostersStateController.setState(type, true);
        _onBoosterBought.value?.Invoke(type);
        return true;
    }

    protected override void tellPurchasePoint(IPurchasePointMonitor monitor) => monitor.setPreGameBoosterPurchaseState(type);
}
