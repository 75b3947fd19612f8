using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Bot;

/// <summary>One game of one level, from its start to its end, on the rules and the clock of the real game.</summary>
public sealed class LevelGame : IDisposable
{
    private const float FRAME = 1 / 60f;
    private const int FRAMES_TO_TAKE_A_MOVE = 20;

    /// <summary>Frames after which a field that doesn't come to rest is given up.</summary>
    private const int PATIENCE = 60 * 60;

    /// <summary>How long people look at the board before they move.</summary>
    private const double SECONDS_OF_THOUGHT = 2.5;

    private static readonly GridPosition _tap = (0, 0);

    private readonly World _world;
    private readonly Chance _chance;
    private readonly LevelController _level;
    private readonly MoveFinder _finder;
    private readonly ulong _seed;
    private Outcome? _outcome;
    private int _movesLeft;
    private int _movesMade;
    private int? _wanted;
    private string? _error;

    public LevelGame(LevelVO description, int id, FillSettings fillSettings, ulong seed)
    {
        _seed = seed;
        _chance = new Chance(seed);
        _world = new World(new WorldOptions { seed = seed });
        _world.log.handler = new FirstError(message => _error ??= message);
        _level = new LevelController(new LoneLevel(description, id, fillSettings), new Chance(_chance.next()));
        _finder = new MoveFinder(_level);
        _level.onWinFlowStarted += onWin;
        _level.winFlowEnded += () => _outcome = Outcome.Won;
        _level.onLevelFailed += () => _outcome = Outcome.DeadEnd;
        _level.onShowPopup += _ => _outcome ??= Outcome.OutOfMoves;
    }

    /// <summary>Is told before each move how many are left, and shown the field with its goals.</summary>
    public Action<int, LevelModel>? watch { get; init; }

    /// <summary>Whether a win is played on to its end.</summary>
    public bool withFireworks { get; init; } = true;

    public GameResult play(PlayerKinds kind)
    {
        try
        {
            return run(kind);
        }
        catch (Exception error)
        {
            // One broken game must not end a run of thousands.
            return new GameResult(_seed, Outcome.Stuck, 0, 0, 0, 0, error.ToString());
        }
    }

    public void Dispose()
    {
        _level.Dispose();
        _world.Dispose();
    }

    private GameResult run(PlayerKinds kind)
    {
        _level.startLevel();
        var reshuffles = new ReshuffleCounter(_level.levelModel);
        _level.reshuffleView = reshuffles;
        var player = makePlayer(kind);
        for (var waited = 0; _outcome == null; waited++)
        {
            step();
            if (isPlayersTurn() && move(player))
                waited = 0;
            if (waited > PATIENCE)
                _outcome = Outcome.Stuck;
        }
        var seconds = _level.levelModel.clock.now + _movesMade * SECONDS_OF_THOUGHT;
        return new GameResult(_seed, _outcome.Value, _movesLeft, reshuffles.count, seconds, _level.levelModel.targets!.countTargets(),
            _error)
        { wanted = _wanted ?? 0 };
    }

    private void onWin()
    {
        _movesLeft = _level.levelHistory.countOfMoves;
        if (!withFireworks)
            _outcome = Outcome.Won;
    }

    private IPlayer makePlayer(PlayerKinds kind) => kind switch
    {
        PlayerKinds.Random => new RandomPlayer(_chance),
        PlayerKinds.Greedy => new GreedyPlayer(),
        _ => new CarefulPlayer(_level.levelModel, _chance),
    };

    private bool isPlayersTurn() =>
        _level.currentStatus == SessionStatus.PLAY && !_level.isWinPending && _level.levelHistory.countOfMoves > 0
        && _level.commandFlowController.isWaitingUserInput() && _level.levelModel.isGameFieldStable();

    /// <summary>Makes a move and answers whether the level has taken it; when not, tries the others.</summary>
    private bool move(IPlayer player)
    {
        _wanted ??= _level.levelModel.targets!.countTargets();
        watch?.Invoke(_level.levelHistory.countOfMoves, _level.levelModel);
        var moves = _finder.find();
        while (moves.Count > 0)
        {
            var chosen = player.choose(moves);
            if (make(chosen))
                return true;
            moves.Remove(chosen);
        }
        return false;
    }

    private bool make(Move move)
    {
        var left = _level.levelHistory.countOfMoves;
        var way = move.partner == null ? _tap : move.partner.positionInModel - move.cell.positionInModel;
        _level.cellTouchHandler(move.cell, way);
        if (move.partner == null)
            _level.cellTouchHandler(move.cell, way);
        for (var frame = 0; frame < FRAMES_TO_TAKE_A_MOVE && _level.levelHistory.countOfMoves == left; frame++)
            step();
        if (_level.levelHistory.countOfMoves == left)
            return false;
        _movesMade++;
        return true;
    }

    private void step()
    {
        _level.onFixedStep();
        _level.onFrame(FRAME);
    }

    /// <summary>Keeps the log quiet, but for the first error.</summary>
    private sealed class FirstError(Action<string> report) : ILogHandler
    {
        public void write(LogKind kind, string message, string? stackTrace)
        {
            if (kind >= LogKind.Error)
                report(message);
        }
    }
}
