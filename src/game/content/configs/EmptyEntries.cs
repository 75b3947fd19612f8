using System.Collections;
using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Content.Configs;

/// <summary>
/// Finds what one comma too many leaves in a list, an entry there that says nothing, and a key without a value where the
/// record declares that each has one. Members that the record doesn't have are a newer game's business.
/// </summary>
public static class EmptyEntries
{
    private const BindingFlags MEMBERS = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Where the first one stands, or null.</summary>
    public static string? find(JObject json, BaseConfig config) =>
        json.Descendants().Any(static inner => isEmpty(inner) || isIn(inner)) ? findInRecord(json, config) : null;

    /// <summary>Whether this is an entry of a list, and empty.</summary>
    public static bool isIn(JToken entry) => entry.Parent is JArray && (isEmpty(entry) || entry is JObject { Count: 0 });

    public static string describe(JToken empty) => $"{empty.Path} is empty, line {((IJsonLineInfo)empty).LineNumber}";

    private static string? findIn(JToken json, object? value, NullabilityInfo declared) => (json, value) switch
    {
        (JArray array, IList list) => findInList(array, list, declared),
        (JObject map, IDictionary entries) => findInMap(map, entries, declared.GenericTypeArguments[1]),
        (JObject inner, not null) => findInRecord(inner, value),
        _ => null,
    };

    private static string? findInRecord(JObject json, object record)
    {
        var contract = (JsonObjectContract)JsonMapper.createSettings().ContractResolver!.ResolveContract(record.GetType());
        return contract.Properties.Where(static property => property is { Ignored: false, Readable: true })
            .Select(property => json.GetValue(property.PropertyName!, StringComparison.OrdinalIgnoreCase) is { } inner
                ? findIn(inner, property.ValueProvider!.GetValue(record), describe(property))
                : null)
            .FirstOrDefault(static fault => fault != null);
    }

    private static string? findInList(JArray json, IList list, NullabilityInfo declared)
    {
        var entry = declared.ElementType ?? declared.GenericTypeArguments[0];
        // Some lists begin with entries of their own.
        var first = list.Count - json.Count;
        return json.Select((inner, i) => isIn(inner) ? describe(inner) : findIn(inner, list[first + i], entry))
            .FirstOrDefault(static fault => fault != null);
    }

    private static string? findInMap(JObject json, IDictionary entries, NullabilityInfo declared)
    {
        foreach (DictionaryEntry entry in entries)
        {
            if (json[Convert.ToString(entry.Key, CultureInfo.InvariantCulture)!] is not { } inner)
                continue;
            var fault = !isEmpty(inner) ? findIn(inner, entry.Value, declared)
                : declared.ReadState == NullabilityState.NotNull ? describe(inner)
                : null;
            if (fault != null)
                return fault;
        }
        return null;
    }

    private static bool isEmpty(JToken token) => token.Type is JTokenType.Null or JTokenType.Undefined;

    private static NullabilityInfo describe(JsonProperty property) =>
        property.DeclaringType!.GetMember(property.UnderlyingName!, MEMBERS)[0] switch
        {
            FieldInfo field => new NullabilityInfoContext().Create(field),
            var other => new NullabilityInfoContext().Create((PropertyInfo)other),
        };
}
