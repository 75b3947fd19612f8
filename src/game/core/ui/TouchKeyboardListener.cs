namespace Velmora.Game.Core.Ui;

/// <summary>Asks for a text in a panel over everything else.</summary>
public sealed class TouchKeyboardListener : Component, IKeyboardInputListener
{
    private const string PANEL = "Prefabs/UI/TextEntry";

    private SceneObject? _panel;

    private event Action<string?>? donePressed;

    public static IKeyboardInputListener Create() =>
        new SceneObject("keyboard") { survivesSceneChange = true }.add<TouchKeyboardListener>();

    public void open(Action<string?>? onDonePressed)
    {
        sceneObject.setActive(true);
        donePressed = onDonePressed;
        _panel?.destroy();
        _panel = Resources.load<SceneObject>(PANEL)?.copy(transform);
        if (_panel?.getInChildren<TextField>() is not { } field)
            return;
        field.done.add(done);
        field.cancelled.add(close);
        // The press on the button has ended the writing already, so the field itself has nothing left to tell.
        _panel.FindObject("Ok")?.get<Button>()?.click.add(() => done(field.text));
        field.edit();
    }

    private void close()
    {
        _panel?.destroy();
        _panel = null;
    }

    private void done(string text)
    {
        close();
        var callback = donePressed;
        donePressed = null;
        callback?.Invoke(text);
    }
}
