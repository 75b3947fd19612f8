using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Xunit;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Tests.Game.Net.Api;

public sealed class AskTests
{
    [Theory]
    [InlineData("""{"status_code":0,"data":7}""", "7")]
    [InlineData("""{"status_code":28,"data":8}""", "8")]
    [InlineData("""{"status_code":20,"data":{"why":"late"}}""", "REWARD_IS_NOT_AVAILABLE")]
    [InlineData("""{"status_code":0,"data":"many"}""", "NONE")]
    [InlineData("<html>", "NONE")]
    [InlineData(null, "NONE")]
    public void onlyAReadableReplyWithAnExpectedStatusIsAnAnswer(string? reply, string outcome) => GameDriver.play(async _ =>
    {
        try
        {
            Assert.Equal(outcome, $"{(await new Answering(reply).askAsync(new Claim(true), StatusCode.USER_NOT_JOINED)).data}");
        }
        catch (ServerResponseException error)
        {
            Assert.Equal(outcome, error.status.ToString());
        }
    });

    [Fact]
    public void eachAttemptOfACommandCarriesItsOneKey() => GameDriver.play(_ =>
    {
        static JToken? keyOf(Claim claim) =>
            JsonMapper.parse(JsonMapper.write(ClientServerUtils.generateRequest(claim, "claim")))["data"]!["commandKey"];

        var claim = new Claim(true);
        Assert.Equal((string?)keyOf(claim), (string?)keyOf(claim));
        Assert.NotEqual((string?)keyOf(claim), (string?)keyOf(new Claim(true)));
        Assert.Null(keyOf(new Claim(false)));
        return Task.CompletedTask;
    });

    private sealed class Claim(bool countsOnce) : SerializableServerCommand<Reply>("claim", null, countsOnce);

    private sealed class Reply : BaseResponse
    {
        public int data { get; set; }
    }

    private sealed class Answering(string? reply) : ICommandSender
    {
        public void sendCommand(BaseServerCommand command, IResponseHandler responseHandler)
        {
            if (reply == null)
                responseHandler.handleError(command.getCommandName(), "no line");
            else
                responseHandler.handleResponse(command.getCommandName(), reply);
        }
    }
}
