/*
 * Loads the interface scene into a World and operates it by touch. click finds an element by its
 * path and passes the screen place of its middle to press, which queues the touch and runs frames;
 * wait runs frames until the world's clock has advanced far enough. The constructor must have
 * found the scene before a test looks for objects. Log messages are gathered in _errors for the
 * tests to check.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Ui.Popups;
using Xunit;

namespace Velmora.Tests.Engine.Ui;

/// <summary>The interface kit as players use it, in the scene that shows all of it.</summary>
public sealed class KitTests : IDisposable
{
    private readonly World _world = new();
    private readonly List<string> _errors = [];

    public KitTests()
    {
        _world.log.onLogged += (message, _, kind) =>
        {
            // Stricter than InterfaceStage: anything other than plain information counts as an
            // error here.
            if (kind != LogKind.Info)
                _errors.Add(message);
        };
        SceneSwitcher.load("Scenes/Tests/Interface");
        // The scene may not be there right after load, so frames run until Tabs can be found. The
        // limit of 200 keeps a failed load from looping forever.
        for (var i = 0; i < 200 && _world.find("Tabs") == null; i++)
            _world.frame();
    }

    public void Dispose() => _world.Dispose();

    private void click(string path)
    {
        // Splits at the first slash only: Message/Panel/Close looks for Message in the world and
        // then for the child path Panel/Close.
        var names = path.Split('/', 2);
        var found = _world.find(names[0])!;
        var element = (names.Length > 1 ? found.child(names[1])! : found).transform;
        var at = Camera.main!.worldToScreen(element.toWorld(element.rect.center));
        press(at);
    }

    private void press(Vector2 at)
    {
        // Down and up are queued together and reach the same frame, unlike in InterfaceStage. The
        // second frame gives the outcome time to show before a test reads it.
        RawInput.current.add(new InputEvent(InputKind.FingerDown, 0, at));
        RawInput.current.add(new InputEvent(InputKind.FingerUp, 0, at));
        _world.frame();
        _world.frame();
    }

    private void wait(float seconds)
    {
        // Measures the world's own clock, not real time, so the number of frames depends on how
        // far each one advances it.
        for (var end = _world.clock.time + seconds; _world.clock.time < end;)
            _world.frame();
    }

    [Fact]
    public void tabs_switches_and_lists_answer_to_touches()
    {
        var page = _world.find("Page")!;
        SceneObject list = page.child("Body/List")!, choices = page.child("Body/Choices")!;
        Assert.Equal((true, false), (list.isActive, choices.isActive));
        click("Second");
        Assert.Equal((false, true), (list.isActive, choices.isActive));

        var dropdown = choices.getInChildren<Dropdown>()!;
        click("Dropdown");
        Assert.True(dropdown.isOpen);
        click("List/Row(Clone)");
        Assert.Equal((false, 0), (dropdown.isOpen, dropdown.value));
        click("Dropdown");
        // The rows are clones that share a name, so the second one is renamed to let click find
        // it. Choosing it must give value 1, where the first row gave 0.
        var second = dropdown.list!.transform.child(2).sceneObject;
        second.name = "Russian";
        click("Russian");
        Assert.Equal((false, 1, "Русский"), (dropdown.isOpen, dropdown.value, dropdown.caption!.text));

        var toggle = _world.find("Signs")!.child("Toggle")!.get<Toggle>()!;
        click("Signs/Toggle");
        Assert.False(toggle.isOn);
        Assert.Empty(_errors);
    }

    [Theory]
    [InlineData("Message/Panel/Close")]
    [InlineData("Message/Panel/Body/Fine")]
    [InlineData("background")]
    public void a_popup_springs_up_and_shrinks_away(string way)
    {
        click("ButtonYellow");
        var popup = _world.find<ErrorPopup>()!;
        var appeared = 0;
        // Attached after the click has already run two frames, so appearing has to take longer
        // than that for the count to reach 1.
        popup.onAppearanceComplete += () => appeared++;
        wait(0.5f);
        Assert.Equal((1, 1f), (appeared, popup.sceneObject.child("Panel")!.transform.localScale.X));
        // The background has no path to click, so a place near the corner of the screen is pressed
        // instead.
        if (way == "background")
            press(new Vector2(20, 20));
        else
            click(way);
        // Closing takes time: the popup is still active right after the touch and has to be gone
        // 0.4 seconds later.
        Assert.True(popup.sceneObject.isActive);
        wait(0.4f);
        Assert.False(popup.sceneObject.isActive);
        click("ButtonYellow");
        wait(0.5f);
        // The handler was added once to the first popup, so a count of 2 shows that the same
        // object was opened again.
        Assert.Equal(2, appeared);
    }

    [Theory]
    [InlineData(1440, 1080)]
    [InlineData(2376, 1080)]
    [InlineData(1280, 960)]
    public void every_control_stays_on_the_screen(int width, int height)
    {
        Screen.resize(width, height);
        foreach (var control in _world.findAll<Control>())
        {
            // What lies inside a scroll view may rightly reach beyond the screen until it is
            // scrolled.
            if (control.sceneObject.getInParent<ScrollView>() != null)
                continue;
            var place = Camera.main!.toScreen(control.transform);
            // Controls may stick out by 20 pixels at the left and right, but not at the top or
            // bottom. At a width of 1440, a right edge of 1460 still passes.
            Assert.True(place.x >= -20 && place.y >= 0 && place.max.X <= width + 20 && place.max.Y <= height,
                $"{control.sceneObject.path} at {place}");
        }
    }
}
