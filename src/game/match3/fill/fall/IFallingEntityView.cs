using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Fall;

/// <summary>A picture of a piece that can fall. It plays the sounds of the fall too.</summary>
public interface IFallingEntityView : IEntityView
{
    /// <summary>
    /// The piece moves on along <see cref="FallGameFieldVO.EntityPositionData.animationWaypoints"/>, from wherever its picture is.
    /// A new piece starts one cell above its first and appears on the way. The data is used again once the move has ended.
    /// </summary>
    void fall(FallGameFieldVO.EntityPositionData data);

    /// <summary>The piece has come to rest in its cell.</summary>
    void land(FallGameFieldVO.EntityPositionData data);
}
