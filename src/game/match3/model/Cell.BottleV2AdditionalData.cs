namespace Velmora.Game.Match3.Model;

public partial class Cell
{
    /// <summary>What the gift bottle in a cell holds.</summary>
    public sealed class BottleV2AdditionalData
    {
        public GemColors color;
        public List<BottleV2Drop> drops = [];
        public List<BottleV2Drop> dropsToUse = [];

        /// <summary>A gift bottle releases everything.</summary>
        public void setupBottleDrops() => dropsToUse = [.. drops];
    }
}
