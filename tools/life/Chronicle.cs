using System.Text;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Events;
using Velmora.Game.Economy;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Rooms;

namespace Velmora.Tools.Life;

/// <summary>Notes how far the levels have paid for the home, and what else a player could afford who never uses the store.</summary>
public sealed class Chronicle(AccountBook book, PriceList prices)
{
    /// <summary>Wins after which at the latest the coins for another piece are there, and for the first one of another room.</summary>
    private const int LONGEST_WAIT = 6, LONGEST_WAIT_IN_A_NEW_ROOM = 1;

    /// <summary>Wins after which at the latest it also stands there. An island lies seven wins away, and its board leads from one to the next.</summary>
    private const int LONGEST_PAUSE = 14;

    /// <summary>Wins that lie on average between two pieces of a room.</summary>
    private const double MOST_WINS_A_PIECE = 4;

    /// <summary>Levels between which the last room is finished.</summary>
    private const int EARLIEST_END = 440, LATEST_END = 501;

    private readonly List<RoomSource> _rooms = prices.rooms;
    private readonly List<(int room, string item, int level, DateTime at)> _opened = [];
    private EconomyConfig _economy = null!;
    private DateTime? _start;
    private int _losses;
    private (int level, int coins) _gift = (1, 0);

    public bool isHomeFurnished => _opened.Count(static one => one.item == Belongings.WHOLE_ROOM[2..]) >= _rooms.Count;

    /// <summary>The last level before which they furnished with coins that they had been given; 0 without such.</summary>
    public int lastLevelWithGift => findBoxes().Where(static box => box.isGift).Select(static box => box.level).LastOrDefault();

    /// <summary>Notes what they begin with, who come late.</summary>
    public void noteGift(int level, int coins) => _gift = (level, coins);

    /// <summary>Listens to a game from its start on.</summary>
    public void attach(World world)
    {
        var services = GameSession.getServiceLocator();
        services.waitService<IEventManager>(events => events.addListener(GameSceneEvents.LevelFailed, () => { _losses++; }));
        services.waitService<IConfigProvider>(configs => world.delays.add(5, true, () => _economy = configs.getConfig<EconomyConfig>()));
        book.onGained = things =>
        {
            _start ??= world.clock.utcNow;
            foreach (var thing in things)
                if (thing.Split(": ") is [var room, var item] && room.StartsWith("room "))
                    _opened.Add((int.Parse(room[5..]), item, book.purse!.level, world.clock.utcNow));
        };
    }

    /// <summary>Where the levels paid for too little, or for too much.</summary>
    public IEnumerable<string> findFaults()
    {
        var boxes = findBoxes();
        foreach (var (last, next) in boxes.Zip(boxes.Skip(1)))
        {
            if (next.due - last.due is var wait && wait > (next.room == last.room ? LONGEST_WAIT : LONGEST_WAIT_IN_A_NEW_ROOM))
                yield return $"the coins for {next.item} of room {next.room} came {wait} wins after those for {last.item} of room {last.room}";
            if (next.level - last.level is var wins and > LONGEST_PAUSE)
                yield return $"{wins} wins lie between {last.item} of room {last.room} and {next.item} of room {next.room}";
        }
        foreach (var room in boxes.GroupBy(static one => one.room))
            if (winsAPieceOf(room.Select(static one => one.level)) is var wins and > MOST_WINS_A_PIECE)
                yield return $"room {room.Key} has a piece only every {wins:0.0} wins";
        if (isHomeFurnished && boxes[^1].level is < EARLIEST_END or > LATEST_END)
            yield return $"the home is full before level {boxes[^1].level}, and should be between {EARLIEST_END} and {LATEST_END}";
    }

    public override string ToString()
    {
        if (_economy == null!)
            return "The game never came as far as its prices.";
        var text = new StringBuilder("room   boxes, and the levels before which they were opened\n");
        foreach (var room in _opened.GroupBy(static one => one.room))
        {
            var levels = room.Where(static one => one.item.StartsWith("box")).Select(static one => one.level).ToList();
            text.Append($"{room.Key,4}   {string.Join(' ', levels)}");
            if (room.Any(static one => one.item == Belongings.WHOLE_ROOM[2..]))
                text.Append($"; full before level {room.Last(static one => one.item == Belongings.WHOLE_ROOM[2..]).level}, on day {(room.Last().at - _start!.Value).TotalDays:0}")
                    .Append($", a piece every {winsAPieceOf(levels):0.0} wins");
            text.AppendLine();
        }
        var boxes = _rooms.Sum(room => room.boxes.Sum(prices.priceOf));
        var animated = _rooms.SelectMany(static room => room.variants).Where(static variant => variant.animated).ToList();
        var credits = animated.Sum(prices.priceOf);
        var earned = sum(CurrencyTypes.ANIMATION_CREDITS, null);
        var moves = _economy.getEndLevelBooster(EndGameBoosterTypes.MOVES).crystals;
        var crystals = sum(CurrencyTypes.CRYSTALS, null);
        text.AppendLine($"All boxes cost {boxes} coins. Wins have paid {sum(CurrencyTypes.COINS, Movement.WIN)}, and all else {sum(CurrencyTypes.COINS, null) - sum(CurrencyTypes.COINS, Movement.WIN)}{describeWinsAlone(boxes)}.");
        foreach (var fault in findFaults())
            text.AppendLine($"Out of step: {fault}.");
        text.AppendLine($"{animated.Count} moving variants cost {credits} credits, and {earned} were earned: enough for {100 * earned / credits} in 100.");
        text.AppendLine($"{crystals} crystals were earned, or {crystals / moves} packs of moves, in {_losses} losses.");
        foreach (var source in book.history.Where(static one => one.amount > 0).GroupBy(static one => (one.currency, one.cause))
            .OrderBy(static one => one.Key.currency).ThenByDescending(static one => one.Sum(static each => each.amount)))
            text.AppendLine($"{source.Sum(static one => one.amount),7} {source.Key.currency} from {source.Key.cause}");
        return text.ToString();
    }

    /// <summary>With the levels before which they were opened, and before which the coins for each and all before it were there.</summary>
    private List<(int room, string item, int level, int due, bool isGift)> findBoxes()
    {
        var coins = book.history.FindAll(static one => one is { currency: CurrencyTypes.COINS, amount: > 0 });
        var (boxes, earned, spent, due, at) = (new List<(int, string, int, int, bool)>(), _gift.coins, 0, _gift.level, 0);
        foreach (var (room, item, level, _) in _opened.Where(static one => one.item.StartsWith("box")))
        {
            spent += prices.priceOf(_rooms.First(one => one.id == room).boxes.First(box => box.id == item));
            for (; earned < spent && at < coins.Count; at++)
                (earned, due) = (earned + coins[at].amount, coins[at].level + (coins[at].cause == Movement.WIN ? 1 : 0));
            boxes.Add((room, item, level, Math.Min(due, level), _gift.coins > 0 && spent <= _gift.coins));
        }
        return boxes;
    }

    private static double winsAPieceOf(IEnumerable<int> levels) =>
        levels.Count() < 2 ? 0 : (levels.Last() - levels.First()) / (levels.Count() - 1.0);

    private int sum(CurrencyTypes currency, string? cause) =>
        book.history.Where(one => one.currency == currency && one.amount > 0 && (cause == null || one.cause == cause))
            .Sum(static one => one.amount);

    private string describeWinsAlone(int sum)
    {
        foreach (var win in book.history.Where(static one => one is { currency: CurrencyTypes.COINS, cause: Movement.WIN }))
            if ((sum -= win.amount) <= 0)
                return $"; wins alone had paid for them with level {win.level}";
        return "";
    }
}
