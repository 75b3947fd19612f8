using Velmora.Engine;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Tools.Levels;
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

    /// <summary>As a glider does that was in the air.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void whatTheGloveCarriesIsWhereTheRulesHaveItAlsoWhenABlastTakesItsPartner(int struck) => GameDriver.play(async game =>
    {
        var description = new LevelVO();
        LevelDrawing.read("collect RED_GEM 99\n\nR Y B G R\nY B G R Y\nh R Y B G", description);
        var level = new LevelController(new LoneLevel(description), new Chance(1));
        var view = FieldStage.show(level);
        level.startLevel();
        level.hintManager.setHintEnabled(false);
        await game.seconds(0.5f);
        level.activateBooster(InGameBoosterTypes.GLOVE, level.levelModel.getCell(1, 2)!, level.levelModel.getCell(2, 2));
        await game.seconds(0.3f);
        level.levelModel.getCell(struck, 2)!.destroyEntity();
        level.levelModel.removeDestroyedEnities();
        await game.seconds(1.5f);
        level.hintManager.setHintEnabled(false);
        await game.seconds(3);
        Assert.Null(FieldPictures.findFault(view));
    });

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
