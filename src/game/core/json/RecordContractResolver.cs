using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Velmora.Game.Core.Json;

/// <summary>
/// Decides which members of a record are keys, and in which order they are written: fields before properties,
/// those of the record's own class before those of its bases, each as declared.
/// </summary>
public sealed class RecordContractResolver : DefaultContractResolver
{
    protected override List<MemberInfo> GetSerializableMembers(Type objectType)
    {
        // Reflection promises no order, and stored files and signed requests must not depend on its mood.
        return [.. base.GetSerializableMembers(objectType)
            .OrderBy(member => member is FieldInfo ? 0 : 1)
            .ThenBy(member => stepsUp(objectType, member.DeclaringType))
            .ThenBy(member => member.MetadataToken)];
    }

    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
    {
        var property = base.CreateProperty(member, memberSerialization);
        if (member.IsDefined(typeof(OmitNullAttribute), true))
            property.NullValueHandling = NullValueHandling.Ignore;
        return property;
    }

    private static int stepsUp(Type from, Type? declaring)
    {
        var steps = 0;
        for (var type = from; type != null && type != declaring; type = type.BaseType)
            steps++;
        return steps;
    }
}
