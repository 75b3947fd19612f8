namespace Velmora.Engine;

/// <summary>Pictures are read while the game goes on and appear a moment after they are first seen. Who can't have that brings them first.</summary>
public static class Pictures
{
    /// <summary>Reads the pictures of an object or template and of all below it, and ends when they can be drawn.</summary>
    public static Task bring(SceneObject item)
    {
        var store = Drawing.current.pictures;
        if (store.waits)
            return Task.CompletedTask;
        var coming = new List<PixelSource>();
        foreach (var image in item.getAllInChildren<Image>(includeInactive: true))
            if (image.sprite?.source is { } source)
            {
                store.prepare(source);
                coming.Add(source);
            }
        return Delay.until(() => coming.TrueForAll(static x => !x.isLoading));
    }
}
