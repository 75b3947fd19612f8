namespace Velmora.Game.Debug.Map;

/// <summary>Knows the way that the scene has to the testers' panel.</summary>
public sealed class MapManager : Component
{
    public MapUIManager? mapUIManager { get; private set; }

    protected override void onCreated() => mapUIManager = World.current.find<MapUIManager>(includeInactive: true);
}
