using Velmora.Engine;
using Velmora.Game.App.Startup;
using Velmora.Game.Core.Haptics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets.Win;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>Shows how every move that is left becomes a bonus after the win.</summary>
public sealed class WinView(LevelView view) : IWinView
{
    public bool hasFlyingCurrencies => !view.currencyLauncher.hasFlyingCurrencies();

    public void onStarted() => TargetFrameRateManager.onStartWinFlow();

    public void showSpawnWinBonusEffectFromLeftSide(Cell target) =>
        view.flyTargets.showSpawnWinBonusEffectFromLeftSide(LevelView.viewOf(target)!.transform.position, null);

    public void onWinBonusCreated(Cell cell)
    {
        SoundManager.play(SoundKeys.BONUS_CREATION);
        if (GameAround.services is { } services && services.hasService<IHapticEventsController>())
            services.getService<IHapticEventsController>().onWinFlowTransfomMovesToBonuses();
    }

    public void onSkipped()
    {
        view.currencyLauncher.completeAll();
        // Nothing falls any more, and what is still going off would tear holes into the field behind the popup.
        foreach (var part in view.sceneObject.getAllInChildren<FadeOnSkip>(includeInactive: true))
            part.fadeOut();
    }

    /// <summary>Brings back what a skip has taken away.</summary>
    public void onLevelStarted()
    {
        foreach (var part in view.sceneObject.getAllInChildren<FadeOnSkip>(includeInactive: true))
            part.show();
    }
}
