namespace Velmora.Game.Content.Images;

/// <summary>Fetches pictures by address and reports by events. The cache names its files by the address.</summary>
public interface IImageLoader
{
    event Action<Texture> onComplete;

    /// <summary>Raised with the reason when there is no picture.</summary>
    event Action<string> onError;

    void load(string url);
}
