using System.Numerics;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Ui;
using Velmora.Game.Ui.Binding.Scrolling;
using Xunit;

namespace Velmora.Tests.Game.Core.Ui;

/// <summary>The small components, in the scenes in which they can be tried.</summary>
public class ComponentScenesTests
{
    [Fact]
    public void aTextWaitsUnseenAndIsThenWrittenOut() => open("Texts", async game =>
    {
        var label = game.find("Story").get<Label>()!;
        var own = label.color = new Color(1, 0.5f, 0.5f);
        var effect = game.find<TextRevealEffect>();
        effect.reveal();
        await game.frames(5);
        effect.reveal();
        var shown = new List<int>();
        for (var frame = 0; frame < 27; frame++)
        {
            shown.Add(label.color.a == 0 ? 0 : label.visibleCharacterLimit);
            await game.frames();
        }
        Assert.InRange(shown.Count(static x => x == 0), 20, 22);
        Assert.Equal([1, 3, 5, 7, 8], shown.SkipWhile(static x => x == 0).Take(5));
        Assert.Equal(own, label.color);

        effect.reveal();
        label.sceneObject.setActive(false);
        Assert.Equal((own, int.MaxValue), (label.color, label.visibleCharacterLimit));
    });

    [Theory]
    [InlineData("Praise", "Again")]
    [InlineData("Curved", "Off and on")]
    public void aBentTextKeepsItsArcWhateverHappensToIt(string name, string again) => open("Texts", async game =>
    {
        var label = game.find(name).get<Label>()!;
        Vector2[] places() => [.. label.characters.ToArray().Select(static x => (x.quad.a + x.quad.c) / 2)];
        var (text, arc) = (label.text, places());
        Assert.True(arc[arc.Length / 2 + 1].Y > arc[0].Y + 15);
        await game.tap(again);
        await game.seconds(2);
        Assert.Equal(arc, places());

        await game.tap(again);
        label.text = "Hi";
        await game.seconds(2);
        label.text = text;
        await game.frames(2);
        Assert.Equal(arc, places());
    });

    [Fact]
    public void eachLetterGetsOneSpark() => open("Texts", async game =>
    {
        var sparks = new HashSet<SceneObject>();
        var (stage, animator) = (game.find("Stage").transform, game.find<TextArcAnimator>());
        animator.PlayAnimation();
        for (; animator.isAnimating; await game.frames())
            sparks.UnionWith(Enumerable.Range(0, stage.childCount)
                .Select(i => stage.child(i).sceneObject).Where(static x => x.name == "Spark(Clone)"));
        Assert.Equal("Welldone!".Length, sparks.Count);
    });

    [Fact]
    public void aSelectorStopsAtItsEnds() => open("Texts", async game =>
    {
        var (selector, heard) = (game.find<UITextSelector>(), new List<string>());
        selector.addListener(heard.Add);
        selector.setCurrentValue("Unknown");
        await game.tap("Next");
        await game.shown("NoNext");
        await game.tap("Previous");
        await game.tap("Previous");
        await game.shown("NoPrevious");
        Assert.Null(game.world.find("Previous"));
        Assert.Equal(Resources.load<StringsProviderSO>("Scenes/Tests/Bindings/Qualities")!.strings.Reverse(), heard);
    });

    [Fact]
    public void motionsEndWhereTheyShould() => open("Motion", async game =>
    {
        foreach (var button in new[] { "Hide", "Away", "Jump", "Tap", "Introduce", "Move", "Grow", "Jump" })
            await game.tap(button);
        await game.seconds(1.5f);
        float scaleOf(string name) => MathF.Round(game.find(name).transform.localScale.X, 3);
        Assert.Equal([0, 0, 1, 1, 1.5f], new[] { "Gift", "Bell", "Heart", "Trophy", "Crystal" }.Select(scaleOf));
        Assert.Equal(new Vector2(100, 0), game.find("Flier").transform.anchoredPosition);
        Assert.Null(game.find<UICurveAnimationComponent>().currentTween);
        Assert.Equal(30, game.find("Letter").transform.anchoredPosition.X, 0.01f);

        var material = game.find("Band").get<RawImage>()!.material!;
        var before = material.getFloat("_MainTexY");
        await game.frames(60);
        Assert.Equal(0.15f, material.getFloat("_MainTexY") - before, 0.001f);
    });

    [Fact]
    public void whoWaitsForAnElementThatGoesIsTold() => open("Motion", async game =>
    {
        var hiding = game.find<UIRevealAnimator>().hideAsync();
        game.find("Gift").destroy();
        await game.seconds(0.5f);
        Assert.True(hiding.IsCanceled);
    });

    [Fact]
    public void picturesGreyedTwiceGetTheirOwnLookBack() => open("Motion", async game =>
    {
        var piggy = game.find("Piggy").get<Image>()!;
        var own = piggy.material = new Material();
        await game.tap("Grey");
        game.find<UIDesaturator>().desaturate(0.5f);
        Assert.Equal(0.5f, piggy.material!.getFloat("_Saturation"));
        await game.tap("Grey");
        Assert.Same(own, piggy.material);
    });

    [Fact]
    public void whatHangsAtAnEdgeGivesWayToANotchAndComesBack() => open("Layout", async game =>
    {
        string[] names = ["SafeAreaFitter", "SafeAreaHorizont", "SafeAreaHorizontWithGap", "SafeAreaHorizont_WithOffset"];
        float[] places() => [.. names.Select(name => MathF.Round(game.find(name).transform.anchoredPosition.X))];
        Assert.Equal([0, 0, 0, 0], places());
        var asleep = game.find("SafeAreaHorizont");
        asleep.setActive(false);
        await game.tap("Notch");
        asleep.setActive(true);
        Assert.Equal([90, 90, 45, -60], places());
        Assert.Equal(1440 - 90 - 40, game.find("SafeArea").transform.rect.width, 0.01f);
        await game.tap("Notch");
        Assert.Equal([0, 0, 0, 0], places());
    });

    [Theory]
    [InlineData("Fitted", 1440, 240 / 460f)]
    [InlineData("Contained", 1440, 180 / 420f)]
    [InlineData("Small", 1440, 4.5f)]
    [InlineData("Growing", 1440, 1)]
    [InlineData("Growing", 2376, 2)]
    public void fittersFindTheScale(string name, int width, float scale) => open("Layout", game =>
    {
        Assert.Equal(scale, game.find(name).transform.localScale.X, 0.002f);
        return Task.CompletedTask;
    }, width);

    [Fact]
    public void aContainerWithNoRoomLeavesTheScaleAlone() => open("Layout", async game =>
    {
        var before = game.find("Contained").transform.localScale;
        game.find("Container").transform.sizeDelta = Vector2.Zero;
        await game.frames(3);
        Assert.Equal(before, game.find("Contained").transform.localScale);
    });

    [Theory]
    [InlineData(1728, Anchor.CENTER)]
    [InlineData(2160, Anchor.LEFT)]
    public void listsAdaptToTheScreenAndToTheirMessages(int width, Anchor anchor) => open("Lists", game =>
    {
        Assert.Equal(anchor, game.find<BindScrollIndexPosition>().anchor);
        var heights = game.world.findAll<MessageScrollRectItem>()
            .ConvertAll(static row => (text: row.sceneObject.child("Text")!.transform.rect.height,
                button: row.sceneObject.child("Delete")!.transform.rect.height));
        Assert.All(heights, static x => Assert.Equal(x.text, x.button));
        Assert.True(heights.Distinct().Count() > 1);
        return Task.CompletedTask;
    }, width);

    private static void open(string scene, Func<GameDriver, Task> story, int width = 1440) => GameDriver.play(async game =>
    {
        GameSession.enableUnitTests();
        Screen.resize(width, 1080);
        await SceneSwitcher.load("Scenes/Tests/Components/" + scene).finished;
        await game.seconds(2);
        await story(game);
    });
}
