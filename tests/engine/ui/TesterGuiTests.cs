/*
 * Checks an interface that is described anew in each frame. Tool calls TesterGui from onFrame, and
 * the test presses the button through the stage and counts the answers. The window must remain the
 * same object while it is described, and vanish once the calls stop.
 */
using System.Numerics;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Ui;

public sealed class TesterGuiTests : IDisposable
{
    private readonly InterfaceStage _stage = new();

    public void Dispose() => _stage.Dispose();

    private sealed class Tool : Component
    {
        internal int presses { get; private set; }

        internal bool isWide { get; set; }

        protected override void onFrame()
        {
            var gui = TesterGui.current;
            gui.beginWindow(new Rect(0, 0, 700, 500), "Console");
            if (isWide)
                gui.label(new Rect(10, 60, 600, 40), "<color=red>wide</color>");
            if (gui.button(new Rect(20, 100, 200, 50), "Errors"))
                presses++;
            gui.beginScroll(new Rect(0, 200, 700, 300), 2000);
            gui.label(new Rect(0, 0, 700, 2000), "many lines");
            // Two calls, because the scroll area opened inside the window is closed first and the
            // window second.
            gui.end();
            gui.end();
        }
    }

    [Fact]
    public void what_is_called_in_a_frame_shows_and_answers()
    {
        var tool = _stage.canvas.sceneObject.add<Tool>();
        _stage.world.frame();
        _stage.world.frame();
        var window = _stage.world.find("Window")!;
        press();
        _stage.world.frame();
        Assert.Equal(1, tool.presses);
        Assert.Same(window, _stage.world.find("Window"));

        // Puts a label before the button, which must still answer although the sequence of calls
        // has changed.
        tool.isWide = true;
        _stage.world.frame();
        Assert.Equal("<color=red>wide</color>", window.transform.child(1).sceneObject.get<Label>()!.text);
        press();
        _stage.world.frame();
        Assert.Equal(2, tool.presses);

        tool.enabled = false;
        _stage.world.frame();
        Assert.Null(_stage.world.find("Window"));
        Assert.Empty(_stage.errors);

        void press()
        {
            // Gui rects count down from the top and screen places up from the bottom. 120 from the
            // top lies within the button's 100 to 150.
            _stage.press(new Vector2(100, 1080 - 120));
            _stage.release(new Vector2(100, 1080 - 120));
        }
    }
}
