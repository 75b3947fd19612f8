using System.Numerics;

namespace Velmora.Game.Match3.Model;

public static partial class CellData
{
    /// <summary>The walls on the sides of a cell.</summary>
    public sealed class CellWallsComponent
    {
        /// <summary>Told when a wall is broken down.</summary>
        public Action<Directions>? onDestroyedWall;

        /// <summary>The walled sides.</summary>
        public Directions wallsBitmask { get; private set; }

        public int wallsCount => BitOperations.PopCount((uint)wallsBitmask);

        public void init(Directions walls) => wallsBitmask = walls;

        public bool hasWall(Directions sides) => (wallsBitmask & sides) != 0;

        public void remove(Directions sides)
        {
            foreach (var side in Enum.GetValues<Directions>())
            {
                if ((wallsBitmask & sides & side) == 0)
                    continue;
                wallsBitmask &= ~side;
                onDestroyedWall?.Invoke(side);
            }
        }

        public void removeAll() => wallsBitmask = 0;
    }
}
