namespace Velmora.Game.Content.Images;

/// <inheritdoc cref="IImagePreloader"/>
public sealed class ImagePreloader(Func<Component> getRunner) : IImagePreloader
{
    /// <summary>Where pictures from the net are kept, below the folder for what can be fetched again.</summary>
    public const string FOLDER = "images";

    public void preload(IEnumerable<string> links, string cacheFolder)
    {
        var runner = getRunner();
        runner.run(preloadImages(new ImageLoader(runner, () => cacheFolder), [.. links]));
    }

    private static IEnumerator<Wait> preloadImages(ImageLoader loader, string[] links)
    {
        foreach (var link in links)
            if (!loader.isCached(link))
                yield return Wait.forTask(loader.fetchAhead(link));
    }
}
