using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Feedback;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets.Win;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>Shows how every move that is left becomes a bonus after the win.</summary>
public sealed class WinView(LevelView view) : IWinView
{
    private const float FADE_TIME = 0.25f;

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

    public void onSkipped() => view.currencyLauncher.completeAll();

    /// <summary>
    /// The field goes while the popup comes: after a skip it has stopped in the middle of its
    /// motion, and it would flash up again between the popup and the room.
    /// </summary>
    public void onEnded()
    {
        foreach (var part in findFadingParts())
            part.tweenAlpha(0, FADE_TIME).ease(Ease.InOutSine);
    }

    /// <summary>Brings back what the end of a win has taken away.</summary>
    public void onLevelStarted()
    {
        foreach (var part in findFadingParts())
        {
            Tween.killAll(part);
            part.alpha = 1;
        }
    }

    /// <summary>The effects outlive the scene, so they don't hang below the field.</summary>
    private CanvasGroup[] findFadingParts() =>
        [view.sceneObject.getOrAdd<CanvasGroup>(), view.effectsCreator.pool.sceneObject.getOrAdd<CanvasGroup>()];
}
