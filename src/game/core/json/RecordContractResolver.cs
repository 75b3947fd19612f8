using System.Collections;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Velmora.Game.Core.Json;

/// <summary>
/// Decides which members of a record are keys, and in which order they are written: fields before properties,
/// those of the record's own class before those of its bases, each as declared. A null in the text empties only members
/// that may be absent by their declaration; a text, list or record declared as always there keeps what it had.
/// </summary>
public sealed class RecordContractResolver : DefaultContractResolver
{
    /// <summary>
    /// Of a type that it doesn't know, the base asks whether texts can be made of it. That brings in a large part of .NET, for
    /// which each start would wait; no record of the game answers yes.
    /// </summary>
    protected override JsonContract CreateContract(Type objectType) =>
        isRecord(objectType) ? CreateObjectContract(objectType) : base.CreateContract(objectType);

    protected override List<MemberInfo> GetSerializableMembers(Type objectType)
    {
        // Reflection promises no order, and stored files and signed requests must not depend on its mood.
        return [.. base.GetSerializableMembers(objectType)
            .OrderBy(member => member is FieldInfo ? 0 : 1)
            .ThenBy(member => stepsUp(objectType, member.DeclaringType))
            .ThenBy(member => member.MetadataToken)];
    }

    protected override JsonObjectContract CreateObjectContract(Type objectType)
    {
        var contract = base.CreateObjectContract(objectType);
        if (objectType.IsDefined(typeof(KeepsUnknownAttribute), true))
            UnknownMembers.keepIn(contract);
        return contract;
    }

    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
    {
        var property = base.CreateProperty(member, memberSerialization);
        if (member.IsDefined(typeof(OmitNullAttribute), true))
            property.NullValueHandling = NullValueHandling.Ignore;
        if (property is { Writable: true, ValueProvider: not null } && isNeverAbsent(member))
            property.ValueProvider = new KeepingValueProvider(property.ValueProvider);
        return property;
    }

    /// <summary>
    /// Plain reflection: code made for each member at run time would cost the start of the game more than it saves later.
    /// </summary>
    protected override IValueProvider CreateMemberValueProvider(MemberInfo member) => new ReflectionValueProvider(member);

    private static bool isRecord(Type type) =>
        type is { IsClass: true, Namespace: { } name } && name.StartsWith(nameof(Velmora), StringComparison.Ordinal)
        && !typeof(IEnumerable).IsAssignableFrom(type) && !typeof(Exception).IsAssignableFrom(type);

    /// <summary>Whether the member is a reference that is declared without a question mark.</summary>
    private static bool isNeverAbsent(MemberInfo member)
    {
        var nullability = new NullabilityInfoContext();
        return member switch
        {
            FieldInfo { FieldType.IsValueType: false } field =>
                nullability.Create(field).WriteState == NullabilityState.NotNull,
            PropertyInfo { PropertyType.IsValueType: false } property =>
                nullability.Create(property).WriteState == NullabilityState.NotNull,
            _ => false,
        };
    }

    private static int stepsUp(Type from, Type? declaring)
    {
        var steps = 0;
        for (var type = from; type != null && type != declaring; type = type.BaseType)
            steps++;
        return steps;
    }
}
