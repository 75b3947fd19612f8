/*
 * Keeps a saved row for each racer with a previous and a current score and position, the two ends
 * of the swim. A reply first drops rows that no longer belong, then updates scores, then numbers
 * both ends, and last corrects the player's place against earlier finishers. Each step relies on
 * the one before it.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Events.Seahorse.Data;
using static Velmora.Game.Account.Progress.SeahorseUserData;

namespace Velmora.Game.Events.Seahorse;

/// <inheritdoc/>
public sealed class SeahorseRaceUserDataProvider(Func<SeahorseUserData> getSaved, Func<string> getDeviceId) : ISeahorseRaceUserDataProvider
{
    private List<SeahorseUserDataItem> rows => getSaved().data;

    public SeahorseUserDataItem? getSavedItem(string? id) => rows.Find(row => row.id == id);

    public void reset() => rows.Clear();

    /// <summary>Works out from where to where each seahorse will swim.</summary>
    public void onDataChanged(SeahorseData data)
    {
        if (data.leaderboard is not { } racers)
            return;
        // Rows of another race would give this one false starting points. An unchanged id keeps
        // them, as their previous scores are still needed.
        if (data.id != getSaved().eventID)
            reset();
        getSaved().eventID = data.id;
        rows.RemoveAll(row => racers.All(racer => racer.deviceId != row.id));
        foreach (var racer in racers)
            note(racer, data.maxScore);
        number(data, static row => row.currentScore, static (row, position) => row.currentPosition = position);
        number(data, static row => row.prevScore, static (row, position) => row.prevPosition = position);
        keepFinishersAhead();
    }

    private void note(GetSeahorseEventCommand.LeaderboardItem racer, int maxScore)
    {
        // A new racer starts and ends at the same score, so there is nothing to swim.
        if (getSavedItem(racer.deviceId) is not { } row)
            rows.Add(new SeahorseUserDataItem { id = racer.deviceId, prevScore = racer.score, currentScore = racer.score });
        else if (row.prevScore == racer.score)
            row.alreadyClaimed = row.prevScore == row.currentScore && row.prevScore == maxScore;
        else
        {
            // Only a row already shown gets a new start: with score 7 and addScore 2 it swims from
            // 5. One not yet shown keeps its older start, so that several gains become one swim.
            if (row.isShowedInPopup)
                row.prevScore = racer.score - racer.addScore;
            (row.currentScore, row.isShowedInPopup, row.alreadyClaimed) = (racer.score, false, false);
        }
    }

    /// <summary>At the flag all have the same score: there the prizes tell who was first.</summary>
    private void number(SeahorseData data, Func<SeahorseUserDataItem, int> scoreOf, Action<SeahorseUserDataItem, int> setPosition)
    {
        // With maxScore 10, scores of 10 (place 2), 10 (place 1) and 7 get positions 2, 1 and 3.
        // Other ties keep the order of the rows, since the sort is stable.
        foreach (var (index, row) in rows.OrderByDescending(scoreOf).ThenBy(placeAtTheFlag).Index())
            setPosition(row, index + 1);

        int placeAtTheFlag(SeahorseUserDataItem row) =>
            scoreOf(row) >= data.maxScore
            && data.leaderboard!.First(racer => racer.deviceId == row.id).receivedRewardPlace is > 0 and var place ? place : int.MaxValue;
    }

    private void keepFinishersAhead()
    {
        if (getSavedItem(getDeviceId()) is not { } own)
            return;
        // If the player moves from 3 to 1 and claimed finishers fall from 1 and 2 to 2 and 3,
        // those go back to 1 and 2, and the player gets 1 + 2 = 3.
        var passed = rows.FindAll(row => row != own && row.alreadyClaimed && row.prevPosition < own.prevPosition
            && row.currentPosition >= own.currentPosition);
        passed.ForEach(static row => row.currentPosition = row.prevPosition);
        own.currentPosition += passed.Count;
    }
}
