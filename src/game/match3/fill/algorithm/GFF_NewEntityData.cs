using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>A piece that has been chosen for a column and waits until it falls in.</summary>
public readonly record struct GFF_NewEntityData(int type, int subtype, int hp, int iceHP = 0, bool isFromGenerator = false, int startYPos = 0)
{
    public GFF_NewEntityData(FallGameFieldVO.EntityPositionData data)
        : this(data.entity.type, data.entity.subtype, data.entity.hp, data.getIceHP(), data.isEntityFromGenerator, data.startFallPosition.y)
    {
    }

    public EntityTypes entityType => (EntityTypes)type;

    /// <summary>Whether the piece comes under ice.</summary>
    public bool isIceAdding => iceHP > 0;
}
