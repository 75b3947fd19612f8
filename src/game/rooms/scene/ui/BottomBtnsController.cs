using static Velmora.Game.Core.Constants.GameVisualConstants;

namespace Velmora.Game.Rooms.Scene.Ui;

/// <summary>Shows and hides the bottom bar with its main button: that of the next box, and in a finished room the palette.</summary>
public sealed class BottomBtnsController : Component
{
    [Field] private BottomBtn? _showBoxButton;
    [Field] private BottomBtn? _paletteButton;

    public BottomBtn? activeBtn =>
        RoomServices.events.getValue(RoomSceneEvents.IS_ALL_ITEMS_OPENED) is true ? _paletteButton : _showBoxButton;

    public void show(BottomBtn btn) => play(btn, SHOW_TRIGGER_KEY, HIDE_TRIGGER_KEY);

    public void introduce(BottomBtn btn) => show(btn);

    public void hide(BottomBtn btn) => play(btn, HIDE_TRIGGER_KEY, SHOW_TRIGGER_KEY);

    private void play(BottomBtn btn, string trigger, string dropped)
    {
        if (btn != activeBtn || get<Animator>() is not { } animator)
            return;
        animator.resetTrigger(dropped);
        animator.setTrigger(trigger);
    }
}
