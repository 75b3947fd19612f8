namespace Velmora.Game.Match3.Model;

public partial class Cell
{
    /// <summary>What the bottle in a cell holds.</summary>
    public sealed class BottleAdditionalData
    {
        public const int MAX_DROP_INDEX = 3;

        public GemColors color;
        public List<BottleDrop> drops = [];

        /// <summary>What it releases; chosen when it breaks.</summary>
        public List<BottleDrop> dropsToUse = [];

        /// <summary>Picks one drop for each release that has any.</summary>
        public void setupBottleDrops(Chance chance)
        {
            dropsToUse = [];
            for (var index = 0; index < MAX_DROP_INDEX; index++)
            {
                var candidates = drops.FindAll(drop => drop.dropIndex == index);
                if (candidates.Count > 0)
                    dropsToUse.Add(chance.pick(candidates));
            }
        }
    }
}
