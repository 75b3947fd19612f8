using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Match3.Scene;
using Velmora.Game.Match3.View;

namespace Velmora.Tools.Life;

/// <summary>
/// Keeps the player's accounts beside the game, over all its starts. Each frame in which they have more, less or other things than
/// before becomes a page. A page must say why, no reason may pay twice, and whatever the game is killed by, its save must hold
/// one of the last pages.
/// </summary>
public sealed class AccountBook
{
    /// <summary>Seconds of play that a kill may cost.</summary>
    private const double MOST_LOST = 2;

    private static readonly CurrencyTypes[] _currencies = Enum.GetValues<CurrencyTypes>();

    private readonly List<Page> _pages = [];
    private readonly List<Movement> _movements = [];
    private readonly List<GivenReward> _rewards = [];
    private readonly HashSet<string> _reasons = [];
    private Page? _page;
    private World _world = null!;
    private PlayerData? _player;
    private DateTime _lastSeen;
    private ICurrencyManager? _wallet;
    private IRewardManager? _manager;

    /// <summary>What is wrong with the accounts, or null.</summary>
    public string? fault { get; private set; }

    /// <summary>What the player has now.</summary>
    public Holdings holdings => _page?.holdings ?? default;

    /// <summary>Whether the player has just emptied a room on purpose.</summary>
    public Func<bool> hasEmptiedRoom { get; set; } = static () => false;

    /// <summary>Everything that was gained and spent, with its reason, for statistics.</summary>
    public List<Movement> history { get; } = [];

    /// <summary>Watches a game from its first frame on.</summary>
    public void attach(World world)
    {
        (_world, _player, _wallet, _manager) = (world, null, null, null);
        world.onPhase(FramePhase.EndOfFrame, look);
    }

    private void look()
    {
        if (GameSession.getServiceLocator() is not { } services || !services.hasService<IPlayerPersistenceManager>()
            || services.getService<IPlayerPersistenceManager>().player is not { } player)
            return;
        if (_wallet == null && services.hasService<ICurrencyManager>())
            (_wallet = services.getService<ICurrencyManager>()).onChangedCurrency += note;
        if (_manager == null && services.hasService<IRewardManager>())
            (_manager = services.getService<IRewardManager>()).onRewardApplied += (id, source, multiplier) => _rewards.Add(new GivenReward(id, source, multiplier));
        if (player != _player)
            open(player);
        else if (read(player) is var holdings && !holdings.equals(_page!.holdings))
            turn(player, holdings);
        else
            _page.holdings = holdings;
        _movements.Clear();
        _rewards.Clear();
        _lastSeen = _world.clock.utcNow;
    }

    /// <summary>A progress that was read, or that came from the server, must be one that the player has had a moment ago.</summary>
    private void open(PlayerData player)
    {
        _player = player;
        var (holdings, now) = (read(player), _world.clock.utcNow);
        if (_page == null)
        {
            _pages.Add(_page = new Page(null, holdings, Belongings.list(player), [], now));
            return;
        }
        if (holdings.equals(_page.holdings))
            return;
        var found = _pages.FindLast(page => page.holdings.equals(holdings));
        if (found == null)
        {
            complain($"The game has found {tellApart(_page.holdings, holdings)}, which the player has never had");
            return;
        }
        for (var lost = _page; lost != null && lost != found; lost = lost.before)
            if (lost.before == found && (_lastSeen - lost.at).TotalSeconds > MOST_LOST)
                complain($"The game has lost what was there for {(_lastSeen - lost.at).TotalSeconds:0.0} s: {tellApart(_page.holdings, holdings)}");
        _page = found;
        _reasons.Clear();
        for (var page = found; page != null; page = page.before)
            _reasons.UnionWith(page.reasons);
    }

    private void turn(PlayerData player, Holdings holdings)
    {
        var (before, things) = (_page!, Belongings.list(player));
        var gone = before.things.Except(things).Where(static thing => !thing.StartsWith("note ")).ToList();
        if (gone.Count > 0 && !hasEmptiedRoom())
            complain($"Gone: {string.Join(", ", gone.Take(5))}");
        foreach (var currency in _currencies)
            if (_movements.Where(one => one.currency == currency).Sum(static one => one.amount) != holdings[currency] - before.holdings[currency])
                complain($"{currency} went from {before.holdings[currency]} to {holdings[currency]} behind the wallet's back");
        var fresh = things.Except(before.things).ToList();
        var reasons = new List<string>();
        foreach (var reason in new Reasons(before.holdings, holdings, fresh, _movements, _rewards).find(complain))
            if (_reasons.Add(reason))
                reasons.Add(reason);
            else
                complain($"Paid twice: {reason}");
        _pages.Add(_page = new Page(before, holdings, things, reasons, _world.clock.utcNow));
    }

    private void note(CurrencyTypes currency, int balance)
    {
        var known = (_page?.holdings[currency] ?? 0) + _movements.Where(one => one.currency == currency).Sum(static one => one.amount);
        if (_player == null || balance == known)
            return;
        var movement = new Movement(currency, balance - known, _page!.holdings.level);
        _movements.Add(movement);
        history.Add(movement);
    }

    private void complain(string what) => fault ??= $"{what} (frame {_world.clock.frame}).\nIn that frame: {string.Join(", ", _movements)}; rewards {string.Join(", ", _rewards)}";

    private Holdings read(PlayerData player) =>
        new(player, _world.find<LevelView>() == null ? 0 : _world.find<GameManager>()?.levelController?.levelHistory.countOfMoves ?? 0);

    private static string tellApart(Holdings before, Holdings after) => $"{after} instead of {before}";

    private sealed class Page(Page? before, Holdings holdings, HashSet<string> things, List<string> reasons, DateTime at)
    {
        public readonly Page? before = before;
        public readonly HashSet<string> things = things;
        public readonly List<string> reasons = reasons;
        public readonly DateTime at = at;

        public Holdings holdings = holdings;
    }
}
