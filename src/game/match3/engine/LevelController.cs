using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Carpet;
using Velmora.Game.Match3.Elements.ColoredWalls;
using Velmora.Game.Match3.Elements.Pies;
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

/// <summary>
/// Runs a level from its description to its end, and then the next one. It needs neither a screen nor a game around it:
/// whoever owns it calls <see cref="onFixedStep"/> 60 times a second, and <see cref="onFrame"/> once a frame.
/// </summary>
public sealed partial class LevelController : ILevelController, IDisposable
{
    /// <summary>Absorbs the rounding of sums of short times.</summary>
    private const float TOLERANCE = 1e-4f;

    private readonly ILevelCommands _commands;
    private readonly Chance _chance;
    private readonly LevelHistory _levelHistory = new();
    private readonly CellBlockInitiatorInfo _wallpaperInitiator = new(CellBlockInitiatorInfo.BlockedBy.Wallpaper);
    private readonly float _gemExplosionTime;
    private float _timeToNextStep;

    /// <summary>Counts the starts, so that what an earlier one still waits for comes to nothing.</summary>
    private int _startNumber;

    /// <summary>The level is neither on this device nor to be had from the server.</summary>
    public event Action? onLevelUnavailable;

    /// <summary>The field is filled, and about to show.</summary>
    public event Action? onLevelStarted;

    /// <summary>The field is complete, the boosters of the start included.</summary>
    public event Action<LevelModel>? gameFieldFullyGenerated;

    public event Action<LevelTargets>? setLevelTargetChange;

    /// <summary>The field takes touches no more, or again.</summary>
    public event Action<bool>? fieldBlockerFlagChanged;

    /// <summary>Moves of an additional-moves piece have reached the counter.</summary>
    public event Action<int>? addMovesFlyEnded;

    public LevelController(
        ILevelSurroundings surroundings, Chance chance, ILevelCommands? commands = null, IGameParametersProvider? gameParameters = null)
    {
        this.surroundings = surroundings;
        this.gameParameters = gameParameters ?? new GameParametersProvider().fillParameters();
        _chance = chance;
        _commands = commands ?? new LevelCommands();
        _gemExplosionTime = this.gameParameters.getFloatValue(GameParametersKeys.GEM_EXPLOSION_TIME);
        levelModel = createLevelModel();
        commandRunner = new CommandRunner(this);
        commandFlowController = new CommandFlowController(this);
        commandFlowController.setStepTime(this.gameParameters.getFloatValue(GameParametersKeys.STEP_TIME));
        entityPool = new EntityCreatorAndPool(() => levelModel, this.gameParameters.getFloatValue(GameParametersKeys.BONUS_MODIFY_TIME));
        gamefieldLocker = new GamefieldLocker(() => levelModel);
        doubleClickLocker = new GamefieldLocker(() => levelModel);
        _levelHistory.onChangeCountOfMoves += onChangeCountOfMoves;
        commandFlowController.onTurnEnded += () => levelModel.targets?.onTurnEnded();
        commandFlowController.flowStopOnFail += onFail;
        commandFlowController.flowStopOnWin += onWinFlowEnded;
        fieldClicklHandler.changeFieldBlockerFlag += isBlocked => fieldBlockerFlagChanged?.Invoke(isBlocked);
        fieldClicklHandler.onStartSwitchingProcess += startSwitchingProcess;
        fieldClicklHandler.onStartSwitchingProcessWithDirection += startSwitchingProcess;
    }

    public SessionStatus currentStatus { get; private set; }

    public LevelModel levelModel { get; private set; }

    public ILevelHistory levelHistory => _levelHistory;

    public CommandRunner commandRunner { get; }

    public ICommandFlowController commandFlowController { get; }

    public ILevelSurroundings surroundings { get; }

    public EntityCreatorAndPool entityPool { get; }

    public GFF_DecisionMaker howFillTheFieldDecisionMaker { get; private set; } = new();

    public AutoFillDataProvider autoFillDataProvider { get; } = new();

    public IPlayerFieldBehaviourManager fieldBehaviour { get; init; } = new PlayerFieldBehaviourManager();

    public IGameParametersProvider gameParameters { get; }

    public AnimationParameters animationParameters { get; set; } = new();

    public IHintManager hintManager { get; set; } = new HintManager();

    public ISwitchView? switchView { get; set; }

    public IMatchView? matchView { get; set; }

    public IBonusView? bonusView { get; set; }

    public IElementView? elementView { get; set; }

    public Action<int, Target>? changeLevelTargetBySomeEvent { get; set; }

    public IHapticEventsController? haptics { get; set; }

    public IWinView? winView { get; set; }

    public IReshuffleView? reshuffleView { get; set; }

    public FieldClickHandler fieldClicklHandler { get; } = new();

    public IGamefieldLocker gamefieldLocker { get; }

    public IGamefieldLocker doubleClickLocker { get; }

    public IEntityControllersKeeper entityControllersKeeper { get; private set; } = new EntityControllersKeeper();

    public ICellModifierControllersKeeper cellModifierControllersKeeper { get; private set; } = new CellModifierControllersKeeper();

    /// <summary>Tells of the swaps and matches of this level.</summary>
    public IMatchMonitor? matchMonitor { get; private set; }

    /// <summary>Tells of every cell that a bonus of this level strikes.</summary>
    public IBonusDamageMonitor? bonusDamageMonitor { get; private set; }

    /// <summary>Tells of every cell that a train or a firework of this level hits.</summary>
    public IIngameBoosterDamageMonitor? ingameBoosterDamageMonitor { get; private set; }

    /// <summary>Tells of every cell that a pie of this level strikes.</summary>
    public IPieDamageMonitor? pieDamageMonitor { get; private set; }

    public bool isUnderWay { get; private set; }

    public bool isLevelCompleted => currentStatus == SessionStatus.WIN;

    public bool isWinPending { get; private set; }

    public bool hasReachedGoals => isWinPending || levelModel.targets?.areAllTargetsCompleted() == true;

    public bool isUndecided => isUnderWay && !_isLost && !hasReachedGoals;

    public bool isFullyGenerated { get; private set; }

    public bool didPlayerMakeFirstMove { get; private set; }

    public int matchesThreeInRow { get; set; }

    public int matchesInARow { get; set; }

    /// <summary>Makes the current level's field and lets the player at it.</summary>
    public void startLevel()
    {
        endLevel();
        isUnderWay = true;
        _startNumber++;
        reinitialize();
        howFillTheFieldDecisionMaker = new GFF_DecisionMaker(surroundings.fillSettings);
        howFillTheFieldDecisionMaker.weHaveNoEntitiesToFall += commandFlowController.needToStartAlgorithm;
        _commands.addSetUpCommands(commandRunner);
        currentStatus = SessionStatus.PLAY;
        isWinPending = false;
        _isLost = false;
        didPlayerMakeFirstMove = false;
        _timeToNextStep = 0;
        commandFlowController.exitWinState();
        commandFlowController.start();
        fieldClicklHandler.changeClickBlockingState(false);
        var start = _startNumber;
        commandRunner.runCommand(CommandKinds.PARSE_CONFIG, description =>
        {
            // A download can end after the player has left.
            if (start != _startNumber)
                return;
            if (description != null)
                onParseConfigCommandEnded(description);
            else
                onLevelUnavailable?.Invoke();
        });
    }

    /// <summary>Prepares the next level: an empty field, a new history, and all counts at nothing.</summary>
    public void reinitialize()
    {
        levelModel = createLevelModel();
        _levelHistory.clear();
        fieldBehaviour.startLevel();
        _bonusTargetCount = 0;
        dropMatchesInARow();
    }

    /// <summary>Takes the level down; nothing that it waits for happens any more.</summary>
    public void endLevel()
    {
        _startNumber++;
        isFullyGenerated = false;
        forgetBooster();
        commandFlowController.stop();
        fieldClicklHandler.deselectSelectedCell();
        gamefieldLocker.unlockAllCells();
        doubleClickLocker.unlockAllCells();
        commandRunner.destroyCommandPool();
        levelModel.destroyModel();
        entityPool.views?.destroyView();
        // Every start takes down what was before it, also a level that has been left already.
        if (isUnderWay)
            howFillTheFieldDecisionMaker.rtba_Manager?.removeOneMorePlayerTry();
        isUnderWay = false;
    }

    /// <summary>One fixed step of the game: lets the turn loop take its next step when that is due.</summary>
    public void onFixedStep()
    {
        if (!isFullyGenerated || !commandFlowController.isWorking())
            return;
        if (_timeToNextStep <= TOLERANCE)
        {
            _timeToNextStep = commandFlowController.getStepTime();
            commandFlowController.nextStep();
        }
        else
        {
            _timeToNextStep -= Clock.fixedStep;
        }
    }

    /// <summary>Lets the time of the level go on.</summary>
    public void onFrame(float deltaTime) => levelModel.clock.advance(deltaTime);

    public void onSendCurrentMoveData(GFF_BaseMoveData moveData)
    {
        levelHistory.addMoveDataToHistory(moveData);
        howFillTheFieldDecisionMaker.makeDecisionForMove(currentStatus, moveData);
    }

    public void dropMatchesInARow()
    {
        matchesThreeInRow = 0;
        matchesInARow = 0;
    }

    public void Dispose()
    {
        endLevel();
        commandRunner.Dispose();
    }

    private LevelModel createLevelModel()
    {
        var level = surroundings.currentLevel;
        var model = new LevelModel(new LevelClock(), _chance)
        {
            levelId = level.id,
            levelVersion = level.version,
            isBonusLevel = surroundings.isBonusLevel,
            commandRunner = commandRunner,
            gemExplosionTime = _gemExplosionTime,
        };
        model.onWallpaperWasDamaged += onWallpaperWasDamaged;
        model.onOilWasDamaged += _levelHistory.onOilWasDamaged;
        model.onBottleWasDestroyed += cell => _levelHistory.bottleDropsHistory.add(cell, cell.bottleAdditionalData?.dropsToUse ?? []);
        model.onBottleV2WasDestroyed += cell => _levelHistory.bottleV2DropsHistory.add(cell, cell.bottleV2AdditionalData?.dropsToUse ?? []);
        model.weHaveDestroyedGems += () => commandFlowController.needToStartAlgorithm();
        model.onLevelTargetsComplete += onLevelTargetsComplete;
        model.onLevelTargetChanges += targets => setLevelTargetChange?.Invoke(targets);
        if (model.isBonusLevel)
            model.onTargetCollect += (_, _, _) => onBonusLevelsTargetCollect();
        return model;
    }

    private void onParseConfigCommandEnded(LevelVO description)
    {
        commandRunner.runCommand(CommandKinds.GENERATE_GAME_FIELD, description);
        commandRunner.runCommand(CommandKinds.FILL_GAME_FIELD, _ => onGenerateGameFieldCommandEnded());
        surroundings.tell(GameSceneEvents.LevelStarted);
    }

    private void onGenerateGameFieldCommandEnded()
    {
        levelModel.targets?.onGeneratedGameField();
        _commands.addFieldCommands(commandRunner);
        matchMonitor = new MatchMonitor(this);
        bonusDamageMonitor = new BonusDamageMonitor(this);
        ingameBoosterDamageMonitor = new IngameBoosterDamageMonitor(this);
        pieDamageMonitor = new PieDamageMonitor(this);
        var carpet = new CarpetController(this, new CarpetSpawner(this));
        carpet.onInitialized(matchMonitor, bonusDamageMonitor, ingameBoosterDamageMonitor, pieDamageMonitor);
        cellModifierControllersKeeper = new CellModifierControllersKeeper();
        cellModifierControllersKeeper.add(carpet);
        ColoredWallComponent.initializeAll(this);
        entityControllersKeeper = EntityControllersKeeperCreator.create(this);
        var additionalMoves = entityControllersKeeper.get<AdditionalMovesController>()!;
        additionalMoves.addMovesFlyEnd += count =>
        {
            addMovesFlyEnded?.Invoke(count);
            updateMovesUI?.Invoke(levelHistory.countOfMoves);
        };
        levelModel.AddOnEntityWasDestroyedListener(additionalMoves.onEntityDestroyed);
        onLevelStarted?.Invoke();
        commandRunner.runCommand(CommandKinds.PRE_GAME_BOOSTS, _ => onPreGameBoostersCommandEnded());
    }

    private void onPreGameBoostersCommandEnded()
    {
        surroundings.tell(GameSceneEvents.PreLevelBonusesShown);
        commandFlowController.checkForMoves();
        isFullyGenerated = true;
        gameFieldFullyGenerated?.Invoke(levelModel);
    }

    private void onWallpaperWasDamaged(Cell cell)
    {
        cell.blockCellForAWhile(_wallpaperInitiator, BlockPurpose.ALL, _gemExplosionTime);
        _levelHistory.onWallpaperWasDamaged(cell);
    }
}
