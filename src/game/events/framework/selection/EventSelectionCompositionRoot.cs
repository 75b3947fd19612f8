namespace Velmora.Game.Events.Framework.Selection;

/// <summary>Puts the selection of events together.</summary>
public sealed class EventSelectionCompositionRoot : EventCompositionRoot
{
    protected override void compose()
    {
        register<IReadyToActivateEventProvider>(new ReadyToActivateEventProvider());
        register<IEventActivator>(new EventActivator());
        addContext(EventSelectionContext.NAME, new EventSelectionContext());
    }
}
