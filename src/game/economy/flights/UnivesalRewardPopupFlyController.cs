using Velmora.Game.Core.Constants;

namespace Velmora.Game.Economy.Flights;

/// <summary>Lets a gift fly from the reward popup to the wallet bar. Code tells it what its icons look like.</summary>
public sealed class UnivesalRewardPopupFlyController : WinRewardFlyController
{
    /// <summary>What its icons stand for.</summary>
    public CurrencyTypes currency { get; private set; }

    public void initialize(CurrencyTypes currency, string goName) =>
        (this.currency, _iconTemplate) = (currency, Resources.load<SceneObject>(ApplicationConstants.WIN_REWARD_TEMPLATES_PATH + goName)!);

    public void setItemsLayer(int layer) => iconLayer = layer;
}
