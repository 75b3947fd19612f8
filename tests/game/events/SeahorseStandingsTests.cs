using Velmora.Game.Account.Progress;
using Velmora.Game.Events.Seahorse;
using Velmora.Game.Events.Seahorse.Data;
using Xunit;

namespace Velmora.Tests.Game.Events;

public sealed class SeahorseStandingsTests
{
    private readonly SeahorseUserData _saved = new();
    private readonly SeahorseRaceUserDataProvider _standings;

    public SeahorseStandingsTests() => _standings = new SeahorseRaceUserDataProvider(() => _saved, static () => "me");

    [Fact]
    public void aSwimCoversAllSinceTheLastShowingAndANewRaceForgetsIt()
    {
        tell(1, ("me", 0, 0, 0), ("b", 1, 1, 0));
        showAll();
        tell(1, ("me", 1, 1, 0), ("b", 1, 0, 0));
        tell(1, ("me", 2, 1, 0), ("b", 1, 0, 0));
        Assert.Equal(["me 0>2 at 2>1", "b 1>1 at 1>2"], describe());
        tell(2, ("me", 0, 0, 0), ("c", 0, 0, 0));
        Assert.Equal(["me 0>0 at 1>1", "c 0>0 at 2>2"], describe());
    }

    [Theory]
    [InlineData(0, 0, "me 3>3 at 1>1")]
    [InlineData(2, 1, "me 3>3 at 2>2")]
    public void whoWasAtTheFlagFirstStaysAhead(int ownPlace, int otherPlace, string afterwards)
    {
        tell(1, ("me", 2, 2, 0), ("b", 3, 3, otherPlace));
        showAll();
        tell(1, ("me", 3, 1, ownPlace), ("b", 3, 0, otherPlace));
        Assert.Equal(["me 2>3 at 2>2", "b 3>3 at 1>1"], describe());
        showAll();
        tell(1, ("me", 3, 0, ownPlace), ("b", 3, 0, otherPlace));
        Assert.Equal(afterwards, describe().First());
    }

    private void tell(int raceId, params (string id, int score, int gain, int place)[] racers) =>
        _standings.onDataChanged(new SeahorseData(true, new()
        {
            id = raceId,
            maxScore = 3,
            leaderboard = [.. racers.Select(static one =>
                new GetSeahorseEventCommand.LeaderboardItem
                {
                    deviceId = one.id,
                    score = one.score,
                    addScore = one.gain,
                    receivedRewardPlace = one.place,
                })],
        }));

    private void showAll() => _saved.data.ForEach(static row => row.setShowedInPopup());

    private IEnumerable<string> describe() =>
        _saved.data.Select(static row => $"{row.id} {row.prevScore}>{row.currentScore} at {row.prevPosition}>{row.currentPosition}");
}
