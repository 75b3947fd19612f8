namespace Velmora.Game.Economy.Store.Practice;

/// <summary>What the practice store asks for each product, in cents.</summary>
public sealed class PracticePrices : DataAsset
{
    [Field] public Dictionary<string, int> cents = [];

    public static PracticePrices load() => Resources.load<PracticePrices>("Data/PracticePrices")!;
}
