using Velmora.Game.App.Session;
using Velmora.Game.Clubs.Challenge.Flows;
using Velmora.Game.Clubs.Challenge.Rewards;
using Velmora.Game.Clubs.Challenge.Screens;
using Velmora.Game.Events.Framework;

namespace Velmora.Game.Clubs.Challenge;

/// <summary>Puts the club's challenge together.</summary>
public sealed class ClubChallengeCompositionRoot : EventCompositionRoot
{
    protected override void compose()
    {
        if (services.hasService<IClubChallengeDataHolder>())
            return;
        var holder = new ClubChallengeDataHolder();
        register<IClubChallengeDataHolder>(holder);
        register<IClubChallengeDataSetter>(holder);
        register<IClubChallengeDataRequester>(new ClubChallengeDataRequester());
        services.registerService<IClubChallengeExpirationMonitor>(
            addContext(ClubChallengeExpirationMonitor.NAME, new ClubChallengeExpirationMonitor()));
        register<IClubChallengeJoiner>(new ClubChallengeJoiner());
        register<IClubChallengeJoinStatusProvider>(new ClubChallengeJoinStatusProvider());
        register<IClubChallengeIntroPopupApperanceController>(
            new ClubChallengeIntroPopupApperanceController(GameSession.getModel(), getPopupManager));
        register<IClaimClubChallengeRewardSender>(new ClaimClubChallengeRewardSender());
        register<IClubChallengeRewardClaimerLogic>(new ClubChallengeRewardClaimerLogic(getPopupManager));
        holder.onDataChanged += addContext(ClubChallengeDataContext.NAME, new ClubChallengeDataContext()).setData;
        holder.onDataChanged += addContext(ClubChallengeLeaderboardContext.NAME, new ClubChallengeLeaderboardContext()).setData;
        register<IClubChallengeDataUpdater>(new ClubChallengeDataUpdater());
        addContext(ClubChallengeIconContext.NAME, new ClubChallengeIconContext());
        addContext(ClubChallengeGroupIconContext.NAME, new ClubChallengeGroupIconContext());
        addEvent(new ClubChallengeEvent());
    }
}
