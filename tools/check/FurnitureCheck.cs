using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Content;
using Velmora.Game.Content.Configs;
using Velmora.Game.Match3.Model;
using Velmora.Rooms;

namespace Velmora.Check;

/// <summary>Holds that the prices of furniture follow what the levels pay, from the porch to the last room.</summary>
public static class FurnitureCheck
{
    /// <summary>Wins after which at the latest the next piece can be bought, and the first one of another room.</summary>
    private const int LONGEST_WAIT = 6, LONGEST_WAIT_IN_A_NEW_ROOM = 1;

    /// <summary>Levels between which the last room is finished.</summary>
    private const int EARLIEST_END = 220, LATEST_END = 260;

    /// <summary>What prizes add to the coins of the wins.</summary>
    private const double PRIZES = 1.07;

    public static IEnumerable<string> run(IConfigProvider configs)
    {
        var economy = configs.getConfig<EconomyConfig>();
        var (coins, level) = (0.0, 0);
        foreach (var room in new RoomSources(AssetFolder.find()).rooms.OrderBy(static room => room.order))
            foreach (var box in room.boxes.Where(static box => !box.things.Exists(static thing => thing.special)))
            {
                var (price, before) = (economy.rooms.boxPrices.prices.GetValueOrDefault((int)box.price), level);
                while (coins < price && BuiltInContent.readText($"Data/Levels/{level + 1}") is { } text)
                {
                    level++;
                    var complexity = (LevelComplexity)((int?)JObject.Parse(text)["data"]!["levelComplexity"] ?? 0);
                    coins += PRIZES * economy.getLevelCoinsReward(complexity);
                }
                coins -= price;
                if (level - before > (box == room.boxes[0] ? LONGEST_WAIT_IN_A_NEW_ROOM : LONGEST_WAIT))
                    yield return $"{RoomSources.FOLDER}/{room.name}: {box.id} for {price} coins comes {level - before} wins after the piece before it";
            }
        if (level is < EARLIEST_END or > LATEST_END)
            yield return $"{RoomSources.FOLDER}: the last room is finished with level {level}, and should be between {EARLIEST_END} and {LATEST_END}";
    }
}
