/*
 * Turns asset nodes into SceneObjects as a lazy iteration, which does its work only while the
 * caller runs through it. For each top node, buildObject and buildContents make objects and
 * components recursively and queue the component nodes in _data. Only then does fill set their
 * fields, so a reference may point at an object that stands later in the same node. A
 * FormatException from one attribute or component is logged with file and line, and building goes
 * on without it.
 */
using System.Collections;
using System.Globalization;

namespace Velmora.Engine;

/// <summary>
/// Makes objects from the description of a scene or template. First all objects and
/// components, then their data, so that everything can refer to everything.
/// </summary>
internal sealed class ObjectBuilder
{
    private readonly record struct Data(Component component, AssetNode node);

    private readonly List<Data> _data = [];
    /// <summary>
    /// References holds this same set from the constructor on and so sees what markInner adds
    /// later; it must stay one instance.
    /// </summary>
    private readonly HashSet<SceneObject> _inner = [];
    /// <summary>
    /// Objects whose rect gives no size, kept until the components of the current top node are
    /// filled.
    /// </summary>
    private readonly List<SceneObject> _unsized = [];
    private readonly ResourceShelf _shelf;
    private readonly ValueReader _values;

    internal ObjectBuilder(ResourceShelf shelf)
    {
        _shelf = shelf;
        _values = new ValueReader(new References(_inner), static (node, problem) => complain(node, problem));
    }

    /// <summary>The objects without a parent that were made.</summary>
    internal List<SceneObject> roots { get; } = [];

    /// <summary>Builds step by step; between the steps the caller may rest.</summary>
    internal IEnumerable build(IReadOnlyList<AssetNode> nodes, Transform? parent)
    {
        foreach (var node in nodes)
        {
            // _data keeps the entries of earlier nodes, which are filled already, so this marks
            // where the new ones begin.
            var from = _data.Count;
            foreach (var step in buildObject(node, parent, true))
                yield return step;
            // The whole tree of this node exists now, but the nodes after it don't, so references
            // can't reach those.
            for (var i = from; i < _data.Count; i++)
            {
                fill(_data[i]);
                yield return null;
            }
            // Comes after fill, when an Image has the data from its node. Objects without an Image
            // are passed over.
            foreach (var item in _unsized)
                item.get<Image>()?.setNativeSize();
            _unsized.Clear();
        }
    }

    private IEnumerable buildObject(AssetNode node, Transform? parent, bool isRoot)
    {
        // One use may spread into several nodes, which share the parent and each become a root if
        // this one would. They pass through this method again, so spread has to answer null at
        // some point for the recursion to end; null leads on to useTemplate.
        if (node.name == "use" && _shelf.spread(node) is { } uses)
        {
            if (uses.Count == 0)
                complain(node, $"there is no template {node["template"]}");
            foreach (var step in uses.SelectMany(use => buildObject(use, parent, isRoot).Cast<object?>()))
                yield return step;
            yield break;
        }
        var made = node.name switch
        {
            "object" => new SceneObject(node["name"] ?? "", parent),
            "use" => useTemplate(node, parent),
            _ => null,
        };
        if (made == null)
        {
            // For a use, useTemplate has already told what is wrong.
            if (node.name != "use")
                complain(node, $"<{node.name}> can't stand here{Guess.hint(node.name, ["object", "use"])}");
            yield break;
        }
        if (isRoot)
            roots.Add(made);
        // Comes before buildContents, so that a layer attribute of the node itself still wins.
        // Layer 0 isn't handed down.
        if (parent is { sceneObject.layer: not 0 and var layer })
            made.setLayerOfAll(layer);
        if (node.name == "object" && node["rect"] is { } rect && PlaceReader.leavesSizeOpen(rect))
            _unsized.Add(made);
        foreach (var step in buildContents(node, made, node.name == "use"))
            yield return step;
        yield return null;
    }

    private IEnumerable buildContents(AssetNode node, SceneObject target, bool isNested)
    {
        // Attributes go first: a child takes the layer of its parent when it is made, and a layer
        // set afterwards would overwrite the child's own.
        foreach (var (name, value) in node.attributes)
            applyAttribute(node, target, name, value);
        foreach (var child in node.children)
        {
            if (child.name is "object" or "use")
            {
                foreach (var step in buildObject(child, target.transform, false))
                    yield return step;
            }
            else if (child.name == "change")
            {
                // The lookup happens at once, so it finds only what the template brought or what
                // was made earlier in this node. Passing true lets the change reach components
                // that are already there.
                if (findInner(child, target) is { } inner)
                    foreach (var step in buildContents(child, inner, true))
                        yield return step;
            }
            else if (addComponent(child, target, isNested) is { } component)
            {
                _data.Add(new Data(component, child));
            }
        }
    }

    private void applyAttribute(AssetNode node, SceneObject target, string name, string value)
    {
        try
        {
            switch (name)
            {
                case "name":
                    // In a change, the name has served to find the object and must not rename it.
                    if (node.name != "change")
                        target.name = value;
                    break;
                case "template" when node.name == "use": break;
                // Below a parent, place falls through to the default case and is reported as
                // unknown.
                case "place" when target.transform.parent == null: break;
                case "active": target.setActive(flag(value)); break;
                case "tag": target.tag = value; break;
                case "layer":
                    // NumberStyles.None allows no sign, so -1 fails to parse and only the upper
                    // bound needs a check.
                    if (!int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var layer) || layer > 31)
                        throw new FormatException($"layer: \"{value}\" should be 0 to 31");
                    target.setLayerOfAll(layer);
                    break;
                case "survives": target.survivesSceneChange = flag(value); break;
                default:
                    if (!PlaceReader.tryApply(target.transform, name, value))
                        throw new FormatException($"an object has no {name}{Guess.hint(name, ["name", "active", "tag", "layer", "survives", .. PlaceReader.attributes])}");
                    break;
            }
        }
        catch (FormatException e)
        {
            complain(node, e.Message);
        }
    }

    private SceneObject? useTemplate(AssetNode node, Transform? parent)
    {
        if (node["template"] is not { } path)
        {
            complain(node, "<use> needs template=\"…\"");
            return null;
        }
        if (_shelf.loadTemplate(path) is not { } template)
        {
            complain(node, $"there is no template {path}{_shelf.hint(path)}");
            return null;
        }
        var copy = Copier.copy(template, parent, template.name);
        // Has to run before the contents of the use are built: objects written there belong to the
        // file and must not count as inner. The root of the copy isn't marked either, as the use
        // itself stands in the file.
        markInner(copy);
        return copy;
    }

    private void markInner(SceneObject root)
    {
        for (var i = 0; i < root.transform.childCount; i++)
        {
            var child = root.transform.child(i).sceneObject;
            _inner.Add(child);
            markInner(child);
        }
    }

    private static SceneObject? findInner(AssetNode node, SceneObject target)
    {
        if (node["name"] is not { } name)
        {
            complain(node, "<change> needs the name=\"…\" of an object in the template");
            return null;
        }
        try
        {
            // The empty set makes all objects of the template count alike, so two that fit equally
            // well are an error here.
            return target.child(name) ?? new References([]).findBelow(name, target);
        }
        catch (FormatException e)
        {
            complain(node, e.Message);
        }
        return null;
    }

    private static Component? addComponent(AssetNode node, SceneObject target, bool isNested)
    {
        try
        {
            var type = TypeNames.find(node.name, typeof(Component));
            // In a template copy or a change, a component of that type which is already there gets
            // the new data. In a plain object, each node adds one.
            return isNested && target.get(type) is { } present ? present : target.add(type);
        }
        catch (FormatException e)
        {
            complain(node, e.Message);
            return null;
        }
    }

    private void fill(Data data)
    {
        var component = data.component;
        _values.fill(component, data.node, component.sceneObject, name =>
        {
            // A data member called enabled takes precedence over the component's own switch; false
            // hands the name back to ValueReader.
            if (name != "enabled" || DataMembers.find(component.GetType(), name) != null)
                return false;
            component.enabled = flag(data.node[name]!);
            return true;
        });
    }

    private static bool flag(string text) =>
        bool.TryParse(text, out var value) ? value : throw new FormatException($"\"{text}\" should be true or false");

    private static void complain(AssetNode node, string problem) => Log.error($"{node.file}:{node.line}: {problem}");
}
