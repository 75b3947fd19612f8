using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Tools.Levels;
using Xunit;

namespace Velmora.Tests.Game.Match3.Elements;

/// <summary>A level from a drawing of the level maker, played on all the rules of the game without pictures.</summary>
internal sealed class DrawnLevel
{
    public readonly LevelController controller;

    /// <param name="settings">Lines of settings, apart by semicolons. A goal that is never reached keeps the level from ending.</param>
    /// <param name="rows">The field.</param>
    public DrawnLevel(string settings, params string[] rows)
        : this(describe(settings, rows))
    {
    }

    public DrawnLevel(LevelVO description)
    {
        controller = new LevelController(new LoneLevel(description), new Chance(7));
        controller.startLevel();
    }

    public LevelModel model => controller.levelModel;

    /// <summary>The first goal of the settings.</summary>
    public Target goal => model.targets!.levelTargets[0];

    /// <summary>Small fields often run out of moves, which ends their level.</summary>
    public bool isAtRest =>
        controller.commandFlowController.isWaitingUserInput() && model.fieldAnalyst.checkGameFieldIsReadyToFill(model)
        && model.isGameFieldStable()
        || controller.currentStatus == SessionStatus.FAIL;

    public Cell this[int x, int y] => model.getCell(x, y)!;

    public static LevelVO describe(string settings, params string[] rows)
    {
        var level = new LevelVO();
        var lines = $"moves 50;colors 6;{settings};collect RAINBOW 999".Split(';',
            StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        LevelDrawing.read(string.Join('\n', [.. lines, "", .. rows]), level);
        return level;
    }

    public void run(double seconds)
    {
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            controller.onFixedStep();
            controller.onFrame(1 / 60f);
        }
    }

    /// <summary>Lets the turn end.</summary>
    public void rest()
    {
        run(0.5);
        for (var seconds = 0; seconds < 60 && !isAtRest; seconds++)
            run(1);
        Assert.True(isAtRest, "The field doesn't come to rest.");
    }

    /// <summary>Sets off the bonus of a cell; no time passes.</summary>
    public void tap(int x, int y) => controller.commandFlowController.activateBonus(this[x, y]);

    /// <summary>Turns the piece of a cell into a bonus, sets it off, and lets the turn end.</summary>
    public void fire(int x, int y, BonusTypes bonus)
    {
        controller.entityPool.modifyEntity(this[x, y].entity!, EntityTypes.BONUS, (int)bonus);
        tap(x, y);
        rest();
    }

    /// <summary>Lets a cell feel a match beside it, as in a step of its own.</summary>
    public void matchBeside(int x, int y, GemColors color)
    {
        this[x, y].tryToDamage(color, EntityExplosionTypes.COMBINATION, true);
        model.setCellsReadyForDamage();
    }

    /// <summary>Has the turn loop work on what a test has done to the field, as after a booster.</summary>
    public void wake()
    {
        controller.commandFlowController.inGameBoosterUsing();
        model.fieldAnalyst.setGameFieldReadyToFill(false);
    }

    /// <summary>Begins a swap; no time passes.</summary>
    public void swipe(int x, int y, GridPosition direction) => controller.cellTouchHandler(this[x, y], direction);

    public int count(Func<Cell, bool> condition) => model.getAllCells().Count(condition);

    /// <summary>The hit points of an element in each cell, row by row: '.' where there is none.</summary>
    public string[] map(CellModifierTypes type) =>
    [
        .. Enumerable.Range(0, model.levelSize.y).Select(y => string.Concat(Enumerable.Range(0, model.levelSize.x)
            .Select(x => model.getCell(x, y).getModifierHitPoints(type) is >= 0 and var hp ? $"{hp}" : "."))),
    ];
}
