/*
 * Raises events and sets fields that are not public, found by name through fieldOf. Names are
 * plain text, so renaming a member breaks callers only at run time, with a MissingFieldException.
 */
using System.Reflection;

namespace Velmora.Spare.Core;

/// <summary>Reaches what is not public, by name, for the testers' tools.</summary>
public static class ReflectionUtils
{
    /// <summary>Calls the listeners of an event of an object.</summary>
    public static void raise(object source, string eventName, params object?[] eventArgs)
    {
        // An event declared without accessors keeps its listeners in a private field of the same
        // name, which is null while nobody listens; then there is nothing to call.
        if (fieldOf(source.GetType(), eventName, BindingFlags.Instance).GetValue(source) is not Delegate listeners)
            return;
        foreach (var listener in listeners.GetInvocationList())
            listener.Method.Invoke(listener.Target, BindingFlags.DoNotWrapExceptions, null, eventArgs, null);
    }

    public static void setField(object source, string fieldName, object? value) =>
        fieldOf(source.GetType(), fieldName, BindingFlags.Instance).SetValue(source, value);

    public static void setStaticField(Type type, string fieldName, object? value) =>
        fieldOf(type, fieldName, BindingFlags.Static).SetValue(null, value);

    /// <summary>
    /// Finds non-public fields only. A private field of a base class is not found through a derived
    /// type.
    /// </summary>
    private static FieldInfo fieldOf(Type type, string name, BindingFlags kind) =>
        type.GetField(name, kind | BindingFlags.NonPublic) ?? throw new MissingFieldException(type.Name, name);
}
