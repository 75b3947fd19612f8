namespace Velmora.Game.Ui.Binding.Images;

/// <summary>A reward as a picture and a number.</summary>
/// <param name="giftIconInd">Which picture, -1 for none.</param>
/// <param name="count">How many; no number is shown for 0 and -1.</param>
public readonly record struct RewardItemData(int giftIconInd, int count)
{
    /// <summary>No reward.</summary>
    public static RewardItemData Default => new(-1, -1);
}
