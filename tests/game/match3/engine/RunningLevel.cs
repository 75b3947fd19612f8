/*
 * Wraps a level controller for tests: the constructor starts the level, touches go straight to the
 * controller, and time passes only in run.
 */
using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Tests.Game.Match3.Engine;

/// <summary>A level that a test plays by hand, as fast as it likes.</summary>
public sealed class RunningLevel
{
    public readonly LevelController controller;
    public readonly List<string> popups = [];

    public RunningLevel(LevelVO description)
    {
        controller = new LevelController(new LoneLevel(description), new Chance(1), new PlainCommands());
        // Hooked up before the start, so that a popup shown while starting is caught as well.
        controller.onShowPopup += popups.Add;
        controller.startLevel();
    }

    public LevelModel model => controller.levelModel;

    public Cell cell(int x, int y) => model.getCell(x, y)!;

    public void run(double seconds)
    {
        // One fixed step comes before each frame of 1/60 second: 0.2 seconds make 12 frames, and 0
        // makes none.
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            controller.onFixedStep();
            controller.onFrame(1 / 60f);
        }
    }

    /// <summary>Lets the player swipe, and the turn end.</summary>
    public void swipe(int x, int y, GridPosition direction, double seconds = 3)
    {
        controller.cellTouchHandler(cell(x, y), direction);
        run(seconds);
    }

    public void tap(int x, int y) => controller.cellTouchHandler(cell(x, y), (0, 0));
}
