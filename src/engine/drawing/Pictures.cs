namespace Velmora.Engine;

/// <summary>Pictures are read while the game goes on and appear a moment after they are first seen. Who can't have that brings them first.</summary>
public static class Pictures
{
    /// <summary>Reads pictures for the first thing that a window shows: at once, on any thread, and before there is a game.</summary>
    public static void readEarly(params string[] paths) => EarlyPictures.read(paths, 1);

    /// <summary>Reads the pictures of an object or template and of all below it, and ends when they can be drawn.</summary>
    public static Task bring(SceneObject item) => bring(item, static _ => true);

    /// <summary>The same without what is switched off below it. Works also while the object itself is being switched on.</summary>
    public static Task bringShown(SceneObject item) => bring(item, static x => x.activeSelf);

    private static Task bring(SceneObject item, Predicate<SceneObject> isWanted)
    {
        var sprites = new List<Sprite?>();
        add(item);
        return Sprites.prepare(sprites);

        void add(SceneObject at)
        {
            sprites.Add(at.get<Image>()?.sprite ?? at.get<SpriteRenderer>()?.sprite);
            for (var i = 0; i < at.transform.childCount; i++)
                if (isWanted(at.transform.child(i).sceneObject))
                    add(at.transform.child(i).sceneObject);
        }
    }
}
