using Velmora.Engine;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Rooms;

namespace Velmora.Check;

/// <summary>
/// Holds that the prices of furniture follow what the levels pay, from the porch to the last room, in whatever order a player furnishes
/// the rooms, and whether or not they win prizes.
/// </summary>
public static class FurnitureCheck
{
    /// <summary>Wins after which at the latest the next piece can be bought; the first one of another room; and the two after that.</summary>
    private const int LONGEST_WAIT = 6, LONGEST_WAIT_IN_A_NEW_ROOM = 1, LONGEST_WAIT_EARLY_ON = 3;

    /// <summary>Wins that lie on average between two pieces.</summary>
    private const double MOST_ON_THE_PORCH = 2, MOST_IN_A_ROOM = 4;

    /// <summary>Levels between which the last room is finished.</summary>
    private const int EARLIEST_END = 440, LATEST_END = 500;

    /// <summary>What prizes add to the coins of the wins: nothing for somebody who plays no event.</summary>
    private static readonly double[] _prizes = [1, 1.07];

    public static IEnumerable<string> run(IConfigProvider configs)
    {
        var economy = configs.getConfig<EconomyConfig>();
        var pays = LevelCoins.read(economy);
        var rooms = new RoomSources(AssetFolder.find()).rooms.OrderBy(static room => room.order)
            .Select(room => new Room(room.name, room.type == RoomType.INTRO_AREA, room.opensAfter,
                [.. room.boxes.Where(static box => !box.holdsKeepsake)
                    .Select(box => economy.rooms.boxPrices.prices.GetValueOrDefault((int)box.price))])).ToList();
        return rooms.FindAll(static room => !room.isPorch).GroupBy(static room => room.opensAfter).OrderBy(static wave => wave.Key)
            .Aggregate((IEnumerable<List<Room>>)[[]], static (orders, wave) => orders.SelectMany(_ => ordersOf([.. wave]), static (before, then) => (List<Room>)[.. before, .. then]))
            .SelectMany(order => _prizes.SelectMany(prizes => walk([.. rooms.Where(static room => room.isPorch), .. order], pays, prizes)))
            .Distinct();
    }

    private static IEnumerable<List<Room>> ordersOf(List<Room> rooms) => rooms.Count == 0
        ? [[]]
        : rooms.SelectMany(first => ordersOf(rooms.FindAll(room => room != first)).Select(rest => (List<Room>)[first, .. rest]));

    /// <summary>Wins one level after the other, and buys each piece as soon as the coins are there.</summary>
    private static IEnumerable<string> walk(List<Room> rooms, List<int> pays, double prizes)
    {
        var (coins, level) = (0.0, 0);
        foreach (var room in rooms)
        {
            var begin = level;
            for (var at = 0; at < room.prices.Count; at++)
            {
                var before = level;
                while (coins < room.prices[at] && level < pays.Count)
                    coins += prizes * pays[level++];
                coins -= room.prices[at];
                var longest = at == 0 ? LONGEST_WAIT_IN_A_NEW_ROOM : at <= 2 ? LONGEST_WAIT_EARLY_ON : LONGEST_WAIT;
                if (level - before > longest)
                    yield return $"{RoomSources.FOLDER}/{room.name}: a player can wait {level - before} wins for piece {at + 1}, "
                        + $"for {room.prices[at]} coins; {longest} are the most";
            }
            if ((level - begin) / (double)room.prices.Count is var wins && wins > (room.isPorch ? MOST_ON_THE_PORCH : MOST_IN_A_ROOM))
                yield return $"{RoomSources.FOLDER}/{room.name}: there is a piece only every {wins:0.0} wins";
        }
        if (level is < EARLIEST_END or > LATEST_END)
            yield return $"{RoomSources.FOLDER}: the last room is finished with level {level}, and should be between {EARLIEST_END} and {LATEST_END}";
    }

    private sealed record Room(string name, bool isPorch, int opensAfter, List<int> prices);
}
