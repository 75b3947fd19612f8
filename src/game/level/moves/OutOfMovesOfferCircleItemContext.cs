using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Level.Moves;

/// <summary>A dot that is bright while its offer is in view.</summary>
public sealed class OutOfMovesOfferCircleItemContext : DataContext
{
    private const float INACTIVE_ALPHA = 0.2f;

    private readonly int _id;

    public OutOfMovesOfferCircleItemContext(int id)
    {
        _id = id;
        updateActiveState(0);
    }

    public Color color { get => getValue<Color>(); private set => setValue(value); }

    public void updateActiveState(int activeId) => color = Color.white with { a = activeId == _id ? 1 : INACTIVE_ALPHA };
}
