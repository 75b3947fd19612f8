namespace Velmora.Engine;

/// <summary>Fades and locks everything below its object together.</summary>
public sealed class CanvasGroup : DrawScope
{
    /// <summary>How much of it shows, 0 to 1.</summary>
    [Field] public float alpha { get; set; } = 1;

    /// <summary>Whether buttons and other controls below can be used.</summary>
    [Field] public bool interactable { get; set; } = true;

    /// <summary>Whether presses stop at what lies below; without it they go through.</summary>
    [Field] public bool blocksTouches { get; set; } = true;

    /// <summary>Whether groups around it have no say here.</summary>
    [Field] public bool ignoresParentGroups { get; set; }

    /// <inheritdoc/>
    protected internal override void enter(ref DrawContext context) => context.alpha = ignoresParentGroups ? alpha : context.alpha * alpha;

    /// <summary>Whether controls on this object may be used, by all groups around it.</summary>
    internal static bool allowsUse(Transform element) => allows(element, static group => group.interactable);

    /// <summary>Whether this object may take touches, by all groups around it.</summary>
    internal static bool allowsTouches(Transform element) => allows(element, static group => group.blocksTouches);

    private static bool allows(Transform element, Func<CanvasGroup, bool> ask)
    {
        for (var at = element; at != null; at = at.parent)
        {
            if (at.sceneObject.get<CanvasGroup>() is not { enabled: true } group)
                continue;
            if (!ask(group))
                return false;
            if (group.ignoresParentGroups)
                return true;
        }
        return true;
    }
}
