using Velmora.Game.Debug.Requests;
using Velmora.Server;
using Velmora.Tests.Server.Clubs;
using Xunit;
using static Velmora.Game.Net.Transport.ClientServerAPICodes;

namespace Velmora.Tests.Server;

/// <summary>What only the devices that a server names as testers may do.</summary>
public sealed class TesterCommandTests
{
    [Theory]
    [InlineData("Tess", StatusCode.SUCCESS, 3, 9)]
    [InlineData("Paul", StatusCode.PERMISSION_DENIED, 0, 1)]
    public void onlyATesterChoosesCohortAndDayAndMakesUpPlayers(string name, StatusCode expected, int cohort, int day)
    {
        using var server = new GameServer(new ServerOptions { testerDevices = ["secret-device-of-Tess"] });
        var (guest, other) = (new Guest(server, name), new Guest(server, "Olga"));

        Assert.Equal(expected, statusOf("setCohort", new { cohort = 3 }));
        Assert.Equal(expected, statusOf("setFCD", new { fcd = 9 }));
        Assert.Equal(expected, statusOf("createUser", new { deviceId = APIUtils.generateDeviceId() }));
        Assert.Equal(StatusCode.PERMISSION_DENIED, statusOf("getUserData", new { other.deviceId }));
        var data = guest.ask("getUserData")["data"]!;
        Assert.Equal((cohort, day, name == "Tess"), ((int)data["cohort"]!, (int)data["fcd"]!, (bool)data["magicUser"]!));

        StatusCode statusOf(string command, object members) => (StatusCode)(int)guest.ask(command, members)["status_code"]!;
    }

    [Theory]
    [InlineData("Paul", "Back soon", true)]
    [InlineData("Paul", "", false)]
    [InlineData("Tess", "Back soon", false)]
    public void maintenanceSendsAllButTestersAway(string name, string message, bool isTold)
    {
        using var server = new GameServer(new ServerOptions { testerDevices = ["secret-device-of-Tess"], maintenanceMessage = message });
        var guest = new Guest(server, name);
        server.lookAtWhatIsDue();
        Assert.Equal(isTold, guest.heard.Exists(static text => text.Contains("\"maintenance\"") && text.Contains("\"isActive\":true")));
    }
}
