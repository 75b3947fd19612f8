namespace Velmora.Engine;

/// <summary>Finds components by type, interfaces and base types included, without walking the scene.</summary>
internal sealed class ComponentIndex
{
    private readonly Dictionary<Type, List<Component>> _byQuery = [];
    private readonly Dictionary<Type, List<List<Component>>> _queriesOf = [];
    private readonly List<Component> _all = [];

    internal void add(Component component)
    {
        _all.Add(component);
        foreach (var list in queriesOf(component.GetType()))
            list.Add(component);
    }

    internal void remove(Component component)
    {
        removeLate(_all, component);
        foreach (var list in queriesOf(component.GetType()))
            removeLate(list, component);
    }

    internal List<Component> of(Type query)
    {
        if (_byQuery.TryGetValue(query, out var list))
            return list;
        list = [];
        foreach (var component in _all)
            if (query.IsInstanceOfType(component))
                list.Add(component);
        _byQuery[query] = list;
        foreach (var (type, queries) in _queriesOf)
            if (query.IsAssignableFrom(type))
                queries.Add(list);
        return list;
    }

    private List<List<Component>> queriesOf(Type type)
    {
        if (_queriesOf.TryGetValue(type, out var queries))
            return queries;
        queries = [];
        foreach (var (query, list) in _byQuery)
            if (query.IsAssignableFrom(type))
                queries.Add(list);
        return _queriesOf[type] = queries;
    }

    private static void removeLate(List<Component> list, Component component)
    {
        // What lives shortly was added last, so the search from the end is short.
        var at = list.LastIndexOf(component);
        if (at >= 0)
            list.RemoveAt(at);
    }
}
