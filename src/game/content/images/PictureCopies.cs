namespace Velmora.Game.Content.Images;

/// <summary>Pictures in the cache that the game brings itself: an older version of it kept one of each that was seen.</summary>
internal static class PictureCopies
{
    /// <param name="shipped">The files that it brings.</param>
    /// <param name="folder">Where the copies may lie, under whatever names.</param>
    internal static void delete(IEnumerable<string> shipped, string folder)
    {
        var pictures = shipped.Where(static file => Path.GetExtension(file) is ".jpg" or ".png")
            .ToLookup(static file => new FileInfo(file).Length);
        try
        {
            foreach (var file in new DirectoryInfo(folder).GetFiles("*", SearchOption.AllDirectories))
                if (pictures[file.Length].Any(picture => File.ReadAllBytes(picture).AsSpan().SequenceEqual(File.ReadAllBytes(file.FullName))))
                    file.Delete();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The next start tries again.
            Log.info($"[PictureCopies] {error.Message}");
        }
    }
}
