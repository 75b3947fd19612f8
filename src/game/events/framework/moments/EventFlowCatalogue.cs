using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Framework.Moments;

/// <summary>
/// Makes flows and conditions by the names of their classes, so that the lists of the moments need to know no event. A class
/// is made with injection, unless its event has given a maker for it.
/// </summary>
public sealed class EventFlowCatalogue(IServiceLocator services)
{
    private static readonly ILookup<string, Type> _classes = typeof(IEventFlow).Assembly.GetTypes()
        .Where(static type => type is { IsAbstract: false, IsNested: false } && (type.IsAssignableTo(typeof(IEventFlow)) || type.IsAssignableTo(typeof(IEventFlowCondition))))
        .ToLookup(static type => type.Name);

    private readonly Dictionary<Type, Func<object>> _makers = [];

    /// <summary>Says how a class is constructed that needs arguments. Its fields are filled afterwards.</summary>
    public void add<T>(Func<T> make) where T : class => _makers.Add(typeof(T), make);

    public T create<T>() => (T)create(typeof(T));

    public FlowEntry entry<TCondition, TFlow>() where TCondition : IEventFlowCondition where TFlow : IEventFlow =>
        new(() => create<TCondition>(), () => create<TFlow>());

    /// <summary>The entries of a list, without those of events that this game doesn't have.</summary>
    public List<FlowEntry> entries(IEnumerable<FlowNames> list)
    {
        var entries = new List<FlowEntry>();
        foreach (var names in list)
        {
            var (condition, flow) = (_classes[names.condition].SingleOrDefault(), _classes[names.flow].SingleOrDefault());
            if (condition != null && flow != null)
                entries.Add(new FlowEntry(() => (IEventFlowCondition)create(condition), () => (IEventFlow)create(flow)));
            else if (condition != null || flow != null)
                Log.error($"[{nameof(EventFlowCatalogue)}] {(condition ?? flow)!.Name} is there, but no {(flow == null ? names.flow : names.condition)} to go with it");
        }
        return entries;
    }

    private object create(Type type) => services.injectFields(_makers.TryGetValue(type, out var make) ? make()
        : type.GetConstructor([])?.Invoke([]) ?? throw new InvalidOperationException($"{type.Name} needs arguments: give the catalogue a maker for it"));
}
