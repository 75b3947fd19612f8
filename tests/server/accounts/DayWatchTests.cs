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

    [Fact]
    public void whatFailsForSomeIsDoneForAllOthers()
    {
        var now = new DateTime(2030, 5, 1, 12, 0, 0, DateTimeKind.Utc);
        using var server = new GameServer(new ServerOptions { utcNow = () => now });
        var guests = Enumerable.Range(0, 25).Select(number => new Guest(server, $"Olga {number}")).ToList();
        // Nobody can look after a club without the configuration of the clubs.
        server.database.run("INSERT INTO club VALUES (1, 'Ours', '', 0, 1, 0, '', 'o', 0, 0, NULL, 0)");
        foreach (var guest in guests)
        {
            guest.ask("getUserData");
            server.database.run("INSERT INTO club_member VALUES (@0, 1, 0)", guest.deviceId);
        }
        now += TimeSpan.FromDays(1);
        server.lookAtWhatIsDue();
        Assert.All(guests, static guest => Assert.Single(guest.pushes("fcdUpdated")));
    }
}
