using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Feedback;
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Fill.Reshuffle;
using Velmora.Game.Match3.Fill.Statistics;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Matching.Hints;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Match3.Targets.Win;

namespace Velmora.Game.Match3.Engine;

/// <summary>The level that is being played, as every part of the match-3 game reaches it.</summary>
public interface ILevelController
{
    event Action<LevelCompleteData>? onLevelComplete;

    event Action? onLevelFailed;

    SessionStatus currentStatus { get; }

    /// <summary>The field. Its clock is the time of the level, its chance decides what happens.</summary>
    LevelModel levelModel { get; }

    ILevelHistory levelHistory { get; }

    CommandRunner commandRunner { get; }

    ICommandFlowController commandFlowController { get; }

    /// <summary>The game around the level.</summary>
    ILevelSurroundings surroundings { get; }

    /// <summary>Makes pieces and turns them into others.</summary>
    EntityCreatorAndPool entityPool { get; }

    /// <summary>Decides what falls into the field.</summary>
    GFF_DecisionMaker howFillTheFieldDecisionMaker { get; }

    /// <summary>Counts the bonuses that fall in by themselves.</summary>
    AutoFillDataProvider autoFillDataProvider { get; }

    /// <summary>Counts what the field offers, and what the player makes of it.</summary>
    IPlayerFieldBehaviourManager fieldBehaviour { get; }

    IGameParametersProvider gameParameters { get; }

    /// <summary>
    /// The timings of the field: those of the screen that shows it, or without one the starting values, for this controller alone.
    /// </summary>
    AnimationParameters animationParameters { get; }

    /// <summary>Shows the player a move.</summary>
    IHintManager hintManager { get; }

    /// <summary>Shows swaps, where there is a screen.</summary>
    ISwitchView? switchView { get; }

    /// <summary>Shows matches, where there is a screen.</summary>
    IMatchView? matchView { get; }

    /// <summary>Shows bonuses that go off, where there is a screen.</summary>
    IBonusView? bonusView { get; }

    /// <summary>Shows what elements set off, where there is a screen.</summary>
    IElementView? elementView { get; }

    /// <summary>Is told the number of a goal, and the goal, that a spreading layer has changed.</summary>
    Action<int, Target>? changeLevelTargetBySomeEvent { get; }

    /// <summary>Lets the field be felt, where somebody plays.</summary>
    IHapticEventsController? haptics { get; }

    /// <summary>Shows the win sequence, where there is a screen.</summary>
    IWinView? winView { get; }

    /// <summary>Shows reshuffles, where there is a screen.</summary>
    IReshuffleView? reshuffleView { get; }

    FieldClickHandler fieldClicklHandler { get; }

    /// <summary>Cells that cannot be touched during a lesson.</summary>
    IGamefieldLocker gamefieldLocker { get; }

    /// <summary>Cells whose bonus cannot be set off by a second tap.</summary>
    IGamefieldLocker doubleClickLocker { get; }

    IEntityControllersKeeper entityControllersKeeper { get; }

    ICellModifierControllersKeeper cellModifierControllersKeeper { get; }

    /// <summary>From the start of a level until the player has left it, and what it has brought has been shown.</summary>
    bool isUnderWay { get; }

    /// <summary>The level is won.</summary>
    bool isLevelCompleted { get; }

    /// <summary>Pays what the field brings after the win, except for what the win has paid ahead.</summary>
    void earnCrystals(int amount);

    /// <summary>The field is complete, the boosters of the start included.</summary>
    bool isFullyGenerated { get; }

    /// <summary>The last goal is reached and the win is on its way; no more moves are spent.</summary>
    bool isWinPending { get; }

    /// <summary>Whether the level can't be lost any more, also while the move that has reached its last goal still plays.</summary>
    bool hasReachedGoals { get; }

    /// <summary>Whether the level can still be won and lost, so that more moves are of use.</summary>
    bool isUndecided { get; }

    /// <summary>A booster is on its way to the field or at work there, and keeps hands off it.</summary>
    bool isBoosterRunning { get; }

    /// <summary>Whether the player has swapped pieces or used a booster in this level.</summary>
    bool didPlayerMakeFirstMove { get; }

    /// <summary>Plain matches since the last move.</summary>
    int matchesThreeInRow { get; set; }

    /// <summary>All matches since the last move.</summary>
    int matchesInARow { get; set; }

    void dropMatchesInARow();

    /// <summary>Tells how many matches the last move made, and counts anew.</summary>
    void tryToShowComboMessage();

    /// <summary>Keeps what a refill has done, and decides by it what the next one is to do.</summary>
    void onSendCurrentMoveData(GFF_BaseMoveData moveData);

    /// <summary>The last move has been played out.</summary>
    void movesEnded();
}
