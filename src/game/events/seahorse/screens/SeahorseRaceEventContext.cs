/*
 * Holds what the race popup binds to: the tab and the small overlay that are shown, the lanes, the
 * goal and the actions behind the buttons. SeahorseRacePopupController sets the tabs and puts in
 * the click actions. The lanes, the goal and the finished flag come from fill, which replaces them
 * together from one SeahorseData.
 */
using Velmora.Game.Core.Constants;
using Velmora.Game.Events.Framework.Screens;
using Velmora.Game.Events.Seahorse.Data;

namespace Velmora.Game.Events.Seahorse.Screens;

/// <summary>What the race's popup shows.</summary>
public sealed class SeahorseRaceEventContext : LeaderboardContext
{
    public const string NAME = "seahorseEvent";

    public SeahorseRaceEventContext() => (popupTab, miniPopup, miniPopupTab, closeBtnActive) = (Tab.Intro, false, MiniTab.TimesOver, true);

    public enum Tab
    {
        Intro = 0,
        Leaderboard = 1,
        Reward = 2,
    }

    public enum MiniTab
    {
        TimesOver = 0,
        RaceOver = 1,
        YouWon = 2,
    }

    public Tab popupTab { get => getValue<Tab>(); set => setValue(value); }

    /// <summary>Whether a last word lies over the track.</summary>
    public bool miniPopup { get => getValue<bool>(); set => setValue(value); }

    public MiniTab miniPopupTab { get => getValue<MiniTab>(); set => setValue(value); }

    public bool closeBtnActive { get => getValue<bool>(); set => setValue(value); }

    public int maxScore { get => getValue<int>(); private set => setValue(value); }

    public bool finished { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>The player's place, from 0.</summary>
    public int rewardChest { get => getValue<int>(); set => setValue(value); }

    public string? rewardDescription { get => getValue<string>(); set => setValue(value); }

    public Action? showPopup { get => getValue<Action>(); set => setValue(value); }

    public Action? introClick { get => getValue<Action>(); set => setValue(value); }

    public Action? claimClick { get => getValue<Action>(); set => setValue(value); }

    /// <summary>
    /// The controller starts it as an empty action and then adds and removes subscribers, whereas
    /// introClick is replaced whole at each intro.
    /// </summary>
    public Action? continueClick { get => getValue<Action>(); set => setValue(value); }

    public void setAppearAfterWinPopupTrigger()
    {
        this["popupResetTrigger"] = GameVisualConstants.APPREAR_AFTER_WIN_POPUP;
        this["popupSetTrigger"] = GameVisualConstants.APPREAR_AFTER_WIN_POPUP;
    }

    public void fill(SeahorseData data)
    {
        // Counts the other racers only, so the player's row uses up no colour: the rows A, me, B,
        // C get 0, 0, 1, 2. The counter relies on the query running once and in order, as the
        // spread does. A missing leaderboard gives no lanes.
        var others = 0;
        setItems(
            [.. (data.leaderboard ?? []).Select(
                row => new SeahorseRacePlayerItemContext(isMe(row) ? 0 : others++, isMe(row), avatarOf(row), row.name, row.score))]);
        (maxScore, finished) = (data.maxScore, data.finished);
    }
}
