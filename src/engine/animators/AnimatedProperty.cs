/*
 * Turns the name in a clip track into a target object and an accessor for one of its values. find
 * chooses the target and takes the accessor from a cache: fixed ones for transforms, compiled ones
 * for component members, and wrappers for a single part such as "position.x". An accessor holds
 * either a pair of Vector4 delegates or a pair of object delegates, and isNumber tells callers
 * which pair they may use. It keeps no target, so one accessor serves many objects, and Animator
 * can use it with the target as a key for its slots.
 */
using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Numerics;
using System.Reflection;

namespace Velmora.Engine;

/// <summary>
/// How clips read and write one kind of member. Numbers of all shapes travel as four floats, so that steady play costs no memory.
/// </summary>
internal sealed class AnimatedProperty
{
    /// <summary>
    /// Two spellings of the same four places: an index modulo 4 gives the component, so "y" at 1
    /// and "g" at 5 both mean 1.
    /// </summary>
    private static readonly string[] _parts = ["x", "y", "z", "w", "r", "g", "b", "a"];

    /// <summary>
    /// The number is the index of the part, or -1 for the whole member.
    /// </summary>
    [Memo] private static readonly ConcurrentDictionary<(MemberInfo, int), AnimatedProperty> _ofMembers = new();

    /// <summary>
    /// Keyed by the full name, so that "position.x" and "scale.x" stay apart.
    /// </summary>
    [Memo] private static readonly ConcurrentDictionary<string, AnimatedProperty> _partsOfTransforms = new();

    /// <summary>
    /// The optional last lambda widens short input and returns null to have the numbers taken as
    /// written. A rotation of "90" becomes (0, 0, 90); a scale of "2" becomes (2, 2, 2) and "2 3"
    /// becomes (2, 3, 1), since a missing scale must not fall to 0.
    /// </summary>
    [Memo]
    private static readonly Dictionary<string, AnimatedProperty> _ofTransforms = new()
    {
        ["position"] = place(static t => new Vector4(t.localPosition, 0), static (t, v) => t.localPosition = point(v)),
        ["rotation"] = place(static t => new Vector4(t.localRotation, 0), static (t, v) => t.localRotation = point(v),
            static numbers => numbers is [var angle] ? new Vector4(0, 0, angle, 0) : null),
        ["scale"] = place(static t => new Vector4(t.localScale, 0), static (t, v) => t.localScale = point(v), static numbers =>
            numbers switch { [var all] => new Vector4(all, all, all, 0), [var x, var y] => new Vector4(x, y, 1, 0), _ => null }),
        ["anchoredPosition"] =
            place(static t => new Vector4(t.anchoredPosition, 0, 0), static (t, v) => t.anchoredPosition = new Vector2(v.X, v.Y)),
        ["size"] = place(static t => new Vector4(t.sizeDelta, 0, 0), static (t, v) => t.sizeDelta = new Vector2(v.X, v.Y)),
    };

    /// <summary>
    /// Has no number delegates, so it jumps at keys. It reads the object's own switch but writes
    /// through setActive, and the value must be a boxed bool.
    /// </summary>
    private static readonly AnimatedProperty _active = new(typeof(bool), null, null, static target => ((SceneObject)target).activeSelf,
        static (target, value) => ((SceneObject)target).setActive((bool)value!));

    /// <summary>
    /// Set together with _write, and then the two thing delegates are null; otherwise it is the
    /// other way round.
    /// </summary>
    private readonly Func<object, Vector4>? _read;
    private readonly Action<object, Vector4>? _write;
    private readonly Func<object, object?>? _readThing;
    private readonly Action<object, object?>? _writeThing;
    private readonly Func<float[], Vector4?>? _shape;

    private AnimatedProperty(Type type, Func<object, Vector4>? read, Action<object, Vector4>? write, Func<object, object?>? readThing,
        Action<object, object?>? writeThing, Func<float[], Vector4?>? shape = null)
    {
        this.type = type;
        _read = read;
        _write = write;
        _readThing = readThing;
        _writeThing = writeThing;
        _shape = shape;
    }

    internal Type type { get; }

    /// <summary>Whether it moves smoothly between keys; all else jumps.</summary>
    internal bool isNumber => _read != null;

    /// <summary>
    /// Only for numbers: without _read this throws. The target must be of the kind that find
    /// returned along with this property.
    /// </summary>
    internal Vector4 read(object target) => _read!(target);

    internal void write(object target, Vector4 value) => _write!(target, value);

    /// <summary>
    /// The counterpart for values that aren't numbers; it throws when isNumber is true.
    /// </summary>
    internal object? readThing(object target) => _readThing!(target);

    internal void writeThing(object target, object? value) => _writeThing!(target, value);

    /// <summary>
    /// Gives key text the same vector form that read returns, so that keys and present values can
    /// be blended. Anything but a color needs one to four numbers.
    /// </summary>
    internal Vector4 parse(string text)
    {
        if (type == typeof(Color))
            return Tween.toVector((Color)ValueReader.readFor(type, text)!);
        var numbers = Numbers.readAll(text);
        if (numbers.Length is 0 or > 4)
            throw new FormatException($"\"{text}\" should be numbers");
        // Missing numbers become 0: a position of "1 2" has no shape and gives (1, 2, 0, 0).
        return _shape?.Invoke(numbers)
            ?? new Vector4(numbers[0], numbers.ElementAtOrDefault(1), numbers.ElementAtOrDefault(2), numbers.ElementAtOrDefault(3));
    }

    /// <summary>Finds what a clip calls "scale", "alpha", "position.x" or "Image.fillAmount" on an object.</summary>
    internal static (object target, AnimatedProperty property) find(SceneObject at, string name)
    {
        // The order of the checks decides what a name means: the fixed names come first, and only
        // what is left is taken as a component and its member.
        var parts = name.Split('.');
        if (parts[0] == "active" && parts.Length == 1)
            return (at, _active);
        if (_ofTransforms.TryGetValue(parts[0], out var place))
            return (at.transform, parts.Length == 1
                ? place
                : _partsOfTransforms.GetOrAdd(name, static (_, key) => partOf(key.place, key.part), (place, part: parts[1])));
        // Must come before the check for two parts, as "alpha" names no component.
        if (name == "alpha")
            return findAlpha(at);
        // Without a Drawable this falls through: "color" alone then fails below, while "color.r"
        // is looked up as a component.
        if (parts[0] == "color" && at.get<Drawable>() is { } drawable)
            return member(drawable, "color", parts.ElementAtOrDefault(1));
        if (parts.Length < 2)
            throw new FormatException(
                $"there is no {name}{Guess.hint(name, [.. _ofTransforms.Keys, "active", "color", "alpha", "Component.field"])}");
        // "Image.color.r" gives the component "Image", the member "color" and the part "r".
        return member(References.component(at, parts[0], typeof(Component)), parts[1], parts.ElementAtOrDefault(2));
    }

    private static (object, AnimatedProperty) findAlpha(SceneObject at)
    {
        // The first component with a public alpha property wins; the alpha of a Drawable's color
        // is used only when there is none.
        foreach (var component in at.components)
            if (component.GetType().GetProperty("alpha") != null)
                return member(component, "alpha", null);
        if (at.get<Drawable>() is { } drawable)
            return member(drawable, "color", "a");
        throw new FormatException($"{at.path} has nothing that can fade");
    }

    private static (object, AnimatedProperty) member(Component component, string name, string? part)
    {
        const BindingFlags all = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;
        var type = component.GetType();
        // A public property goes before the data behind it: its setter tells who must know.
        MemberInfo? member = type.GetProperty(name) is { SetMethod: { IsPublic: true } } property ? property : type.GetField(name);
        // Reached only when there is neither a property with a public setter nor a public field of
        // that name.
        if (member == null && DataMembers.find(type, name) is { } data)
            member = (MemberInfo?)data.field ?? data.property;
        if (member == null)
            throw new FormatException($"{type.Name} has no {name}{Guess.hint(name, DataMembers.of(type).Select(static x => x.name).Concat(type.GetProperties(all).Where(static x => x.SetMethod?.IsPublic == true).Select(static x => x.Name)))}");
        // Parts are keyed by index, so "color.r" and "color.x" share one accessor.
        return (component,
            _ofMembers.GetOrAdd((member, part == null ? -1 : partIndex(part)), static key => ofMember(key.Item1, key.Item2)));
    }

    /// <summary>
    /// Compiles the access once per cache entry, so that playing needs no reflection. The target is
    /// cast to the declaring type, which lets classes derived from it use the same delegate.
    /// </summary>
    private static AnimatedProperty ofMember(MemberInfo member, int part)
    {
        var type = member is PropertyInfo property ? property.PropertyType : ((FieldInfo)member).FieldType;
        var target = Expression.Parameter(typeof(object));
        var place = Expression.MakeMemberAccess(Expression.Convert(target, member.DeclaringType!), member);
        // Types without a vector form, such as bool or int, travel as boxed objects and are cast
        // back on writing.
        if (toVector(type) is not { } shape)
        {
            var thing = Expression.Parameter(typeof(object));
            return new AnimatedProperty(type, null, null,
                Expression.Lambda<Func<object, object?>>(Expression.Convert(place, typeof(object)), target).Compile(),
                Expression.Lambda<Action<object, object?>>(Expression.Assign(place, Expression.Convert(thing, type)), target, thing)
                    .Compile());
        }
        var value = Expression.Parameter(typeof(Vector4));
        // The conversions are built into the compiled delegates, so a float or vector passes
        // through without boxing.
        var whole = new AnimatedProperty(type,
            Expression.Lambda<Func<object, Vector4>>(Expression.Invoke(shape.to, place), target).Compile(),
            Expression.Lambda<Action<object, Vector4>>(Expression.Assign(place, Expression.Invoke(shape.from, value)), target, value)
                .Compile(), null, null);
        return part < 0 ? whole : partOf(whole, part);
    }

    /// <summary>
    /// Returns the conversions to and from four floats, or null for a type that can only jump. They
    /// are expression trees because ofMember builds them into larger ones.
    /// </summary>
    private static (LambdaExpression to, LambdaExpression from)? toVector(Type type)
    {
        if (type == typeof(float))
            return ((Expression<Func<float, Vector4>>)(x => new Vector4(x, 0, 0, 0)), (Expression<Func<Vector4, float>>)(v => v.X));
        if (type == typeof(Vector2))
            return ((Expression<Func<Vector2, Vector4>>)(x => new Vector4(x, 0, 0)),
                (Expression<Func<Vector4, Vector2>>)(v => new Vector2(v.X, v.Y)));
        if (type == typeof(Vector3))
            return ((Expression<Func<Vector3, Vector4>>)(x => new Vector4(x, 0)),
                (Expression<Func<Vector4, Vector3>>)(v => new Vector3(v.X, v.Y, v.Z)));
        if (type == typeof(Color))
            return ((Expression<Func<Color, Vector4>>)(x => Tween.toVector(x)), (Expression<Func<Vector4, Color>>)(v => Tween.toColor(v)));
        return null;
    }

    private static AnimatedProperty partOf(AnimatedProperty whole, string part) => partOf(whole, partIndex(part));

    /// <summary>
    /// A part is a float of its own, carried in X whatever its place in the whole.
    /// </summary>
    private static AnimatedProperty partOf(AnimatedProperty whole, int index) => new(typeof(float),
        target => new Vector4(whole.read(target)[index], 0, 0, 0),
        (target, value) =>
        {
            // The whole is read anew at each write to keep the other parts: writing 5 to index 1
            // of (1, 2, 3) gives (1, 5, 3). Thus tracks for "position.x" and "position.y" can run
            // together.
            var all = whole.read(target);
            all[index] = value.X;
            whole.write(target, all);
        }, null, null);

    /// <summary>
    /// "b" is found at 6, and 6 % 4 is 2, the same as "z". An unknown part gives -1 and throws.
    /// </summary>
    private static int partIndex(string part) =>
        Array.IndexOf(_parts, part) is var at and >= 0
            ? at % 4
            : throw new FormatException($"there is no part {part}; there is x, y, z or r, g, b, a");

    /// <summary>
    /// The type is Vector3 even for members with two numbers; it makes parse read plain numbers and
    /// not a color.
    /// </summary>
    private static AnimatedProperty place(
        Func<Transform, Vector4> read, Action<Transform, Vector4> write, Func<float[], Vector4?>? shape = null) =>
        new(typeof(Vector3), target => read((Transform)target), (target, value) => write((Transform)target, value), null, null, shape);

    private static Vector3 point(Vector4 value) => new(value.X, value.Y, value.Z);
}
