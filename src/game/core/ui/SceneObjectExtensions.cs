namespace Velmora.Game.Core.Ui;

public static class SceneObjectExtensions
{
    public static void setLayer(this SceneObject target, int layer, bool includeChildren)
    {
        if (includeChildren)
            target.setLayerOfAll(layer);
        else
            target.layer = layer;
    }

    /// <summary>The first of that name among the object itself and all below it, inactive ones too, or null.</summary>
    public static SceneObject? FindObject(this SceneObject parent, string name)
    {
        if (parent.name == name)
            return parent;
        for (var i = 0; i < parent.transform.childCount; i++)
            if (parent.transform.child(i).sceneObject.FindObject(name) is { } found)
                return found;
        return null;
    }
}
