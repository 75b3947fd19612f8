using Newtonsoft.Json;

namespace Velmora.Game.Content.Configs;

/// <summary>From which level on each feature and booster is there, and whether a feature is switched on at all.</summary>
public sealed class FeatureUnlockConfig : BaseConfig
{
    public int groups;
    public int dailySpin;
    public int generator;
    public int piggyBank;
    [JsonProperty("rateUs")] public int rateUsFirst;
    public int rateUsSecond;
    public int birdieBounty;
    public int starsEventForBeginner;
    public int starsEvent;
    public int oomOffers;
    public int doubleOffers;
    public int boosterBonus;
    public int designersCup;
    public int kittyRise;
    public int clubChallange;
    public int seaHorse;
    public int islandQuest;
    public int starRush;
    public int facebookIcon;
    public int clubsIcon;
    public int customizationIcon;
    public int messages;

    public bool groupsStatus;
    public bool clubQuestStatus;
    public bool dailyLuckStatus;
    public bool generatorStatus;
    public bool birdieBountyStatus;
    public bool piggyBankStatus;
    public bool starsEventStatus;
    public bool rateUsStatus;
    public bool prelevelTutorialStatus;
    public bool starsEventForBeginnerStatus;
    public bool animationCreditsStatus;
    public bool eventScoresClubStatus;
    public bool starsEvenPNStatus;
    public bool earlyBirdPNStatus;
    public bool clubQuestPNStatus;
    public bool oomOffersStatus;
    public bool doubleOffersStatus;
    public bool boosterBonusStatus;
    public bool designersCupStatus;
    public bool kittyRiseStatus;
    public bool clubChallengeStatus;
    public bool seaHorseStatus;
    public bool islandQuestStatus;
    public bool starRushStatus;
    public bool facebookIconStatus;
    public bool clubsIconStatus;
    public bool customizationIconStatus;
    public bool messagesStatus;

    public int gliders;
    public int rocket;
    public int bomb;
    public int rainbow;
    public int hammer;
    public int dice;
    public int train;
    public int fireworks;
}
