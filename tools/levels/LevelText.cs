/*
 * Reads a level from its JSON file and writes it in a layout of its own. Writing turns the level
 * into JSON objects, strips what equals a newly made object, and puts each setting and each row of
 * the field on one line. LevelVersions compares two such texts to decide whether a level has
 * changed, so equal content must give equal text.
 */
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels;

/// <summary>Levels as people read them: settings line by line, and one row of the field a line.</summary>
public static class LevelText
{
    public static LevelContainerVO read(string path) => JsonMapper.read<LevelContainerVO>(File.ReadAllText(path));

    public static string write(LevelContainerVO level)
    {
        var text = new StringBuilder();
        text.Append(
            $"{{\n  \"level\": {level.level},\n  \"version\": {level.version},\n  \"timestamp\": {level.timestamp},\n  \"data\": {{\n");
        // Defaults come from a new LevelVO, not from a list. Changing an initial value in that
        // class therefore changes what is left out, and what existing files mean where they lack
        // the key.
        var data = withoutDefaults(JObject.Parse(JsonMapper.write(level.data)), JObject.Parse(JsonMapper.write(new LevelVO())));
        // The goals are written once, under the key that holds all of them.
        data.Remove("LevelTargets");
        // Goals are stripped here because withoutDefaults goes only into entities and modifiers by
        // itself.
        foreach (var target in data["LT"]!.Children<JObject>())
            withoutDefaults(target, JObject.Parse(JsonMapper.write(new RawTarget())));
        // The field and the goals get their own layout below. As they always follow, each line
        // here can end with a comma.
        foreach (var property in data.Properties().Where(property => property.Name is not ("gameField" or "LT")))
            text.Append($"    \"{property.Name}\": {inOneLine(property.Value)},\n");
        text.Append($"    \"lt\": {inOneLine(data["LT"]!)},\n    \"gameField\": [\n");
        // Sorting by y and then x makes the text independent of the order of cells in the list.
        text.AppendJoin(",\n", level.data!.gameField!.GroupBy(cell => cell.y).OrderBy(row => row.Key)
            .Select(row => "      " + string.Join(", ", row.OrderBy(cell => cell.x).Select(writeCell))));
        return text.Append("\n    ]\n  }\n}\n").ToString();
    }

    private static string writeCell(LevelCell cell) =>
        inOneLine(withoutDefaults(JObject.Parse(JsonMapper.write(cell)), JObject.Parse(JsonMapper.write(new LevelCell()))));

    /// <summary>Leaves out what a reader would fill in anyway.</summary>
    private static JObject withoutDefaults(JObject record, JObject defaults)
    {
        // Nested records are compared with defaults of their own type, since those of the outer
        // record don't describe them.
        var modifier = JObject.Parse(JsonMapper.write(new Modifier()));
        var entity = JObject.Parse(JsonMapper.write(new LevelEntity()));
        // The array is a copy, needed because properties are removed during the loop. Nulls go
        // even where the default is something else. An entity's own modifiers are reached through
        // the recursion.
        foreach (var property in record.Properties().ToArray())
            if (JToken.DeepEquals(property.Value, defaults[property.Name]) || property.Value.Type == JTokenType.Null)
                property.Remove();
            else if (property is { Name: "entity", Value: JObject piece })
                withoutDefaults(piece, entity);
            else if (property is { Name: "modifiers", Value: JArray list })
                foreach (var each in list.Children<JObject>())
                    withoutDefaults(each, modifier);
        return record;
    }

    /// <summary>
    /// {"x":1,"y":2} becomes {"x": 1, "y": 2}, while a list of numbers such as [1,2] stays tight,
    /// as only commas before a quote or between objects get a blank.
    /// </summary>
    private static string inOneLine(JToken token) =>
        token.ToString(Formatting.None).Replace("\":", "\": ").Replace(",\"", ", \"").Replace("},{", "}, {");
}
