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
            var level = LevelText.read(path).data!;
            LevelChecker.refuseBroken(level);
            return WaysOut.findFault(level);
        }
        catch (Exception error) when (error is JsonException or InvalidDataException)
        {
            return error.Message;
        }
    }
}
