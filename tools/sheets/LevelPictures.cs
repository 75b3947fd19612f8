using Velmora.Engine;
using Velmora.Game.Content;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Tools.Playtest;

namespace Velmora.Tools.Sheets;

/// <summary>The fields of levels as they lie when the first move is due, many on a sheet.</summary>
public static class LevelPictures
{
    private static readonly (int columns, int rows) _places = (5, 4);
    private static readonly (int width, int height) _size = (400, 330);

    /// <param name="folder">Where the sheets go.</param>
    /// <param name="ranges">Levels such as 12 and 31-50.</param>
    public static void save(string folder, IEnumerable<string> ranges)
    {
        var levels = ranges.Select(static range => range.Split('-').Select(int.Parse).ToArray())
            .SelectMany(static ends => Enumerable.Range(ends[0], ends[^1] - ends[0] + 1));
        Sheet.save(folder, "levels", [.. levels.Select(take)], _places, _size);
    }

    private static Picture take(int id)
    {
        var text = BuiltInContent.readText($"Data/Levels/{id}") ?? throw new FileNotFoundException($"There is no level {id}.");
        var level = JsonMapper.read<LevelContainerVO>(text).data!;
        byte[] png = [];
        GameDriver.play(async game =>
        {
            var controller = new LevelController(new LoneLevel(level, id), new Chance((ulong)id));
            FieldStage.show(controller);
            controller.startLevel();
            await game.seconds(1);
            using var picture = Screenshot.take(_size.width, _size.height);
            png = picture.toPng();
        });
        return new Picture($"{id}  {level.levelComplexity.ToString().ToLowerInvariant()}, {level.countOfMoves} moves", png);
    }
}
