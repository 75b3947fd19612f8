using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Hub;

namespace Velmora.Game.Events.Framework.Progression;

/// <summary>Unlocks the icons, and brings back any that has flown away.</summary>
public sealed class EventsProgressEndFlow : IEventFlow
{
    public void execute(Action next)
    {
        if (EventsHub.find() is { } hub)
        {
            hub.appearAllIcons();
            hub.enableIconInteractions();
        }
        next();
    }
}
