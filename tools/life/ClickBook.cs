using System.Text;
using Velmora.Engine;
using Velmora.Game.Core.Events;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Rooms.Screens.Story;
using Velmora.Game.Ui.Popups;

namespace Velmora.Tools.Life;

/// <summary>
/// Counts what stands between a won level and the first move of the next one. What somebody presses to furnish or to look around
/// is their own wish, and so is a tap that shortens the celebration. What changes nothing is mere impatience: pressing the same again,
/// beside a popup that stays, or on a dialogue that is still being written.
/// </summary>
public sealed class ClickBook
{
    public const int MOST = 8;

    /// <summary>With a room that is finished, and another that begins.</summary>
    public const int MOST_AT_A_CHANGE_OF_ROOM = 20;

    private const string DIALOGUE = nameof(StoryDialogPopup) + "/TouchZone";

    private static readonly string[] _wishes =
    [
        "a box", "the way to", "BoxButton", "Variant", "DoubleCoins", "/Pick", "/Apply", "some letters", "Everywhere", "/Boosters/", "Meter/", "ShopPopup",
        "PracticeSheet", "ErrorPopup", "RoomSelection", "/Choice/", "/Content/", "Palette", "Decor", "Blueprint", "Clubs", "JoinTheClub", "/Gear", "/List/",
        "EarnMoreCoins", "Credits", "BuyInGameBooster", "/Offers/", "/Prize", "/Goals/", "FullRoom",
    ];

    private static readonly string[] _looks = ["/Icons/", "BoosterMeter/", "MotionPin"];

    private readonly List<(int level, bool isNewRoom, List<string> clicks)> _ways = [];
    private List<string>? _clicks;
    private bool _isNewRoom;
    private string _last = "";

    /// <summary>What was in front when the last counted click went beside it.</summary>
    private BasePopup? _pressedBeside;

    /// <summary>The popup that they have opened to look at it; empty while it is about to open.</summary>
    private string? _lookedInto;

    /// <summary>Says up to which level they furnish with more than they have won, so that much comes at once.</summary>
    public Func<int> lastLevelWithGift { get; init; } = static () => 0;

    /// <summary>The ways that were too long.</summary>
    public IEnumerable<(int level, bool isNewRoom, List<string> clicks)> tooLong
    {
        get
        {
            var first = lastLevelWithGift() + 1;
            return _ways.Where(way => way.level >= first && way.clicks.Count > (way.isNewRoom ? MOST_AT_A_CHANGE_OF_ROOM : MOST));
        }
    }

    /// <summary>Listens to a game from its start on. Who comes back another time has to find the way from there.</summary>
    public void attach(IEventManager events)
    {
        _clicks?.Clear();
        events.addListener(GameSceneEvents.LevelCompleted, () => { (_clicks, _isNewRoom) = ([], false); });
    }

    /// <summary>A click, or a move that ends the way.</summary>
    public void note(string what, int level)
    {
        if (_clicks == null)
            return;
        if (_pressedBeside is { isHidingNow: false, isActiveAndEnabled: true } && _clicks.Count > 0)
            _clicks.RemoveAt(_clicks.Count - 1);
        _pressedBeside = null;
        if (what.EndsWith("/LeaveLevel", StringComparison.Ordinal))
        {
            // They had come to a level, and go back of their own wish.
            _ways.Add((level, _isNewRoom, _clicks));
            (_clicks, _isNewRoom, _last) = ([], false, what);
            return;
        }
        if (what != Resident.MOVE)
        {
            if (isNeeded(what))
            {
                _clicks.Add(what);
                _pressedBeside = isBeside(what) ? World.current.findAll<BasePopup>().LastOrDefault() : null;
            }
            _last = what;
            return;
        }
        _ways.Add((level, _isNewRoom, _clicks));
        _clicks = null;
    }

    public void noteRoom() => _isNewRoom = true;

    private bool isNeeded(string what)
    {
        if (what.EndsWith(DIALOGUE, StringComparison.Ordinal))
            return World.current.find<StoryDialogPopup>() is { isWriting: false, dialogTouchZone.click.isHeard: true };
        if (isLook(what) || what == _last || _wishes.Any(wish => what.Contains(wish, StringComparison.Ordinal)))
            return false;
        if (isBeside(what) && World.current.find<BasePopup>() == null)
            return false;
        if (!what.EndsWith("/StartLevelPopup/Panel/Close", StringComparison.Ordinal))
            return true;
        // They have thought better of it.
        if (_clicks is [.., var last] && last.Contains("/Play", StringComparison.Ordinal))
            _clicks.RemoveAt(_clicks.Count - 1);
        return false;
    }

    /// <summary>Whether they open something to look at it, or press something in there. To play on from there is no look.</summary>
    private bool isLook(string what)
    {
        if (_looks.Any(look => what.Contains(look, StringComparison.Ordinal)))
        {
            _lookedInto = "";
            return true;
        }
        if (_lookedInto == null || isBeside(what))
            return false;
        var popup = what.Split("/Popups/") is [_, var path] ? path.Split('/')[0] : null;
        _lookedInto = _lookedInto == "" || _lookedInto == popup ? popup : null;
        return _lookedInto != null && !what.EndsWith("/Play", StringComparison.Ordinal);
    }

    private static bool isBeside(string what) => what == "Escape" || what.EndsWith("/background", StringComparison.Ordinal);

    public override string ToString()
    {
        var text = new StringBuilder($"{_ways.Count} ways from a won level to the next move took ")
            .Append($"{_ways.Select(static way => way.clicks.Count).DefaultIfEmpty().Average():0.0} clicks. ")
            .AppendLine($"{tooLong.Count()} took more than {MOST}, or {MOST_AT_A_CHANGE_OF_ROOM} with a new room.");
        foreach (var (level, isNewRoom, clicks) in tooLong)
            text.AppendLine($"before level {level}{(isNewRoom ? " and in a new room" : "")}, {clicks.Count}: "
                + string.Join(", ", clicks.Select(static click => string.Join('/', click.Split('/').TakeLast(3)))));
        return text.ToString();
    }
}
