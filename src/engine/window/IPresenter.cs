namespace Velmora.Engine;

/// <summary>Brings what is drawn into a window.</summary>
internal interface IPresenter : IDisposable
{
    /// <summary>What pictures are drawn with.</summary>
    DrawDevice device { get; }

    /// <summary>Whether showing the last picture has waited for the display, so that it sets the pace.</summary>
    bool keepsPace { get; }

    /// <summary>Draws the world into that part of a window of that size.</summary>
    void draw(Drawing drawing, ViewArea area, int windowWidth, int windowHeight);

    /// <summary>The window no longer shows what was drawn last.</summary>
    void forget();

    /// <summary>Hands what was drawn to the graphics driver and the display, if it looks different from what is there.</summary>
    void show();
}
