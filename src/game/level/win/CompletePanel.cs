namespace Velmora.Game.Level.Win;

/// <summary>Says over the field that the level is won.</summary>
public sealed class CompletePanel : Component
{
    /// <param name="gameFieldCenter">The middle of the field in the world.</param>
    public void showCompletePanel(float gameFieldCenter)
    {
        transform.position = transform.position with { X = gameFieldCenter };
        sceneObject.setActive(true);
    }

    public void hideCompletePanel() => sceneObject.setActive(false);

    /// <summary>For animations that call it. The coins show on the win popup.</summary>
    public void showCoinsReceiver()
    {
    }
}
