using Velmora.Engine;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Core.Ui;
using Velmora.Game.Ui.Binding.Scrolling;
using Velmora.Tests.Desktop;
using Velmora.Tests.Engine.Text;
using Xunit;
using static Velmora.Tests.Game.Clubs.ClubGame;

namespace Velmora.Tests.Game.Clubs;

[Collection(nameof(Alone))]
public sealed class ForeignMessageTests : IDisposable
{
    private readonly OwnFonts _fonts = new();

    public void Dispose() => _fonts.Dispose();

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
