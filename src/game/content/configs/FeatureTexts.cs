using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Content.Configs;

/// <summary>The texts that come with a feature in a file of its own. The configuration can say each of them anew.</summary>
public static class FeatureTexts
{
    public const string FOLDER = "Data/Texts";

    public static IEnumerable<KeyValuePair<string, Dictionary<int, string?>?>> read()
    {
        var folder = Path.Combine(BuiltInContent.root, FOLDER);
        return Directory.Exists(folder) ? Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal).SelectMany(read) : [];
    }

    private static Dictionary<string, Dictionary<int, string?>?> read(string file)
    {
        try
        {
            return JsonMapper.read<Dictionary<string, Dictionary<int, string?>?>>(File.ReadAllText(file));
        }
        catch (Exception error) when (error is JsonException or IOException)
        {
            Log.error($"{FOLDER}/{Path.GetFileName(file)} can't be read: {error.Message}");
            return [];
        }
    }
}
