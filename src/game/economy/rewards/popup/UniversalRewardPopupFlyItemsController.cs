using System.Numerics;
using Velmora.Game.Economy.Flights;

namespace Velmora.Game.Economy.Rewards.Popup;

/// <summary>The small coins and crystals that burst out of a popup's entries.</summary>
public sealed class UniversalRewardPopupFlyItemsController
{
    private const int INTERFACE_LAYER = 5;

    private readonly Dictionary<CurrencyTypes, IWinRewardFlyController> _controllers = [];

    /// <summary>Takes the place of those of the last popup.</summary>
    public void initialize()
    {
        World.current.find<UnivesalRewardPopupFlyController>(includeInactive: true)?.sceneObject.destroy();
        var holder = new SceneObject(nameof(UniversalRewardPopupFlyItemsController));
        add(holder, CurrencyTypes.COINS, "win_reward_coin");
        add(holder, CurrencyTypes.CRYSTALS, "win_reward_crystal");
    }

    public void launchFlyingCurrency(Vector3 startPos, Vector3 endPosition, int award, CurrencyTypes currencyType,
        bool ignoreMaxObjectsRestriction) =>
        _controllers[currencyType].launchFlyingCurrency(startPos, endPosition, award, currencyType, ignoreMaxObjectsRestriction);

    private void add(SceneObject holder, CurrencyTypes currency, string template)
    {
        var controller = holder.add<UnivesalRewardPopupFlyController>();
        controller.initialize(template);
        controller.setItemsLayer(INTERFACE_LAYER);
        _controllers[currency] = controller;
    }
}
