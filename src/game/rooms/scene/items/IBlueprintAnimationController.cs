namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Rolls a room's blueprint out and up again.</summary>
public interface IBlueprintAnimationController
{
    float duration { get; set; }

    void showBlueprintAnimation(Action? onComplete);

    void hideBlueprintAnimation(Action? onComplete);
}
