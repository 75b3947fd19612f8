namespace Velmora.Engine;

/// <summary>Makes copies of objects.</summary>
public static class SceneObjectCopies
{
    /// <summary>
    /// Copies the object with all below it as it stands now, under a parent or at the root of
    /// the scene. Listeners are not copied. The name gets "(Clone)".
    /// </summary>
    public static SceneObject copy(this SceneObject original, Transform? parent = null) =>
        Copier.copy(original, parent, original.name + "(Clone)");

    /// <summary>Copies the object of a component and gives the same component of the copy.</summary>
    public static T copy<T>(this T original, Transform? parent = null) where T : Component
    {
        var at = 0;
        while (original.sceneObject.components[at] != original)
            at++;
        return (T)original.sceneObject.copy(parent).components[at];
    }
}
