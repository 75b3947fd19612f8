using System.Collections;

namespace Velmora.Engine;

/// <summary>Copies an object with all below it. References within it lead to the copies, those to outside stay.</summary>
internal sealed class Copier
{
    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);
    private readonly List<(Component from, Component to)> _components = [];

    /// <summary>Makes the copy below a parent; it wakes when it is whole.</summary>
    internal static SceneObject copy(SceneObject original, Transform? parent, string name) =>
        parent?.sceneObject.isTemplate == true
            ? World.current.buildTemplate(() => new Copier().make(original, parent, name))
            : new Copier().make(original, parent, name);

    private SceneObject make(SceneObject original, Transform? parent, string name)
    {
        var copy = copyTree(original, null);
        copy.name = name;
        foreach (var (from, to) in _components)
            copyData(from, to, DataMembers.of(from.GetType()));
        if (parent != null)
            copy.transform.setParent(parent, false);
        copy.setActive(original.activeSelf);
        return copy;
    }

    private SceneObject copyTree(SceneObject original, Transform? parent)
    {
        // The root sleeps until everything in it is in place.
        var copy = new SceneObject(original.name, parent, parent != null && original.activeSelf)
        {
            tag = original.tag,
            layer = original.layer,
        };
        copy.transform.takePlaceOf(original.transform);
        _copies[original] = copy;
        foreach (var component in original.components)
        {
            var twin = copy.add(component.GetType());
            twin.enabled = component.enabled;
            _copies[component] = twin;
            _components.Add((component, twin));
        }
        for (var i = 0; i < original.transform.childCount; i++)
            copyTree(original.transform.child(i).sceneObject, copy.transform);
        return copy;
    }

    private void copyData(object from, object to, DataMember[] members)
    {
        foreach (var member in members)
        {
            var value = member.get(from);
            if (!member.isPlain && value != null)
            {
                if (value is WiredEvent wired)
                {
                    copyWires(wired, member, to);
                    continue;
                }
                value = copyValue(value);
            }
            member.set(to, value);
        }
    }

    private void copyWires(WiredEvent from, DataMember member, object to)
    {
        if (!from.hasWires)
            return;
        if (member.get(to) is not WiredEvent twin)
            member.set(to, twin = (WiredEvent)Activator.CreateInstance(member.type)!);
        twin.unwire();
        foreach (var call in from.wires)
            twin.wire(call.withTarget((IPerishable)mapped(call.target)));
    }

    private object copyValue(object value)
    {
        switch (value)
        {
            case string: return value;
            case SceneObject or Component: return mapped(value);
            case Transform transform:
                return _copies.TryGetValue(transform.sceneObject, out var twin)
                ? ((SceneObject)twin).transform
                : transform;
            case Array array: return copyArray(array);
            case IList list: return copyList(list);
            case IDictionary map: return copyMap(map);
        }
        var type = value.GetType();
        if (!DataMembers.isRecord(type))
            return value;
        var copy = Activator.CreateInstance(type, true)!;
        copyData(value, copy, DataMembers.of(type));
        return copy;
    }

    private object mapped(object original) => _copies.GetValueOrDefault(original, original);

    private object copyArray(Array array)
    {
        var copy = (Array)array.Clone();
        if (!array.GetType().GetElementType()!.IsValueType)
            for (var i = 0; i < copy.Length; i++)
                if (copy.GetValue(i) is { } item)
                    copy.SetValue(copyValue(item), i);
        return copy;
    }

    private object copyList(IList list)
    {
        var copy = (IList)Activator.CreateInstance(list.GetType())!;
        foreach (var item in list)
            copy.Add(item == null ? null : copyValue(item));
        return copy;
    }

    private object copyMap(IDictionary map)
    {
        var copy = (IDictionary)Activator.CreateInstance(map.GetType())!;
        foreach (DictionaryEntry item in map)
            copy[copyValue(item.Key)] = item.Value == null ? null : copyValue(item.Value);
        return copy;
    }
}
