namespace Velmora.Game.Economy.Flights;

/// <summary>The same flight for the reward popup, which is told by code what its icons look like.</summary>
public sealed class UnivesalRewardPopupFlyController : WinRewardFlyController
{
    private const string FOLDER = "Prefabs/GameScene/WinReward/";

    public void initialize(string goName) => _iconTemplate = Resources.load<SceneObject>(FOLDER + goName)!;

    public void setItemsLayer(int layer) => iconLayer = layer;
}
