namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>An action that is done the moment it begins.</summary>
public abstract class InstantAction : StoryAction
{
    protected abstract void act();

    protected sealed override void onEnter()
    {
        act();
        finish();
    }
}
