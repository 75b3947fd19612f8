using Velmora.Game.App.Session;
using Velmora.Game.Core.Binary;
using Velmora.Tests.Game.Content.Configs;
using Xunit;
using static Velmora.Tests.Desktop.RoomGame;

namespace Velmora.Tests.Desktop;

public sealed class FaultyContentTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("velmora-").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Theory]
    [InlineData("content/Configs/{0}.json")]
    [InlineData("cache/Configs/{0}_9999.cache")]
    public void withACommaTooManyInEveryListOfEveryConfigurationALevelIsPlayed(string place)
    {
        foreach (var name in FaultyConfigs.names)
            if (FaultyConfigs.spoil(name) is { } text)
                write(string.Format(place, name), place.EndsWith(".cache")
                    ? BinaryText.toBytes(text)
                    : System.Text.Encoding.UTF8.GetBytes(text));
        play(_folder, async game =>
        {
            game.expectError(" version 9999: ");
            await enterLevel(game);
            await win(game);
            await game.gone("LevelView", 60);
            Assert.Equal(2, GameSession.getServiceLocator()
                .getService<Velmora.Game.Account.Levels.ILevelProgression>().getCurrentLevelId().id);
            Assert.Contains(game.log, static line => line.Contains("shop version 9999: items[0] is empty, line "));
        });
    }

    private void write(string path, byte[] bytes)
    {
        var file = Path.Combine(_folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
    }
}
