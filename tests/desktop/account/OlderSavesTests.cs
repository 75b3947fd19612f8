using System.IO.Compression;
using Microsoft.Data.Sqlite;
using Velmora.Game.Account.Login;
using Xunit;
using static Velmora.Tests.Desktop.Account.Installations;

namespace Velmora.Tests.Desktop.Account;

/// <summary>What players and a host have had on their disks since before the progress of two computers was merged.</summary>
public sealed class OlderSavesTests : IDisposable
{
    private readonly Installations _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// The desktop has won level 41, with 3,370 coins and 5,442 crystals after it. On the laptop, which has not heard of that, 7 coins came,
    /// 21 crystals went and the music was switched off while the host was away.
    /// </summary>
    [Theory]
    [InlineData("laptop", "desktop")]
    [InlineData("desktop", "laptop")]
    public void whatWasPlayedOnTwoComputersBeforeIsMerged(string first, string second)
    {
        unpack();
        foreach (var installation in new[] { first, second, first })
            _world.sit(installation, async game =>
            {
                Assert.Null(game.world.find<AccountConflictPopup>());
                if (installation == "laptop")
                    Assert.Equal((42, 3377, 5421, false),
                        (player.currentLevel, player.currencies.coins, player.currencies.crystals, player.settings.music));
                await upload(game);
            }, day: 3);
        _world.sit("desktop", static game =>
        {
            Assert.Equal((42, 3377, 5421, 5), (player.currentLevel, player.currencies.coins, player.currencies.crystals, player.livesData.lives));
            return game.frames();
        }, day: 4);
    }

    /// <summary>Its backup is from before the last level.</summary>
    [Fact]
    public void whoeverPlaysOnAHostWhoseStoreWasPutBackMeanwhileLosesNothing()
    {
        unpack();
        using (var store = new SqliteConnection($"Data Source={_world.folderOf("host")}/server.db;Pooling=False"))
        {
            store.Open();
            using var command = store.CreateCommand();
            command.CommandText =
                "UPDATE account SET stamp = stamp - 3600, progress = json_replace(progress, '$.currentLevel', 41, '$.Currencies.coins', 10)";
            Assert.True(command.ExecuteNonQuery() > 0);
        }
        _world.sit("desktop", static async game =>
        {
            await upload(game);
            Assert.Equal((42, 3370, 5442), (player.currentLevel, player.currencies.coins, player.currencies.crystals));
        }, day: 3);
    }

    private void unpack()
    {
        using var saves = GetType().Assembly.GetManifestResourceStream("OlderSaves.zip")!;
        ZipFile.ExtractToDirectory(saves, _world.folderOf(""));
    }
}
