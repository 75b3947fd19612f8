namespace Velmora.Game.Core.Time;

/// <summary>Logs how long the ways into a level and back to the room take, until the player sees where they lead.</summary>
public static class DebugOptimizationUtil
{
    private static readonly Shared<Channel> _toLevel = new(static () => new Channel("OnLevelLoadComplete"));
    private static readonly Shared<Channel> _toRoom = new(static () => new Channel("OnRoomLoadComplete"));

    public static void OnGoToLevel() => _toLevel.value.start();

    public static void StartExitFromGame() => _toRoom.value.start();

    /// <summary>A level lies over its room, so most ways back have no curtains, and end with the room's first picture.</summary>
    public static void OnRoomShown() => _toRoom.value.stop();

    public static void OnHideTransitionScreen()
    {
        _toLevel.value.stop();
        _toRoom.value.stop();
    }

    public static float GetAverageTime(List<float> times) => times.Sum() / times.Count;

    private sealed class Channel(string name)
    {
        private readonly List<float> _times = [];
        private double? _start;

        public void start() => _start = World.current.clock.realTime;

        public void stop()
        {
            if (World.current.clock.realTime - _start is not { } elapsed)
                return;
            _start = null;
            _times.Add((float)elapsed);
            Log.info($"DebugOptimizationUtil. {name} time: {elapsed:0.00} sec, average: {GetAverageTime(_times):0.00} sec (of {_times.Count} times)");
        }
    }
}
