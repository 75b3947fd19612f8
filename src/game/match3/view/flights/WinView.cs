using System.Numerics;
using Velmora.Engine;
using Velmora.Game.App.Startup;
using Velmora.Game.Core.Haptics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets.Win;
using Velmora.Game.Match3.View.Effects;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>Shows how every move that is left becomes a bonus after the win.</summary>
public sealed class WinView(LevelView view) : IWinView
{
    /// <summary>The piece changes half a second after its light has set out.</summary>
    private const float FLY_TIME = 0.45f;

    public bool hasFlyingCurrencies => view.currencyLauncher.hasFlyingItems;

    public void onStarted() => TargetFrameRateManager.onStartWinFlow();

    public void showSpawnWinBonusEffectFromLeftSide(Cell target)
    {
        var start = view.flyTargets.GetLeftPanelMovesPosition?.Invoke() is { } counter
            ? new Vector3(view.transform.toLocal(new Vector2(counter.X, counter.Y)), 0)
            : new Vector3(-view.controller!.levelModel.levelSize.x / 2f - 1, 0, 0);
        view.effectsCreator.pool.getEffectInstanceByName("bonus_maker_trail")?.get<TrailEffect>()?.fly(start, target.position, FLY_TIME);
    }

    public void onWinBonusCreated(Cell cell)
    {
        SoundManager.play(SoundKeys.BONUS_CREATION);
        if (GameAround.services is { } services && services.hasService<IHapticEventsController>())
            services.getService<IHapticEventsController>().onWinFlowTransfomMovesToBonuses();
    }

    public void onSkipped()
    {
        view.flyTargets.completeAll();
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
