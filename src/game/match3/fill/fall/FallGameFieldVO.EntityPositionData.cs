using System.Numerics;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Fall;

public sealed partial class FallGameFieldVO
{
    /// <summary>The way of one piece, and how to show it.</summary>
    public sealed class EntityPositionData(Entity entity, GridPosition startFallPosition, int stepToStartFall, bool isFirstFallStep)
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

        public GridPosition startFallPosition = startFallPosition;

        public GridPosition endFallPosition = startFallPosition;

        /// <summary>The cells entered; a new piece's way begins with its first cell.</summary>
        public readonly List<FallPathSegment> fallPath = [];

        public Entity entity = entity;

        public bool isEntityNew;

        /// <summary>Whether the colour steps leave the piece alone.</summary>
        public bool isEntityRecolored;

        public bool isEntityFromGenerator;

        public readonly int stepToStartFall = stepToStartFall;

        /// <summary>Whether the piece starts from rest.</summary>
        public readonly bool isFirstFallStep = isFirstFallStep;

        public void addFallPath(int column, int row, bool isPortal)
        {
            fallPath.Add(new FallPathSegment((column, row), isPortal));
            endFallPosition = (column, row);
        }

        public bool isIceAdding() => entity.hasModifier(EntityModifierTypes.ICE);

        public int getIceHP() => entity.getModifierByType(EntityModifierTypes.ICE)?.hp ?? 0;
    }
}
