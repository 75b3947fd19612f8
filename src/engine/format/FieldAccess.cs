namespace Velmora.Engine;

/// <summary>Changes fields of components by their names in files: for tools.</summary>
public static class FieldAccess
{
    /// <summary>Sets a field of an object's component to a value as a file would write it.</summary>
    public static void set(SceneObject target, string component, string field, string value)
    {
        var (owner, property) = AnimatedProperty.find(target, component + "." + field);
        if (property.isNumber)
            property.write(owner, property.parse(value));
        else
            property.writeThing(owner, ValueReader.readFor(property.type, value));
    }
}
