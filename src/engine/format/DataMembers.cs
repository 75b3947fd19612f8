using System.Collections.Concurrent;
using System.Reflection;

namespace Velmora.Engine;

/// <summary>Knows which members of a type are data.</summary>
internal static class DataMembers
{
    [Memo] private static readonly ConcurrentDictionary<Type, DataMember[]> _known = new();

    /// <summary>All members marked as data, those of base types first.</summary>
    internal static DataMember[] of(Type type) => _known.GetOrAdd(type, static type =>
    {
        var members = new List<DataMember>();
        for (var at = type; at != null && at != typeof(object); at = at.BaseType)
        {
            const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            var declared = new List<DataMember>();
            foreach (var member in at.GetMembers(own).OrderBy(static x => x.MetadataToken))
            {
                if (!member.IsDefined(typeof(FieldAttribute), false))
                    continue;
                if (member is FieldInfo field)
                    declared.Add(new DataMember(field));
                else if (member is PropertyInfo property)
                    declared.Add(new DataMember(property));
            }
            members.InsertRange(0, declared);
        }
        return members.ToArray();
    });

    internal static DataMember? find(Type type, string name)
    {
        foreach (var member in of(type))
            if (member.name == name)
                return member;
        return null;
    }

    /// <summary>Whether the type is a plain record of data, written in place and copied with its owner.</summary>
    internal static bool isRecord(Type type) =>
        type.IsClass && !typeof(DataAsset).IsAssignableFrom(type) && !typeof(Component).IsAssignableFrom(type) && of(type).Length > 0;
}
