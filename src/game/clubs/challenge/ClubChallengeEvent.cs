using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Clubs.Challenge;

/// <summary>The club's challenge among the live events.</summary>
public sealed class ClubChallengeEvent : LiveEvent
{
    [InjectFromServiceLocator] private readonly IClubChallengeDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IClubChallengeDataSetter _dataSetter = null!;
    [InjectFromServiceLocator] private readonly IClubChallengeDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly IClubChallengeExpirationMonitor _monitor = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;

    public override GameEventType type => GameEventType.ClubChallenge;

    public override bool isInPlay => _dataHolder.getData().isChallengeActive;

    public override bool showsProgress => _dataHolder.getData().cooldownIsActive;

    public override bool hasRewardWaiting => _dataHolder.getData().hasRewardToApply;

    public override IEventExpirationMonitor expirationMonitor => _monitor;

    public override void watchData(Action onChanged) => _dataHolder.onDataChanged += _ => onChanged();

    public override Task refreshAsync() => _requester.requestAsync(GetClubChallengeCommand.ActionType.Status);

    public override bool isIconOn(EventData status) => status is { available: true, completed: false, joined: true };

    /// <summary>The club plays on: only the player begins again.</summary>
    public override Task resetAsync()
    {
        _playerPersistenceManager.player.clubChallengeData.clear();
        _dataSetter.setData(ClubChallengeData.Empty);
        return refreshAsync();
    }

    public override BaseEventDebugContext createTesterScreen() => new ClubChallengeDebugContext();
}
