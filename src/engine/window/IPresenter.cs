namespace Velmora.Engine;

/// <summary>Brings what is drawn into a window.</summary>
internal interface IPresenter : IDisposable
{
    /// <summary>What pictures are drawn with.</summary>
    DrawDevice device { get; }

    /// <summary>Whether showing a picture waits for the display, so that it sets the pace.</summary>
    bool keepsPace { get; }

    /// <summary>Draws the world into that part of a window of that size.</summary>
    void draw(Drawing drawing, ViewArea area, int windowWidth, int windowHeight);

    /// <summary>Hands what was drawn to the graphics driver and the display.</summary>
    void show();
}
