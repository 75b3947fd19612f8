using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Sound;
using Velmora.Game.Core.Ui;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Level.Boosters;

/// <summary>
/// A booster beside the field: how many the player has, or a lock while it can't be used yet. A press picks it up, or offers more.
/// </summary>
public sealed class InGameBoosterButton : Component
{
    private static readonly Shared<Action<InGameBoosterTypes, bool>?> _inGameBoosterChangeState = new();
    private static readonly Shared<Action?> _showInGameBoosterPopup = new();

    [Field] private InGameBoosterTypes _type;
    [Field] private Image _icon = null!;
    [Field] private SceneObject _iconBG = null!;
    [Field] private SceneObject _iconBGGrey = null!;
    [Field] private SceneObject _counterBack = null!;
    [Field] private SceneObject _lock = null!;
    [Field] private SceneObject _counter = null!;
    [Field] private Label _number = null!;
    [Field] private SceneObject _plus = null!;
    [Field] private SceneObject _selection = null!;
    [Field] private Label _lockReason = null!;
    [Field] private Button _button = null!;

    private bool _isSelected;
    private bool _isPressable = true;

    /// <summary>Raised with the booster that was picked up or put back, and which of both it was.</summary>
    public static event Action<InGameBoosterTypes, bool>? inGameBoosterChangeState
    {
        add => _inGameBoosterChangeState.value += value;
        remove => _inGameBoosterChangeState.value -= value;
    }

    /// <summary>The player wants a booster of which he has none: <see cref="BuyInGameBoosterPopup.current_Type"/>.</summary>
    public static event Action? showInGameBoosterPopup
    {
        add => _showInGameBoosterPopup.value += value;
        remove => _showInGameBoosterPopup.value -= value;
    }

    /// <summary>Raised when the booster has been picked up.</summary>
    public event Action<InGameBoosterButton>? clickCallback;

    /// <summary>Raised when the player has chosen the cell for it, and for the glove the second one.</summary>
    public event Action<InGameBoosterTypes, Cell, Cell?>? useBooster;

    [Field] public Canvas canvas { get; private set; } = null!;

    public InGameBooserButtonsStateController? buttonsController { get; set; }

    public InGameBoosterTypes type => _type;

    /// <summary>Whether the booster waits for its cell.</summary>
    public bool IsSelectedCurrent
    {
        get => _isSelected;
        set
        {
            if (_isSelected == value)
                return;
            _isSelected = value;
            _selection.setActive(value);
            get<EscapeKeyPress>()!.enabled = value;
            _inGameBoosterChangeState.value?.Invoke(_type, value);
        }
    }

    /// <summary>Presses count only while nothing else goes on.</summary>
    public bool canBeUsed { get; private set; } = true;

    private bool isLocked => GameSession.findService<IBoosterLocker>()?.areBoosterOfTypeLocked(_type) == true;

    public static bool IsInGameBoosterPopupActive() =>
        GameSession.Instance?.getPopupManager().isPopupActive<BuyInGameBoosterPopup>() == true;

    public void init(InGameBoosterTypes boosterType)
    {
        _type = boosterType;
        setBoosterCounters(getBoostersCount());
        setLockedState(isLocked);
    }

    /// <summary>A press on any of the buttons puts back the booster that the player holds.</summary>
    public void clicked()
    {
        if (!canBeUsed || buttonsController is not { canUseBooster: true } controller)
            return;
        playIconAnimation();
        SoundManager.play(UISoundKeys.SELECT);
        if (controller.isAnySelected)
        {
            controller.resetState();
        }
        else if (getBoostersCount() < 1)
        {
            BuyInGameBoosterPopup.current_Type = _type;
            _showInGameBoosterPopup.value?.Invoke();
        }
        else
        {
            IsSelectedCurrent = true;
            clickCallback?.Invoke(this);
        }
    }

    public void hitConfirmed(Cell cell, Cell? destinationCell)
    {
        if (!_isSelected || IsInGameBoosterPopupActive())
            return;
        IsSelectedCurrent = false;
        useBooster?.Invoke(_type, cell, destinationCell);
    }

    public int getBoostersCount() => GameSession.findService<IPlayerPersistenceManager>()?.player.inGameBoosters.getOverallCountByType(_type) ?? 0;

    /// <summary>Lets the button be pressed or not; a locked one never can.</summary>
    public void setButtonState(bool isPressable)
    {
        _isPressable = isPressable;
        _button.enabled = isPressable && !isLocked;
    }

    public void onClickBlockedFlagChanged(bool isBlocked) => canBeUsed = !isBlocked;

    public void playIconAnimation() => TapResponseAnimation.play(_icon.transform);

    protected override void onEnabled()
    {
        canBeUsed = true;
        PlayerInGameBoosters.boosterCountChanged += onCountChanged;
        BuyInGameBoosterPopup.onBoosterBought += onBoosterBought;
        init(_type);
    }

    protected override void onDisabled()
    {
        PlayerInGameBoosters.boosterCountChanged -= onCountChanged;
        BuyInGameBoosterPopup.onBoosterBought -= onBoosterBought;
    }

    private void onBoosterBought(InGameBoosterTypes boughtType)
    {
        if (boughtType == _type)
            clicked();
    }

    private void onCountChanged(int changedType, int count)
    {
        if (changedType == (int)_type)
            setBoosterCounters(count);
    }

    private void setBoosterCounters(int count)
    {
        _number.text = count.ToString();
        _counter.setActive(count > 0);
        _plus.setActive(count == 0);
    }

    private void setLockedState(bool locked)
    {
        var pictures = locked ? ApplicationConstants.IN_GAME_BOOSTER_GRAYSCALE_IMAGES : ApplicationConstants.IN_GAME_BOOSTER_IMAGES;
        _icon.sprite = Resources.load<Sprite>(pictures[_type]);
        _iconBG.setActive(!locked);
        _iconBGGrey.setActive(locked);
        _lock.setActive(locked);
        _counterBack.setActive(!locked);
        setButtonState(_isPressable);
        get<Image>()!.takesTouches = !locked;
        if (locked)
            _lockReason.text = BoosterTexts.opensAt(GameSession.findService<IBoosterLocker>()!.getFirstLevel(_type));
    }
}
