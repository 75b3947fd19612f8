/*
 * Shows one racer in a lane and lets the figure swim from the score last seen to the current one.
 * setupData takes the record and the goal and puts the figure at its start; move then tweens it
 * and leaves it resting or cheering. The record's isMe picks which of the two figures is driven,
 * so setupData has to come first.
 */
using System.Numerics;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Seahorse.Screens;

/// <summary>Lets the seahorse of one lane swim.</summary>
public sealed class SeahorseRacePlayerItem : Component
{
    private const float START_POS_X = 385;
    private const float END_POS_X = 1085;
    private const float SPEED = 400;

    [Field] private SeahorseFigure _seaHorseUser = null!;
    [Field] private SeahorseFigure _seaHorseOtherPlayer = null!;

    private SeahorseDataPlayerItemData? _data;
    private int _raceSize = 1;

    private SeahorseFigure seahorse => isMe() ? _seaHorseUser : _seaHorseOtherPlayer;

    /// <summary>
    /// A race size below 1 counts as 1, because placeOf divides by it.
    /// </summary>
    public void setupData(SeahorseDataPlayerItemData record, int raceSize)
    {
        (_data, _raceSize) = (record, Math.Max(1, raceSize));
        setStartPos();
    }

    public void setStartPos()
    {
        seahorse.transform.anchoredPosition = placeOf(_data?.scorePrev ?? 0);
        seahorse.show(isSwimming: false, isCheering: _data?.scorePrev >= _raceSize);
    }

    /// <summary>Ends when the seahorse has arrived, or can't be seen any more.</summary>
    public async Task move()
    {
        if (_data == null)
            Log.error("use setupData first!");
        // Without a record both scores are null and thus equal, so this also returns before the
        // record is read below.
        if (!isNeedMove())
            return;
        seahorse.show(isSwimming: true, isCheering: false);
        var swim = seahorse.transform.tweenAnchoredPosition(placeOf(_data!.scoreCurrent), SPEED).atSpeed().ease(Ease.InSine);
        await FlowWaits.until(() => !swim.isPlaying || !isActiveAndEnabled);
        seahorse.show(isSwimming: false, isCheering: isGoalReached());
    }

    /// <summary>
    /// Compares the scores in the record, not where the figure is, so it stays true after move
    /// until setupData brings another record.
    /// </summary>
    public bool isNeedMove() => _data?.scoreCurrent != _data?.scorePrev;

    public bool isGoalReached() => _data?.scoreCurrent >= _raceSize;

    /// <summary>The place in the race, from 1.</summary>
    public int getPosition() => _data?.position ?? 0;

    public bool isMe() => _data?.isMe ?? false;

    /// <summary>
    /// With a goal of 10, score 3 lies at 385 + 700 * 3 / 10 = 595, and score 12 is held at 1085.
    /// Both figures take their height from the user's one.
    /// </summary>
    private Vector2 placeOf(int score) =>
        _seaHorseUser.transform.anchoredPosition with
        {
            X = Math.Min(END_POS_X, START_POS_X + (END_POS_X - START_POS_X) * score / _raceSize)
        };

    /// <summary>From where to where one racer goes. Positions are places in the race, from 1.</summary>
    public sealed record SeahorseDataPlayerItemData(int position, int prevPosition, int scorePrev, int scoreCurrent, bool isMe);
}
