using System.Collections;
using System.Globalization;
using System.Numerics;

namespace Velmora.Engine;

/// <summary>Turns what a file says into values of the declared types.</summary>
internal sealed class ValueReader
{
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
        foreach (var (name, text) in node.attributes)
            if (isHandled?.Invoke(name) != true)
                guard(node, () => setFromText(target, member(target, name), text, from));
        foreach (var child in node.children)
            guard(child, () => setFromNode(target, member(target, child.name), child, from));
    }

    private static DataMember member(object target, string name) => DataMembers.find(target.GetType(), name)
        ?? throw new FormatException($"{target.GetType().Name} has no field {name}{Guess.hint(name, DataMembers.of(target.GetType()).Select(static x => x.name))}");

    private void setFromText(object target, DataMember member, string text, SceneObject? from)
    {
        if (typeof(WiredEvent).IsAssignableFrom(member.type))
        {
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
            throw new FormatException($"{member.name}: {e.Message}");
        }
    }

    private void setFromNode(object target, DataMember member, AssetNode node, SceneObject? from)
    {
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
        return read(type, node["value"] ?? node.text, from);
    }

    private object? readItem(Type type, AssetNode node, SceneObject? from)
    {
        if (node["value"] == null && node.text.Length == 0 && (node.name != "item" || node["type"] != null) && (DataMembers.isRecord(type) || type.IsAbstract && !isReference(type)))
            return readRecord(TypeNames.find(node["type"] ?? node.name, type), node, from);
        return read(type, node, from);
    }

    private object readRecord(Type type, AssetNode node, SceneObject? from)
    {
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
        if (type == typeof(string))
            return text;
        if (itemType(type) is { } item)
            return makeList(type, item, text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(part => read(item, part, from)).ToList());
        if (text.Length == 0 || text == "none" && !type.IsEnum)
            return null;
        if (readPlain(type, text) is { } plain)
            return plain;
        if (isReference(type))
        {
            if (text[0] != '#' && text != ".")
                return ResourceShelf.shared.value.load(type, text) ?? throw new FormatException($"there is no {text}, or it has no {type.Name}");
            return _references.findAs(text, from ?? throw new FormatException("a data asset can't refer to an object of a scene"), type);
        }
        return ResourceShelf.shared.value.load(type, text) ?? throw new FormatException(ResourceShelf.shared.value.missing(type, text));
    }

    private static object? readPlain(Type type, string text)
    {
        if (type.IsEnum)
            return Enum.TryParse(type, text.Replace(' ', ','), out var choice) ? choice : throw new FormatException($"\"{text}\" is no {type.Name}{Guess.hint(text, Enum.GetNames(type))}");
        if (type == typeof(bool))
            return bool.TryParse(text, out var flag) ? flag : throw new FormatException($"\"{text}\" should be true or false");
        if (type == typeof(float))
            return Numbers.read(text);
        if (type == typeof(Color))
            return readColor(text);
        if (type == typeof(Vector3) && Numbers.readAll(text) is [var x, var y])
            return new Vector3(x, y, 0);
        if (type == typeof(Curve))
            return readCurve(text);
        if (type.IsPrimitive || type == typeof(decimal))
        {
            try
            {
                return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
            }
            catch (Exception e) when (e is FormatException or OverflowException)
            {
                throw new FormatException($"\"{text}\" is no {type.Name}");
            }
        }
        return type.IsValueType ? readNumbers(type, text) : null;
    }

    private static Color readColor(string text) => text switch
    {
        "white" => Color.white,
        "black" => Color.black,
        "clear" => Color.clear,
        _ => Color.tryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is no colour such as #FF8800 or #FF880080"),
    };

    /// <summary>A small structure of numbers, in the order of its constructor; one number stands for all.</summary>
    private static object readNumbers(Type type, string text)
    {
        var constructor = type.GetConstructors().Where(static x => x.GetParameters().Length > 0 && x.GetParameters().All(static p => p.ParameterType.IsPrimitive)).MaxBy(static x => x.GetParameters().Length)
            ?? throw new FormatException($"a {type.Name} can't be written in a file");
        var parameters = constructor.GetParameters();
        var numbers = Numbers.readAll(text);
        if (numbers.Length == 1)
            numbers = Enumerable.Repeat(numbers[0], parameters.Length).ToArray();
        if (numbers.Length != parameters.Length)
            throw new FormatException($"\"{text}\" should be {string.Join(", ", parameters.Select(static x => x.Name))}");
        return constructor.Invoke(parameters.Zip(numbers, static (x, number) => Convert.ChangeType(number, x.ParameterType, CultureInfo.InvariantCulture)).ToArray());
    }

    private static Curve readCurve(string text)
    {
        if (text == "linear")
            return Curve.linear();
        if (text == "easeInOut")
            return Curve.easeInOut();
        var keys = text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(static x => Numbers.readAll(x)).ToArray();
        if (keys.All(static x => x.Length == 2))
            return Curve.smooth(keys.Select(static x => new Vector2(x[0], x[1])).ToArray());
        if (keys.All(static x => x.Length == 4))
            return new Curve(keys.Select(static x => new CurveKey(x[0], x[1], x[2], x[3])).ToArray());
        throw new FormatException($"\"{text}\" should be linear, easeInOut, or points such as 0 0; 0.5 1.2; 1 1");
    }

    private void wire(WiredEvent target, string text, SceneObject? from)
    {
        target.unwire();
        foreach (var call in text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            target.wire(readCall(call, from ?? throw new FormatException("a data asset can't call an object of a scene"), target.valueType));
    }

    private WiredCall readCall(string text, SceneObject from, Type? valueType)
    {
        var (path, argument) = Methods.split(text);
        var dot = path.LastIndexOf('.');
        if (dot < 1)
            throw new FormatException($"\"{text}\" should be Component.method or #Object.Component.method");
        var (owner, name) = (path[..dot], path[(dot + 1)..]);
        var target = owner[0] == '#' ? _references.findTarget(owner, from) : nearest(owner, from);
        if (argument == null && valueType != null && Methods.findTaking(target.GetType(), name, valueType) is { } taking)
            return new WiredCall(target, taking, [], true);
        var (method, arguments) = Methods.find(target.GetType(), name, argument);
        return new WiredCall(target, method, arguments, false);
    }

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

    private static bool isReference(Type type) =>
        type == typeof(SceneObject) || type == typeof(Transform) || typeof(Component).IsAssignableFrom(type) || type.IsInterface;

    private static Type? itemType(Type type) =>
        type.IsArray ? type.GetElementType() : type.IsGenericType && type.GetGenericTypeDefinition() is var x && (x == typeof(List<>) || x == typeof(IReadOnlyList<>) || x == typeof(IList<>)) ? type.GetGenericArguments()[0] : null;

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
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(item))!;
        foreach (var value in values)
            list.Add(value);
        return list;
    }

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

    private object? guarded(AssetNode node, Func<object?> make)
    {
        object? made = null;
        guard(node, () => made = make());
        return made;
    }
}
