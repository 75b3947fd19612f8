using Newtonsoft.Json.Linq;
using Velmora.Game.Content;
using Velmora.Game.Events.Framework;

namespace Velmora.Tools.Trial;

/// <summary>Which live events there are.</summary>
public static class Switches
{
    /// <summary>The configuration with which some events are open from the first level on, and all others are off.</summary>
    /// <param name="names">As in "featureUnlock", such as "designersCup".</param>
    public static string unlock(params string[] names)
    {
        var unlocks = JObject.Parse(File.ReadAllText(Path.Combine(BuiltInContent.root, "Data", "Configs", "featureUnlock.json")));
        unlocks["version"] = (int)unlocks["version"]! + 1;
        foreach (var flag in LiveEvents.profiles.Select(static profile => profile.unlockFlag).Concat(["dailyLuckStatus", "rateUsStatus"]))
            unlocks[flag] = false;
        foreach (var name in names)
            (unlocks[name switch { "clubChallenge" => "clubChallange", "dailyLuck" => "dailySpin", _ => name }],
                unlocks[name + "Status"]) = (0, true);
        return unlocks.ToString();
    }
}
