using Xunit;

namespace Velmora.Tests.Engine;

public class SmokeTests
{
    [Fact]
    public void runs() => Assert.Equal(2, 1 + 1);
}
