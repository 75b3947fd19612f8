using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;

namespace Velmora.Game.Clubs.Challenge;

/// <inheritdoc/>
public sealed class ClubChallengeJoinStatusProvider : IClubChallengeJoinStatusProvider
{
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;
    [InjectFromServiceLocator] private readonly IClubChallengeDataHolder _clubChallengeDataHolder = null!;

    public bool isJoined() =>
        _clubChallengeDataHolder.getData() is { available: true } data
        && (data.id == 0 || data.id == _playerPersistenceManager.player.clubChallengeData.id);
}
