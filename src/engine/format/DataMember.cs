using System.Reflection;
using System.Runtime.CompilerServices;

namespace Velmora.Engine;

/// <summary>A member that is data: how files call it, and how to read and write it.</summary>
internal sealed class DataMember
{
    private readonly FieldInfo? _field;
    private readonly PropertyInfo? _property;
    private readonly PropertyAccess? _access;

    internal DataMember(FieldInfo field)
    {
        _field = field;
        name = field.Name.TrimStart('_');
        type = field.FieldType;
        isContent = field.IsDefined(typeof(ContentAttribute), false);
        isPlain = isPlainType(type);
    }

    internal DataMember(PropertyInfo property)
    {
        name = property.Name.TrimStart('_');
        type = property.PropertyType;
        isPlain = isPlainType(type);
        // Behind a plain property its field is quicker to reach, above all the first time.
        var isPlainProperty = property.SetMethod?.IsDefined(typeof(CompilerGeneratedAttribute), false) ?? true;
        if (isPlainProperty)
            _field = property.DeclaringType!.GetField($"<{property.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic);
        if (_field != null)
            return;
        if (property.SetMethod == null)
            throw new InvalidOperationException(
                $"{property.DeclaringType!.Name}.{property.Name} is marked as a field but can't be written");
        _property = property;
        _access = PropertyAccess.of(property);
    }

    internal string name { get; }

    internal Type type { get; }

    /// <summary>Whether a copy may simply take the value over.</summary>
    internal bool isPlain { get; }

    internal bool isContent { get; }

    internal object? get(object owner) => _field != null ? _field.GetValue(owner) : _access!.get(owner);

    internal void set(object owner, object? value)
    {
        if (_field != null)
            _field.SetValue(owner, value);
        else
            _access!.set(owner, value);
    }

    internal FieldInfo? field => _field;

    internal PropertyInfo? property => _property;

    private static bool isPlainType(Type type) => type.IsValueType || type == typeof(string);
}
