using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;

namespace Velmora.Check;

/// <summary>Holds that the texts are sorted by key and there in each language, and that every text to which a screen binds is among them.</summary>
public static partial class TextCheck
{
    private const string TEXTS = "Data/Configs/localization";

    public static IEnumerable<string> run(IAssetSource assets)
    {
        var texts = ((JObject)read(assets, TEXTS)["strings"]!).Properties().ToList();
        var unsorted = texts.Zip(texts.Skip(1)).Where(static pair => string.CompareOrdinal(pair.First.Name, pair.Second.Name) > 0)
            .Select(static pair => $"{TEXTS}.json: \"{pair.Second.Name}\" has to stand before \"{pair.First.Name}\"");
        var ownFiles = assets.list(".json").Where(static path => path.StartsWith(FeatureTexts.FOLDER + "/", StringComparison.Ordinal))
            .Select(path => (path, texts: read(assets, path).Properties().ToList())).ToList();
        var known = texts.Concat(ownFiles.SelectMany(static file => file.texts)).Select(static text => text.Name).ToHashSet();
        return
        [
            .. unsorted,
            .. ownFiles.Prepend((path: TEXTS, texts)).SelectMany(static file => findUntranslated(file.path, file.texts)),
            .. AssetNodes.of(assets).SelectMany(node => findUnknown(node, known)),
        ];
    }

    private static JObject read(IAssetSource assets, string path)
    {
        using var reader = new StreamReader(assets.open(path, ".json")!);
        return JObject.Parse(reader.ReadToEnd());
    }

    private static IEnumerable<string> findUntranslated(string path, List<JProperty> texts) =>
        from text in texts
        from language in SupportedLanguages.list
        where string.IsNullOrWhiteSpace((string?)text.Value[$"{(int)language}"])
        select $"{path}.json: \"{text.Name}\" has no text in {language} ({(int)language})";

    private static IEnumerable<string> findUnknown(AssetNode node, HashSet<string> known) => node.attributes
        .Where(attribute => !(attribute.Value.Split("strings.", 2) is ["" or ".", var whole] && known.Contains(whole)))
        .SelectMany(static attribute => boundText().Matches(attribute.Value))
        .Select(static match => match.Groups[1].Value)
        .Where(key => !known.Contains(key))
        .Select(key => $"{node.file}:{node.line}: there is no text {key}{Guess.hint(key, known)}");

    [GeneratedRegex(@"(?<![\w.])\.?strings\.(\w+)")]
    private static partial Regex boundText();
}
