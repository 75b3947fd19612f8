namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Switches off every object of a name.</summary>
public sealed class HideAnyActiveObjectAction : InstantAction
{
    [Field] private string _objectName = "";

    protected override void act()
    {
        while (World.current.find(_objectName) is { } found)
            found.setActive(false);
    }
}
