using System.Numerics;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Fall;

public sealed partial class FallGameFieldVO
{
    /// <summary>The way of one piece, and how to show it. It holds as long as its plan does.</summary>
    public sealed class EntityPositionData
    {
        /// <summary>How far the piece dips when it lands.</summary>
        public Vector3 shakingPower;

        /// <summary>Seconds that the move takes.</summary>
        public float fallingTime;

        /// <summary>The points through which the picture moves.</summary>
        public Vector3[] animationWaypoints = [];

        /// <summary>The points at which the piece sinks into a portal.</summary>
        public List<int> portalInWaypoints = [];

        /// <summary>The points that follow those where the piece comes out of a portal.</summary>
        public List<int> portalOutWaypoints = [];

        public GridPosition startFallPosition;

        public GridPosition endFallPosition;

        /// <summary>The cells entered; a new piece's way begins with its first cell.</summary>
        public readonly List<FallPathSegment> fallPath = [];

        public Entity entity = null!;

        public bool isEntityNew;

        /// <summary>Whether the colour steps leave the piece alone.</summary>
        public bool isEntityRecolored;

        public bool isEntityFromGenerator;

        public int stepToStartFall;

        /// <summary>Whether the piece starts from rest.</summary>
        public bool isFirstFallStep;

        public void addFallPath(int column, int row, bool isPortal)
        {
            fallPath.Add(new FallPathSegment((column, row), isPortal));
            endFallPosition = (column, row);
        }

        public bool isIceAdding() => entity.hasModifier(EntityModifierTypes.ICE);

        public int getIceHP() => entity.getModifierByType(EntityModifierTypes.ICE)?.hp ?? 0;

        /// <summary>Forgets the way that it held before.</summary>
        internal void begin(Entity piece, GridPosition start, int step, bool isFromRest)
        {
            entity = piece;
            startFallPosition = endFallPosition = start;
            stepToStartFall = step;
            isFirstFallStep = isFromRest;
            isEntityNew = isEntityRecolored = isEntityFromGenerator = false;
            fallPath.Clear();
            portalInWaypoints.Clear();
            portalOutWaypoints.Clear();
        }
    }
}
