using Velmora.Engine;
using Velmora.Game.Account.Social;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Device;
using Velmora.Game.Debug.Map;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;
using Xunit;

namespace Velmora.Tests.Game.Debug.Map;

public sealed class DebugCohortsContextTests : ICommandSender
{
    private string _reply = "";

    [Theory]
    [InlineData("""{"data":{"configs":[{"name":"cohorts","version":2,"cohorts":[{"id":3,"name":"A"},{"id":5,"name":"B","disable":true},{"id":7,"name":"C"}]}]}}""", "A 3, C 7, Exit the Cohort 0")]
    [InlineData("""{"data":{"configs":[]}}""", "Exit the Cohort 0")]
    [InlineData("""{"status_code":6}""", "Exit the Cohort 0")]
    public void testersAreOfferedTheCohortsThatAreOpenAndTheWayOut(string reply, string offered)
    {
        _reply = reply;
        using var world = new World();
        GameSession.enableUnitTests();
        var services = GameSession.getServiceLocator();
        services.registerService<IDeviceIdentifierProvider>(new DeviceIdentifierProvider());
        services.registerService<IConfigProvider>(new ConfigProvider());
        services.registerService<ICommandSender>(this);

        var list = new DebugCohortsContext();
        list.fillContext().forget();
        for (var i = 0; i < 5; i++)
            world.frame();

        Assert.Equal(offered, string.Join(", ", list.List.Cast<DataContext>().Select(static x => $"{x["cohortName"]} {x["cohortId"]}")));
    }

    void ICommandSender.sendCommand(BaseServerCommand command, IResponseHandler responseHandler) =>
        responseHandler.handleResponse(command.getCommandName(), _reply);
}
