/*
 * Wraps the accessors of a property in typed delegates behind get and set that work on plain
 * objects. The reflection happens once, in of; each later access costs a cast and a delegate call.
 */
using System.Reflection;

namespace Velmora.Engine;

/// <summary>Reads and writes a property through delegates, which are ready at once; reflection would first compile each accessor.</summary>
internal abstract class PropertyAccess
{
    internal abstract object? get(object owner);

    internal abstract void set(object owner, object? value);

    /// <summary>
    /// The property needs a getter and a setter, and its declaring type must be a class. NonPublic
    /// is there because the constructor of Typed is internal.
    /// </summary>
    internal static PropertyAccess of(PropertyInfo property) =>
        (PropertyAccess)Activator.CreateInstance(typeof(Typed<,>).MakeGenericType(property.DeclaringType!, property.PropertyType),
            BindingFlags.Instance | BindingFlags.NonPublic, null, [property], null)!;

    private sealed class Typed<TOwner, TValue> : PropertyAccess where TOwner : class
    {
        private readonly Func<TOwner, TValue> _get;
        private readonly Action<TOwner, TValue> _set;

        internal Typed(PropertyInfo property)
        {
            _get = property.GetMethod!.CreateDelegate<Func<TOwner, TValue>>();
            _set = property.SetMethod!.CreateDelegate<Action<TOwner, TValue>>();
        }

        internal override object? get(object owner) => _get((TOwner)owner);

        /// <summary>
        /// Null sets a value type to its default. Otherwise the type must match exactly: a boxed
        /// int doesn't unbox to a float.
        /// </summary>
        internal override void set(object owner, object? value) => _set((TOwner)owner, value == null ? default! : (TValue)value);
    }
}
