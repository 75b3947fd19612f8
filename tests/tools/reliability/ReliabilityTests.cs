/*
 * Plays short runs of the reliability tools with fixed seeds or small limits, so that they fit
 * among the ordinary tests. The runs that return a problem must return null; the load and attack
 * runs are judged by their counts.
 */
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Server;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Tools.Reliability;

/// <summary>A sample of the long runs, which have a command of their own.</summary>
public class ReliabilityTests
{
    [Theory]
    [InlineData(2, 1)]
    [InlineData(3, 2)]
    public void aBadLineLosesNothing(ulong seed, int devices)
    {
        using var run = new NetworkRun(seed, devices);
        Assert.Null(run.play(25));
    }

    [Fact]
    public void requestsDoNotPileUpOnALineThatDropsBeforeEveryReply()
    {
        var folder = Directory.CreateTempSubdirectory("velmora").FullName;
        using var server = new GameServer(new ServerOptions { signSalt = RealGame.SALT, contentFolder = RealGame.contentFolder });
        FaultySocketClient line = null!;
        // The factory keeps the newest client in line, so the test can disturb the connection that
        // the game itself uses. The inner block ends the game before its folder is deleted.
        using (var game = new RealGame(folder, server, client => line = new FaultySocketClient(client, new Chance(1)) { dropChance = 0 }))
        {
            void run(int frames)
            {
                for (var i = 0; i < frames; i++)
                    game.frame();
            }

            run(200);
            // The order matters: the game first settles on a good line, then reconnects to one
            // that drops all the time, and at last gets a good line to recover on.
            line.dropChance = 1;
            line.cut();
            line.restore();
            run(900);
            line.dropChance = 0;
            run(400);

            var names = line.sent.ConvertAll(static request => (string)JObject.Parse(request)["c"]!);
            Assert.Contains("getConfigs", names);
            // However often the game tried in those 900 frames, no kind of request may have been
            // sent more than twice.
            Assert.DoesNotContain(names.CountBy(static name => name), static count => count.Value > 2);
        }
        Directory.Delete(folder, true);
    }

    [Fact]
    public async Task playersOnOneHostAreAnswered()
    {
        const int players = 3, wins = 1, reports = 2;
        // At least 3 * 1 * 2 = 6 answers must have been timed; more are welcome, as the run lasts
        // for a set time.
        Assert.InRange((await LoadRun.play(players, TimeSpan.FromSeconds(3))).all.Length, players * wins * reports, int.MaxValue);
    }

    [Fact]
    public async Task anAttackHoldsNobodyUpAndFillsNoDisk()
    {
        var (waits, strikes, _, size) =
            await AttackRun.play(Attack.all.Single(static attack => attack.name == "long answers to be kept"), TimeSpan.FromSeconds(2));
        Assert.InRange(strikes, 1, int.MaxValue);
        Assert.InRange(waits.all.Length, 10, int.MaxValue);
        Assert.InRange(size, 0, 50);
    }

    [Fact]
    public void aKilledGameComesBackWhereItWas()
    {
        using var run = new KillRun(1);
        Assert.Null(run.kill(2));
    }
}
