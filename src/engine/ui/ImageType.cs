namespace Velmora.Engine;

/// <summary>How an <see cref="Image"/> fills its rectangle.</summary>
public enum ImageType
{
    /// <summary>The middle stretches and the edges keep their size; pictures without cuts stretch as a whole.</summary>
    Sliced,

    /// <summary>The whole picture stretches.</summary>
    Simple,

    /// <summary>The picture repeats.</summary>
    Tiled,

    /// <summary>Only a part shows, as the fill says.</summary>
    Filled,
}
