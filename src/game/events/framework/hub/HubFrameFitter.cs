using System.Numerics;

namespace Velmora.Game.Events.Framework.Hub;

/// <summary>Makes the hub's frame as high as its icons need: as it was drawn for four, and unseen for none.</summary>
public abstract class HubFrameFitter<TIcon> : Component where TIcon : Component
{
    public const int MAX_ICONS = 4;

    [Field] private Transform _rectTransform = null!;
    [Field] private GridGroup _gridLayoutGroup = null!;
    [Field] private List<TIcon> _eventIcons = [];

    private float _initialHeight;

    public void updateSize() => setNumberOfIcons(_eventIcons.Count(static icon => icon.sceneObject.activeSelf));

    public void setNumberOfIcons(int numberOfIcons)
    {
        _rectTransform.localScale = numberOfIcons == 0 ? Vector3.Zero : Vector3.One;
        if (numberOfIcons > 0)
            _rectTransform.sizeDelta =
                _rectTransform.sizeDelta with { Y = _initialHeight - _gridLayoutGroup.cellSize.Y * Math.Max(0, MAX_ICONS - numberOfIcons) };
    }

    public void Set1Icon() => setNumberOfIcons(1);

    public void Set2Icons() => setNumberOfIcons(2);

    public void Set3Icons() => setNumberOfIcons(3);

    public void Set4Icons() => setNumberOfIcons(4);

    protected void OnIconEnabled(TIcon icon) => updateSize();

    protected void OnIconDisabled(TIcon icon) => updateSize();

    protected abstract void watch(TIcon icon);

    protected override void onCreated()
    {
        if (_eventIcons.Count == 0)
            _eventIcons = _gridLayoutGroup.sceneObject.getAllInChildren<TIcon>(includeInactive: true);
        _initialHeight = _rectTransform.sizeDelta.Y;
        _eventIcons.ForEach(watch);
        updateSize();
    }
}
