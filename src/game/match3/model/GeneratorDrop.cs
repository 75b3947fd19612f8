namespace Velmora.Game.Match3.Model;

/// <summary>What a generator drops, and every how many moves.</summary>
public sealed class GeneratorDrop
{
    public int period;
    public GeneratorDropTypes type;
}
