using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using Velmora.Game.Events;
using Velmora.Game.Net.Transport;
using Velmora.Server;

namespace Velmora.Tools.Reliability;

/// <summary>What players leave on a host's disk who win some levels on each day of a month, and report them to all events.</summary>
public sealed class MonthRun : IDisposable
{
    private const int PLAYERS = 10;
    private const int DAYS = 30;
    private const int WINS_A_DAY = 15;
    private const int FIRST_LEVEL = 100;

    // About as much as a player has who has come that far.
    private static readonly string _history = new('x', 7000);

    /// <summary>How a game joins an event, and how it reports a win.</summary>
    private static readonly Dictionary<GameEventType, (string command, int join, int win)> _events = new()
    {
        [GameEventType.StarsEvent] = ("getStarEvent", 0, 1),
        [GameEventType.DesignersCup] = ("getDesignersCupEvent", 1, 2),
        [GameEventType.KittyRise] = ("getKittyRise", 0, 1),
        [GameEventType.ClubChallenge] = ("getClubChallenge", 1, 2),
        [GameEventType.Seahorse] = ("getSeahorseEvent", 3, 2),
        [GameEventType.IslandQuest] = ("getIslandQuestEvent", 3, 2),
        [GameEventType.StarRush] = ("getStarRushEvent", 4, 2),
        [GameEventType.BirdieBounty] = ("getBirdieBounty", 3, 1),
    };

    private static readonly string[] _claims = ["claimDailyLuckV2", "claimDesignersCupEventReward", "claimStarRushEvent",
        "completeSeahorseEvent", "completeIslandQuestEvent", "claimClubChallengeReward", "claimQuestReward", "openStarEvent"];

    private readonly string _folder = Directory.CreateTempSubdirectory("velmora").FullName;
    private readonly GameServer _server;
    private DateTime _now = new(2026, 1, 5, 18, 0, 0, DateTimeKind.Utc);

    private MonthRun() => _server = new GameServer(new ServerOptions
    {
        dataFolder = _folder, isThrownAway = true, contentFolder = RealGame.contentFolder, utcNow = () => _now,
    });

    public void Dispose()
    {
        _server.Dispose();
        Directory.Delete(_folder, true);
    }

    /// <summary>The bytes for each player.</summary>
    public static long measure()
    {
        using var run = new MonthRun();
        var before = run.countBytes();
        for (var day = 0; day < DAYS; day++, run._now = run._now.Date.AddDays(1).AddHours(18))
            for (var player = 0; player < PLAYERS; player++)
                run.playEvening($"player-{player:D8}", FIRST_LEVEL + day * WINS_A_DAY);
        return (run.countBytes() - before) / PLAYERS;
    }

    private long countBytes()
    {
        var row = _server.database.find("SELECT page_count - freelist_count AS pages, page_size FROM pragma_page_count, pragma_freelist_count, pragma_page_size")!;
        return (long)row.number("pages") * row.number("page_size");
    }

    private void playEvening(string player, int level)
    {
        ask(player, "createUser");
        upload(player, level);
        if ((int?)ask(player, "getUserGroup")["groupId"] is null or 0)
            ask(player, "createGroup", new() { ["groupName"] = player, ["isOpen"] = true });
        foreach (var claim in _claims)
            ask(player, claim, counts: true);
        var offered = findEvents(player, level, "available");
        ask(player, "pickEvents", new() { ["events"] = new JArray(offered.Select(static type => (int)type)) }, counts: true);
        foreach (var type in offered)
            ask(player, _events[type].command, new() { ["action"] = _events[type].join });
        var joined = findEvents(player, level, "joined").ToDictionary(static type => type, static _ => new JObject());
        for (var win = 1; win <= WINS_A_DAY; win++, _now = _now.AddMinutes(2))
        {
            upload(player, level + win);
            foreach (var (type, state) in joined)
                joined[type] = ask(player, _events[type].command, new()
                {
                    ["action"] = _events[type].win,
                    ["levels"] = new JArray(new JObject { ["status"] = 1 }),
                    // The cat's gifts are not claimed.
                    ["paidVersion"] = state["id"],
                    ["paidPlatforms"] = state["platform"],
                }, counts: true);
        }
    }

    private void upload(string player, int level) => ask(player, "uploadUserData",
        new() { ["userData"] = new JObject { ["currentLevel"] = level, ["history"] = _history }, ["forceUpdate"] = true });

    private List<GameEventType> findEvents(string player, int level, string flag) =>
        [.. ask(player, "getEventsStatus", new() { ["currentLevel"] = level })["events"]!
            .Where(one => (bool)one[flag]! && !(bool)one["completed"]!).Select(static one => (GameEventType)(int)one["eventType"]!)
            .Where(_events.ContainsKey)];

    /// <param name="player">Who asks.</param>
    /// <param name="command">What they ask.</param>
    /// <param name="data">Its members.</param>
    /// <param name="counts">Whether it counts or pays, and so has a key.</param>
    private JObject ask(string player, string command, JObject? data = null, bool counts = false)
    {
        data ??= [];
        if (counts)
            data["commandKey"] = $"{Guid.NewGuid()}";
        var request = new JObject { ["data"] = data, ["s"] = ClientServerUtils.sign(1, ""), ["t"] = 1, ["c"] = command, ["u"] = "u" };
        var reply = (JObject)JsonMapper.parse(_server.answer(new ServerConnection(player, static _ => { }), JsonMapper.write(request)));
        return reply["data"] as JObject ?? [];
    }
}
