namespace Velmora.Game.Events.Booster;

/// <summary>Asks the server about the booster bonus.</summary>
public interface IBoosterBonusDataRequester
{
    /// <summary>Never fails: without a usable answer the bonus is not active.</summary>
    Task<BoosterBonusData> requestDataAsync();
}
