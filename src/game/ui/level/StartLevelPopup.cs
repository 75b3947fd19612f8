using Velmora.Game.Match3.Boosters;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Ui.Level;

/// <summary>Tells what a level asks for, before it begins.</summary>
public sealed class StartLevelPopup : BasePopup
{
    private static readonly Shared<Action?> _onPlayButtonClicked = new();
    private static readonly Shared<Action<PreGameBoosterTypes>?> _onBuyBoosterClick = new();

    /// <summary>Starts the current level; set by the owner of the levels.</summary>
    public static Action? onPlayButtonClicked { get => _onPlayButtonClicked.value; set => _onPlayButtonClicked.value = value; }

    /// <summary>Raised when the player asks for a booster of which none is left.</summary>
    public static event Action<PreGameBoosterTypes>? onBuyBoosterClick
    {
        add => _onBuyBoosterClick.value += value;
        remove => _onBuyBoosterClick.value -= value;
    }

    public void onPlayClicked()
    {
        onSuccessClicked();
        onPlayButtonClicked?.Invoke();
    }

    public void onBuyBooster(PreGameBoosterTypes type) => _onBuyBoosterClick.value?.Invoke(type);

    public void onBoosterBought(PreGameBoosterTypes type)
    {
    }

    protected override void setBackgroundBehavior() => _popupBackgroundBehavior = new UnclosablePopupBehavior();
}
