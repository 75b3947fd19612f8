using Newtonsoft.Json;
using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Screens;

namespace Velmora.Game.Startup;

/// <summary>What whoever installs the game can set, in a file beside the saves.</summary>
public sealed class GameSettings
{
    public const string FILE = "velmora.json";

    /// <summary>The back end: DEV, STAGE or LIVE; empty leaves what the build was made for.</summary>
    public string environment = "";

    /// <summary>Where the servers are. Without one the game plays on its own.</summary>
    public ServerAddresses addresses = new();

    /// <summary>Keys that several installations share; what is empty is made at random.</summary>
    public InstallationKeys keys = new();

    /// <summary>The settings in a folder. A file that can't be read is named in the log and leaves everything as it ships.</summary>
    public static GameSettings load(string? folder)
    {
        var path = folder == null ? null : Path.Combine(folder, FILE);
        if (!File.Exists(path))
            return new GameSettings();
        try
        {
            return JsonMapper.read<GameSettings>(File.ReadAllText(path));
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.error($"{path} can't be read and is left aside: {describe(error)}");
            StartNotices.add(StartNotices.unreadableSettings);
            return new GameSettings();
        }
    }

    /// <summary>Only the place of a slip: the error's own text can quote a key, and players send the log to the support.</summary>
    private static string describe(Exception error) => error switch
    {
        JsonReaderException at => $"line {at.LineNumber}, place {at.LinePosition}, in \"{at.Path}\"",
        JsonSerializationException at => $"line {at.LineNumber}, place {at.LinePosition}, in \"{at.Path}\"",
        JsonException => "something in it isn't what belongs there",
        _ => error.Message,
    };
}
