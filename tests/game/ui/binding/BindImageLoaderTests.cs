/*
 * Checks how BindImageLoader brings the picture behind a URL onto a card's Image when the card is
 * hidden, the URL changes or the fetch fails. Pictures are told apart by width: draw makes one,
 * publish stores it where the game's CDN address points, and widthOn reads it back from the
 * sprite. A test sets offer.imageUrl, runs frames and compares the width. One test replaces
 * Web.handler instead, to decide itself in which order the answers come.
 */
using SkiaSharp;
using Velmora.Engine;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;
using Velmora.Tests.Game.Content;
using Xunit;

namespace Velmora.Tests.Game.Ui.Binding;

public sealed class BindImageLoaderTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly DataContext _offer;
    private readonly string _network;
    private readonly SceneObject _card;

    public BindImageLoaderTests()
    {
        // The CDN address is a plain folder, so a picture that was not published makes a failed
        // fetch without a real network.
        EnvironmentLinks.CDN = _network = Directory.CreateDirectory(Path.Combine(_game.dataFolder, "network")).FullName;
        (_offer, _card) = makeCard();
    }

    private int? shown => widthOn(_card);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void aCardThatIsHiddenWhileItsPictureComesHasItWhenItIsShownAgain()
    {
        _offer["imageUrl"] = publish(7);
        _game.frames(1);
        // The single frame before lets the load begin, and the thirty after it let it end while
        // the card is hidden. Null then shows that a hidden card is not given the picture.
        _card.setActive(false);
        _game.frames(30);
        Assert.Null(shown);
        _card.setActive(true);
        _game.frames(60);
        Assert.Equal(7, shown);
    }

    [Fact]
    public void theFormerOffersPictureIsNotShownWhenItComesAfterTheNextWasAskedFor()
    {
        // The log goes to _game, because the wait below looks for the loader's message in
        // _game.lines.
        using var live = new World(new WorldOptions { isLive = true, cacheFolder = _game.cacheFolder }) { log = { handler = _game } };
        using ManualResetEventSlim mayAnswerFirst = new(), mayAnswerSecond = new();
        // Every request blocks here until its own event is set, so the test decides which picture
        // comes first. The wait holds up the thread that carries the request, which therefore
        // can't be the one running the frames.
        Web.handler = new Answer(request =>
        {
            var isFirst = request.RequestUri!.AbsolutePath == "/7.png";
            (isFirst ? mayAnswerFirst : mayAnswerSecond).Wait();
            return new HttpResponseMessage { Content = new ByteArrayContent(draw(isFirst ? 7 : 8)) };
        });
        var (offer, card) = makeCard();
        offer["imageUrl"] = "https://content.example/7.png";
        live.frame();
        offer["imageUrl"] = "https://content.example/8.png";
        live.frame();
        mayAnswerFirst.Set();
        Assert.Null(playUntil(() => _game.lines.Exists(static line => line.EndsWith("7.png loading complete"))));
        // Five more frames give the late picture of the former offer time to appear, if it were
        // going to.
        Assert.Null(playUntil(static () => false, frames: 5));
        mayAnswerSecond.Set();
        Assert.Equal(8, playUntil(() => widthOn(card) != null));

        // Runs frames until the condition holds or the frames run out, and returns the width then
        // shown. The sleep gives the requests real time to finish: 1000 frames last at least five
        // seconds.
        int? playUntil(Func<bool> isOver, int frames = 1000)
        {
            for (; frames > 0 && !isOver(); frames--)
            {
                live.frame();
                Thread.Sleep(5);
            }
            return widthOn(card);
        }
    }

    [Fact]
    public void anOfferThatComesInTheVeryFrameOfTheFormersPictureHasItsOwn()
    {
        var (former, next) = (publish(7), publish(8));
        // The frame in which the former picture arrives isn't known, so the change of URL is tried
        // in ten successive frames.
        for (var frames = 0; frames < 10; frames++)
        {
            var (offer, card) = makeCard();
            // The closures would share the loop's counter, so each round counts down a copy. With
            // 3 the URL changes at the fourth call, and afterwards the copy is below zero and
            // changes nothing.
            var left = frames;
            _game.world.onPhase(FramePhase.Frame, () =>
            {
                if (left-- == 0)
                    offer["imageUrl"] = next;
            });
            offer["imageUrl"] = former;
            _game.frames(60);
            Assert.Equal(8, widthOn(card));
        }
    }

    /// <summary>Without a line it asks less and less often, and complains once.</summary>
    [Fact]
    public void aPictureThatCouldNotBeFetchedComesOnceThereIsALineAgain()
    {
        // Counted in frames, sixty to the second.
        const int MINUTE = 60 * 60;
        _offer["imageUrl"] = URLUtils.assembleUrl("7.png");
        _game.frames(10 * MINUTE);
        Assert.InRange(countAttempts(), 3, 8);
        Assert.Single(_game.takeErrors());
        publish(7);
        _game.frames(10 * MINUTE);
        Assert.Equal(7, shown);

        // Whoever looks again needn't wait, but doesn't ask each time either.
        _offer["imageUrl"] = URLUtils.assembleUrl("8.png");
        _game.frames(MINUTE);
        // Forgets the earlier attempts, so that the next count covers the fifty times the card is
        // shown again. At least one attempt must come from those, but far fewer than fifty.
        _game.lines.Clear();
        for (var i = 0; i < 50; i++)
        {
            _card.setActive(false);
            _card.setActive(true);
            _game.frames(6);
        }
        Assert.InRange(countAttempts(), 1, 6);
        _game.takeErrors();
        publish(8);
        _card.setActive(false);
        _card.setActive(true);
        _game.frames(60);
        Assert.Equal(8, shown);

        int countAttempts() => _game.lines.Count(static line => line.StartsWith("[ImageLoader] start loading"));
    }

    /// <summary>
    /// Registers a new offer under the same name before the card is made, so that the card's key
    /// finds this offer.
    /// </summary>
    private static (DataContext offer, SceneObject card) makeCard()
    {
        var offer = new DataContext();
        Model.instance.registerContext("offer", offer);
        return (offer, Resources.parseTemplate(
            "<object name='Card' rect='center 100x100'><Image/><BindImageLoader key='offer.imageUrl'/></object>", "test")!.copy());
    }

    /// <summary>Each picture has a width of its own.</summary>
    private static int? widthOn(SceneObject card) => card.get<Image>()!.sprite?.texture?.width;

    private static byte[] draw(int width)
    {
        using var texture = new Texture(width, 5);
        texture.pixels.Erase(SKColors.Red);
        return texture.toPng();
    }

    /// <summary>
    /// The file must lie where the address from assembleUrl leads, hence the dev folder. Tests that
    /// want a missing picture call assembleUrl alone.
    /// </summary>
    private string publish(int width)
    {
        var file = Path.Combine(_network, "dev", $"{width}.png");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, draw(width));
        return URLUtils.assembleUrl($"{width}.png");
    }

    /// <summary>
    /// Answers the synchronous and the asynchronous way alike. SendAsync runs the answer before it
    /// returns, so a waiting answer blocks its caller too.
    /// </summary>
    private sealed class Answer(Func<HttpRequestMessage, HttpResponseMessage> answer) : HttpMessageHandler
    {
        protected override HttpResponseMessage Send(HttpRequestMessage request, CancellationToken cancellationToken) => answer(request);

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            Task.FromResult(answer(request));
    }
}
