using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;

namespace Velmora.Game.Clubs.Challenge;

/// <inheritdoc/>
public sealed class ClubChallengeJoiner : IClubChallengeJoiner
{
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;
    [InjectFromServiceLocator] private readonly IClubChallengeDataHolder _dataHolder = null!;

    public event Action? onJoined;

    public void joinToEvent()
    {
        _playerPersistenceManager.player.clubChallengeData.id = _dataHolder.getData().id;
        _playerPersistenceManager.saveSoon();
        onJoined?.Invoke();
    }
}
