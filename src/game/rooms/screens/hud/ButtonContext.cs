using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Rooms.Screens.Hud;

/// <summary>One button of the room's edge. The events play the button's own animations.</summary>
public class ButtonContext : DataContext
{
    public ButtonContext()
    {
        visible = true;
        trigger = "";
        interactable = true;
        setValue(new SceneEvent(), nameof(show));
        setValue(new SceneEvent(), nameof(hide));
        setValue(new SceneEvent(), nameof(introduce));
        saturation = 1;
    }

    public bool visible
    {
        get => getValue<bool>();
        set => setValue(value);
    }

    /// <summary>A trigger for the button's animator to set.</summary>
    public string? trigger
    {
        get => getValue<string>();
        set => setValue(value);
    }

    /// <summary>A trigger for the button's animator to take back.</summary>
    public string? resetTrigger
    {
        get => getValue<string>();
        set => setValue(value);
    }

    public bool interactable
    {
        get => getValue<bool>();
        set => setValue(value);
    }

    public float saturation
    {
        get => getValue<float>();
        set => setValue(value);
    }

    public SceneEvent show => getValue<SceneEvent>()!;

    public SceneEvent hide => getValue<SceneEvent>()!;

    /// <summary>Plays the entrance of a button that the player has never seen.</summary>
    public SceneEvent introduce => getValue<SceneEvent>()!;
}
