using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Json;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Level.Scene;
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
    private readonly List<Holdings> _betweenRewards = [];
    private readonly HashSet<string> _reasons = [];
    private readonly List<string> _written = [];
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

    /// <summary>While it is closed, anything may change.</summary>
    public bool isClosed { get; set; }

    /// <summary>Told the names of what belongs to the player from now on.</summary>
    public Action<List<string>> onGained { get; set; } = static _ => { };

    /// <summary>Everything that was gained and spent.</summary>
    public List<Movement> history { get; } = [];

    /// <summary>What the game still owes once it has come to rest, or null.</summary>
    public string? findDebt()
    {
        var (finished, paid) = (_page!.things.Count(static thing => thing.EndsWith(Belongings.WHOLE_ROOM)), _reasons.Count(static reason => reason.StartsWith(Reasons.ROOM)));
        return finished > paid ? $"{finished} rooms are furnished, and {paid} have been paid for" : null;
    }

    /// <summary>Watches a game from its first frame on.</summary>
    public void attach(World world)
    {
        (_world, _player, _wallet, _manager) = (world, null, null, null);
        _written.Clear();
        watchSaves();
        world.onPhase(FramePhase.EndOfFrame, look);
    }

    /// <summary>Does the enciphering of the progress, and so sees each save that might be the last. Other files get what they always get.</summary>
    private void watchSaves()
    {
        var services = GameSession.getServiceLocator();
        IFileEncryption encryption = new AESFileEncryption(ApplicationConstants.ENCRIPTION_KEY, ApplicationConstants.ENCRIPTION_VECTOR);
        IFileEncryption watched = new WatchedEncryption(encryption, _written.Add);
        services.registerService(watched);
        services.waitService<IPlayerPersistenceManager>(_ =>
        {
            services.unregisterService(watched);
            services.registerService(encryption);
        });
    }

    /// <summary>No save may hold one half of what belongs together: a kill could come right after it.</summary>
    private void checkSaves(Holdings before, Holdings after)
    {
        foreach (var text in _written)
            if (new Holdings(JsonMapper.read<PlayerData>(SaveChecksum.verify(text)), 0) is var saved && !saved.equals(before) && !saved.equals(after) && !saved.liesOnWay(before, after)
                && !_betweenRewards.Exists(saved.equals))
                complain($"A save holds {saved}, which lies between {before} and {after}");
        _written.Clear();
    }

    private void look()
    {
        if (isClosed)
        {
            _written.Clear();
            return;
        }
        if (GameSession.getServiceLocator() is not { } services || !services.hasService<IPlayerPersistenceManager>()
            || services.getService<IPlayerPersistenceManager>().player is not { } player)
            return;
        if (_wallet == null && services.hasService<ICurrencyManager>())
            (_wallet = services.getService<ICurrencyManager>()).onChangedCurrency += note;
        if (_manager == null && services.hasService<IRewardManager>())
            (_manager = services.getService<IRewardManager>()).onRewardApplied += note;
        var before = _page?.holdings;
        if (player != _player)
            open(player);
        else if (read(player) is var holdings && !holdings.equals(_page!.holdings))
            turn(player, holdings);
        else
            _page.holdings = holdings;
        checkSaves(before ?? _page!.holdings, _page!.holdings);
        _movements.Clear();
        _rewards.Clear();
        _betweenRewards.Clear();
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
        if (holdings.hasBoostersBack(_page.holdings))
        {
            _pages.Add(_page = new Page(_page, holdings, _page.things, [], now));
            return;
        }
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
        var before = _page!;
        var things = holdings.hasSameThings(before.holdings) ? before.things : Belongings.list(player);
        var gone = before.things.Except(things).Where(static thing => !thing.StartsWith("note ")).ToList();
        if (gone.Count > 0)
            complain($"Gone: {string.Join(", ", gone.Take(5))}");
        foreach (var currency in _currencies)
            if (_movements.Where(one => one.currency == currency).Sum(static one => one.amount) != holdings[currency] - before.holdings[currency])
                complain($"{currency} went from {before.holdings[currency]} to {holdings[currency]} behind the wallet's back");
        var fresh = things.Except(before.things).ToList();
        var reasons = new List<string>();
        foreach (var reason in new Reasons(before.holdings, holdings, fresh, _movements, _rewards, _reasons).find(complain))
            if (_reasons.Add(reason))
                reasons.Add(reason);
            else
                complain($"Paid twice: {reason}");
        _pages.Add(_page = new Page(before, holdings, things, reasons, _world.clock.utcNow));
        var cause = _rewards.Count > 0 ? string.Join(", ", _rewards.Select(static reward => reward.source)) : holdings.level > before.holdings.level ? Movement.WIN : "the field and gifts";
        history.AddRange(_movements.Select(movement => movement with { cause = cause }));
        if (fresh.Count > 0)
            onGained(fresh);
    }

    private void note(CurrencyTypes currency, int balance)
    {
        var known = (_page?.holdings[currency] ?? 0) + _movements.Where(one => one.currency == currency).Sum(static one => one.amount);
        if (_player == null || balance == known)
            return;
        _movements.Add(new Movement(currency, balance - known, _page!.holdings.level));
    }

    private void note(int id, RewardTypes source, float multiplier)
    {
        _rewards.Add(new GivenReward(id, source, multiplier));
        // Several promises may be kept in one frame, and each stands for itself.
        if (_player != null && Reasons.isPromised(source))
            _betweenRewards.Add(read(_player));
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
