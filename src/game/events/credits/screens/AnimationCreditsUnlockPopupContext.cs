using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Ui;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Purchases;
using Velmora.Game.Rooms.Screens.Story;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Credits.Screens;

/// <summary>The offer of one animated look. Who opens it says what <see cref="unlock"/> and <see cref="reset"/> do.</summary>
public sealed class AnimationCreditsUnlockPopupContext : DataContext
{
    public const string NAME = "animationCreditsUnlockPopup";

    /// <param name="price">In animation credits.</param>
    /// <param name="isBottom">Whether the popup stands below the furniture, not above.</param>
    public AnimationCreditsUnlockPopupContext(
        Func<IPopupManager> getPopupManager, ILocalizationManager texts, IDialogMonitor dialogs, Component runner, int price, bool isBottom)
    {
        var icon = RichTextUtils.getIconTag(CurrencyTypes.ANIMATION_CREDITS);
        openUnlockPopup = () => runner.run(open());
        closeUnlockPopup = () => getPopupManager().hidePopup<AnimationCreditsUnlockPopup>();
        openNoCreditsPopup =
            () => new NotEnoughCurrencyFloatingMessage(GameSession.getModel(), texts).show(CurrencyTypes.ANIMATION_CREDITS, price);
        this["watchText"] = $"{price} {icon} {texts.getString("NotEnouthAnimationCredits")}";
        this["needToUnlockText"] = $"{texts.getString("UnlockAnumationItemCreditsNeed")} {price} {icon}";
        this["bottom"] = isBottom;

        IEnumerator<Wait> open()
        {
            yield return Wait.frame;
            dialogs.ensureDialogsCompleted(() => getPopupManager().showPopup<AnimationCreditsUnlockPopup>());
        }
    }

    public Action openUnlockPopup { get => getValue<Action>()!; private set => setValue(value); }

    public Action closeUnlockPopup { get => getValue<Action>()!; private set => setValue(value); }

    public Action openNoCreditsPopup { get => getValue<Action>()!; private set => setValue(value); }

    public Action? unlock { get => getValue<Action>(); set => setValue(value); }

    public Action? reset { get => getValue<Action>(); set => setValue(value); }
}
