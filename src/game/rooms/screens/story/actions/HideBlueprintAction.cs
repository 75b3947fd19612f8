/*
 * Runs only the hide command; BlueprintAnimationAction.end also restores cameras and strip
 * materials.
 */
namespace Velmora.Game.Rooms.Screens.Story.Actions;

/// <summary>Rolls the blueprint up.</summary>
public sealed class HideBlueprintAction : InstantAction
{
    protected override void act() => RoomScreens.model.runCommand("hideRoomBlueprint");
}
