/*
 * Describes the cup to the event framework: its identifiers, its places among the other events and
 * the flows it can run. Type, feature and giver come from three separate enums and must all name
 * the cup. Each flow is paired with the condition that decides whether it is due.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.Events.Cup.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Framework.Moments;
using EventsType = Velmora.Game.Economy.Rewards.IUniversalRewardPopupController.EventsType;

namespace Velmora.Game.Events.Cup;

/// <summary>What the designers cup is.</summary>
public sealed class DesignersCupProfile : EventProfile
{
    public override GameEventType type => GameEventType.DesignersCup;

    public override GameFeatures feature => GameFeatures.DESIGNERS_CUP;

    public override EventPlaces places { get; } = new() { refresh = 40, report = 60, gift = 60, screen = 40, reset = 30 };

    /// <summary>
    /// Several conditions can hold at once. With a gift waiting and the intro unseen, both the
    /// intro and the collection are due, since the intro's condition includes the collection's. The
    /// lose condition doesn't look at gifts at all.
    /// </summary>
    public override IReadOnlyList<EventFlowPlace> flows =>
    [
        flow<DesignersCupLoseFlowCondition, DesignersCupLoseFlow>() with { firstRoom = 50, afterLoss = 70, backAfterWin = 80 },
        flow<DesignersCupRewardCollectionFlowCondition, DesignersCupRewardCollectionFlow>() with
        {
            firstRoom = 60,
            afterLoss = 80,
            backAfterWin = 120,
            tested = 80,
        },
        flow<DesignersCupMilestoneIntroFlowCondition, DesignersCupMilestoneIntroFlow>() with { backAfterWin = 260, tested = 70 },
    ];

    public override IReadOnlyList<EventFlowPlace> testedAfterWin =>
    [
        flow<DesignersCupMilestoneIntroFlowCondition, DesignersCupMilestoneIntroFlow>(),
        flow<DesignersCupRewardCollectionFlowCondition, DesignersCupRewardCollectionFlow>(),
    ];

    public override string? milestoneName => null;

    /// <summary>
    /// The selector picks the player's saved cup record, the same one that a tester's reset clears.
    /// </summary>
    public override EventIntroNames intro =>
        new("designersCupPrefaceActive", "onDcIconPressed", static player => player.designersCup, hasPreface: false);

    public override EventsType giver => EventsType.DesignersCup;
}
