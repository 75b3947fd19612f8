using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Tools.Levels;

namespace Velmora.Tools.Playtest;

/// <summary>Plays a few moves on a drawn level and keeps pictures of it, to see frame by frame what an element does.</summary>
public static class Film
{
    private const int WIDTH = 960;
    private const int HEIGHT = 720;

    /// <param name="drawing">The level, in the letters of tools/levels.</param>
    /// <param name="folder">Where the pictures go.</param>
    /// <param name="script">Swipes such as 3,4,left; bonuses to set off such as 3,4; and
    /// pictures such as 12x0.1: so many, so many seconds apart.</param>
    public static void shoot(string drawing, string folder, string[] script) => GameDriver.play(async game =>
    {
        var description = new LevelVO();
        LevelDrawing.read(drawing, description);
        var level = new LevelController(new LoneLevel(description), new Chance(1));
        FieldStage.show(level);
        level.startLevel();
        await game.seconds(1);
        Directory.CreateDirectory(folder);
        var pictures = 0;
        foreach (var step in script)
        {
            if (step.Split('x') is not [var count, var seconds])
            {
                move(level, step.Split(','));
                continue;
            }
            for (var i = 0; i < int.Parse(count); i++)
            {
                await game.seconds(float.Parse(seconds));
                game.savePicture(Path.Combine(folder, $"{++pictures:000}.png"), WIDTH, HEIGHT);
            }
        }
    });

    private static void move(LevelController level, string[] words)
    {
        var cell = level.levelModel.getCell(int.Parse(words[0]), int.Parse(words[1]))
            ?? throw new FormatException($"There is no cell {words[0]} {words[1]}.");
        if (words is [_, _, var way])
            level.cellTouchHandler(cell,
                LevelModel.onlyDirectionsNeighbourPositions.First(side => side.key == Enum.Parse<Directions>(way, true)).offset);
        else
            level.commandFlowController.activateBonus(cell);
    }
}
