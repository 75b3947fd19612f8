using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>
/// Gives the level a description of its own. One that is missing or cannot be played is fetched from the server, once;
/// without a result when that does not help either.
/// </summary>
public sealed class SafeParseLevelConfigCommand : BaseCommand
{
    public override void initialize(ILevelController controller)
    {
        name = "ParseLevelConfig";
        base.initialize(controller);
    }

    protected override void executeExt(object? data, Success success)
    {
        if (read() is { } description)
            success(description);
        else
            download(success).forget();
    }

    private LevelVO? read()
    {
        var level = controller.surroundings.currentLevel;
        try
        {
            if (controller.surroundings.loadLevel() is not { } stored)
                throw new InvalidDataException($"{GetType().Name} LevelVO loading failed with levelId.id: {level.id} and levelId.version: {level.version}");
            var description = stored.copy();
            LevelChecker.refuseBroken(description);
            return description;
        }
        catch (Exception e)
        {
            Log.exception(e);
            return null;
        }
    }

    private async Task download(Success success)
    {
        try
        {
            await controller.surroundings.downloadLevel();
        }
        catch (Exception e)
        {
            Log.exception(e);
            success(null);
            return;
        }
        success(read());
    }
}
