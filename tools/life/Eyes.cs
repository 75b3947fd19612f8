using System.Text.RegularExpressions;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;

namespace Velmora.Tools.Life;

/// <summary>
/// Looks at the screen for what a player should never see: the key of a text, an open place in one, a picture that isn't there.
/// </summary>
public sealed partial class Eyes(GameDriver game)
{
    private HashSet<string>? _keys;

    /// <summary>What is wrong, or null.</summary>
    public string? findFault()
    {
        _keys ??= GameSession.getServiceLocator() is { } services && services.hasService<IConfigProvider>()
            ? [.. services.getService<IConfigProvider>()
                .getConfig<LocalizationConfig>().strings.Keys.Where(static key => looksLikeKey().IsMatch(key))]
            : null;
        foreach (var label in game.world.findAll<Label>())
            if (label.text.Length > 0 && isSeen(label) && (_keys?.Contains(label.text) == true || rawText().IsMatch(label.text)))
                return $"{label.sceneObject.path} says \"{label.text}\"";
        foreach (var picture in game.world.findAll<Image>())
            if (picture.sprite == null && picture.color.a > 0.9f
                && picture.color is { r: > 0.99f, g: > 0.99f, b: > 0.99f } && isSeen(picture))
                return $"{picture.sceneObject.path} shows a white box for a picture";
        return null;
    }

    private static bool isSeen(Graphic graphic) => graphic.isActiveAndEnabled && graphic.color.a > 0.05f;

    /// <summary>Some keys are words, which may well stand on a screen.</summary>
    [GeneratedRegex(@"^[a-z]+([A-Z0-9_]\w*)+$")]
    private static partial Regex looksLikeKey();

    [GeneratedRegex(@"\{\d\}|\\u00|Velmora\.|System\.|\bNaN\b|strings\.|^\w+_\w+$")]
    private static partial Regex rawText();
}
