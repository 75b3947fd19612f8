using Velmora.Game.App.Session;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Settings.Rating;

/// <summary>Asks whether the player likes the game; its layers follow the context "rateGame".</summary>
public sealed class RateGamePopup : UnclosablePopup
{
    protected override bool comesUnasked => true;

    private static RateFlowController? flow => GameSession.getModel()?.getContext<RateFlowController>(RateFlowController.Name);

    /// <summary>Closing a later layer is no second answer.</summary>
    public override void onCloseClicked()
    {
        if (flow is { state: RateFlowController.RateFlowStates.RATE_US_QUESTION } asking)
            asking.closedManually();
        base.onCloseClicked();
    }

    public override void hiddingComplete()
    {
        base.hiddingComplete();
        flow?.endFlow();
    }
}
