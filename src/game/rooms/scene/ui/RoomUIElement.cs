using static Velmora.Game.Core.Constants.GameVisualConstants;

namespace Velmora.Game.Rooms.Scene.Ui;

/// <summary>A part of the room's interface that its animator shows, hides and introduces.</summary>
public class RoomUIElement : Component
{
    protected Animator? _animComponent;

    public virtual void hide()
    {
        if (sceneObject.activeSelf)
            play(HIDE_TRIGGER_KEY, SHOW_TRIGGER_KEY, SHOW_TUTOR_TRIGGER_KEY);
    }

    public virtual void show()
    {
        if (sceneObject.activeSelf)
            play(SHOW_TRIGGER_KEY, HIDE_TRIGGER_KEY);
        else
            sceneObject.setActive(true);
    }

    public virtual void introduce()
    {
        sceneObject.setActive(true);
        play(SHOW_TUTOR_TRIGGER_KEY, HIDE_TRIGGER_KEY, SHOW_TRIGGER_KEY);
    }

    public virtual void setActiveStatus(bool status)
    {
        if (status)
            show();
        else
            hide();
    }

    protected override void onCreated() => _animComponent = get<Animator>();

    protected void play(string trigger, params ReadOnlySpan<string> dropped)
    {
        foreach (var other in dropped)
            _animComponent?.resetTrigger(other);
        _animComponent?.setTrigger(trigger);
    }
}
