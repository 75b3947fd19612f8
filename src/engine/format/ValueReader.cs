/*
 * Fills objects from parsed nodes: fill matches attributes and child elements to data members by
 * name and converts each to the member's declared type. The read overloads call one another for
 * nested values, with nodes giving lists, maps and records, and text giving plain values,
 * references and loaded resources. Each entry runs through guard, so a FormatException is reported
 * against its node and the next entry is still read. The scene object passed along as from is
 * where references and event calls are resolved; null stands for data that belongs to no scene
 * object, and there such references throw.
 */
using System.Collections;

namespace Velmora.Engine;

/// <summary>Turns what a file says into values of the declared types.</summary>
internal sealed class ValueReader
{
    /// <summary>
    /// Its empty complaint handler is never reached from readFor: reading from text doesn't pass
    /// through guard, so a FormatException goes straight to the caller.
    /// </summary>
    private static readonly ValueReader _plain = new(new References([]), static (_, _) => { });

    private readonly References _references;
    private readonly Action<AssetNode, string> _complain;

    internal ValueReader(References references, Action<AssetNode, string> complain)
    {
        _references = references;
        _complain = complain;
    }

    /// <summary>Fills the data members of an object from the attributes and elements of a node.</summary>
    internal void fill(object target, AssetNode node, SceneObject? from, Func<string, bool>? isHandled = null)
    {
        // Names that isHandled accepts are skipped, so an attribute the caller has already used
        // isn't reported as an unknown field.
        foreach (var (name, text) in node.attributes)
            if (isHandled?.Invoke(name) != true)
                guard(node, () => setFromText(target, member(target, name), text, from));
        foreach (var child in node.children)
        {
            // A child that names no member becomes an item of the content member, added to the
            // list that is already there. Without a content member it goes on to member, which
            // throws with a hint.
            if (DataMembers.find(target.GetType(), child.name) == null
                && Array.Find(DataMembers.of(target.GetType()), static x => x.isContent) is { } content)
                guard(child, () => ((IList)content.get(target)!).Add(readContent(itemType(content.type)!, child, from)));
            else
                guard(child, () => setFromNode(target, member(target, child.name), child, from));
        }
    }

    /// <summary>The element names its class, unless there is only one kind.</summary>
    private object readContent(Type type, AssetNode node, SceneObject? from) =>
        readRecord(type.IsSealed ? type : TypeNames.find(node.name, type), node, from);

    private static DataMember member(object target, string name) => DataMembers.find(target.GetType(), name)
        ?? throw new FormatException(
            $"{target.GetType().Name} has no field {name}{Guess.hint(name, DataMembers.of(target.GetType()).Select(static x => x.name))}");

    private void setFromText(object target, DataMember member, string text, SceneObject? from)
    {
        if (typeof(WiredEvent).IsAssignableFrom(member.type))
        {
            // An event that exists is kept and only its wires are replaced, so listeners added by
            // code stay.
            if (member.get(target) is not WiredEvent wired)
                member.set(target, wired = (WiredEvent)Activator.CreateInstance(member.type)!);
            wire(wired, text, from);
            return;
        }
        try
        {
            member.set(target, read(member.type, text, from));
        }
        catch (FormatException e)
        {
            // A node can carry many attributes, so the message needs the member's name to show
            // which one failed.
            throw new FormatException($"{member.name}: {e.Message}");
        }
    }

    private void setFromNode(object target, DataMember member, AssetNode node, SceneObject? from)
    {
        // A record that is already there keeps the values the node doesn't mention. A type
        // attribute may ask for another class, so then a new record is made.
        var isFilledInPlace = DataMembers.isRecord(member.type) && member.get(target) != null && node["type"] == null;
        if (isFilledInPlace)
            fill(member.get(target)!, node, from);
        else
            member.set(target, read(member.type, node, from));
    }

    private object? read(Type type, AssetNode node, SceneObject? from)
    {
        if (itemType(type) is { } item)
            return makeList(type, item, node.children.ConvertAll(child => guarded(child, () => readItem(item, child, from))));
        if (isMap(type))
            return readMap(type, node, from);
        if (DataMembers.isRecord(type) || type.IsAbstract && !isReference(type))
            return readRecord(type, node, from);
        // A value attribute wins over the text inside the element.
        return read(type, node["value"] ?? node.text, from);
    }

    private object? readItem(Type type, AssetNode node, SceneObject? from)
    {
        // An item can name its class by type or by its element name: an empty Foo element is
        // looked up as class Foo. A plain "item" without type falls through and is read as the
        // declared type.
        if (node["value"] == null && node.text.Length == 0 && (node.name != "item" || node["type"] != null)
            && (DataMembers.isRecord(type) || type.IsAbstract && !isReference(type)))
            return readRecord(TypeNames.find(node["type"] ?? node.name, type), node, from);
        return read(type, node, from);
    }

    private object readRecord(Type type, AssetNode node, SceneObject? from)
    {
        // Where the class has a data member called type, the attribute is ordinary data and
        // doesn't choose a class.
        var actual = node["type"] is { } name && DataMembers.find(type, "type") == null ? TypeNames.find(name, type) : type;
        if (actual.IsAbstract)
            throw new FormatException($"a {actual.Name} needs its type=\"…\"");
        var record = Activator.CreateInstance(actual, true)!;
        fill(record, node, from, attribute => attribute == "type" && DataMembers.find(actual, "type") == null);
        return record;
    }

    private object readMap(Type type, AssetNode node, SceneObject? from)
    {
        var map = (IDictionary)Activator.CreateInstance(type)!;
        var (keyType, valueType) = (type.GetGenericArguments()[0], type.GetGenericArguments()[1]);
        foreach (var child in node.children)
        {
            guard(child, () =>
            {
                var key = read(keyType, child["key"] ?? throw new FormatException("a key=\"…\" is missing"), from)!;
                // Setting by index would overwrite silently. Of two children with the same key the
                // first stays, and the second is reported.
                if (!map.Contains(key))
                    map[key] = read(valueType, child, from);
                else
                    throw new FormatException($"the key {key} stands there twice");
            });
        }
        return map;
    }

    /// <summary>Reads a value that refers to no object of a scene.</summary>
    internal static object? readFor(Type type, string text) => _plain.read(type, text, null);

    private object? read(Type type, string text, SceneObject? from)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        // Strings leave before the test for empty and "none", so both remain text.
        if (type == typeof(string))
            return text;
        // "1; 2;" gives two items, since empty parts are dropped. A string in such a list
        // therefore can't contain a semicolon.
        if (itemType(type) is { } item)
            return makeList(type, item, text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
                .Select(part => read(item, part, from)).ToList());
        // An enum may have a member called none, so for enums the word goes on to PlainValues.
        if (text.Length == 0 || text == "none" && !type.IsEnum)
            return null;
        if (PlainValues.read(type, text) is { } plain)
            return plain;
        if (isReference(type))
        {
            // "#Door" and "." are looked up in the scene, starting at from; "Door" is loaded as a
            // resource, which works without a scene object too.
            if (text[0] != '#' && text != ".")
                return ResourceShelf.shared.value.load(type, text)
                    ?? throw new FormatException($"there is no {text}, or it has no {type.Name}");
            return _references.findAs(text, from ?? throw new FormatException("a data asset can't refer to an object of a scene"), type);
        }
        return ResourceShelf.shared.value.load(type, text) ?? throw new FormatException(ResourceShelf.shared.value.missing(type, text));
    }

    private void wire(WiredEvent target, string text, SceneObject? from)
    {
        // Old wires go first, so empty text leaves the event unwired. If the second of three calls
        // can't be read, only the first is wired.
        target.unwire();
        foreach (var call in text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            target.wire(readCall(call, from ?? throw new FormatException("a data asset can't call an object of a scene"),
                target.valueType));
    }

    private WiredCall readCall(string text, SceneObject from, Type? valueType)
    {
        var (path, argument) = Methods.split(text);
        var dot = path.LastIndexOf('.');
        // Refuses a missing dot and a leading one, so owner has at least one character.
        // "#Door.Lock.open" splits into "#Door.Lock" and "open".
        if (dot < 1)
            throw new FormatException($"\"{text}\" should be Component.method or #Object.Component.method");
        var (owner, name) = (path[..dot], path[(dot + 1)..]);
        var target = owner[0] == '#' ? _references.findTarget(owner, from) : nearest(owner, from);
        // With no argument written, a method that takes the event's own value is preferred, and
        // gets that value at each call. Otherwise the arguments are fixed here.
        if (argument == null && valueType != null && Methods.findTaking(target.GetType(), name, valueType) is { } taking)
            return new WiredCall(target, taking, [], true);
        var (method, arguments) = Methods.find(target.GetType(), name, argument);
        return new WiredCall(target, method, arguments, false);
    }

    /// <summary>
    /// Searches the object itself, then its parents upwards; the first match wins, in component
    /// order within an object. The names passed on the way feed the hint.
    /// </summary>
    private static Component nearest(string name, SceneObject from)
    {
        var seen = new List<string>();
        for (var at = from.transform; at != null; at = at.parent)
        {
            foreach (var component in at.sceneObject.components)
            {
                if (References.isNamed(component, name))
                    return component;
                seen.Add(component.GetType().Name);
            }
        }
        throw new FormatException($"neither {from.name} nor anything above it has a {name}{Guess.hint(name, seen)}");
    }

    /// <summary>
    /// Reflection counts interfaces as abstract. Listing them here keeps read from treating them as
    /// records.
    /// </summary>
    private static bool isReference(Type type) =>
        type == typeof(SceneObject) || type == typeof(Transform) || typeof(Component).IsAssignableFrom(type) || type.IsInterface;

    /// <summary>
    /// Null means no list. Only these exact generic types count, not classes derived from them.
    /// </summary>
    private static Type? itemType(Type type) =>
        type.IsArray ? type.GetElementType() : type.IsGenericType && type.GetGenericTypeDefinition() is var x
            && (x == typeof(List<>) || x == typeof(IReadOnlyList<>) || x == typeof(IList<>)) ? type.GetGenericArguments()[0] : null;

    private static bool isMap(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Dictionary<,>);

    private static object makeList(Type type, Type item, List<object?> values)
    {
        if (type.IsArray)
        {
            var array = Array.CreateInstance(item, values.Count);
            for (var i = 0; i < values.Count; i++)
                array.SetValue(values[i], i);
            return array;
        }
        // The two interfaces can't be instantiated, but a List fits both.
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(item))!;
        foreach (var value in values)
            list.Add(value);
        return list;
    }

    /// <summary>
    /// Catches FormatException only; others end the whole reading. The innermost guard reports, so
    /// a bad attribute in a nested record doesn't keep that record from being set.
    /// </summary>
    private void guard(AssetNode node, Action action)
    {
        try
        {
            action();
        }
        catch (FormatException e)
        {
            _complain(node, e.Message);
        }
    }

    /// <summary>
    /// Gives null on failure, so each node still yields one entry and later items keep their
    /// positions.
    /// </summary>
    private object? guarded(AssetNode node, Func<object?> make)
    {
        object? made = null;
        guard(node, () => made = make());
        return made;
    }
}
