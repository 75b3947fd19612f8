using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Engine;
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

namespace Velmora.Tests.Game.Match3;

/// <summary>A level that is nothing but a field, for the parts that only need one: it has no turns.</summary>
public sealed class FieldOnlyLevel : ILevelController
{
    public FieldOnlyLevel(LevelModel levelModel)
    {
        this.levelModel = levelModel;
        commandRunner = new CommandRunner(this);
        entityPool = new EntityCreatorAndPool(() => levelModel, gameParameters.getFloatValue(GameParametersKeys.BONUS_MODIFY_TIME));
        gamefieldLocker = new GamefieldLocker(() => levelModel);
        doubleClickLocker = new GamefieldLocker(() => levelModel);
        levelModel.commandRunner = commandRunner;
        levelModel.entityPool = entityPool;
    }

    /// <summary>Never raised: a lone field can't be won.</summary>
    public event Action<LevelCompleteData>? onLevelComplete
    {
        add { }
        remove { }
    }

    /// <summary>Never raised: a lone field can't be lost.</summary>
    public event Action? onLevelFailed
    {
        add { }
        remove { }
    }

    public LevelModel levelModel { get; }

    public IElementView? elementView => null;

    public bool isBoosterRunning => false;

    public Action<int, Target>? changeLevelTargetBySomeEvent => null;

    public CommandRunner commandRunner { get; }

    public IHintManager hintManager { get; } = new HintManager();

    public SessionStatus currentStatus => SessionStatus.PLAY;

    public void earnCrystals(int amount)
    {
    }

    public ILevelHistory levelHistory { get; } = new LevelHistory();

    public ICommandFlowController commandFlowController => throw new NotSupportedException("A lone field has no turns.");

    public EntityCreatorAndPool entityPool { get; }

    public GFF_DecisionMaker howFillTheFieldDecisionMaker { get; } = new();

    public AutoFillDataProvider autoFillDataProvider { get; } = new();

    public IPlayerFieldBehaviourManager fieldBehaviour { get; } = new PlayerFieldBehaviourManager();

    public IGameParametersProvider gameParameters { get; } = new GameParametersProvider().fillParameters();

    public AnimationParameters animationParameters { get; } = new();

    public ILevelSurroundings surroundings { get; } = new LoneLevel(new LevelVO());

    public ISwitchView? switchView => null;

    public IMatchView? matchView => null;

    public IBonusView? bonusView => null;

    public IHapticEventsController? haptics { get; set; }

    public IWinView? winView => null;

    public IReshuffleView? reshuffleView => null;

    public FieldClickHandler fieldClicklHandler { get; } = new();

    public IGamefieldLocker gamefieldLocker { get; }

    public IGamefieldLocker doubleClickLocker { get; }

    public IEntityControllersKeeper entityControllersKeeper { get; } = new EntityControllersKeeper();

    public ICellModifierControllersKeeper cellModifierControllersKeeper { get; } = new CellModifierControllersKeeper();

    public bool isUnderWay => true;

    public bool isLevelCompleted => false;

    public bool isWinPending => false;

    public bool hasReachedGoals => false;

    public bool isUndecided => true;

    public bool isFullyGenerated => true;

    public bool didPlayerMakeFirstMove => true;

    public int matchesThreeInRow { get; set; }

    public int matchesInARow { get; set; }

    public void dropMatchesInARow() => matchesThreeInRow = matchesInARow = 0;

    public void tryToShowComboMessage() => dropMatchesInARow();

    public void onSendCurrentMoveData(GFF_BaseMoveData moveData)
    {
        levelHistory.addMoveDataToHistory(moveData);
        howFillTheFieldDecisionMaker.makeDecisionForMove(currentStatus, moveData);
    }

    public void movesEnded()
    {
    }

    /// <summary>A part of a command's logic, ready to use.</summary>
    public T create<T>() where T : IComponent, new()
    {
        var component = new T();
        component.initialize(this);
        return component;
    }

    /// <summary>A command, ready to run.</summary>
    public T command<T>() where T : ICommand, new()
    {
        var command = new T();
        command.initialize(this);
        return command;
    }
}
