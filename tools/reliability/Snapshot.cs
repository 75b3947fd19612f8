using System.Collections;
using System.Reflection;
using Newtonsoft.Json.Linq;
using Velmora.Game.Match3.Boosters;

namespace Velmora.Tools.Reliability;

/// <summary>
/// Describes an object by what is in memory. The way in which the game writes its files has no part in it, or what is never written
/// would look equal after every loss.
/// </summary>
public static class Snapshot
{
    private const BindingFlags MEMBERS = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static JToken of(object? value) => value switch
    {
        null => JValue.CreateNull(),
        string or bool or int or long or float or double => new JValue(value),
        Enum => value.ToString()!,
        IDictionary map =>
            new JObject(map.Keys.Cast<object>().OrderBy(static key => key.ToString(), StringComparer.Ordinal)
                .Select(key => new JProperty(key.ToString()!, of(map[key])))),
        IEnumerable list => new JArray(list.Cast<object?>().Select(of)),
        _ => new JObject(fieldsOf(value.GetType()).Select(field => new JProperty(nameOf(field), of(field.GetValue(value))))),
    };

    /// <summary>
    /// Those that hold something of the player's. Listeners, configurations and the choice for the next level are not kept.
    /// </summary>
    public static IEnumerable<FieldInfo> fieldsOf(Type type)
    {
        for (var at = type; at != null && at != typeof(object); at = at.BaseType)
            foreach (var field in at.GetFields(MEMBERS))
                if (!field.FieldType.IsSubclassOf(typeof(Delegate))
                    && (!field.FieldType.IsInterface || field.FieldType.IsAssignableTo(typeof(IEnumerable)))
                    && nameOf(field) != nameof(PlayerBaseBooster.isEnabled))
                    yield return field;
    }

    private static string nameOf(FieldInfo field) => field.Name is ['<', ..] name ? name[1..name.IndexOf('>')] : field.Name;
}
