using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Level.Moves;

/// <summary>The moves in a pack that is sold when a level runs out of them.</summary>
public sealed class OutOfMovesMoveItemContext : DataContext
{
    public const string NAME = "OutOfMovesMoveItem";
    public const string kType = "moves";

    public OutOfMovesMoveItemContext(int moves)
    {
        countText = "+" + moves;
        type = kType;
    }

    public string? countText { get => getValue<string>(); private set => setValue(value); }

    public string? type { get => getValue<string>(); private set => setValue(value); }
}
