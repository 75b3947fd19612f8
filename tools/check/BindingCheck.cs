using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Text.RegularExpressions;
using Velmora.Engine;
using Velmora.Game.Events.Framework;
using Velmora.Game.Ui.Binding;

namespace Velmora.Check;

/// <summary>
/// Holds that every value, command and context to which a screen binds is offered by some context: as one of its properties,
/// by a name that stands in the code, by one that it declares with <see cref="OffersAttribute"/>, or after a live event.
/// </summary>
public static partial class BindingCheck
{
    /// <summary>Their contexts are written in the screens themselves.</summary>
    private const string SAMPLES = "Scenes/Tests/";

    public static IEnumerable<string> run(IAssetSource assets, Assembly code)
    {
        var types = code.GetTypes();
        var keys = types.Where(static type => type.IsSubclassOf(typeof(BindView)) || type == typeof(BindRoot))
            .ToLookup(static type => type.Name, findKeys);
        var offered = types.Where(static type => type.IsAssignableTo(typeof(IDataContext)))
            .SelectMany(offeredBy).Concat(readTexts(code))
            .Concat(LiveEvents.profiles.Select(static one => one.milestoneName).OfType<string>())
            .Where(static text => name().IsMatch(text)).ToHashSet();
        return
            from node in AssetNodes.of(assets)
            where !node.file.Contains(SAMPLES, StringComparison.Ordinal) && keys.Contains(node.name)
            from attribute in node.attributes
            where keys[node.name].First().Contains(attribute.Key)
            from key in split(attribute.Value)
            let unknown = Array.Find(key.Split('.', StringSplitOptions.RemoveEmptyEntries), part => !offered.Contains(part))
            where unknown != null && !isText(key)
            select $"{node.file}:{node.line}: no context offers {unknown}, to which {node.name} binds {attribute.Key}{Guess.hint(unknown, offered)}";
    }

    private static IEnumerable<string> offeredBy(Type context) =>
    [
        .. context.GetProperties().Select(static property => property.Name),
        .. context.GetFields(BindingFlags.Static | BindingFlags.Public)
            .Where(static field => field.IsLiteral).Select(static name => name.GetRawConstantValue()).OfType<string>(),
        .. context.GetCustomAttribute<OffersAttribute>()?.names ?? [],
    ];

    /// <summary>The attributes of a view that name something in a context.</summary>
    private static HashSet<string> findKeys(Type view)
    {
        var keys = new HashSet<string>();
        for (var type = view; type != null && type != typeof(Component); type = type.BaseType)
            foreach (var field in type.GetFields(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (field.FieldType == typeof(string) && field.IsDefined(typeof(FieldAttribute))
                    && !field.IsDefined(typeof(NoKeyAttribute)))
                    keys.Add(field.Name.TrimStart('_'));
        return keys;
    }

    /// <summary>A key stands alone, in the brackets of a text, or in a condition.</summary>
    private static IEnumerable<string> split(string value) => value.Contains("{{", StringComparison.Ordinal)
        ? placeholder().Matches(value).Select(static match => match.Groups[1].Value)
        : value.AsSpan().ContainsAny("!&|") ? Utills.BooleanExpressionEvaluator.getVariables(value) : [value];

    /// <summary>The check of the texts knows which there are.</summary>
    private static bool isText(string key) => key.TrimStart('.').StartsWith("strings.", StringComparison.Ordinal);

    private static unsafe List<string> readTexts(Assembly code)
    {
        if (!code.TryGetRawMetadata(out var start, out var length))
            throw new InvalidOperationException($"{code} has no metadata");
        var reader = new MetadataReader(start, length);
        var texts = new List<string>();
        for (var handle = MetadataTokens.UserStringHandle(1); !handle.IsNil; handle = reader.GetNextHandle(handle))
            texts.Add(reader.GetUserString(handle));
        return texts;
    }

    [GeneratedRegex(@"^\w+$")]
    private static partial Regex name();

    [GeneratedRegex(@"\{\{([^}]*)\}\}")]
    private static partial Regex placeholder();
}
