using Velmora.Game.Core.Ui;
using Velmora.Game.Ui;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Framework.Hub;

/// <summary>
/// Keeps the hub's column as short as it was drawn. Where more events run, its last place is a folder, and the drawer beside it holds
/// those that don't call the player.
/// </summary>
public sealed class EventsDrawer : Component
{
    private const string OPEN_FLAG = "isOpen";

    [Field] private Transform _column = null!;
    [Field] private EventHubIcon _folder = null!;
    [Field] private Transform _small = null!;
    [Field] private SceneObject _back = null!;
    [Field] private Label _count = null!;
    [Field] private Label _callingCount = null!;

    private List<EventHubIcon> _icons = [];
    private long _arranged = -1;

    /// <summary>What opens it, and what stands for the icons in it meanwhile.</summary>
    public EventHubIcon folder => _folder;

    public bool isOpen { get; private set; }

    public void toggle() => setOpen(!isOpen);

    protected override void onCreated()
    {
        _icons = _column.sceneObject.getAllInChildren<EventHubIcon>(includeInactive: true);
        _icons.Remove(_folder);
    }

    protected override void onEnabled() => Fingers.current.onDown += onFingerDown;

    protected override void onDisabled()
    {
        Fingers.current.onDown -= onFingerDown;
        setOpen(false);
    }

    protected override void onAfterFrame()
    {
        if (isOpen && EventStage.popups.isAnyPopupActive())
            setOpen(false);
        // An open drawer keeps its icons under the mouse, and tokens that are in the air their targets.
        if (isOpen || findState() is var state && state == _arranged || _arranged >= 0 && EventsHub.find() is { areIconsLocked: true })
            return;
        _arranged = state;
        arrange();
    }

    /// <summary>A number for which icons are there, and which of them call.</summary>
    private long findState()
    {
        var state = 0L;
        foreach (var icon in _icons)
            state = state * 4 + (icon.sceneObject.activeSelf ? 1 : 0) + (icon.isCalling ? 2 : 0);
        return state;
    }

    private void arrange()
    {
        var shown = _icons.FindAll(static icon => icon.sceneObject.activeSelf);
        var isCrowded = shown.Count > EventsHubIconFitter.MAX_ICONS;
        var putAway = isCrowded ? shown.OrderBy(static icon => !icon.isCalling).Skip(EventsHubIconFitter.MAX_ICONS - 1).ToHashSet() : [];
        foreach (var icon in _icons)
        {
            icon.transform.setParent(putAway.Contains(icon) ? transform : _column, keepWorldPlace: false);
            icon.transform.siblingIndex = int.MaxValue;
        }
        _folder.transform.siblingIndex = int.MaxValue;
        _folder.sceneObject.setActive(isCrowded);
        if (isCrowded)
            showContents([.. shown.Where(putAway.Contains)]);
    }

    private void showContents(List<EventHubIcon> icons)
    {
        for (var i = 0; i < _small.childCount; i++)
        {
            _small.child(i).sceneObject.setActive(i < icons.Count);
            if (i < icons.Count)
                _small.child(i).sceneObject.get<Image>()!.sprite = icons[i].picture.sprite;
        }
        _count.text = _callingCount.text = $"+{icons.Count}";
        _callingCount.transform.parent!.sceneObject.setActive(icons.Exists(static icon => icon.isCalling));
    }

    private void setOpen(bool isOpening)
    {
        if (isOpen == isOpening)
            return;
        isOpen = isOpening;
        get<Animator>()!.setFlag(OPEN_FLAG, isOpen);
        _small.sceneObject.setActive(!isOpen);
        _back.setActive(isOpen);
        _folder.picture.sceneObject.get<EscapeKeyPress>()!.enabled = isOpen;
    }

    private void onFingerDown(Finger finger)
    {
        if (isOpen && !transform.getScreenRect().holds(finger.position) && !_folder.transform.getScreenRect().holds(finger.position))
            setOpen(false);
    }
}
