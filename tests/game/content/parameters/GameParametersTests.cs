using Velmora.Game.Content.Parameters;
using Xunit;

namespace Velmora.Tests.Game.Content.Parameters;

public sealed class GameParametersTests
{
    [Fact]
    public void aKeyTakesOneValueOfEachType()
    {
        var parameters = new GameParametersProvider();
        Action[] stores = [() => parameters.setValue("key", 1), () => parameters.setValue("key", 2f),
            () => parameters.setValue("key", "three")];
        Array.ForEach(stores, static store => store());

        Assert.All(stores, static store => Assert.Throws<ArgumentException>(store));
        Assert.Equal((1, 2f, "three"), (parameters.getIntValue("key"), parameters.getFloatValue("key"), parameters.getStringValue("key")));
    }
}
