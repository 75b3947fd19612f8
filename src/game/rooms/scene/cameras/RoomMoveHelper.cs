using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Effects;
using static Velmora.Game.Core.Constants.ApplicationConstants;
using CameraMoveType = Velmora.Game.Rooms.Scene.Cameras.CameraMoveComponent.CameraMoveType;

namespace Velmora.Game.Rooms.Scene.Cameras;

/// <summary>Says how long flights through the room take, and how they ease.</summary>
public static class RoomMoveHelper
{
    public const float DEFAULT_TIME_TO_FLY = 1.5f;

    private static readonly Shared<float> _moveTime = new();

    /// <summary>The seconds that were last counted.</summary>
    public static float MoveTime => _moveTime.value;

    /// <summary>How much of the room's width is seen, whatever size the window has now.</summary>
    public static float screenHorizontalDistance => 2 * RoomConstants.CAMERA_SIZE * Screen.width / Screen.height;

    /// <summary>Loads the settings before the first flight needs them.</summary>
    public static void setup()
    {
        settingsOf(CameraMoveType.OPEN_BOX);
        settingsOf(CameraMoveType.FAIRY_DUST);
    }

    public static void countFlyTime(float distance, CameraMoveType moveType)
    {
        if (moveType != CameraMoveType.CHANGE_ITEM_VARIANCE)
            _moveTime.value = settingsOf(moveType) is { } tuned
                ? float.Lerp(tuned.MinTime, tuned.MaxTime, Math.Clamp(distance / screenHorizontalDistance, 0, 1))
                : DEFAULT_TIME_TO_FLY;
    }

    public static Ease getEaseType(CameraMoveType moveType) => settingsOf(moveType)?.Ease ?? Ease.InOutQuad;

    private static CameraActionScriptableSettings? settingsOf(CameraMoveType moveType)
    {
        var settings = moveType switch
        {
            CameraMoveType.OPEN_BOX => Resources.load<CameraActionScriptableSettings>(DATA_ASSETS_FOLDER + "cameraActionSettings"),
            CameraMoveType.FAIRY_DUST => Resources.load<FairyDustScriptableSettings>(DATA_ASSETS_FOLDER + "fairyDustSettings"),
            _ => null,
        };
        return settings is { InUse: true } ? settings : null;
    }
}
