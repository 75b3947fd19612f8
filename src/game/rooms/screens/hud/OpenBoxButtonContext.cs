namespace Velmora.Game.Rooms.Screens.Hud;

/// <summary>The button that leads to the next box of the room.</summary>
public sealed class OpenBoxButtonContext : ButtonContext
{
    /// <summary>All boxes of the room are open.</summary>
    public bool setCompleted
    {
        get => getValue<bool>();
        set => setValue(value);
    }

    /// <summary>Put in by the view, for its own use.</summary>
    public Action? showOrHideComplete
    {
        get => getValue<Action>();
        set => setValue(value);
    }
}
