using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>Drives a level in steps, and takes in what the player does.</summary>
public interface ICommandFlowController
{
    /// <summary>No move is left on the field and none could be made. Raised before the level is lost for it.</summary>
    event Action? noMovesLeft;

    /// <summary>The level can't go on.</summary>
    event Action? flowStopOnFail;

    /// <summary>The win sequence has ended.</summary>
    event Action? flowStopOnWin;

    event Action? onShuffleComplete;

    /// <summary>Raised in every step, once it is known whether the field is at rest.</summary>
    event Action? onCalculatedGameFieldStability;

    event Action? onTurnEnded;

    IHintManager hintManager { get; }

    /// <summary>The kind of bonus that the next move left over at a win becomes. It goes on from level to level.</summary>
    int nextBonusTypeIndex { get; set; }

    /// <summary>Steps since the game began.</summary>
    int stepCounter { get; }

    void nextStep();

    /// <summary>A swap, or a tapped bonus when there is no second cell.</summary>
    void switchEntities(Cell selectedCell, Cell? destinationCell);

    void setStepTime(float stepTime);

    void start();

    bool isWorking();

    float getStepTime();

    void stop();

    /// <summary>Sets off the bonus in the cell as a move of the player.</summary>
    void activateBonus(Cell cell);

    /// <summary>Sets off the bonus in the cell without spending a move.</summary>
    void activateBonusByInGameBooster(Cell cell);

    /// <summary>Adds a listener for every swap that is not refused outright.</summary>
    void assignOnSwitchEntities(Action<Cell, Cell?> onSwithcEntities);

    void unassignOnSwitchEntities(Action<Cell, Cell?> onSwithcEntities);

    void startWinFlow();

    bool isWinCommandLoopNow();

    bool isWaitingUserInput();

    /// <summary>Whether the field has a move.</summary>
    bool searchMatchesCommandTest();

    /// <summary>A booster has done its work.</summary>
    void onInGameBoosterUsed();

    /// <summary>A booster is about to work.</summary>
    void inGameBoosterUsing();

    void hideHintsOnField();

    /// <summary>Plans the pieces that fall in next.</summary>
    void needToStartAlgorithm();

    /// <summary>Looks for a possible move, and reshuffles a field that has none.</summary>
    void checkForMoves();

    /// <summary>The answer of such a search.</summary>
    void onSearchMatchesCommandComplete(object? obj);

    /// <summary>Ends the win sequence of a level that is left or played again.</summary>
    void exitWinState();
}
