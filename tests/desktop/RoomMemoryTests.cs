using Xunit;
using static Velmora.Tests.Desktop.Furnishing;

namespace Velmora.Tests.Desktop;

[Collection(nameof(Long))]
public sealed class RoomMemoryTests
{
    [Fact]
    public void tenChangesOfRoomEndWithinATenthOfTheMemoryAfterTheFirst() => OwnProcess.run(static () =>
    {
        var ofTheRunner = alive();
        RoomGame.play(null, async game =>
        {
            await goToRoom(game, 3);
            var first = ofTheGame();
            foreach (var id in new[] { 4, 5, 6, 1, 2, 3, 5, 4, 2, 3 })
                await goToRoom(game, id);
            Assert.InRange(ofTheGame(), 0, first * 1.1);
        });

        double ofTheGame() => alive() - ofTheRunner;
    });

    /// <summary>What survives a full collection.</summary>
    private static long alive()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        return GC.GetGCMemoryInfo(GCKind.FullBlocking).PromotedBytes;
    }
}
