using System.Numerics;

namespace Velmora.Game.Ui.Popups;

/// <summary>
/// Makes the popups that a scene doesn't hold from the start, each when it is first needed. One without an entry is found
/// by the name of its class (<see cref="PopupTemplates"/>) and lies below the <see cref="ErrorPopup"/>.
/// </summary>
public sealed class UILazyInitializer : Component
{
    private static readonly Shared<HashSet<string>> _createdDontDestroyItems = new(static () => []);

    [Field] private List<UILazyInitializerDontDestroyItem> dontDestroyItems = [];
    [Field] private List<UILazyInitializerPasteFromResourcesItem> pasteFromResourcesItems = [];
    [Field] private Transform? rootParentCanvasRect;

    private readonly HashSet<Type> _foundByName = [];

    /// <summary>Makes the popup, switched off; null when it has been made before, or there is no template for it.</summary>
    public T? lazyInit<T>() where T : BasePopup => (T?)lazyInit(typeof(T));

    /// <inheritdoc cref="lazyInit{T}"/>
    public BasePopup? lazyInit(Type popupType) =>
        pasteFromResourcesItems.Exists(item => item.itemName == popupType.Name) ? makeFromEntry(popupType) : makeByName(popupType);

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

    private BasePopup? makeByName(Type popupType)
    {
        if (_foundByName.Contains(popupType) || PopupTemplates.find(popupType) is not { } template
            || makeContainer(popupType.Name) is not { } container)
            return null;
        _foundByName.Add(popupType);
        if (container.transform.parent!.sceneObject.child(nameof(ErrorPopup)) is { } error)
            container.transform.siblingIndex = error.transform.siblingIndex;
        return (BasePopup?)paste(template, container).get(popupType);
    }

    private BasePopup? makeFromEntry(Type popupType)
    {
        foreach (var item in pasteFromResourcesItems)
        {
            if (item.inited || item.itemName != popupType.Name || item.pathInResources.Length == 0)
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
            if (template.get(popupType) == null)
            {
                Log.error($"UILazyInitializer ERROR {item.pathInResources} has no {item.itemName} on its root");
                continue;
            }
            item.inited = true;
            return (BasePopup?)paste(template, item.container!).get(popupType);
        }
        return null;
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
