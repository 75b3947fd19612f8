using System.Reflection;
using Velmora.Engine;
using Velmora.Game.App.Session;

namespace Velmora.Tests.Desktop;

/// <summary>Finds out who keeps an object alive that should be gone.</summary>
internal static class Holders
{
    private const BindingFlags MEMBERS = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// The shortest ways from the running game, through fields and lists, to those of the objects that aren't only held by another
    /// of them.
    /// </summary>
    public static IEnumerable<string> waysTo(IReadOnlySet<object> wanted)
    {
        var seen = new HashSet<object>(ReferenceEqualityComparer.Instance) { World.current };
        var waiting = new Queue<(object at, Step way)>([(World.current, new Step("World", null))]);
        foreach (var (name, value) in statics())
            if (seen.Add(value))
                waiting.Enqueue((value, new Step(name, null)));
        while (waiting.TryDequeue(out var next))
        {
            if (wanted.Contains(next.at))
            {
                yield return next.way.ToString();
                continue;
            }
            foreach (var (name, value) in heldBy(next.at))
                if (!value.GetType().IsPointer && value is not (string or MemberInfo or WeakReference) && seen.Add(value))
                    waiting.Enqueue((value, new Step($"{name}: {value.GetType().Name}", next.way)));
        }
    }

    private static IEnumerable<(string, object)> statics() =>
        from assembly in new[] { typeof(World).Assembly, typeof(GameSession).Assembly, typeof(Velmora.Desktop.DesktopGame).Assembly }
        from type in assembly.GetTypes()
        where !type.ContainsGenericParameters
        from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        where !field.IsLiteral && !field.FieldType.IsValueType
        let value = field.GetValue(null)
        where value != null
        select ($"{type.Name}.{field.Name}", value);

    private static IEnumerable<(string, object)> heldBy(object owner)
    {
        if (owner is Array array)
        {
            if (!array.GetType().GetElementType()!.IsPrimitive)
                foreach (var item in array)
                    if (item != null)
                        yield return ("[]", item);
            yield break;
        }
        // The key of such a table doesn't live by it.
        if (owner.GetType().Name.StartsWith("ConditionalWeakTable", StringComparison.Ordinal))
            yield break;
        for (var type = owner.GetType(); type != null && type != typeof(object); type = type.BaseType)
            foreach (var field in type.GetFields(MEMBERS))
                if (field.FieldType is { IsPrimitive: false, IsPointer: false, IsByRefLike: false } && field.GetValue(owner) is { } value)
                    yield return (field.Name, value);
    }

    private sealed record Step(string name, Step? before)
    {
        public override string ToString() => before == null ? name : $"{before}\n  > {name}";
    }
}
