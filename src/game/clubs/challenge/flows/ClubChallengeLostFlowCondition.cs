using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Clubs.Challenge.Flows;

/// <summary>Whether the player's club has won nothing in a contest that is over, and they have not been told.</summary>
public sealed class ClubChallengeLostFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IClubChallengeDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _progress = null!;

    public bool isActive() => _dataHolder.getData().lastLoss is { } loss && loss.id != _progress.player.clubChallengeData.lossShownForId;
}
