using Velmora.Server;
using Velmora.Tests.Server.Clubs;
using Xunit;

namespace Velmora.Tests.Server.Accounts;

public sealed class DayWatchTests
{
    [Fact]
    public void aGameIsToldOnceOfEachNewDay()
    {
        var now = new DateTime(2030, 5, 1, 12, 0, 0, DateTimeKind.Utc);
        using var server = new GameServer(new ServerOptions { utcNow = () => now });
        var guest = new Guest(server, "Olga");
        Assert.Equal(0, toldAfter(TimeSpan.FromDays(1)));
        Assert.Equal(2, (int)guest.ask("getUserData")["data"]!["fcd"]!);

        Assert.Equal(0, toldAfter(TimeSpan.FromHours(23)));
        Assert.Equal(1, toldAfter(TimeSpan.FromHours(1)));
        Assert.Equal(1, toldAfter(TimeSpan.FromHours(1)));
        Assert.Equal(2, toldAfter(TimeSpan.FromDays(3)));

        int toldAfter(TimeSpan time)
        {
            now += time;
            server.lookAtWhatIsDue();
            return guest.pushes("fcdUpdated").Count;
        }
    }
}
