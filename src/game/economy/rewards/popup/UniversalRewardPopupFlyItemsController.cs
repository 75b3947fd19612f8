using System.Numerics;
using Velmora.Game.Economy.Flights;

namespace Velmora.Game.Economy.Rewards.Popup;

/// <summary>The small coins and crystals that burst out of a popup's entries.</summary>
public sealed class UniversalRewardPopupFlyItemsController
{
    private const int INTERFACE_LAYER = 5;

    /// <summary>What hangs there goes with its scene, and this stays until the next popup.</summary>
    private SceneObject _holder = null!;

    /// <summary>Takes the place of those of the last popup.</summary>
    public void initialize()
    {
        World.current.find<UnivesalRewardPopupFlyController>(includeInactive: true)?.sceneObject.destroy();
        _holder = new SceneObject(nameof(UniversalRewardPopupFlyItemsController));
        add(CurrencyTypes.COINS, "win_reward_coin");
        add(CurrencyTypes.CRYSTALS, "win_reward_crystal");
    }

    public void launchFlyingCurrency(Vector3 startPos, Vector3 endPosition, int award, CurrencyTypes currencyType,
        bool ignoreMaxObjectsRestriction) =>
        _holder.getAllInChildren<UnivesalRewardPopupFlyController>().Find(icons => icons.currency == currencyType)
            ?.launchFlyingCurrency(startPos, endPosition, award, currencyType, ignoreMaxObjectsRestriction);

    private void add(CurrencyTypes currency, string template)
    {
        var controller = _holder.add<UnivesalRewardPopupFlyController>();
        controller.initialize(currency, template);
        controller.setItemsLayer(INTERFACE_LAYER);
    }
}
