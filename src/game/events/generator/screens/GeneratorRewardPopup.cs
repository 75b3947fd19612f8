using Velmora.Game.App.Session;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Popup;

namespace Velmora.Game.Events.Generator.Screens;

/// <summary>The machine fills a chest, which opens by itself. After a pack's last reward it stays, and offers another.</summary>
public sealed class GeneratorRewardPopup : UniversalRewardPopup
{
    public override void onCloseClicked()
    {
        if (GameSession.getModel()
            .getContext<LimitedTimeGeneratorContext>(LimitedTimeGeneratorContext.NAME) is { isLastDay: true } generator)
            generator.getMoreCreditsActive = true;
        else
            base.onCloseClicked();
    }

    protected override void onEnabled()
    {
        base.onEnabled();
        GameSession.getModel()?.getContext<UniversalRewardPopupContext>(UniversalRewardPopupContext.NAME)?.showItemsAutomatically();
    }
}
