/*
 * Describes the stars event to the shared event framework: its flows, each paired with a condition
 * type, the places they take, and the names used for its intro, milestones and gifts.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Stars.Flows;
using EventsType = Velmora.Game.Economy.Rewards.IUniversalRewardPopupController.EventsType;

namespace Velmora.Game.Events.Stars;

/// <summary>What the stars event is. Its flows are those of the variant for beginners too.</summary>
public sealed class StarsEventProfile : EventProfile
{
    public override GameEventType type => GameEventType.StarsEvent;

    public override GameFeatures feature => GameFeatures.STARS_EVENT;

    public override EventPlaces places { get; } = new() { refresh = 10, report = null, gift = 40, screen = 20, reset = null };

    /// <summary>
    /// Only reward collection has a place in backAfterWin, while each entry has one in tested.
    /// </summary>
    public override IReadOnlyList<EventFlowPlace> flows =>
    [
        flow<StarsEventMilestoneIntroFlowCondition, StarsEventMilestoneIntroFlow>() with { tested = 30 },
        flow<StarsEventRewardCollectionFlowCondition, StarsEventRewardCollectionFlow>() with { backAfterWin = 50, tested = 40 },
        flow<StarsEventTimesUpFlowCondition, StarsEventTimesUpFlow>() with { tested = 100 },
    ];

    /// <summary>
    /// Listed separately, without places and without the times-up flow; a flow added to the list
    /// above does not appear here by itself.
    /// </summary>
    public override IReadOnlyList<EventFlowPlace> testedAfterWin =>
    [
        flow<StarsEventMilestoneIntroFlowCondition, StarsEventMilestoneIntroFlow>(),
        flow<StarsEventRewardCollectionFlowCondition, StarsEventRewardCollectionFlow>(),
    ];

    public override bool fillsPanel => false;

    public override string milestoneName => "seMilestone";

    /// <summary>
    /// Both variants keep their progress in this one starsEventData record, so the selector need
    /// not tell them apart.
    /// </summary>
    public override EventIntroNames intro => new("starsEventPrefaceActive", "onSeIconPressed", static player => player.starsEventData);

    public override string title => "Stars";

    public override EventsType giver => EventsType.StarsEvent;

    public override GiftEntrance getGiftEntrance(bool isContribution, int place) => new("entryStarsEvent", "entryStarsEvent", "");
}
