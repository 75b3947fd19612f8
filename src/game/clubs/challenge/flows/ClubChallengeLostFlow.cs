using Velmora.Game.Account.Progress;
using Velmora.Game.Clubs.Challenge.Screens;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;

namespace Velmora.Game.Clubs.Challenge.Flows;

/// <summary>Says on which place the club has ended a contest in which it won nothing.</summary>
public sealed class ClubChallengeLostFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] private readonly IClubChallengeDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _progress = null!;

    protected override Task run()
    {
        if (_dataHolder.getData().lastLoss is not { } loss)
            return Task.CompletedTask;
        _progress.player.clubChallengeData.lossShownForId = loss.id;
        _progress.saveSoon();
        return EventStage.popups.showPopup<ClubChallengeEndPopup>()?.setPlace(loss.place).closed() ?? Task.CompletedTask;
    }
}
