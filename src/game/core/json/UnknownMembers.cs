using System.Runtime.CompilerServices;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Velmora.Game.Core.Json;

/// <summary>
/// What a text held for a record that has no member for it. It lies beside the records, so that two of them are as equal as
/// before.
/// </summary>
public static class UnknownMembers
{
    private static readonly ConditionalWeakTable<object, Dictionary<object, object>> _kept = [];

    /// <summary>Takes over what only another copy of the same record has.</summary>
    public static void learn(object record, object other)
    {
        foreach (var (name, value) in find(other) ?? [])
            keep(record, name, value);
    }

    /// <summary>Lets all records of a type keep what they don't know.</summary>
    internal static void keepIn(JsonObjectContract contract)
    {
        contract.ExtensionDataValueType = typeof(JToken);
        contract.ExtensionDataGetter = find;
        contract.ExtensionDataSetter = (record, name, value) =>
        {
            // A member that is only written comes along too.
            if (contract.Properties.GetClosestMatchProperty(name) == null)
                keep(record, name, value ?? JValue.CreateNull());
        };
    }

    private static Dictionary<object, object>? find(object record) => _kept.TryGetValue(record, out var members) ? members : null;

    private static void keep(object record, object name, object value) => _kept.GetOrCreateValue(record).TryAdd(name, value);
}
