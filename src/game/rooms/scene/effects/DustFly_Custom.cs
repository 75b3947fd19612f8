using Velmora.Game.Rooms.Scene.Cameras;

namespace Velmora.Game.Rooms.Scene.Effects;

/// <summary>Straight and fast, eased as the room's settings say.</summary>
public sealed class DustFly_Custom : DustFly
{
    private const float FlyingSpeed = 20;

    public override void start() => flyStraight(FlyingSpeed, RoomMoveHelper.getEaseType(CameraMoveComponent.CameraMoveType.FAIRY_DUST));
}
