namespace Velmora.Engine;

/// <summary>One letter of a label as it was laid out. Effects may change its quad and its colours.</summary>
public record struct TextCharacter
{
    /// <summary>The letter.</summary>
    public char letter;

    /// <summary>Whether it is drawn; blanks are not.</summary>
    public bool isVisible;

    /// <summary>The line in which it stands, from 0.</summary>
    public int line;

    /// <summary>Its corners in the label's coordinates, from the lowest to the highest letters of the font, and its four tints.</summary>
    public Quad quad;
}
