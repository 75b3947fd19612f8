using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using Velmora.Game.Content;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;

namespace Velmora.Tests.Game.Content.Configs;

/// <summary>All configurations of the game, each with one comma too many.</summary>
internal static partial class FaultyConfigs
{
    public const int VERSION = 9999;

    public static IEnumerable<string> names => [.. ConfigNames.getConfigNames(), ConfigNames.LEVELS_RTBA_CONFIG];

    /// <summary>The configuration with an empty entry in all of its lists; null for one without lists.</summary>
    public static string? spoil(string name)
    {
        var json = read(name);
        List<JArray> lists = [.. json.Descendants().OfType<JArray>()];
        lists.ForEach(addComma);
        return lists.Count == 0 ? null : json.ToString();
    }

    /// <summary>The configuration once for each kind of list in it, with an empty entry in one such list.</summary>
    public static IEnumerable<string> spoilOneByOne(string name)
    {
        var paths = read(name).Descendants().OfType<JArray>()
            .Select(static list => list.Path).DistinctBy(static path => numbers().Replace(path, ""));
        foreach (var path in paths)
        {
            var json = read(name);
            addComma((JArray)json.SelectToken(path)!);
            yield return json.ToString();
        }
    }

    private static JObject read(string name)
    {
        var text = BuiltInContent.readText("Data/Configs/" + name) ?? BuiltInContent.readText("Data/Server/Configs/" + name)
            ?? $$"""{"name":"{{name}}","levels":[{"id":1}]}""";
        var json = (JObject)JsonMapper.parse(text);
        json["version"] = VERSION;
        return json;
    }

    private static void addComma(JArray list)
    {
        list.AddFirst(new JRaw(""));
        if (list.Count == 1)
            list.Add(new JRaw(""));
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex numbers();
}
