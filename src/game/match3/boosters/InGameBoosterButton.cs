using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Constants;

namespace Velmora.Game.Match3.Boosters;

/// <summary>A booster beside the field: how many the player has, or a lock while it can't be used yet.</summary>
public sealed class InGameBoosterButton : Component
{
    private static readonly Shared<Action<InGameBoosterTypes, bool>?> _inGameBoosterChangeState = new();

    [Field] private InGameBoosterTypes _type;
    [Field] private Image? _icon;
    [Field] private SceneObject? _iconBG;
    [Field] private SceneObject? _iconBGGrey;
    [Field] private SceneObject? _counterBack;
    [Field] private SceneObject? _lock;
    [Field] private SceneObject? _counter;
    [Field] private Label? _number;
    [Field] private SceneObject? _plus;

    private Button? _button;

    /// <summary>Raised with the booster that was picked up or put back, and which of both it was.</summary>
    public static event Action<InGameBoosterTypes, bool>? inGameBoosterChangeState
    {
        add => _inGameBoosterChangeState.value += value;
        remove => _inGameBoosterChangeState.value -= value;
    }

    /// <summary>Raised after each press that counts.</summary>
    public event Action<InGameBoosterButton>? clickCallback;

    public InGameBoosterTypes type { get => _type; set => _type = value; }

    public bool isSelected { get; private set; }

    /// <summary>Presses count only while nothing else goes on.</summary>
    public bool canBeUsed { get; private set; } = true;

    private bool isLocked =>
        GameSession.getServiceLocator() is { } services && services.hasService<IBoosterLocker>()
        && services.getService<IBoosterLocker>().areBoosterOfTypeLocked(_type);

    public void init(InGameBoosterTypes boosterType)
    {
        _type = boosterType;
        setBoosterCounters(getBoostersCount());
        setLockedState(isLocked);
    }

    public void clicked()
    {
        if (canBeUsed)
            clickCallback?.Invoke(this);
    }

    public void setSelected(bool selected)
    {
        if (isSelected == selected)
            return;
        isSelected = selected;
        _inGameBoosterChangeState.value?.Invoke(_type, selected);
    }

    /// <summary>Lets the button be pressed or not; a locked one never can.</summary>
    public void setButtonState(bool isPressable)
    {
        if (_button != null)
            _button.enabled = isPressable && !isLocked;
    }

    public void onClickBlockedFlagChanged(bool isBlocked) => canBeUsed = !isBlocked;

    protected override void onCreated() => _button = get<Button>();

    protected override void onEnabled()
    {
        canBeUsed = true;
        PlayerInGameBoosters.boosterCountChanged += onCountChanged;
        init(_type);
    }

    protected override void onDisabled() => PlayerInGameBoosters.boosterCountChanged -= onCountChanged;

    private int getBoostersCount() =>
        GameSession.getServiceLocator() is { } services && services.hasService<IPlayerPersistenceManager>()
            ? services.getService<IPlayerPersistenceManager>().player.inGameBoosters.getOverallCountByType((int)_type)
            : 0;

    private void onCountChanged(int changedType, int count)
    {
        if (changedType == (int)_type)
            setBoosterCounters(count);
    }

    private void setBoosterCounters(int count)
    {
        if (_number != null)
            _number.text = count.ToString();
        _counter?.setActive(count > 0);
        _plus?.setActive(count == 0);
    }

    private void setLockedState(bool locked)
    {
        var pictures = locked ? ApplicationConstants.IN_GAME_BOOSTER_GRAYSCALE_IMAGES : ApplicationConstants.IN_GAME_BOOSTER_IMAGES;
        if (_icon != null)
            _icon.sprite = Resources.load<Sprite>(pictures[_type]);
        _iconBG?.setActive(!locked);
        _iconBGGrey?.setActive(locked);
        _lock?.setActive(locked);
        _counterBack?.setActive(!locked);
        setButtonState(true);
        if (get<Image>() is { } ground)
            ground.takesTouches = !locked;
    }
}
