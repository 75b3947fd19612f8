namespace Velmora.Game.Ui.Binding.Images;

/// <summary>One place in a row of gifts.</summary>
/// <param name="isActive">Whether a gift lies there.</param>
/// <param name="giftIconInd">Which picture it has, -1 for the one that is there.</param>
public readonly record struct GiftIconData(bool isActive, int giftIconInd)
{
    /// <summary>No gift.</summary>
    public static GiftIconData Default => new(false, -1);
}
