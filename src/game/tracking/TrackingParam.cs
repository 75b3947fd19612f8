namespace Velmora.Game.Tracking;

/// <summary>Carries the value of a report, of any type, or none.</summary>
public sealed class TrackingParam(object? value = null)
{
    private readonly object? _value = value;

    public object? GetValue() => _value;

    /// <summary>The value as exactly that type; where there is none, the type's default or a new record.</summary>
    public T As<T>()
    {
        if (typeof(T).IsEnum)
            throw new ArgumentException("The type is enum. Use AsEnum instead");
        if (_value != null)
            return (T)_value;
        return typeof(T).IsValueType || typeof(T).GetConstructor(Type.EmptyTypes) == null ? default! : Activator.CreateInstance<T>();
    }

    /// <summary>The value, a number or a member of any enumeration, by its number.</summary>
    public T AsEnum<T>() where T : struct, Enum => (T)Enum.ToObject(typeof(T), _value == null ? 0 : Convert.ToInt32(_value));

    public override string? ToString() => _value?.ToString();
}
