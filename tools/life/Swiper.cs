using Velmora.Engine;
using Velmora.Game.Level.Scene;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;
using Velmora.Game.Ui.Popups;
using Velmora.Tools.Bot;
using Velmora.Tools.Reliability;

namespace Velmora.Tools.Life;

/// <summary>Plays the running level with a finger: what the careful bot would do, and in a lesson what the hand shows.</summary>
public sealed class Swiper(GameDriver game, Chance chance)
{
    private const float SECONDS_OF_A_SWIPE = 0.07f;
    private const float PATIENCE = 60;

    private (LevelModel field, MoveFinder finder, CarefulPlayer mind)? _game;

    /// <summary>The level on the screen, if there is one.</summary>
    public LevelController? level => game.world.find<LevelView>() != null ? game.world.find<GameManager>()?.levelController : null;

    /// <summary>Whether the field rests and waits for the player.</summary>
    public bool canMove => level is { } running && isOpen(running) && running.levelHistory.countOfMoves > 0 && isResting(running)
        && !game.world.findAll<BasePopup>().Exists(static popup => popup is not TutorialPopup);

    /// <summary>Whether a lesson waits for the player. It leaves nothing else open.</summary>
    public bool isTaught => level != null && Pupil.task != null && game.world.findAll<BasePopup>() is [TutorialPopup];

    /// <summary>Makes a move and waits until the field has come to rest. False when no move was taken.</summary>
    public async Task<bool> move()
    {
        var running = level!;
        if (Pupil.task is { } task)
        {
            if (!isTaught)
                return false;
            await game.seconds(0.3f);
            if (Pupil.task == task && isTaught)
                await Pupil.doAsTold(game, task);
            await game.seconds(0.3f);
        }
        else if (!await moveFreely(running))
        {
            return false;
        }
        await game.until(() => level != running || !isOpen(running) || isResting(running), "the field to rest", PATIENCE);
        return true;
    }

    private static bool isOpen(LevelController running) =>
        running is { currentStatus: SessionStatus.PLAY, isWinPending: false, isFullyGenerated: true };

    private static bool isResting(LevelController running) =>
        running.commandFlowController.isWaitingUserInput() && running.levelModel.isGameFieldStable();

    private async Task<bool> moveFreely(LevelController running)
    {
        if (_game?.field != running.levelModel)
            _game = (running.levelModel, new MoveFinder(running), new CarefulPlayer(running.levelModel, chance));
        var (_, finder, mind) = _game.Value;
        var left = running.levelHistory.countOfMoves;
        var refused = new HashSet<(Cell, Cell?)>();
        while (finder.find().FindAll(move => !refused.Contains((move.cell, move.partner))) is { Count: > 0 } moves)
        {
            var chosen = mind.choose(moves);
            refused.Add((chosen.cell, chosen.partner));
            await make(chosen);
            for (var frame = 0; frame < 12 && running.levelHistory.countOfMoves == left; frame++)
                await game.frames();
            if (running.levelHistory.countOfMoves != left || !canMove)
                return true;
        }
        return false;
    }

    private async Task make(Move move)
    {
        var from = game.find($"Cell_{move.cell.positionInModel.x}_{move.cell.positionInModel.y}");
        if (move.partner is { positionInModel: var to })
        {
            await game.drag(from, game.find($"Cell_{to.x}_{to.y}"), SECONDS_OF_A_SWIPE);
            return;
        }
        await game.tap(from);
        await game.tap(from);
    }
}
