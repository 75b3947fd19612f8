namespace Velmora.Game.Account.Social;

/// <summary>Holds the player's ban status.</summary>
public interface IPlayerBanManager
{
    void checkBanStatus();

    bool getBanStatus();
}
