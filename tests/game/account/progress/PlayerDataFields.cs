using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Velmora.Game.Account.Progress;

namespace Velmora.Tests.Game.Account.Progress;

/// <summary>Every field of a saved progress, down to those of the things in its lists.</summary>
internal static class PlayerDataFields
{
    /// <summary>Boosters are compared only where there is one of each type.</summary>
    private const int BOOSTER_TYPES = 4;

    /// <summary>A progress in which nothing is missing and no list is empty. All such are alike.</summary>
    public static PlayerData createFull() => (PlayerData)fill(typeof(PlayerData), new PlayerData());

    /// <summary>A way to change each single field of that progress, by the field's name.</summary>
    public static IEnumerable<(string name, Action change)> findChanges(object owner, string path = "", Action? onChange = null) =>
        from field in fieldsOf(owner.GetType())
        from change in findChanges(field.GetValue(owner)!, path + nameOf(field), value =>
        {
            field.SetValue(owner, value);
            onChange?.Invoke();
        })
        select change;

    private static IEnumerable<(string name, Action change)> findChanges(object value, string name, Action<object> store) => value switch
    {
        int number => [(name, () => store(number + 1))],
        bool flag => [(name, () => store(!flag))],
        string text => [(name, () => store(text + "!"))],
        Enum kind => [(name, () => store(Enum.ToObject(kind.GetType(), Convert.ToInt32(kind) + 1)))],
        IDictionary map when map.Keys.Cast<object>().First() is var key => findChanges(map[key]!, name, changed => map[key] = changed),
        IList list => findChanges(list[0]!, name, changed => list[0] = changed),
        _ => findChanges(value, name + ".", () => store(value)),
    };

    private static object fill(Type type, object? value)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
            return "text";
        if (type.IsPrimitive || type.IsEnum)
            return Activator.CreateInstance(type)!;
        value ??= type.GetConstructor([]) == null ? RuntimeHelpers.GetUninitializedObject(type) : Activator.CreateInstance(type)!;
        var parts = type.GetGenericArguments();
        if (value is IDictionary map)
            map[fill(parts[0], null)] = fill(parts[1], null);
        else if (value is IList list)
            fillList(list, parts[0]);
        else
            foreach (var field in fieldsOf(type))
                field.SetValue(value, fill(field.FieldType, field.GetValue(value)));
        return value;
    }

    private static void fillList(IList list, Type item)
    {
        while (list.Count < BOOSTER_TYPES)
            list.Add(fill(item, null));
        for (var i = 0; i < list.Count; i++)
            list[i] = fill(item, list[i]);
    }

    private static IEnumerable<FieldInfo> fieldsOf(Type? type) => type == null ? [] : type
        .GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        .Where(static field => isSaved(field)
            || field.DeclaringType!.GetProperty(nameOf(field)) is { } property && isSaved(property, property.GetMethod!.IsPublic))
        .Concat(fieldsOf(type.BaseType));

    private static bool isSaved(FieldInfo field) => isSaved(field, field.IsPublic);

    private static bool isSaved(MemberInfo member, bool isPublic) =>
        !member.IsDefined(typeof(JsonIgnoreAttribute)) && (isPublic || member.IsDefined(typeof(JsonPropertyAttribute)));

    /// <summary>That of the property whose value it keeps, if it does.</summary>
    private static string nameOf(FieldInfo field) => field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
}
