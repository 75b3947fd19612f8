using Velmora.Game.Core.Registry;
using Velmora.Game.Events;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Clubs.Challenge.Flows;

/// <summary>The base of the conditions that ask whether a challenge is on, and whether the player has joined it.</summary>
public abstract class ClubChallengeCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] protected readonly IClubChallengeJoinStatusProvider _clubChallengeJoinStatusProvider = null!;
    [InjectFromServiceLocator] protected readonly IEventsDataHolder _eventsDataHolder = null!;

    protected bool isOn => _eventsDataHolder.getEventData(GameEventType.ClubChallenge) is { available: true, completed: false };

    protected bool isJoined => _clubChallengeJoinStatusProvider.isJoined();

    public abstract bool isActive();
}
