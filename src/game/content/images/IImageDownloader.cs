namespace Velmora.Game.Content.Images;

/// <summary>Fetches pictures and keeps them in files that the caller names.</summary>
public interface IImageDownloader
{
    /// <summary>
    /// The picture from its file, else from the address; null when neither has one. With <paramref name="clearPath"/> the
    /// folder keeps only this picture.
    /// </summary>
    Task<Texture?> downloadImageAsync(string url, string localPathToFolder, string fileName,
        ImageEncodeFormat encodeFormat, bool clearPath);
}
