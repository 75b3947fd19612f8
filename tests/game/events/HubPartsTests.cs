using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Events.Framework.Screens;
using Xunit;

namespace Velmora.Tests.Game.Events;

public sealed class HubPartsTests
{
    [Fact]
    public void theFrameIsAsHighAsItsIconsNeedAndGoneWithoutAny() => play("""
        <object name="Stage"><Canvas/>
          <object name="Frame" rect="center 200x700"/>
          <object name="Icons" rect="center 200x600">
            <GridGroup cellSize="100 150"/>
            <object name="A" rect="center 9x9" active="false"><EventHubIcon/></object> <object name="B" rect="center 9x9" active="false"><EventHubIcon/></object>
            <object name="C" rect="center 9x9" active="false"><EventHubIcon/></object> <object name="D" rect="center 9x9" active="false"><EventHubIcon/></object>
            <object name="E" rect="center 9x9" active="false"><EventHubIcon/></object>
          </object>
          <object name="Fitter"><EventsHubIconFitter rectTransform="#Frame" gridLayoutGroup="#Icons" eventIcons="#A; #B; #C; #D; #E"/></object>
        </object>
        """, game =>
    {
        var (frame, icons, heights) = (game.find("Frame").transform, game.find("Icons").transform, new List<float>());
        Assert.Equal(Vector3.Zero, frame.localScale);
        for (var i = 0; i < icons.childCount; i++)
        {
            icons.child(i).sceneObject.setActive(true);
            heights.Add(frame.sizeDelta.Y);
        }
        Assert.Equal([250, 400, 550, 700, 700], heights);
        icons.child(1).sceneObject.setActive(false);
        icons.child(4).sceneObject.setActive(false);
        Assert.Equal((550, Vector3.One), (frame.sizeDelta.Y, frame.localScale));
        return Task.CompletedTask;
    });

    [Fact]
    public void aStarLandsWhereItsRowIsWhenItSetsOut() => play("""
        <object name="Stage"><Canvas/>
          <object name="Start" rect="center 10x10 -300,0"/> <object name="Row" rect="center 10x10"/> <object name="Star" rect="center 10x10" active="false"/>
          <object name="Flights"><BindEventFlyItemAnimation flyItemRectTransform="#Star" startPosition="#Start"/></object>
        </object>
        """, async game =>
    {
        var (star, row, landings) = (game.find("Stage").child("Star")!, game.find("Row").transform, 0);
        game.find<BindEventFlyItemAnimation>().animate(new BindEventFlyItemAnimation.FlyAnimationData(() => row, () => landings++));
        await game.seconds(0.2f);
        Assert.True(star.isActive);
        row.anchoredPosition = new Vector2(200, 400);
        var nearest = float.MaxValue;
        for (var i = 0; i < 76; i++)
        {
            Assert.True(landings == 0 || i > 70, "too early");
            nearest = Math.Min(nearest, Vector3.Distance(star.transform.position, row.position));
            await game.frames();
        }
        Assert.Equal((1, false, game.find("Start").transform.position), (landings, star.isActive, star.transform.position));
        Assert.InRange(nearest, 0, Vector3.Distance(game.find("Start").transform.position, row.position) / 20);
    });

    private static void play(string scene, Func<GameDriver, Task> story) => GameDriver.play(async game =>
    {
        new SceneObject("Camera").add<Camera>();
        Resources.parseTemplate(scene, "stage")!.copy().name = "Stage";
        await game.frames();
        await story(game);
    });
}
