/*
 * Stores a text's translations in the localization configuration and marks its key as used in the
 * text_key table. An empty key or a faulty set of translations gives null before either is
 * written.
 */
using System.Globalization;
using Newtonsoft.Json.Linq;
using Velmora.Game.Content.Configs;

namespace Velmora.Server.Commands.Content;

/// <summary>Writes a text in every language that the request has it in.</summary>
public sealed class UpsertLocalizationKey : ConfigEdit
{
    protected override string config => ConfigNames.LOCALIZATION_CONFIG;

    protected override CommandReply? edit(CommandRequest request, JObject edited)
    {
        var (key, category) = (request.text("key"), request.text("category"));
        if (key == "" || request.data["translations"] is not JObject { Count: > 0 } texts || !texts.Properties().All(isText))
            return null;
        // Dots are replaced only here; the table keeps the key as it was sent. The whole object is
        // replaced, not merged language by language.
        mapOf(edited, "strings")[key.Replace(".", LocalizationConfig.utf8DotSymbol)] = texts;
        request.database.run("INSERT OR REPLACE INTO text_key VALUES (@0, @1, @2)", key, category, true);
        return CommandReply.success();
    }

    /// <summary>
    /// Languages are named by digits alone: "3" passes, "-3" and "en" don't.
    /// </summary>
    private static bool isText(JProperty text) =>
        int.TryParse(text.Name, NumberStyles.None, CultureInfo.InvariantCulture, out _) && text.Value.Type == JTokenType.String;
}
