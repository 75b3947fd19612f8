using Velmora.Game.Level.Tutorial.Steps;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Level.Tutorial;

/// <summary>The lessons of the level that is being played.</summary>
public interface ITutorialManager
{
    event Action? onStepStarted;

    /// <summary>A step is done, or was given up.</summary>
    event Action? onStepEnded;

    /// <summary>Raised with the number of the level when its last step is done.</summary>
    event Action<int>? onTutorialFinished;

    /// <summary>Steps wait for it.</summary>
    bool isSceneReadyForTutorial { get; set; }

    /// <summary>Gets ready for a level. What an earlier one left unfinished ends here.</summary>
    void initialize(LevelController levelController, IGamefieldLocker gamefieldLocker);

    /// <summary>Lets the lessons of this level begin as soon as the field is ready.</summary>
    void runStepsForLevel(LevelID levelID);

    /// <summary>What the popup says at a step, in the player's language.</summary>
    string getText(string levelAndVersion, int step);

    void assignOnTutorialPopupClick(Action onClick);

    void unassignOnTutorialPopupClick(Action onClick);

    /// <param name="text">What it says; "&lt;br&gt;" breaks the line.</param>
    /// <param name="layout">Where it stands.</param>
    /// <param name="raycast">Whether it keeps touches from everything below it.</param>
    /// <param name="transparent">Whether what is below it stays bright.</param>
    /// <param name="onClick">Called at every tap on it.</param>
    void showPopup(string text, TutorialPopup.Layout layout, bool raycast, bool transparent, Action onClick);

    void showPopupForCurrentStep();

    void hidePopup();

    /// <summary>All cells that the lessons of a level point out.</summary>
    List<Cell> getTutorialExceptCells(int level, int version);

    ITutorialStep? getCurrentTutorialStep();

    /// <summary>Gives up the lessons of this level.</summary>
    void skip();
}
