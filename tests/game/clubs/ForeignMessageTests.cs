using Velmora.Engine;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Core.Ui;
using Velmora.Game.Ui.Binding.Scrolling;
using Velmora.Tests.Desktop;
using Xunit;
using static Velmora.Tests.Game.Clubs.ClubGame;

namespace Velmora.Tests.Game.Clubs;

/// <summary>Gives the system a font with 你好, which the game's own lack.</summary>
[Collection(nameof(Alone))]
public sealed class ForeignMessageTests : IDisposable
{
    private const string FOLDERS = "XDG_DATA_DIRS";

    private readonly string _folder = Directory.CreateTempSubdirectory("velmora-fonts-").FullName;
    private readonly string? _folders = Environment.GetEnvironmentVariable(FOLDERS);

    public ForeignMessageTests()
    {
        Directory.CreateDirectory(Path.Combine(_folder, "fonts"));
        using var font = File.Create(Path.Combine(_folder, "fonts/World.ttf"));
        typeof(ForeignMessageTests).Assembly.GetManifestResourceStream("World.ttf")!.CopyTo(font);
        Environment.SetEnvironmentVariable(FOLDERS, _folder);
    }

    public void Dispose()
    {
        Environment.SetEnvironmentVariable(FOLDERS, _folders);
        Directory.Delete(_folder, true);
    }

    /// <summary>The font comes after the rows have been made.</summary>
    [Fact]
    public void aMessageInForeignLettersPushesTheNextOneAwayWhenTheChatFirstOpens() => play(null, async game =>
    {
        var ann = await joinAGuest(game);
        foreach (var length in new[] { 60, 5, 40 })
            ann.send(new SendChatMessageCommand(ann.deviceId, ann.club.groupId, string.Concat(Enumerable.Repeat("你好", length))));
        await game.tap("ClubsButton");
        await game.seconds(2);
        RoomGame.picture(game, "foreign-messages");
        var rows = game.find("Messages").getAllInChildren<DynamicScrollViewItem>().Where(static row => row.isVisible)
            .Select(static row => (place: row.transform.getScreenRect(), words: row.sceneObject.child("Bubble/Words")!.transform.getScreenRect()))
            .OrderByDescending(static row => row.place.y).ToList();
        Assert.Equal(3, rows.Count);
        Assert.True(rows[0].words.height > 3 * rows[1].words.height);
        Assert.All(rows, static row => Assert.True(row.words.y > row.place.y));
        Assert.All(rows.Zip(rows.Skip(1)), static pair => Assert.True(pair.First.place.y >= pair.Second.place.max.Y - 1));
    });
}
