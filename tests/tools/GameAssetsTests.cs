using Velmora.Check;
using Xunit;

namespace Velmora.Tests.Tools;

public sealed class GameAssetsTests
{
    [Fact]
    public void all_assets_of_the_game_are_whole() => Assert.Empty(GameAssets.check());
}
