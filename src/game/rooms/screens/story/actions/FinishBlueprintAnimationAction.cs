namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Puts the cameras back after the drawing of the blueprint, and takes that away.</summary>
public sealed class FinishBlueprintAnimationAction : InstantAction
{
    protected override void act() => BlueprintAnimationAction.end();
}
