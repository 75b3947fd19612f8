using Velmora.Engine;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Level.Tutorial.Steps;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Cells;

namespace Velmora.Tools.Reliability;

/// <summary>Does with a finger what the lesson of a running level shows.</summary>
public static class Pupil
{
    /// <summary>What is to be done now; null when there is no lesson, or no more.</summary>
    public static ITutorialStep? task => World.current.find<TutorialManager>(includeInactive: true)?.getCurrentTutorialStep();

    private static SceneObject hand => World.current.find<TutorialPalmController>(includeInactive: true)!.palmInstance!;

    /// <summary>The swap along the arrow; null where the hand taps.</summary>
    public static (GridPosition from, GridPosition to)? shownSwap()
    {
        var from = hand.getInParent<CellViewComponent>()!.cell.positionInModel;
        var arrow = hand.child("Arrow")!;
        return arrow.isActive
            ? (from, from + (Math.Sign(arrow.transform.localPosition.X), -Math.Sign(arrow.transform.localPosition.Y)))
            : null;
    }

    public static async Task doAsTold(GameDriver game, ITutorialStep told)
    {
        switch (told)
        {
            case SwitchEntitiesStep or InGameBoosterUseTutorialStep { type: InGameBoosterTypes.GLOVE }:
                await followTheHand(game);
                break;
            case InGameBoosterSelectTutorialStep select:
                await game.tap($"Booster{(int)select.type + 1}");
                break;
            case InGameBoosterUseTutorialStep:
                await game.tap(game.placeOf(hand));
                break;
            default:
                await game.tap("TutorialPopup/Everywhere");
                break;
        }
    }

    /// <summary>Swipes along the arrow; without one the hand taps twice.</summary>
    public static async Task followTheHand(GameDriver game)
    {
        if (shownSwap() is var (from, to))
        {
            await game.drag(game.find($"Cell_{from.x}_{from.y}"), game.find($"Cell_{to.x}_{to.y}"));
            return;
        }
        var place = game.placeOf(hand);
        await game.tap(place);
        await game.tap(place);
    }
}
