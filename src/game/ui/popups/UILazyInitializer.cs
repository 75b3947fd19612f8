using System.Numerics;

namespace Velmora.Game.Ui.Popups;

/// <summary>Makes the popups that a scene doesn't hold from the start, each when it is first needed.</summary>
public sealed class UILazyInitializer : Component
{
    private static readonly Shared<HashSet<string>> _createdDontDestroyItems = new(static () => []);

    [Field] private List<UILazyInitializerDontDestroyItem> dontDestroyItems = [];
    [Field] private List<UILazyInitializerPasteFromResourcesItem> pasteFromResourcesItems = [];
    [Field] private Transform? rootParentCanvasRect;

    /// <summary>Makes the popup, switched off; null when there is no (further) entry for it.</summary>
    public T? lazyInit<T>() where T : BasePopup
    {
        foreach (var item in pasteFromResourcesItems)
        {
            if (item.inited || item.itemName != typeof(T).Name || item.pathInResources.Length == 0)
                continue;
            if (!exists(item.container) && (item.container = makeContainer(item.itemName)) == null)
            {
                Log.error($"UILazyInitializer ERROR Can't find {item.itemName} container. Check container in UILazyInitializer");
                continue;
            }
            if (Resources.load<SceneObject>(item.pathInResources) is not { } template)
            {
                Log.error($"UILazyInitializer ERROR Can't find {item.itemName} in resources. Check path: {item.pathInResources}");
                continue;
            }
            if (template.get<T>() == null)
            {
                Log.error($"UILazyInitializer ERROR {item.pathInResources} has no {item.itemName} on its root");
                continue;
            }
            item.inited = true;
            return paste(template, item.container!).get<T>();
        }
        return null;
    }

    protected override void onCreated()
    {
        foreach (var path in dontDestroyItems.Select(static x => x.pathInResources))
        {
            if (path.Length == 0 || _createdDontDestroyItems.value.Contains(path))
                continue;
            if (Resources.load<SceneObject>(path) is not { } template)
            {
                Log.error($"UILazyInitializer ERROR Can't find {path} in resources. Check name pls");
                continue;
            }
            var copy = template.copy();
            copy.name = template.name;
            copy.survivesSceneChange = true;
            _createdDontDestroyItems.value.Add(path);
        }
    }

    // The container is off, so that nothing of the popup runs before it is shown.
    private static SceneObject paste(SceneObject template, SceneObject container)
    {
        container.setActive(false);
        var copy = template.copy(container.transform);
        copy.setActive(false);
        copy.name = template.name;
        copy.transform.setParent(container.transform.parent, keepWorldPlace: false);
        copy.transform.siblingIndex = container.transform.siblingIndex;
        container.destroy();
        return copy;
    }

    private SceneObject? makeContainer(string itemName)
    {
        if (rootParentCanvasRect is not { } root)
            return null;
        var container = new SceneObject(itemName + "_Container", root);
        container.transform.isRect = true;
        (container.transform.anchorMin, container.transform.anchorMax) = (Vector2.Zero, Vector2.One);
        container.transform.sizeDelta = Vector2.Zero;
        return container;
    }
}
