namespace Velmora.Game.Content.Images;

/// <summary>Fetches pictures before anybody asks for them.</summary>
public interface IImagePreloader
{
    /// <summary>Fetches those that are not in the folder yet, one after the other.</summary>
    void preload(IEnumerable<string> links, string cacheFolder);
}
