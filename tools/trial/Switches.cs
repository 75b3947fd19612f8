using Newtonsoft.Json.Linq;
using Velmora.Game.Content;

namespace Velmora.Tools.Trial;

/// <summary>Which live events there are.</summary>
public static class Switches
{
    private static readonly string[] _events =
        ["starsEvent", "starsEventForBeginner", "clubQuest", "designersCup", "kittyRise", "clubChallenge", "seaHorse", "islandQuest",
            "starRush", "birdieBounty", "dailyLuck"];

    /// <summary>The configuration with which some events are open from the first level on, and all others are off.</summary>
    /// <param name="names">As in "featureUnlock", such as "designersCup".</param>
    public static string unlock(params string[] names)
    {
        var unlocks = JObject.Parse(File.ReadAllText(Path.Combine(BuiltInContent.root, "Data", "Configs", "featureUnlock.json")));
        unlocks["version"] = (int)unlocks["version"]! + 1;
        unlocks["rateUsStatus"] = false;
        foreach (var name in _events)
            unlocks[name + "Status"] = false;
        foreach (var name in names)
            (unlocks[name switch { "clubChallenge" => "clubChallange", "dailyLuck" => "dailySpin", _ => name }],
                unlocks[name + "Status"]) = (0, true);
        return unlocks.ToString();
    }
}
