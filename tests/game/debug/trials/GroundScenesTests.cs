using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Debug.Trials;
using Xunit;

namespace Velmora.Tests.Game.Debug.Trials;

public sealed class GroundScenesTests
{
    [Fact]
    public void pieces_burst_fall_and_are_followed_by_others() => GameDriver.play(async game =>
    {
        await SceneSwitcher.load("Scenes/Tests/Ground/Board").finished;
        await game.seconds(10);
        var touched = pieceAt(game, new Vector2(0, -3));
        var above = pieceAt(game, new Vector2(0, -2));
        await game.tap(Camera.main!.worldToScreen(new Vector2(0, -3)));
        await game.seconds(0.1f);
        Assert.True(touched.isDestroyed);
        await game.seconds(10);
        Assert.Equal(49, pieces(game).Count);
        Assert.True(above.isDestroyed || above.transform.localPosition.Y < -2.9f);
    });

    [Fact]
    public void a_thousand_rows_need_a_dozen_objects() => GameDriver.play(async game =>
    {
        await SceneSwitcher.load("Scenes/Tests/Ground/Tabs").finished;
        var list = game.find<RecycledRows>();
        var view = game.find("All").get<ScrollView>()!;
        Assert.Contains("Row 1", shown());
        view.verticalPosition = 0;
        await game.frames(2);
        Assert.Contains("Row 1000", shown());
        Assert.InRange(list.transform.childCount, 5, 12);
        await game.tap("MeTab");
        Assert.False(list.sceneObject.isActive);

        IEnumerable<string> shown() => list.sceneObject.getAllInChildren<Label>()
            .Where(label => view.viewport!.worldRect.contains(label.transform.worldRect.center)).Select(static label => label.text);
    });

    [Fact]
    public void the_entrance_ends_with_a_button_that_can_be_pressed() => GameDriver.play(async game =>
    {
        await SceneSwitcher.load("Scenes/Tests/Ground/Entrance").finished;
        await game.frames(2);
        Assert.Equal(0, game.find("Play").transform.localScale.X);
        await game.seconds(1.3f);
        Assert.InRange(game.find("Play").transform.localScale.X, 0.99f, 1.05f);
        Assert.InRange(game.find("Logo").transform.rect.width, 300, 1400);
    });

    private static List<SceneObject> pieces(GameDriver game) =>
        [.. game.find("Board").getAllInChildren<SpriteRenderer>()
            .Select(static x => x.sceneObject).Where(static x => x.name.StartsWith("Piece"))];

    private static SceneObject pieceAt(GameDriver game, Vector2 place) =>
        pieces(game).Single(x => Vector2.Distance(new Vector2(x.transform.position.X, x.transform.position.Y), place) < 0.1f);
}
