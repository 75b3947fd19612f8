using Velmora.Game.App.Contexts;
using Velmora.Game.Content.Configs;
using Velmora.Game.Events.Framework;

namespace Velmora.Game.Account.Levels;

/// <summary>When each feature opens. The game and its server both ask here.</summary>
public static class FeatureRules
{
    /// <param name="level">The player's; null while nobody knows it. A feature opens with
    /// the level after the one that the configuration names.</param>
    public static bool isOpen(this FeatureUnlockConfig config, GameFeatures feature, int? level)
    {
        return feature switch
        {
            GameFeatures.GROUPS => config.groupsStatus && isReached(config.groups),
            GameFeatures.DAILY_LUCK => config.dailyLuckStatus,
            GameFeatures.GENERATOR => config.generatorStatus,
            GameFeatures.PIGGY_BANK => config.piggyBankStatus,
            GameFeatures.RATE_US => config.rateUsStatus,
            GameFeatures.ANIMATION_CREDITS => config.animationCreditsStatus,
            GameFeatures.EVENT_SCORES_CLUB => config.eventScoresClubStatus,
            GameFeatures.STARS_EVENT_PN => config.starsEvenPNStatus,
            GameFeatures.EARLY_BIRD_PN => config.earlyBirdPNStatus,
            GameFeatures.CLUB_QUESTS_PN => config.clubQuestPNStatus,
            GameFeatures.FEATURE_ICON => true,
            GameFeatures.OUT_OF_MOVES_OFFERS => config.oomOffersStatus && isReached(config.oomOffers),
            GameFeatures.DOUBLE_OFFERS => config.doubleOffersStatus && isReached(config.doubleOffers),
            GameFeatures.BOOSTER_BONUS => config.boosterBonusStatus && isReached(config.boosterBonus),
            GameFeatures.FACEBOOK_ICON => config.facebookIconStatus && isReached(config.facebookIcon),
            GameFeatures.CLUBS_ICON => config.clubsIconStatus && isReached(config.clubsIcon),
            GameFeatures.CUSTOMIZATION_ICON => config.customizationIconStatus && isReached(config.customizationIcon),
            GameFeatures.MESSAGES => config.messagesStatus && isReached(config.messages),
            _ => LiveEvents.profiles.FirstOrDefault(one => one.feature == feature) is { } live
                && config.isOn(live.unlockFlag) && (live.unlockLevel == null || isReached(config.getLevel(live.unlockLevel))),
        };

        bool isReached(int opening) => opening < level;
    }
}
