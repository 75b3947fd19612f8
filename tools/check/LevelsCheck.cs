using Newtonsoft.Json;
using Velmora.Game.Match3.Model;
using Velmora.Tools.Levels;

namespace Velmora.Check;

/// <summary>Holds that no level keeps a clock or a bird for which its goal waits.</summary>
public static class LevelsCheck
{
    public static IEnumerable<string> run(string folder) =>
        from path in Directory.GetFiles(folder, "*.json").Order()
        let fault = findFault(path)
        where fault != null
        select $"{path}: {fault}";

    private static string? findFault(string path)
    {
        try
        {
            if (LevelText.read(path) is not { data: { } level })
                return "it describes no level";
            LevelChecker.refuseBroken(level);
            return WaysOut.findFault(level);
        }
        catch (Exception error) when (error is JsonException or InvalidDataException)
        {
            return error.Message;
        }
    }
}
