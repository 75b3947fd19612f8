namespace Velmora.Engine;

/// <summary>What sprites take their pixels from, and where these lie at the moment.</summary>
internal sealed class PixelSource
{
    internal PixelSource(PictureInfo picture) => this.picture = picture;

    internal PixelSource(Texture texture) => this.texture = texture;

    internal PictureInfo? picture { get; }

    internal Texture? texture { get; }

    /// <summary>Reads a picture that is none of the built ones.</summary>
    internal PictureReader? reader { get; init; }

    /// <summary>What is seen in its place as soon as it is pressed, and has to be there by then.</summary>
    internal PixelSource? follower { get; set; }

    internal PageSlot? slot { get; set; }

    /// <summary>The version of the texture that lies on the page.</summary>
    internal int version { get; set; }

    /// <summary>The drawing in which it was last seen.</summary>
    internal long lastSeen { get; set; }

    /// <summary>Whether it is on its way to a page.</summary>
    internal bool isLoading { get; set; }

    /// <summary>Whether somebody looks at its empty place already, so that it goes before what is only read ahead.</summary>
    internal bool isAwaited { get; set; }

    internal bool isBroken { get; set; }

    /// <summary>Whether the place that it came from is gone: it then stays only as long as somebody sees it.</summary>
    internal bool isLetGo { get; set; }
}
