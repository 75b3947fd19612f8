namespace Velmora.Game.Ui.Binding.Placing;

/// <summary>How large something is in a certain place of a row.</summary>
public sealed class PositionScale
{
    [Field] public int position;
    [Field] public float scale;
}
