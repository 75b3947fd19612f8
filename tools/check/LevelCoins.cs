using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Game.Content;
using Velmora.Game.Economy;
using Velmora.Game.Match3.Model;

namespace Velmora.Check;

public static class LevelCoins
{
    /// <summary>What the wins of all levels pay, from the first on.</summary>
    public static List<int> read(EconomyConfig economy)
    {
        List<int> coins = [];
        while (BuiltInContent.readText($"Data/Levels/{coins.Count + 1}") is { } level)
            coins.Add(economy.getLevelCoinsReward(findComplexity(level)));
        return coins;
    }

    /// <summary>A broken level mustn't end the check, which names it.</summary>
    private static LevelComplexity findComplexity(string level)
    {
        try
        {
            return (LevelComplexity)((int?)JObject.Parse(level).SelectToken("data.levelComplexity") ?? 0);
        }
        catch (JsonException)
        {
            return default;
        }
    }
}
