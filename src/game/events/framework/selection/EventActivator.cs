using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Framework.Selection;

/// <summary>Runs the start flows of the picked events, each when the popups of the last have closed.</summary>
public sealed class EventActivator : IEventActivator
{
    [InjectFromServiceLocator] private readonly LiveEvents _events = null!;
    [InjectFromServiceLocator] private readonly EventStage _stage = null!;

    public Task activateEventsAsync(IEnumerable<GameEventType> events) => _stage.play(async () =>
    {
        foreach (var type in events)
        {
            await FlowWaits.until(static () => !EventStage.popups.isAnyPopupActive());
            await (_events.find(type)?.createStartFlow() ?? new EmptyFlow()).executeAsync();
        }
    });
}
