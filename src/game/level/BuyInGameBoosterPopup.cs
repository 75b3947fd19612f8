using Velmora.Game.Core.Constants;
using Velmora.Game.Economy.Store;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Level;

/// <summary>Sells boosters during a level.</summary>
public sealed class BuyInGameBoosterPopup : BaseBuyBoosterPopup, ILevelPopup
{
    private static readonly Shared<InGameBoosterTypes> _currentType = new();
    private static readonly Shared<Action<InGameBoosterTypes>?> _onBoosterBought = new();

    public static event Action<InGameBoosterTypes>? onBoosterBought
    {
        add => _onBoosterBought.value += value;
        remove => _onBoosterBought.value -= value;
    }

    /// <summary>The booster on sale; set before it is shown.</summary>
    public static InGameBoosterTypes current_Type { get => _currentType.value; set => _currentType.value = value; }

    protected override void fill()
    {
        var (header, description) = current_Type switch
        {
            InGameBoosterTypes.HAMMER => ("buyMitten", "mittenDesc"),
            InGameBoosterTypes.GLOVE => ("buyDice", "diceDesc"),
            InGameBoosterTypes.TRAIN => ("buyTrain", "trainDesc"),
            _ => ("buyFirework", "fireworkDesc"),
        };
        show(ApplicationConstants.IN_GAME_BOOSTER_IMAGES[current_Type], header, description,
            player.inGameBoosters.getAddAmmountByType((int)current_Type),
            $"{texts.translate("buyFor")} {crystal}{PlayerInGameBoosters.getPrice(current_Type)}");
    }

    protected override bool tryToBuy()
    {
        if (!player.inGameBoosters.tryToBuy((int)current_Type))
            return false;
        _onBoosterBought.value?.Invoke(current_Type);
        return true;
    }

    protected override void tellPurchasePoint(IPurchasePointMonitor monitor) => monitor.setInGameBoosterPurchaseState(current_Type);
}
