namespace Velmora.Game.Rooms.Screens.Hud;

/// <summary>A copy of a button that is drawn in front of popups, so that rewards can fly to it.</summary>
public class FakeButtonContext : ButtonContext
{
    public int sortingOrder
    {
        get => getValue<int>();
        set => setValue(value);
    }

    /// <summary>Put in by the view: where rewards fly to.</summary>
    public Func<Transform?>? getTransform => getValue<Func<Transform?>>();
}
