using Velmora.Game.Match3.Model;

namespace Velmora.Game.Level.Tutorial.Steps;

/// <summary>One thing that the player is shown, and then does.</summary>
public interface ITutorialStep
{
    void assignOnComplete(Action onComplete);

    void unsignOnComplete(Action onComplete);

    void start();

    /// <summary>Called in every frame, also before the step starts.</summary>
    void update(float dt);

    /// <summary>Undoes what the start prepared, and tells that the step is over.</summary>
    void stepCompleted();

    List<Cell>? getHighlightedCells();

    /// <summary>The scene ends while the step is the current one.</summary>
    void destroy();

    /// <summary>Whether the player can do it on the field as it is now. A step that he can't do is passed over.</summary>
    bool isPossible { get; }
}
