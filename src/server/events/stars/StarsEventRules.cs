using Velmora.Game.Account.Progress;
using Velmora.Game.Events;

namespace Velmora.Server.Events.Stars;

/// <summary>The stars for everybody who has reached their level.</summary>
public sealed class StarsEventRules : StarsRules
{
    public override GameEventType type => GameEventType.StarsEvent;

    public override StarsEventType variant => StarsEventType.STARS_EVENT;
}
