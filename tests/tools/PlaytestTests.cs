using Velmora.Engine;
using Velmora.Tools.Playtest;
using Xunit;

namespace Velmora.Tests.Tools;

public class PlaytestTests
{
    /// <summary>A sample of what the tool plays by the thousand.</summary>
    [Fact]
    public void randomLevelsAllEndOnAFullFieldAtRest()
    {
        for (ulong seed = 0; seed < 60; seed++)
        {
            var chance = new Chance(seed);
            var player = new RandomPlayer(RandomLevel.make(chance), chance.next());
            Assert.True(player.play() != Outcome.Stuck, $"Level {seed} is stuck after {player.moves} moves.");
        }
    }

    [Fact]
    public void nothingThatAPlayerDoesBreaksALevel()
    {
        for (ulong seed = 0; seed < 10; seed++)
        {
            var chance = new Chance(seed);
            var player = new RestlessPlayer(RandomLevel.make(chance), chance.next());
            player.play(60 * 60);
            Assert.True(player.fault == null, $"Level {seed}, attempt {player.attempts}, touch {player.touches}: {player.fault}");
        }
    }

    /// <summary>A sample of "juggle" and of "watched".</summary>
    [Theory]
    [InlineData(0, 160, 25, false)]
    [InlineData(160, 12, 8, true)]
    public void whateverHappensAtOnceTheGoalsCanStillBeReachedAndNoCellIsHeld(int first, int levels, int rounds, bool isWatched)
    {
        for (var seed = first; seed < first + levels; seed++)
        {
            var player = new JugglingPlayer(seed);
            if (isWatched)
                player.playWatched(rounds);
            else
                player.play(rounds);
            Assert.True(player.fault == null, $"Level {seed}, round {player.rounds}: {player.fault}");
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    [InlineData(17)]
    [InlineData(56)]
    [InlineData(451)]
    public void onAFieldAtRestEveryPictureIsInItsPlace(ulong seed)
    {
        var player = new WatchingPlayer(seed);
        player.play();
        Assert.Null(player.fault);
        Assert.InRange(player.looks, 4, int.MaxValue);
    }
}
