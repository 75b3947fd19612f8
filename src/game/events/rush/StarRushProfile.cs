/*
 * Describes the star rush to the event framework through fixed values: its type, feature, places
 * among other events, flows and names. Each flow is paired with the condition that lets it run.
 * The join and progress flows are not listed here; a press on the icon offers them.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Rush.Flows;
using EventsType = Velmora.Game.Economy.Rewards.IUniversalRewardPopupController.EventsType;

namespace Velmora.Game.Events.Rush;

/// <summary>What the star rush is.</summary>
public sealed class StarRushProfile : EventProfile
{
    public override GameEventType type => GameEventType.StarRush;

    public override GameFeatures feature => GameFeatures.STAR_RUSH;

    public override EventPlaces places { get; } = new() { refresh = 100, report = 40, gift = 80, screen = 90, reset = 10 };

    /// <summary>
    /// The numbers place a flow at each moment. Loss has 20 and expiry 30 in the first room, but
    /// after a lost level they swap to 30 and 20. The reward flow is given a place only for the
    /// return after a win.
    /// </summary>
    public override IReadOnlyList<EventFlowPlace> flows =>
    [
        flow<StarRushLoseFlowCondition, StarRushLoseFlow>() with { firstRoom = 20, afterLoss = 30, backAfterWin = 20 },
        flow<StarRushExpireFlowCondition, StarRushAutoExpireFlow>() with { firstRoom = 30, afterLoss = 20, backAfterWin = 30 },
        flow<StarRushRewardFlowCondition, StarRushRewardFlow>() with { backAfterWin = 220 },
    ];

    public override IReadOnlyList<EventFlowPlace> testedAfterLoss => [flow<StarRushLoseFlowCondition, StarRushLoseFlow>()];

    public override IReadOnlyList<EventFlowPlace> testedAfterJoining => [];

    public override string milestoneName => "srMilestone";

    public override string resetCommand => "clearStarRushEvent";

    public override EventsType giver => EventsType.StarRush;

    public override GiftEntrance getGiftEntrance(bool isContribution, int place) => new("entryStarRush", "entryStarRush", "");
}
