using System.Numerics;

namespace Velmora.Game.Ui.Binding.Lists;

/// <summary>A row that can be hidden without leaving its place.</summary>
public sealed class FollowingItemView : Component
{
    private CanvasGroup? _group;

    /// <summary>Shows the row.</summary>
    public void show() => setAlpha(1);

    /// <summary>Hides the row; it keeps its place and can be touched.</summary>
    public void hide() => setAlpha(0);

    /// <summary>Where it is in the world.</summary>
    public Vector2 getPosition() => new(transform.position.X, transform.position.Y);

    private void setAlpha(float alpha) => (_group ??= sceneObject.getOrAdd<CanvasGroup>()).alpha = alpha;
}
