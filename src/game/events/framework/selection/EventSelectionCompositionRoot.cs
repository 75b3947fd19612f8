namespace Velmora.Game.Events.Framework.Selection;

/// <summary>Puts the selection of events together.</summary>
public sealed class EventSelectionCompositionRoot : EventCompositionRoot
{
    protected override void compose()
    {
        register<IEventActivator>(new EventActivator());
        register<IReadyToActivateEventProvider>(new ReadyToActivateEventProvider());
        addContext(EventSelectionContext.NAME, new EventSelectionContext());
    }
}
