/*
 * Checks stored objects against the type a reader asks for, with errors that name the path, and
 * boxes values for storing.
 */
namespace Velmora.Game.Ui.Binding;

/// <summary>Reads stored values as the type that a screen expects.</summary>
internal static class Values
{
    private static readonly object _true = true;
    private static readonly object _false = false;
    /// <summary>
    /// Holds -1 to 1024, with n at index n + 1: -1 at 0, 1024 at 1025. Numbers outside get a new
    /// box.
    /// </summary>
    private static readonly object[] _numbers = Enumerable.Range(-1, 1026).Select(static n => (object)n).ToArray();

    internal static T? cast<T>(object? value, string path)
    {
        // Boxed numbers match only their exact type: a stored int passes for int or int?, but not
        // for long.
        if (value is T typed)
            return typed;
        if (value != null)
            throw mismatch(value, typeof(T), path);
        // True for classes and nullable types, which may be null; false for int or bool, so a
        // missing one throws.
        if (default(T) == null)
            return default;
        throw new InvalidCastException($"\"{path}\" holds nothing, and a {nameOf(typeof(T))} is needed");
    }

    internal static InvalidCastException mismatch(object value, Type wanted, string path, BindView? view = null) =>
        new($"\"{path}\" holds a {nameOf(value.GetType())}, not a {nameOf(wanted)}" + (view == null
            ? ""
            : $", as {view.GetType().Name} on {view.sceneObject.path} needs"));

    /// <summary>Flags and small numbers are stored again and again: each is boxed once.</summary>
    internal static object? box<T>(T value) => value switch
    {
        true => _true,
        false => _false,
        int number when number >= -1 && number < _numbers.Length - 1 => _numbers[number + 1],
        _ => value,
    };

    private static string nameOf(Type type) => Nullable.GetUnderlyingType(type) is { } inner ? inner.Name + "?" : type.Name;
}
