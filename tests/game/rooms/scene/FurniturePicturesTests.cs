using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Rooms.Scene.Cameras;
using Velmora.Game.Rooms.Scene.Items;
using Xunit;

namespace Velmora.Tests.Game.Rooms.Scene;

public sealed class FurniturePicturesTests
{
    [Fact]
    public void aPictureReportsInMidSpringThatItIsThereAndAtOnceWhereItStoodBefore() => play(async (game, chair) =>
    {
        var (reports, chosen) = (0, new List<int>());
        var row = new RoomItem_SingleRowVariantsData { variantOpened = () => reports++, selectedVariantChanged = chosen.Add };
        row.setup(2);
        for (var i = 0; i < 2; i++)
        {
            row.addSpriteData(chair.child(i), i);
            row.setupSprite(i);
        }
        Assert.Equal((false, 0), (chair.child(1).sceneObject.activeSelf, chair.child(1).sceneObject.get<SpriteRenderer>()!.color.a));

        row.selected = 1;
        row.showSelected(isImmediate: false);
        await game.seconds(0.28f);
        Assert.Equal(0, reports);
        await game.seconds(0.1f);
        Assert.Equal(1, reports);
        Assert.InRange(chair.child(1).localScale.X, 1.7f, 1.99f);
        await game.seconds(0.3f);
        Assert.Equal(2, chair.child(1).localScale.X);

        row.selected = -1;
        row.selected = 0;
        row.showSelected(isImmediate: true);
        Assert.Equal((2, "1 0"), (reports, string.Join(' ', chosen)));
    });

    [Theory]
    [InlineData(ArrowDirection.LEFT, 2, 0, 270), InlineData(ArrowDirection.TOP, 0, -2, 180), InlineData(ArrowDirection.RIGHT, -2, 0,
        90), InlineData(ArrowDirection.BOTTOM, 0, 2, 0)]
    public void anArrowStandsOppositeToWhereItPoints(ArrowDirection direction, float right, float up, float angle) =>
        play(async (game, chair) =>
        {
            chair.child(0).sceneObject.setActive(false);
            var middle = chair.child(1).sceneObject.get<SpriteRenderer>()!.worldBounds.center;
            game.find<RoomItemHighlighter>().showArrowOnItem("Chair", ArrowDirection.TOP, 5);
            game.find<RoomItemHighlighter>().showArrowOnItem("Chair", direction, 2);
            await game.frames(2);

            var arrow = Assert.Single(game.world.findAll<Canvas>()).transform;
            Assert.True(Vector2.Distance(middle + new Vector2(right, up), arrow.position.AsVector2()) < 0.01f,
                $"{arrow.position} beside {middle}");
            Assert.Equal(angle, (arrow.angle + 360) % 360, 0.01);
            game.find<RoomItemHighlighter>().hidePreviouslyShownArrow();
            Assert.False(arrow.sceneObject.isActive);
        });

    [Fact]
    public void aThingIsInViewOnlyWithItsWholeWidth() => play(async (game, chair) =>
    {
        var eye = game.find<Camera>().sceneObject.add<CameraCalculationComponent>();
        await game.frames();
        foreach (var thing in (SceneObject[])[chair.child(1).sceneObject, chair.sceneObject])
        {
            var parts = thing.getAllInChildren<SpriteRenderer>();
            var half = (parts.Max(static part => part.worldBounds.max.X) - parts.Min(static part => part.worldBounds.min.X)) / 2;
            var furthest = eye.transform.position.X + eye.cameraSize.X / 2 - half;
            Assert.Equal((true, false), (eye.isObjectVisible(new Vector2(furthest - 0.01f, 50), thing),
                eye.isObjectVisible(new Vector2(furthest + 0.01f, 0), thing)));
        }
    });

    private static void play(Func<GameDriver, Transform, Task> story) => GameDriver.play(async game =>
    {
        new SceneObject("Camera").add<Camera>();
        var chair = Resources.parseTemplate("""
            <object name="Chair" position="3,1">
              <object name="a" position="-2,0"><SpriteRenderer sprite="Textures/UI/UILibrary/Icons/palette"/></object>
              <object name="b" scale="2"><SpriteRenderer sprite="Textures/UI/UILibrary/Icons/palette"/></object>
            </object>
            """, "chair")!.copy();
        chair.name = "Chair";
        Resources.parseTemplate("""<object name="Effects"><RoomItemHighlighter arrowPrefab="Prefabs/Rooms/ItemArrow"/></object>""",
            "effects")!.copy();
        await game.frames();
        await story(game, chair.transform);
    });
}
