using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy;
using Velmora.Game.Match3.Model;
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

    /// <summary>The part of all levels for which the home lasts at least.</summary>
    private const double EARLIEST_END = 0.88;

    /// <summary>What prizes add to the coins of the wins: nothing for somebody who plays no event.</summary>
    private static readonly double[] _prizes = [1, 1.07];

    /// <summary>Rooms among which a player chooses after the porch. Whatever is added comes to homes that are furnished already.</summary>
    private const int FIRST_ROOMS = 5;

    /// <summary>Ordinary wins that pay for a box, on the average of a room.</summary>
    private const double CHEAPEST_BOX = 3, DEAREST_BOX = 5.5;

    public static IEnumerable<string> run(IConfigProvider configs)
    {
        var economy = configs.getConfig<EconomyConfig>();
        var sources = new RoomSources(AssetFolder.find()).rooms.OrderBy(static room => room.order).ToList();
        return [.. findUnusual(sources, economy), .. findUnpaid(sources, configs), .. walkAll(sources, economy)];
    }

    /// <summary>Whoever loses every one-shot level and wins no prize can still furnish the whole home.</summary>
    private static IEnumerable<string> findUnpaid(List<RoomSource> sources, IConfigProvider configs)
    {
        var economy = configs.getConfig<EconomyConfig>();
        var oneShots = configs.getConfig<OneShotLevelsConfig>().levels.Select(static one => one.level).ToHashSet();
        var missing = sources.SelectMany(static room => room.boxes).Sum(box => priceOf(box, economy)) - configs.getConfig<InitialInventoryConfig>().coins
            - LevelCoins.read(economy).Where((_, at) => !oneShots.Contains(at + 1)).Sum();
        if (missing > 0)
            yield return $"{RoomSources.FOLDER}: all rooms together cost {missing} coins more than all levels pay: "
                + $"add about {Math.Ceiling((double)missing / economy.getLevelCoinsReward(LevelComplexity.NORMAL))} levels, as docs/levels.md says";
    }

    /// <summary>Names the rooms that open or cost otherwise than a home is used to.</summary>
    /// <param name="sources">All rooms, in their order.</param>
    /// <param name="economy">Has the prices.</param>
    public static IEnumerable<string> findUnusual(IReadOnlyList<RoomSource> sources, EconomyConfig economy)
    {
        var rooms = sources.Where(static room => room.type != RoomType.INTRO_AREA).ToList();
        foreach (var room in rooms.Where(static room => room.opensAfter == 0).Skip(FIRST_ROOMS))
            yield return $"{RoomSources.FOLDER}/{room.name}: {FIRST_ROOMS} other rooms open right after the porch, which is enough: "
                + $"add \"opensAfter\": {sources.Count - 1} to its room.json, and it opens once all others are finished";
        foreach (var room in rooms)
            if (room.boxes.Average(box => priceOf(box, economy)) / economy.getLevelCoinsReward(LevelComplexity.NORMAL) is var wins
                and (< CHEAPEST_BOX or > DEAREST_BOX))
                yield return $"{RoomSources.FOLDER}/{room.name}: on average a box costs {wins:0.0} wins, and {CHEAPEST_BOX} to {DEAREST_BOX} are usual: "
                    + "change the \"price\" of its boxes; four boxes can have 1, 6, 6 and 14";
    }

    private static int priceOf(RoomSource.Box box, EconomyConfig economy) =>
        box.holdsKeepsake ? 0 : economy.rooms.boxPrices.prices.GetValueOrDefault((int)box.price);

    private static IEnumerable<string> walkAll(List<RoomSource> sources, EconomyConfig economy)
    {
        var pays = LevelCoins.read(economy);
        var rooms = sources.ConvertAll(room => new Room(room.name, room.type == RoomType.INTRO_AREA, room.opensAfter,
            [.. room.boxes.Where(static box => !box.holdsKeepsake).Select(box => priceOf(box, economy))]));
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
        if (level < EARLIEST_END * pays.Count)
            yield return $"{RoomSources.FOLDER}: the last room is finished with level {level} of {pays.Count}, and the home should last until {EARLIEST_END * pays.Count:0}";
    }

    private sealed record Room(string name, bool isPorch, int opensAfter, List<int> prices);
}
