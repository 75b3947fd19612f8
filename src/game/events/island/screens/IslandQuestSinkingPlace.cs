namespace Velmora.Game.Events.Island.Screens;

/// <summary>A spot of water in which a player goes under.</summary>
public sealed class IslandQuestSinkingPlace : Component
{
    [Field] private RectMask _mask = null!;
    [Field] private Image _image = null!;

    /// <summary>What lies in it is cut off at the water line, while the water is on.</summary>
    public Transform content => _mask.transform;

    public void setWater(bool isOn) => (_mask.enabled, _image.enabled) = (isOn, isOn);

    protected override void onDisabled() => setWater(false);
}
