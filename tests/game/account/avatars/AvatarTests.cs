using Velmora.Engine;
using Velmora.Game.Account.Avatars;
using Velmora.Tests.Game.Economy;
using Xunit;

namespace Velmora.Tests.Game.Account.Avatars;

public sealed class AvatarTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("avatars").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void aPictureIsFetchedOnceAndAgainOnlyWhenItsFileIsBroken() => GameDriver.play(_ =>
    {
        var graph = new Graph(128);
        Dictionary<string, Sprite> memory = [];
        var first = fetch("42", memory, graph);
        Assert.Same(first, fetch("42", memory, graph));
        Assert.Equal(128, fetch("42", [], graph)!.width);
        Assert.Equal(["42/picture?type=square&height=128&width=128"], graph.queries);

        File.WriteAllText(Path.Combine(_folder, "42"), "no picture");
        Assert.NotNull(fetch("42", [], graph));
        Assert.Equal(2, graph.queries.Count);
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData("../42", 128, 0)]
    [InlineData("me?fields=email", 128, 0)]
    [InlineData("42", 6, 1)]
    public void aStrangeIdOrATinyPictureGivesTheChosenAvatarAndStoresNothing(string id, int size, int queries) => GameDriver.play(_ =>
    {
        var graph = new Graph(size);
        Assert.Null(fetch(id, [], graph));
        Assert.Equal(queries, graph.queries.Count);
        Assert.Empty(Directory.GetFiles(_folder));
        return Task.CompletedTask;
    });

    [Fact]
    public void aNameAndAPictureAreBothNeeded()
    {
        using var purse = new Purse();
        var popup = new PlayerNamePopupContext(new Pictures(), purse.progress);
        void type(string name) => ((Action<object?>)popup["textChangedCommand"]!)(name);

        type("Ann");
        Assert.False(popup.confirmEnabled);
        popup.proposeAvatar();
        type("Ann");
        Assert.True(popup.confirmEnabled);
        type("  ");
        Assert.False(popup.confirmEnabled);
    }

    private Sprite? fetch(string id, Dictionary<string, Sprite> memory, Graph graph)
    {
        List<Sprite?> answers = [];
        new FacebookAvatarProvider(id, null, memory, new TextureCache(() => _folder), graph).getAvatar(answers.Add);
        return Assert.Single(answers);
    }

    private sealed class Pictures : IIndexAvatarProvider
    {
        public int Length => 4;

        public Sprite? getAvatar(int id) => null;
    }

    private sealed class Graph(int size) : IFacebookGraph
    {
        public List<string> queries { get; } = [];

        public void getPicture(string query, Action<Texture?, string?> answer)
        {
            queries.Add(query);
            answer(new Texture(size, size), null);
        }
    }
}
