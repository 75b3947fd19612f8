using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Rooms.Screens.Hud;

/// <summary>The blueprint over the room; it can be closed only after it has been looked at for a moment.</summary>
public sealed class BlueprintContext : DataContext
{
    public const string NAME = "blueprint";
    public const float SHOW_BUTTON_DELAY = 1.5f;

    private readonly Component _runner;
    private Routine? _pending;

    public BlueprintContext(Component runner)
    {
        _runner = runner;
        canBeClosed = false;
    }

    public bool canBeClosed
    {
        get => getValue<bool>();
        set => setValue(value);
    }

    public void showCloseButton(bool showFlag)
    {
        if (showFlag)
        {
            _pending ??= _runner.run(showLater());
            return;
        }
        _pending?.stop();
        _pending = null;
        canBeClosed = false;
    }

    private IEnumerator<Wait> showLater()
    {
        yield return Wait.seconds(SHOW_BUTTON_DELAY);
        _pending = null;
        canBeClosed = true;
    }
}
