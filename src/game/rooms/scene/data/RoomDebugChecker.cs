using Newtonsoft.Json;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Json;
using Environment = Velmora.Game.Core.Constants.Environment;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>Lets a tester see a room from a file in place of its package, once.</summary>
public static class RoomDebugChecker
{
    private const string SETTING = "isMetaRoomChecking";

    private static readonly Shared<MetaRoomCheckerData?> _data = new();

    public static MetaRoomCheckerData? getMetaData()
    {
        if (_data.value != null || World.current.options.dataFolder == null || !File.Exists(RoomConstants.SCRIPTABLE_OBJECT_PATH))
            return _data.value;
        try
        {
            return _data.value = JsonMapper.read<MetaRoomCheckerData>(File.ReadAllText(RoomConstants.SCRIPTABLE_OBJECT_PATH));
        }
        catch (Exception error) when (error is JsonException or IOException)
        {
            Log.error("[RoomDebugChecker] the room to check can't be read: " + error.Message);
            return null;
        }
    }

    public static bool isMetaRoomChecking() =>
        World.current.settings.getInt(SETTING) == 1 && EnvironmentUtils.getEnvironmentEnum() == Environment.LOCAL && getMetaData() != null;

    public static void enableDebugMode() => store(1);

    public static void disableDebugMode()
    {
        if (isMetaRoomChecking())
            store(0);
    }

    private static void store(int value)
    {
        World.current.settings.setInt(SETTING, value);
        World.current.settings.save();
    }
}
