namespace Velmora.Game.Content.Configs;

/// <summary>General limits and intervals, in seconds.</summary>
[Config(ConfigNames.GENERAL_CONFIG)]
public sealed class GeneralConfig : BaseConfig
{
    public Groups groups = new();
    public Tracking tracking = new();
    public Rooms rooms = new();
    public int lifeRegenerateInterval;
    public int seUpdateInterval;
    public int offersShowCooldown;

    public int seVisualTimerDelta => 1800;

    public sealed class Groups
    {
        public int chatLimit;
    }

    public sealed class Tracking
    {
        public int maxEventsToSend;
    }

    public sealed class Rooms
    {
        public int maxLockedRoomsToShow;
        public int maxLockedBonusProjectsToShow;

        /// <summary>0 stands for no limit.</summary>
        public int maxRoomAvailable;

        public int maxBonusRoomAvailable;
    }
}
