using System.Reflection;
using Velmora.Game.Account.Cohorts;
using Velmora.Game.Net.Api;
using Velmora.Tests.Game.Content.Updates;
using Xunit;

namespace Velmora.Tests.Game.Content.Cohorts;

public sealed class FCDMonitorTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void theDayComesFromLoginsAndIsFetchedWhenItChanges()
    {
        var server = new FakeServer();
        var api = DispatchProxy.Create<IClientServerAPI, Login>();
        var monitor = new FCDMonitor(server, server, api, server);
        var days = new List<int>();
        monitor.onGetFCD += days.Add;
        ((Login)(object)api).tell(3);
        Assert.Equal(3, monitor.currentFCD);

        server.push("fcdUpdated");
        Assert.Single(server.sent);
        server.reply("""{"status_code":0,"data":{"fcd":5}}""");
        server.push("fcdUpdated");
        server.reply("""{"status_code":1}""");
        Assert.Equal([3, 5], days);

        monitor.Dispose();
        ((Login)(object)api).tell(9);
        server.push("fcdUpdated");
        Assert.Equal((5, 2), (monitor.currentFCD, server.sent.Count));
    }

    /// <summary>A login of which only the event matters.</summary>
    public class Login : DispatchProxy
    {
        private Action<int>? _listeners;

        public void tell(int fcd) => _listeners?.Invoke(fcd);

        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
        {
            if (targetMethod!.Name == "add_onGetFCD")
                _listeners += (Action<int>)args![0]!;
            if (targetMethod.Name == "remove_onGetFCD")
                _listeners -= (Action<int>)args![0]!;
            return null;
        }
    }
}
