namespace Velmora.Game.Economy.Flights;

/// <summary>The same flight for the reward popup, which is told by code what its icons look like.</summary>
public sealed class UnivesalRewardPopupFlyController : WinRewardFlyController
{
    private const string FOLDER = "Prefabs/GameScene/WinReward/";

    /// <summary>What its icons stand for.</summary>
    public CurrencyTypes currency { get; private set; }

    public void initialize(CurrencyTypes currency, string goName) =>
        (this.currency, _iconTemplate) = (currency, Resources.load<SceneObject>(FOLDER + goName)!);

    public void setItemsLayer(int layer) => iconLayer = layer;
}
