using System.Numerics;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Swaps;

/// <summary>What all swaps share.</summary>
public static class SwitchEffectCommonMethods
{
    /// <summary>How the sparks of a piece are turned; UP is towards the higher rows, which lie further down.</summary>
    public static Directions chooseSwipeDirection(Cell initial, Cell target) => (target.positionInModel - initial.positionInModel) switch
    {
        { x: < 0 } => Directions.LEFT,
        { x: > 0 } => Directions.RIGHT,
        { y: >= 0 } => Directions.UP,
        _ => Directions.DOWN,
    };

    /// <summary>The way in columns and rows.</summary>
    public static Vector3 getSwitchDirection(Cell startCell, Cell destinationCell)
    {
        var way = destinationCell.positionInModel - startCell.positionInModel;
        return new Vector3(way.x, way.y, 0);
    }

    /// <summary>Takes a piece through some sizes, one after the other. The ease is that of the whole.</summary>
    internal static void scaleThrough(Transform piece, Ease ease, float secondsEach, float[] scales)
    {
        var sequence = Tween.sequence().on(piece).ease(ease);
        foreach (var scale in scales)
            sequence.append(piece.tweenScale(scale, secondsEach).ease(Ease.OutQuad));
    }
}
