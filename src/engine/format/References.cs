/*
 * Resolves the references in files to scene objects and their components. tryFind searches the
 * subtree of the starting object, then that of its parent, and so on up to the root, and ends at
 * the first level where something fits. find turns a miss into an error with a hint, findTarget
 * adds the form with a component after a dot, and findAs suits the result to the type of a field.
 * Two equal candidates on one level are an error, not a silent choice.
 */
namespace Velmora.Engine;

/// <summary>Finds what "#Name" and "#Panel/Title" mean: first in the own subtree, then outwards.</summary>
internal sealed class References
{
    private readonly HashSet<SceneObject> _inner;

    /// <param name="inner">Objects that came with nested templates: they count only where no object of the file itself fits.</param>
    internal References(HashSet<SceneObject> inner) => _inner = inner;

    internal SceneObject find(string reference, SceneObject from)
    {
        if (tryFind(reference, from) is { } found)
            return found;
        var names = new List<string>();
        collectNames(from.transform.root.sceneObject, names);
        throw new FormatException($"there is no object {reference}{Guess.hint(reference, names)}");
    }

    private SceneObject? tryFind(string reference, SceneObject from)
    {
        if (reference == ".")
            return from;
        // This throws even here, so null from this method means only that nothing fits.
        if (!reference.StartsWith('#'))
            throw new FormatException($"\"{reference}\" should be \"#\" and the name of an object");
        var path = reference[1..].Split('/');
        SceneObject? searched = null;
        for (var at = from; at != null; at = at.transform.parent?.sceneObject)
        {
            var found = new List<SceneObject>();
            // The subtree searched in the last round is left out, so no object is visited twice.
            collect(at, searched, path, found);
            // One object of the file itself outranks those from templates on the same level; two
            // from templates alone stay ambiguous. A single template object nearby still wins over
            // one of the file further out.
            if (found.Count > 1 && found.Exists(x => !_inner.Contains(x)))
                found.RemoveAll(_inner.Contains);
            if (found.Count == 1)
                return found[0];
            if (found.Count > 1)
                throw new FormatException(
                    $"{reference} can mean {string.Join(" or ", found.Select(static x => x.path))}; write more of the path");
            searched = at;
        }
        return null;
    }

    /// <summary>Finds an object somewhere below another.</summary>
    internal SceneObject findBelow(string path, SceneObject at)
    {
        var found = find("#" + path, at);
        // find also looks outwards, so its result may lie beside the object and has to be checked.
        return found.transform.isBelow(at.transform) ? found : throw new FormatException($"{at.path} has no {path} in it");
    }

    /// <summary>Finds what a field of a type wants by "#Object" or "#Object.Component".</summary>
    internal object findAs(string reference, SceneObject from, Type type)
    {
        var target = findTarget(reference, from);
        if (type.IsInstanceOfType(target))
            return target;
        if (target is not SceneObject at)
            throw new FormatException($"{reference} is no {type.Name}");
        // An object stands for its Transform or for its first component that fits the type.
        return type == typeof(Transform) ? at.transform : component(at, null, type);
    }

    /// <summary>Finds an object by "#Object", or its component by "#Object.Component".</summary>
    internal IPerishable findTarget(string reference, SceneObject from)
    {
        var dot = reference.LastIndexOf('.');
        if (dot <= 0)
            return find(reference, from);
        // The whole text is tried as a name first, so an object called Door.Left wins over a
        // component Left of Door.
        var at = tryFind(reference, from);
        return at != null ? at : component(find(reference[..dot], from), reference[(dot + 1)..], typeof(Component));
    }

    /// <summary>The one component of an object that fits a type and, if given, a name.</summary>
    internal static Component component(SceneObject at, string? name, Type type)
    {
        foreach (var component in at.components)
            if (type.IsInstanceOfType(component) && (name == null || isNamed(component, name)))
                return component;
        throw new FormatException(
            $"{at.path} has no {name ?? type.Name}{Guess.hint(name ?? type.Name, at.components.Select(static x => x.GetType().Name))}");
    }

    internal static bool isNamed(Component component, string name)
    {
        // Base classes count too, so a component also answers to the name of a class it derives
        // from, up to but not including Component.
        for (var type = component.GetType(); type != typeof(Component) && type != null; type = type.BaseType)
            if (type.Name == name)
                return true;
        return false;
    }

    private static void collect(SceneObject at, SceneObject? done, string[] path, List<SceneObject> found)
    {
        if (at == done)
            return;
        if (fits(at, path))
            found.Add(at);
        for (var i = 0; i < at.transform.childCount; i++)
            collect(at.transform.child(i).sceneObject, done, path, found);
    }

    private static void collectNames(SceneObject at, List<string> names)
    {
        // Carries the # so that the hint compares it with a reference written the same way.
        names.Add("#" + at.name);
        for (var i = 0; i < at.transform.childCount; i++)
            collectNames(at.transform.child(i).sceneObject, names);
    }

    private static bool fits(SceneObject at, string[] path)
    {
        // Compares from the last part upwards through the parents, so Panel/Title fits a Title
        // directly in a Panel, wherever that Panel stands.
        for (var i = path.Length - 1; i >= 0; i--)
        {
            if (at.name != path[i])
                return false;
            if (i == 0)
                return true;
            if (at.transform.parent is not { } parent)
                return false;
            at = parent.sceneObject;
        }
        return false;
    }
}
