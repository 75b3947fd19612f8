using Velmora.Engine;
using Velmora.Game.Content;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Json;
using Velmora.Game.Level.Boosters;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets.Win;
using Velmora.Game.Match3.View;
using Velmora.Tools.Levels;

namespace Velmora.Tools.Playtest;

/// <summary>
/// Plays a random level or one of the game's own with all its pictures, several times on the same screen, and looks at them
/// whenever the field rests. It moves while pieces fall, touches what can't move, uses
/// boosters, waits for hints, skips some wins, and now and
/// then starts again in the middle of anything.
/// </summary>
public sealed class WatchingPlayer(ulong seed)
{
    private const int ATTEMPTS = 3;
    private const int OWN_LEVELS = 30;
    private const int MOST_TURNS = 25;
    private const float PATIENCE = 120;

    /// <summary>Seconds in which the last picture has come to rest too.</summary>
    private const float AFTERGLOW = 2.2f;

    private static readonly GridPosition[] _ways = [(0, 0), (1, 0), (0, 1), (-1, 0), (0, -1)];

    private readonly Chance _chance = new(seed);
    private GameDriver _game = null!;
    private LevelView _view = null!;
    private LevelController _level = null!;
    private bool _isOver;

    /// <summary>How many fields at rest were looked at.</summary>
    public int looks { get; private set; }

    /// <summary>What has looked wrong, or what the game has logged as an error.</summary>
    public string? fault { get; private set; }

    public void play()
    {
        try
        {
            GameDriver.play(playAttempts, new WorldOptions { seed = seed });
        }
        catch (DriverFailure failure)
        {
            fault ??= failure.Message;
        }
    }

    private async Task playAttempts(GameDriver game)
    {
        _game = game;
        _level = new LevelController(new LoneLevel(chooseLevel()), new Chance(_chance.next()));
        _level.onLevelFailed += () => _isOver = true;
        _level.winFlowEnded += () => _isOver = true;
        _level.onShowPopup += popup => _isOver |= popup == PopupNames.PRE_FAIL_POPUP;
        _view = FieldStage.show(_level);
        Resources.load<SceneObject>("Prefabs/GameScene/Boosters")!.copy().get<InGameBoosterInstances>()!.attach(_level);
        for (var attempt = 0; attempt < ATTEMPTS && fault == null; attempt++)
            await playAttempt();
    }

    private void useBooster()
    {
        var cell = _chance.pick(_level.levelModel.getAllCells());
        _level.activateBooster(_chance.pick(Enum.GetValues<InGameBoosterTypes>()), cell,
            cell.getCellByPosition(cell.positionInModel + _ways[_chance.range(1, _ways.Length)]));
    }

    private LevelVO chooseLevel() => _chance.happens(0.25)
        ? JsonMapper.read<LevelContainerVO>(BuiltInContent.readText("Data/Levels/" + _chance.range(1, OWN_LEVELS + 1))!).data!
        : RandomLevel.make(_chance);

    private async Task playAttempt()
    {
        _isOver = false;
        _level.restartLevelHandler();
        var moves = new RandomMoves(_level, _chance);
        for (var turn = 0; turn < MOST_TURNS && await restAndLook() && !_isOver; turn++)
        {
            if (_chance.happens(0.15))
                await _game.seconds(_chance.range(3f, 8f));
            if (_chance.happens(0.4))
                useBooster();
            do
            {
                moves.tryOne();
                await _game.frames(_chance.range(1, 90));
                if (_chance.happens(0.5))
                    _level.cellTouchHandler(_chance.pick(_level.levelModel.getAllCells()), _chance.pick(_ways));
            }
            while (!_isOver && !_level.isWinPending && _chance.happens(0.5));
            if (_chance.happens(0.04) || _level.isWinPending && _chance.happens(0.5) && await skipWin())
                return;
        }
    }

    private async Task<bool> skipWin()
    {
        await _game.seconds(_chance.range(1f, 8f));
        var win = _level.commandRunner.getCommand<WinAnimationCommand>();
        if (!win.isRunning)
            return false;
        win.skipWinflow();
        await _game.frames(_chance.range(1, 60));
        return true;
    }

    private async Task<bool> restAndLook()
    {
        // A hint moves pieces on purpose.
        _level.hintManager.hideAllHints();
        _level.hintManager.setHintEnabled(false);
        var since = _game.world.clock.realTime;
        var begun = since;
        await _game.until(() =>
        {
            if (!isAtRest())
                since = _game.world.clock.realTime;
            return _game.world.clock.realTime - since > AFTERGLOW || since - begun > PATIENCE;
        }, "the field to rest", 2 * PATIENCE);
        _level.hintManager.setHintEnabled(true);
        looks++;
        if ((isAtRest() ? FieldPictures.findFault(_view) : $"it never comes to rest ({_level.currentStatus})") is { } found)
            fault = found + LevelDrawing.drawField(_level.levelModel);
        return fault == null;
    }

    /// <summary>The turn loop of a level that is over no longer notes whether its field rests.</summary>
    private bool isAtRest() => _isOver
        ? _level.levelModel.fieldAnalyst.checkGameFieldIsReadyToFill(_level.levelModel)
        : _level.levelModel.isGameFieldStable() && !_level.isWinPending && _level.commandFlowController.isWaitingUserInput();
}
