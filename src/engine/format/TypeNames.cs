using System.Reflection;

namespace Velmora.Engine;

/// <summary>Finds types by the names that files use.</summary>
internal static class TypeNames
{
    private sealed record Index(int libraries, HashSet<Assembly> seen, ILookup<string, Type> byName);

    [Memo] private static Index? _index;

    /// <summary>Counts up with each library that is loaded.</summary>
    [Memo] private static int _libraries;

    static TypeNames() => AppDomain.CurrentDomain.AssemblyLoad += static (_, _) => Interlocked.Increment(ref _libraries);

    /// <summary>
    /// The type of that name that can stand where <paramref name="expected"/> is asked
    /// for. Throws with a hint when there is none or more than one.
    /// </summary>
    internal static Type find(string name, Type expected)
    {
        var shortName = name[(name.LastIndexOf('.') + 1)..];
        var fitting = all[shortName].Where(type => expected.IsAssignableFrom(type) && !type.IsAbstract && isNamed(type, name)).ToList();
        if (fitting.Count == 1)
            return fitting[0];
        if (fitting.Count > 1)
            throw new FormatException($"{name} can mean {string.Join(" or ", fitting.Select(fullName))}; write more of the name");
        throw new FormatException($"there is no {what(expected)} {name}"
            + Guess.hint(name, all.SelectMany(static x => x)
                .Where(type => expected.IsAssignableFrom(type) && !type.IsAbstract).Select(static x => x.Name)));
    }

    /// <summary>Looks at the members of all types of that name now, so that nobody waits for it later. For workers.</summary>
    internal static void learn(string name)
    {
        foreach (var type in all[name])
            DataMembers.of(type);
    }

    private static ILookup<string, Type> all
    {
        get
        {
            var libraries = Volatile.Read(ref _libraries);
            // Read once: other threads put newer ones in its place.
            var known = _index;
            if (known != null && known.libraries == libraries)
                return known.byName;
            // Libraries come in all the time while the game starts; only new ones are worth a look.
            var assemblies = AppDomain.CurrentDomain.GetAssemblies();
            var engine = typeof(TypeNames).Assembly;
            var seen = known?.seen ?? [];
            var news = assemblies.Except(seen)
                .Where(x => x == engine || x.GetReferencedAssemblies().Any(r => r.Name == engine.GetName().Name))
                .SelectMany(typesOf)
                .Where(static type => type.IsClass && !type.IsGenericTypeDefinition && !type.Name.StartsWith('<')).ToArray();
            var byName = known?.byName;
            if (byName == null || news.Length > 0)
                byName = (byName?.SelectMany(static x => x) ?? []).Concat(news).ToLookup(static type => type.Name);
            _index = new Index(libraries, [.. assemblies], byName);
            return byName;
        }
    }

    private static IEnumerable<Type> typesOf(Assembly assembly)
    {
        try
        {
            return assembly.GetTypes();
        }
        catch (ReflectionTypeLoadException e)
        {
            return e.Types.OfType<Type>();
        }
    }

    private static bool isNamed(Type type, string name) =>
        type.Name == name || fullName(type).EndsWith("." + name, StringComparison.Ordinal);

    private static string fullName(Type type) => type.FullName!.Replace('+', '.');

    private static string what(Type expected) =>
        expected == typeof(Component) ? "component" : expected == typeof(DataAsset) ? "data asset" : expected.Name;
}
