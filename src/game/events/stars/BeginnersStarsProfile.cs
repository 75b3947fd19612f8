/*
 * Describes the beginners' variant of the stars event to the event framework: its type, feature,
 * unlock names, places and gift entrance. The values are constant, except that testedAfterWin is
 * borrowed from the profile of the main stars event.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using EventsType = Velmora.Game.Economy.Rewards.IUniversalRewardPopupController.EventsType;

namespace Velmora.Game.Events.Stars;

/// <summary>What the stars event for beginners is.</summary>
public sealed class BeginnersStarsProfile : EventProfile
{
    public override GameEventType type => GameEventType.StarsEventForBegginers;

    public override GameFeatures feature => GameFeatures.STARS_EVENT_FOR_BEGINNERS;

    public override string unlockLevel => "starsEventForBeginner";

    public override string unlockFlag => "starsEventForBeginnerStatus";

    public override EventPlaces places { get; } = new() { refresh = 20, report = null, gift = 30, screen = null, reset = null };

    /// <summary>
    /// Looked up at each read, so LiveEvents must know the StarsEvent profile by then; a missing
    /// one would throw here.
    /// </summary>
    public override IReadOnlyList<EventFlowPlace> testedAfterWin => LiveEvents.findProfile(GameEventType.StarsEvent)!.testedAfterWin;

    public override bool fillsPanel => false;

    public override string milestoneName => "seMilestone";

    public override EventsType giver => EventsType.StarsEventForBegginers;

    public override GiftEntrance getGiftEntrance(bool isContribution, int place) => new("entryStarsEvent", "entryStarsEvent", "");
}
