using Newtonsoft.Json;
using Velmora.Game.Content.Configs;

namespace Velmora.Check;

/// <summary>Holds the configurations to what a server and a running game ask of those that they take in.</summary>
public static class ConfigCheck
{
    public static IEnumerable<string> run(string dataFolder) => new[] { "Configs", "Server/Configs" }
        .SelectMany(folder => Directory.GetFiles(Path.Combine(dataFolder, folder), "*.json")).Order()
        .Select(findFault).OfType<string>();

    private static string? findFault(string path)
    {
        try
        {
            ConfigConverter.readAny(File.ReadAllText(path));
            return null;
        }
        catch (JsonException error)
        {
            return $"{path}: {error.Message}";
        }
    }
}
