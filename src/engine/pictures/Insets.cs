namespace Velmora.Engine;

/// <summary>Distances from the four edges of a picture inwards, in its pixels at scale 1.</summary>
public readonly record struct Insets(int left, int top, int right, int bottom)
{
    /// <summary>Whether all four are zero.</summary>
    public bool isEmpty => (left | top | right | bottom) == 0;
}
