namespace Velmora.Engine;

/// <summary>The part of a window in which the game is drawn: all of it from 4:3 to 20:9, else the largest part of such a shape.</summary>
public readonly record struct ViewArea(int left, int top, int width, int height)
{
    private const float narrowest = 4 / 3f;
    private const float widest = 20 / 9f;

    /// <summary>The part for a window of that size in pixels.</summary>
    public static ViewArea fit(int windowWidth, int windowHeight)
    {
        var width = Math.Clamp(windowWidth, 1, Math.Max((int)MathF.Round(windowHeight * widest), 1));
        var height = Math.Clamp(windowHeight, 1, Math.Max((int)MathF.Round(width / narrowest), 1));
        return new ViewArea((windowWidth - width) / 2, (windowHeight - height) / 2, width, height);
    }
}
