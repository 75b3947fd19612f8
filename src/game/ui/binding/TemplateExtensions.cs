namespace Velmora.Game.Ui.Binding;

/// <summary>Copies of templates whose views belong to a certain context.</summary>
public static class TemplateExtensions
{
    /// <summary>Copies a template below a parent; its views read the context from their first moment on.</summary>
    public static SceneObject copyInto(this SceneObject template, Transform parent, string rootContextPath)
    {
        template.pointViewsAt(rootContextPath);
        return template.copy(parent);
    }

    /// <summary>Says to which context the views of an object belong, without waking them.</summary>
    public static void pointViewsAt(this SceneObject item, string rootContextPath)
    {
        foreach (var view in item.getAllInChildren<BindView>(includeInactive: true))
            view.rootContextPath = rootContextPath;
    }

    /// <summary>Lets the views of an object read their context anew.</summary>
    public static void initViews(this SceneObject item)
    {
        foreach (var view in item.getAllInChildren<BindView>(includeInactive: true))
            view.initAhead();
    }

    /// <summary>Points the views of an object at another context.</summary>
    public static void reInitViews(this SceneObject item, string rootContextPath)
    {
        foreach (var view in item.getAllInChildren<BindView>(includeInactive: true))
            view.reInit(rootContextPath);
    }
}
