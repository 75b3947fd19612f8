using System.Numerics;
using Velmora.Game.Ui.Popups;
using static Velmora.Game.Economy.Rewards.IUniversalRewardPopupController;

namespace Velmora.Game.Economy.Rewards.Popup;

/// <summary>All that a caller can say about a reward popup.</summary>
public sealed class RewardPopupSettings
{
    public const float PRESENT_APEAR_TIMING_INIT_VALUE = 1.5f;

    public RewardsConfig.RewardItem? customReward;
    public int? additionalRewardId;
    public UniversalRewardRewardType look;
    public Vector3? startPosition;
    public bool isPathBent;
    public float presentsAppearTiming = PRESENT_APEAR_TIMING_INIT_VALUE;
    public Func<BasePopup?>? popupToHide;
    public Vector2 pivot = new(0.5f);
    public RewardsPosition rowPosition;
    public string? tapText;
    public string? customHideTrigger;
    public int defaultSortingOrder = -1;
    public float multiplier = 1;
    public EventsType eventType;
    public Type popupType = typeof(UniversalRewardPopup);

    public int rewardId;
    public string header = "";
    public RewardTypes source;
    public float delay;
    public string? additionalText;
    public int additionalBonus;
    public bool isClubChallengeContribution;
    public string? trigger;
    public int seahorsePlace;
    public Sprite? characterSprite;
    public string? characterText;
    public string? characterName;

    public bool isStarsEvent => eventType is EventsType.StarsEvent or EventsType.StarsEventForBegginers;

    /// <summary>What the next popup starts from.</summary>
    public RewardPopupSettings next() => new()
    {
        rewardId = rewardId, header = header, source = source, delay = delay, additionalText = additionalText,
        additionalBonus = additionalBonus, isClubChallengeContribution = isClubChallengeContribution, trigger = trigger,
        seahorsePlace = seahorsePlace, characterSprite = characterSprite, characterText = characterText, characterName = characterName,
    };
}
