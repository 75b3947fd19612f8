using Velmora.Engine;
using Velmora.Game.Net.Transport;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Game.Net.Transport;

public sealed class SecretMaskTests
{
    [Fact]
    public void aHiddenTextIsInNoLineWhateverItIsCalledThere()
    {
        const string id = "5ecfb1f1-5f1d-4a0f-9c39-0d7a3b4f7c11";
        using var world = new World();
        var lines = new List<string>();
        world.log.handler = new LineRecorder(lines);
        world.log.onLogged += (message, stackTrace, _) => lines.Add(message + stackTrace);
        world.log.hide(id);
        world.log.hide("000123.4567");
        Log.info($$"""{"adminDeviceId":"{{id}}","name":"Ann"}""");
        Log.exception(new InvalidOperationException($"from {id}"));
        Assert.Equal(4, lines.Count(static line => line.Contains("***")));
        Assert.DoesNotContain(lines, static line => line.Contains(id));
    }

    [Theory]
    [InlineData("""{"pass":"a\"b","login":"c"}""", """{"pass":"***","login":"c"}""")]
    [InlineData("""{"data":{"deviceId":"1-2"},"token":"","u":"3"}""", """{"data":{"deviceId":"***"},"token":"","u":"3"}""")]
    [InlineData("""{"lastDeviceId":"1-2","userId":7}""", """{"lastDeviceId":"***","userId":7}""")]
    [InlineData("""{"facebookId":"12","appleId":"3.4","fcd":2}""", """{"facebookId":"***","appleId":"***","fcd":2}""")]
    [InlineData("""{"data":"{\"deviceId\":\"1-2\",\"name\":\"Ann\"}","u":"3"}""", """{"data":"{\"deviceId\":\"***\",\"name\":\"Ann\"}","u":"3"}""")]
    [InlineData("""{"a":"{\"b\":\"{\\\"token\\\":\\\"x\\\"}\"}"}""", """{"a":"{\"b\":\"{\\\"token\\\":\\\"***\\\"}\"}"}""")]
    [InlineData("""{"request":"{\"from\":\"1-2\",\"qty\":5}","places":{"from":1}}""", """{"request":"{\"from\":\"***\",\"qty\":5}","places":{"from":1}}""")]
    [InlineData("{\"token\":\"cut off", "{\"token\":\"***\"")]
    public void whatOpensAnAccountIsLeftOut(string json, string logged) => Assert.Equal(logged, SecretMask.mask(json));
}
