/*
 * Tests GameDriver with a small shop whose popup opens two seconds after a tap. open builds the
 * camera and the shop inside the running story, so it has to come first in each story that uses
 * them. One test plays a story to its end, and the other uses fails to compare the messages of
 * stories that break off.
 */
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Testing;

public sealed class GameDriverTests
{
    public sealed class Shop : Component
    {
        public int bought;
        public void buy() => bought++;
        public void open() => World.current.delays.add(2, false, () => sceneObject.child("Popup")!.setActive(true));
    }

    private const string shop = """
        <object name="Shop"><Canvas/><Shop/>
          <object name="Open" rect="top 200x80"><Image/><Button click="Shop.open"/></object>
          <object name="Popup" rect="center 400x400" active="false"><Image/>
            <object name="Buy" rect="bottom 200x80"><Image/><Button click="Shop.buy"/></object>
          </object>
          <object name="Under" rect="center 50x50"><Image/></object>
        </object>
        """;

    private static void open()
    {
        new SceneObject("Camera").add<Camera>();
        var shown = Resources.parseTemplate(shop, "Shop")!.copy();
        // Under stands last in the template and would lie over the popup. As the first child it
        // lies beneath, which the test of the covered tap needs.
        shown.child("Under")!.transform.siblingIndex = 0;
    }

    [Fact]
    public void a_story_taps_its_way_through_the_game()
    {
        Assert.InRange(Quickest.of(1500, () => GameDriver.play(async game =>
        {
            open();
            await game.tap("Open");
            // Buy is not shown until the popup opens, so this tap has to wait; the clock checked
            // below, at 2 to 2.3 s, shows that it waited no longer than needed.
            await game.tap("Popup/Buy");
            await game.tap("Buy");
            Assert.Equal(2, game.find<Shop>().bought);
            Assert.InRange(game.world.clock.realTime, 2, 2.3);
            game.world.settings.setInt("x", 1);
            Assert.True(Directory.Exists(Path.GetDirectoryName(game.world.options.dataFolder)));
        })), 0, 1500);
        Assert.Null(World.currentOrNull);
    }

    [Fact]
    public void failures_say_what_was_wrong()
    {
        fails("There is no active \"Opem\"; did you mean Open?", async game =>
        {
            open();
            game.find("Opem");
            await game.frames();
        });
        fails("Waited 1 s for \"Buy\" to be shown.\nScene \"\" at 1.0", async game =>
        {
            // Nobody taps Open here, so the popup stays inactive and the wait runs out after its 1
            // s.
            open();
            await game.shown("Buy", 1);
        });
        fails("Under can't be tapped: Shop(Clone)/Popup lies over it.", async game =>
        {
            open();
            game.find("Shop(Clone)").child("Popup")!.setActive(true);
            await game.tap("Under");
        });
        // The milk follows the heading directly, so the expected bread must not be listed before
        // it.
        fails("The game logged errors:\nout of milk", async game =>
        {
            game.expectError("out of bread");
            Log.error("out of bread");
            Log.error("out of milk");
            await game.frames();
        });
        fails("The story has not ended after 5 s", async game => await game.seconds(1000));
    }

    private static void fails(string expected, Func<GameDriver, Task> story) =>
        Assert.Contains(expected, Assert.Throws<DriverFailure>(() => GameDriver.play(story, longest: 5)).Message);
}
