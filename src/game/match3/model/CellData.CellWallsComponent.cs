using System.Numerics;

namespace Velmora.Game.Match3.Model;

public static partial class CellData
{
    /// <summary>The walls on the sides of a cell.</summary>
    public sealed class CellWallsComponent
    {
        private Action<Directions>? _onDestroyedWall;

        /// <summary>The walled sides.</summary>
        public Directions wallsBitmask { get; private set; }

        public int getWallsCount => BitOperations.PopCount((uint)wallsBitmask);

        public void initCellWalls(Directions walls) => wallsBitmask = walls;

        /// <summary>Names the one who is told when a wall is broken down.</summary>
        public void attachOnDestroyedWall(Action<Directions> callback) => _onDestroyedWall = callback;

        public bool hasWall(Directions sides) => (wallsBitmask & sides) != 0;

        public void removeCellWall(bool isLeft, bool isRight, bool isUp, bool isDown)
        {
            if (isDown)
                disableCellWall(Directions.DOWN);
            if (isUp)
                disableCellWall(Directions.UP);
            if (isLeft)
                disableCellWall(Directions.LEFT);
            if (isRight)
                disableCellWall(Directions.RIGHT);
        }

        /// <summary>Breaks down the wall of one side, where there is one.</summary>
        public void disableCellWall(Directions wallType)
        {
            if (!hasWall(wallType))
                return;
            wallsBitmask &= ~wallType;
            _onDestroyedWall?.Invoke(wallType);
        }

        /// <summary>Forgets the walls and tells nobody.</summary>
        public void removeAllWalls() => wallsBitmask = 0;
    }
}
