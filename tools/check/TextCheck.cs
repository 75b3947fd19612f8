using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Content.Configs;

namespace Velmora.Check;

/// <summary>Holds that the texts are sorted by key, and that every text to which a screen binds is among them.</summary>
public static partial class TextCheck
{
    private const string TEXTS = "Data/Configs/localization";

    public static IEnumerable<string> run(IAssetSource assets)
    {
        using var reader = new StreamReader(assets.open(TEXTS, ".json")!);
        var keys = ((JObject)JObject.Parse(reader.ReadToEnd())["strings"]!).Properties().Select(static text => text.Name).ToList();
        var unsorted = keys.Zip(keys.Skip(1)).Where(static pair => string.CompareOrdinal(pair.First, pair.Second) > 0)
            .Select(static pair => $"{TEXTS}.json: \"{pair.Second}\" has to stand before \"{pair.First}\"");
        var ownFiles = assets.list(".json").Where(static path => path.StartsWith(FeatureTexts.FOLDER + "/", StringComparison.Ordinal))
            .SelectMany(path => keysOf(assets, path));
        var known = keys.Concat(ownFiles).ToHashSet();
        return [.. unsorted, .. AssetNodes.of(assets).SelectMany(node => findUnknown(node, known))];
    }

    private static IEnumerable<string> keysOf(IAssetSource assets, string path)
    {
        using var reader = new StreamReader(assets.open(path, ".json")!);
        return [.. JObject.Parse(reader.ReadToEnd()).Properties().Select(static text => text.Name)];
    }

    private static IEnumerable<string> findUnknown(AssetNode node, HashSet<string> known) => node.attributes
        .Where(attribute => !(attribute.Value.Split("strings.", 2) is ["" or ".", var whole] && known.Contains(whole)))
        .SelectMany(static attribute => boundText().Matches(attribute.Value))
        .Select(static match => match.Groups[1].Value)
        .Where(key => !known.Contains(key))
        .Select(key => $"{node.file}:{node.line}: there is no text {key}{Guess.hint(key, known)}");

    [GeneratedRegex(@"(?<![\w.])\.?strings\.(\w+)")]
    private static partial Regex boundText();
}
