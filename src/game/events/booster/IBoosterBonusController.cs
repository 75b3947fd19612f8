namespace Velmora.Game.Events.Booster;

/// <summary>Knows whether the booster bonus works for the player.</summary>
public interface IBoosterBonusController
{
    /// <summary>Whether a full meter pays out now.</summary>
    bool isAvailable();

    /// <summary>Asks the server anew.</summary>
    void requestData();
}
