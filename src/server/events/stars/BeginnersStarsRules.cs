using Velmora.Game.Account.Progress;
using Velmora.Game.Events;

namespace Velmora.Server.Events.Stars;

/// <summary>The stars for those who have not reached the level of the ordinary ones.</summary>
public sealed class BeginnersStarsRules : StarsRules
{
    public override GameEventType type => GameEventType.StarsEventForBegginers;

    public override StarsEventType variant => StarsEventType.STARS_EVENT_FOR_BEGINNERS;
}
