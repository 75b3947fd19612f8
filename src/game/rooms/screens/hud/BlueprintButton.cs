namespace Velmora.Game.Rooms.Screens.Hud;

/// <summary>Lets a story press the blueprint button, and ask whether an arrow points at it.</summary>
public sealed class BlueprintButton : Component
{
    [Field] private Button button = null!;
    [Field] private SceneObject arrow = null!;

    public void ClickOnButton() => button.click.invoke();

    public bool isArrowActive() => arrow.activeSelf;
}
