using System.Numerics;

namespace Velmora.Game.Events.Framework.Hub;

/// <summary>
/// Holds the icons of the hub, and notes which of their events can be played. Whether an icon shows is up to its bindings.
/// </summary>
public sealed class StartLevelEventsPanel : Component
{
    private Vector2 _birdDefaultPosition;
    private List<EventsData> _allIconsData = [];

    private Transform? bird => getIcons().FirstOrDefault(static icon => icon.Type == GameEventType.BirdieBounty)?.transform;

    public void initialize(List<GameEventType> activeEvents)
    {
        _birdDefaultPosition = bird?.anchoredPosition ?? default;
        initialize([.. getIcons().OrderBy(static icon => icon.Type)
            .Select(icon => new EventsData(icon.Type, icon.sceneObject, activeEvents.Contains(icon.Type)))]);
    }

    public void initialize(List<EventsData> iconsData) => _allIconsData = iconsData;

    public void updateBirdPos(Vector2 newPosition) => bird?.anchoredPosition = newPosition;

    public void resetIcons()
    {
        foreach (var data in _allIconsData.Where(static data => data.eventType != GameEventType.BirdieBounty))
            data.icon.transform.setParent(transform, keepWorldPlace: false);
        updateBirdPos(_birdDefaultPosition);
    }

    public void resetAll()
    {
        resetIcons();
        _allIconsData.Clear();
    }

    public void hide() => resetAll();

    private IEnumerable<EventIcon> getIcons() => sceneObject.getAllInChildren<EventIcon>(includeInactive: true);

    /// <summary>An event's icon, and whether the event can be played.</summary>
    public sealed record EventsData(GameEventType eventType, SceneObject icon, bool isVisible);
}
