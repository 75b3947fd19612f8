using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Velmora.Game.Content.Configs;

/// <summary>From which level on each feature and booster is there, and whether a feature is switched on at all.</summary>
[Config(ConfigNames.FEATURE_UNLOCK_CONFIG)]
public sealed class FeatureUnlockConfig : BaseConfig
{
    private static readonly Dictionary<string, FieldInfo> _members = typeof(FeatureUnlockConfig).GetFields()
        .ToDictionary(static member => member.Name);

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

    [JsonExtensionData] private readonly Dictionary<string, JToken> _others = [];

    public override string? findFault() =>
        _others.FirstOrDefault(static other => other.Value is JValue { Value: not null } value
            && read(value) == null) is { Key: { } name } other
            ? $"{name} is neither a level nor true or false, but {other.Value}"
            : null;

    /// <summary>A level by its name in the file, also one without a member here. What isn't there is never reached.</summary>
    public int getLevel(string name) => find(name) as int? ?? int.MaxValue;

    /// <summary>A flag by its name in the file, also one without a member here.</summary>
    public bool isOn(string name) => find(name) is true;

    /// <summary>Whether the file has something of that name; not for names that have a member here.</summary>
    public bool knows(string name) => find(name) != null;

    private object? find(string name) => _members.TryGetValue(name, out var member) ? member.GetValue(this)
        : _others.GetValueOrDefault(name) is JValue value ? read(value)
        : null;

    /// <summary>A level or a flag, also as text, as the members take them.</summary>
    private static object? read(JValue value) => value.ToString(CultureInfo.InvariantCulture) is var text
        && int.TryParse(text, CultureInfo.InvariantCulture, out var level) ? level
        : bool.TryParse(text, out var isOn) ? isOn
        : null;
}
