using System.Numerics;

namespace Velmora.Game.Events.Framework.Hub;

/// <summary>Holds the icons of the hub, and notes which of their events can be played. Whether an icon shows is up to its bindings.</summary>
public sealed class StartLevelEventsPanel : Component
{
    [Field] private SceneObject _starsEventButton = null!;
    [Field] private SceneObject _starsEventBeginnersButton = null!;
    [Field] private SceneObject _clubQuestButton = null!;
    [Field] private SceneObject _designersCupButton = null!;
    [Field] private SceneObject _kittyRiseButton = null!;
    [Field] private SceneObject _clubChallengeButton = null!;
    [Field] private SceneObject _seaHorse = null!;
    [Field] private SceneObject _islandQuestButton = null!;
    [Field] private SceneObject _starRushButton = null!;
    [Field] private SceneObject _birdButton = null!;

    private Vector2 _birdDefaultPosition;
    private List<EventsData> _allIconsData = [];

    public void initialize(List<GameEventType> activeEvents)
    {
        _birdDefaultPosition = _birdButton.transform.anchoredPosition;
        initialize(Enum.GetValues<GameEventType>().Select(type => new EventsData(type, getIcon(type), activeEvents.Contains(type))).ToList());
    }

    public void initialize(List<EventsData> iconsData) => _allIconsData = iconsData;

    public void updateBirdPos(Vector2 newPosition) => _birdButton.transform.anchoredPosition = newPosition;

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

    private SceneObject getIcon(GameEventType type) => type switch
    {
        GameEventType.StarsEvent => _starsEventButton,
        GameEventType.StarsEventForBegginers => _starsEventBeginnersButton,
        GameEventType.ClubQuest => _clubQuestButton,
        GameEventType.DesignersCup => _designersCupButton,
        GameEventType.KittyRise => _kittyRiseButton,
        GameEventType.ClubChallenge => _clubChallengeButton,
        GameEventType.Seahorse => _seaHorse,
        GameEventType.IslandQuest => _islandQuestButton,
        GameEventType.StarRush => _starRushButton,
        GameEventType.BirdieBounty => _birdButton,
        _ => throw new NotImplementedException($"Event type is not supported: {type}"),
    };

    /// <summary>An event's icon, and whether the event can be played.</summary>
    public sealed record EventsData(GameEventType eventType, SceneObject icon, bool isVisible);
}
