namespace Velmora.Game.Content.Images;

/// <summary>The format in which a downloaded picture is kept.</summary>
public enum ImageEncodeFormat
{
    JPEG = 0,
    PNG = 1,
}
