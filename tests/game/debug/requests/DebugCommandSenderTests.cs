using Velmora.Engine;
using Velmora.Game.Debug.Requests;
using Velmora.Game.Net.Transport;
using Xunit;

namespace Velmora.Tests.Game.Debug.Requests;

public sealed class DebugCommandSenderTests
{
    [Fact]
    public void itRecordsRepliesOrGivesItsOwn() => GameDriver.play(async game =>
    {
        var (server, heard) = (new Echo(), new List<string>());
        await ask(DebugCommandSender.getInstance()!, "greet");
        var canned = Resources.parseData<DebugCommandSender>(
            """<DebugCommandSender><responses><item command="greet" response="canned"/></responses></DebugCommandSender>""", "canned")!;
        await ask(canned, "greet");
        await ask(canned, "leave");
        Assert.Equal(["greet 1", "canned", "leave 2"], heard);

        await ask(Resources.parseData<DebugCommandSender>("""<DebugCommandSender recordResponses="true"/>""", "recorder")!, "greet");
        var file = Assert.Single(Directory.GetFiles(Path.Combine(game.world.options.cacheFolder!, "DebugResponses")));
        Assert.Matches(@"/greet_\d+\.json$", file);
        Assert.Equal(("greet 3", "greet 3"), (heard[^1], File.ReadAllText(file)));

        async Task ask(DebugCommandSender sender, string command)
        {
            sender.initialize(server);
            var handler = new ResponseHandler();
            handler.registerHandler(command, heard.Add);
            sender.sendCommand(new Command(command), handler);
            await game.seconds(0.1f);
        }
    });

    private sealed class Command(string name) : BaseServerCommand(name);

    /// <summary>Answers with the command's name and how many it has had.</summary>
    private sealed class Echo : ICommandSender
    {
        private int _count;

        public void sendCommand(BaseServerCommand command, IResponseHandler responseHandler) =>
            responseHandler.handleResponse(command.getCommandName(), $"{command.getCommandName()} {++_count}");
    }
}
