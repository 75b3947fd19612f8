namespace Velmora.Game.Account.Social;

/// <inheritdoc cref="IPlayerBanManager"/>
public sealed class PlayerBanManager : IPlayerBanManager
{
    private bool _banStatus = true;

    public void checkBanStatus() => _banStatus = true;

    public bool getBanStatus() => _banStatus;
}
