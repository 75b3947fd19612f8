namespace Velmora.Game.Content.Progress;

/// <summary>Feeds the loading progress bar. Only testers get to see it.</summary>
public interface IProgressBarController
{
    string text { get; set; }

    /// <summary>From 0 to 1.</summary>
    float progress { get; set; }

    void show();

    void hide();

    bool isShown();
}
