using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Finds components by type, interfaces and base types included, without walking the scene.</summary>
internal sealed class ComponentIndex
{
    /// <summary>From so many on it is cheaper to go through all lists once than to look for each.</summary>
    private const int many = 32;

    private readonly Dictionary<Type, List<Component>> _byQuery = [];
    private readonly Dictionary<Type, List<List<Component>>> _queriesOf = [];
    private readonly List<Component> _all = [];
    private readonly List<Component> _gone = [];

    internal void add(Component component)
    {
        _all.Add(component);
        foreach (var list in queriesOf(component.GetType()))
            list.Add(component);
    }

    /// <summary>Takes out a destroyed component, at the latest when somebody searches; <see cref="settle"/> lets go of it.</summary>
    internal void remove(Component component) => _gone.Add(component);

    /// <summary>Lets go of what was removed, all at once: a room has ten thousand components.</summary>
    internal void settle()
    {
        if (_gone.Count == 0)
            return;
        if (_gone.Count < many)
        {
            foreach (var component in _gone)
            {
                removeLate(_all, component);
                foreach (var list in queriesOf(component.GetType()))
                    removeLate(list, component);
            }
        }
        else
        {
            _all.RemoveAll(static x => x.isDestroyed);
            foreach (var list in _byQuery.Values)
                list.RemoveAll(static x => x.isDestroyed);
        }
        _gone.Clear();
    }

    internal List<Component> of(Type query)
    {
        settle();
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
        var items = CollectionsMarshal.AsSpan(list);
        for (var i = items.Length - 1; i >= 0; i--)
        {
            if (items[i] != component)
                continue;
            list.RemoveAt(i);
            return;
        }
    }
}
