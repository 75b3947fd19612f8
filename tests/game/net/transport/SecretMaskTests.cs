using Velmora.Game.Net.Transport;
using Xunit;

namespace Velmora.Tests.Game.Net.Transport;

public sealed class SecretMaskTests
{
    [Theory]
    [InlineData("""{"pass":"a\"b","login":"c"}""", """{"pass":"***","login":"c"}""")]
    [InlineData("""{"data":{"deviceId":"1-2"},"token":"","u":"3"}""", """{"data":{"deviceId":"***"},"token":"","u":"3"}""")]
    [InlineData("""{"lastDeviceId":"1-2","userId":7}""", """{"lastDeviceId":"***","userId":7}""")]
    [InlineData("{\"token\":\"cut off", "{\"token\":\"***\"")]
    public void whatOpensAnAccountIsLeftOut(string json, string logged) => Assert.Equal(logged, SecretMask.mask(json));
}
