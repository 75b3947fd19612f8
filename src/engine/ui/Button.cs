namespace Velmora.Engine;

/// <summary>Something to press.</summary>
public sealed class Button : Control, IPointerClick
{
    /// <summary>Raised by a click; code may raise it too.</summary>
    [Field] public SceneEvent click { get; } = new();

    /// <inheritdoc/>
    public void onPointerClick(PointerEvent pointer)
    {
        if (isUsable)
            click.invoke();
    }
}
