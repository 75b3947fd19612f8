using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Framework.Moments;

/// <summary>Makes flows and conditions: with injection, unless their event has given a maker.</summary>
public sealed class EventFlowCatalogue(IServiceLocator services)
{
    private readonly Dictionary<Type, Func<object>> _makers = [];

    /// <summary>Says how a class is constructed that needs arguments. Its fields are filled afterwards.</summary>
    public void add<T>(Func<T> make) where T : class => _makers.Add(typeof(T), make);

    public T create<T>() => (T)create(typeof(T));

    public FlowEntry entry<TCondition, TFlow>() where TCondition : IEventFlowCondition where TFlow : IEventFlow =>
        entry(typeof(TCondition), typeof(TFlow));

    public List<FlowEntry> entries(IEnumerable<EventFlowPlace> list) => [.. list.Select(place => entry(place.condition, place.flow))];

    private FlowEntry entry(Type condition, Type flow) => new(() => (IEventFlowCondition)create(condition), () => (IEventFlow)create(flow));

    private object create(Type type) => services.injectFields(_makers.TryGetValue(type, out var make) ? make()
        : type.GetConstructor([])?.Invoke([])
            ?? throw new InvalidOperationException($"{type.Name} needs arguments: give the catalogue a maker for it"));
}
