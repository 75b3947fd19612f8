using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>
/// Fetches a description that is missing or cannot be played from the server, once; without a result when that does not
/// help either.
/// </summary>
public sealed class SafeParseLevelConfigCommand : ParseLevelConfigCommand
{
    protected override void executeExt(Nothing data, Success success)
    {
        if (tryToRead() is { } description)
            success(description);
        else
            download(success).forget();
    }

    private LevelVO? tryToRead()
    {
        try
        {
            return read();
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
        success(tryToRead());
    }
}
