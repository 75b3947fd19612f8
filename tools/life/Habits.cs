using System.Text.RegularExpressions;
using Velmora.Engine;
using Velmora.Tools.Reliability;

namespace Velmora.Tools.Life;

/// <summary>What draws a player, and what they have tried before. It lasts for the whole life.</summary>
public sealed partial class Habits(Style style)
{
    /// <summary>What leads on in the game, with how strongly it draws. The ends of paths.</summary>
    private static readonly (string path, double pull)[] _known =
    [
        ("Accept", 30), ("Play/Body", 12), ("/Play", 12), ("StartLevel", 30), ("BoxButton/Buy", 25), ("/Pick", 25), ("/Apply", 12),
        ("/Confirm", 8), ("/Begin", 10),
        ("TouchZone", 20), ("/Next", 20), ("OpenGift", 30), ("/Claim", 30), ("/Collect", 30), ("Everywhere", 20), ("/Close", 3),
        ("PlayOn", 3), ("GiveUp", 3),
        ("/Start", 15), ("SelectionIcon/Main", 15), ("ChooseRoom", 8), ("WinIt", 20), ("/Join", 6), ("/Create", 3),
    ];

    /// <summary>A person who wants to stay keeps off these.</summary>
    private static readonly string[] _avoided = ["RequestDeleteUserPopup/"];

    private const string PAYING = "PracticeSheet(Clone)/Sheet/Body/Confirm";

    private static readonly string[] _waysBack =
        ["/Confirm", "/Close", "/Collect", "/Claim", "OpenGift", "/Next", "TouchZone", "Everywhere", "/Pick", "/Apply", "GiveUp",
            "LeaveLevel", "/Leave", "/Cancel", "/Back"];

    private readonly Dictionary<string, int> _tried = [];

    /// <summary>How often they look at something else while a level waits for their move.</summary>
    public double distraction => style.isDevoted ? 0 : 0.01;

    /// <summary>Whether nothing comes before the next box.</summary>
    public bool buysAtOnce => style.isDevoted;

    /// <summary>Which of the rooms that can be begun they like best. Null for whichever the game offers.</summary>
    public int? chooseRoom(IEnumerable<int> free) => style.rooms.Where(free.Contains).Select(static room => (int?)room).FirstOrDefault();

    /// <summary>One of them: what leads on, or what they know least.</summary>
    public Pressable choose(List<Pressable> pressable, Chance chance)
    {
        var pulls = pressable.ConvertAll(pullOf);
        var left = chance.range(0f, 1f) * pulls.Sum();
        var at = 0;
        while (at < pulls.Count - 1 && (left -= pulls[at]) > 0)
            at++;
        // What they never press can come last, where rounding may lead to.
        while (at > 0 && pulls[at] <= 0)
            at--;
        var name = nameOf(pressable[at]);
        _tried[name] = _tried.GetValueOrDefault(name) + 1;
        return pressable[at];
    }

    /// <summary>What someone presses who wants everything off the screen: first what says so, each time another.</summary>
    public static Pressable? findWayBack(List<Pressable> pressable, Dictionary<string, int> tried)
    {
        var next = pressable.Where(static one => !isAvoided(one))
            .OrderBy(one => tried.GetValueOrDefault(one.target.path) * 4 + rankOf(one)).Take(1).ToList();
        if (next.Count == 0)
            return null;
        tried[next[0].target.path] = tried.GetValueOrDefault(next[0].target.path) + 1;
        return next[0];
    }

    private static double rankOf(Pressable one) =>
        Array.FindIndex(_waysBack, way => one.target.path.EndsWith(way, StringComparison.Ordinal)) is >= 0 and var rank ? rank * 0.1 : 6;

    private static bool isAvoided(Pressable one) =>
        Array.Exists(_avoided, part => one.target.path.Contains(part, StringComparison.Ordinal));

    private static string nameOf(Pressable one) => numbers().Replace(one.target.path, "");

    private double pullOf(Pressable one)
    {
        if (isAvoided(one) || style.isThrifty && one.target.path.EndsWith(PAYING, StringComparison.Ordinal))
            return 0;
        // A choice of several is made card by card.
        if (one.target.path.Contains("/Offers/", StringComparison.Ordinal) && !one.target.path.EndsWith("/Info", StringComparison.Ordinal))
            return 8;
        if (style.isHasty && one.target.path.EndsWith("/Close", StringComparison.Ordinal))
            return 40;
        var known = Array.Find(_known, known => one.target.path.EndsWith(known.path, StringComparison.Ordinal));
        return known.pull + (style.isDevoted ? 0.02 : 4) / Math.Pow(1 + _tried.GetValueOrDefault(nameOf(one)), 1.5);
    }

    [GeneratedRegex(@"[0-9a-f]{8}(-[0-9a-f]{4,12}){4}|\d+")]
    private static partial Regex numbers();
}
