using Newtonsoft.Json.Linq;
using Velmora.Game.Content;

namespace Velmora.Tests;

/// <summary>What the configurations promise at present.</summary>
internal static class Prizes
{
    /// <summary>The crystals in some rewards together.</summary>
    public static int crystalsOf(params int[] rewardIds) =>
        JObject.Parse(BuiltInContent.readText("Data/Configs/generatedRewards")!)["rewards"]!
            .Where(reward => rewardIds.Contains((int)reward["id"]!)).Sum(static reward => (int?)reward["crystals"] ?? 0);
}
