using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;
using Velmora.Game.Match3.View.Layers;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Tools.Playtest;

/// <summary>Holds the pictures of a field at rest against what the rules say is there.</summary>
public static class FieldPictures
{
    private const float TOLERANCE = 1e-3f;

    /// <summary>The first thing that looks wrong, or null.</summary>
    public static string? findFault(LevelView view)
    {
        var cells = view.controller!.levelModel.getAllCells();
        foreach (var cell in cells)
        {
            if (cell.entity is { } entity && findFault(entity, cell) is { } fault)
                return $"the {entity.entityType} at {cell.positionInModel} {fault}";
            if (LevelView.viewOf(cell)!.sceneObject.getAllInChildren<SpriteRenderer>()
                .Find(mark => mark.sceneObject.name is "glider_goal" or "gem_destroy") is { } left)
                return $"{left.sceneObject.name} stays at {cell.positionInModel}";
        }
        var pieces = cells.Select(cell => cell.entity).OfType<Entity>().ToList();
        var owned = pieces.Select(object? (piece) => piece.viewComponent)
            .Concat(pieces.SelectMany(piece => piece.getAllModifiers()).Select(cover => cover.modifierView))
            .Concat(cells.SelectMany(cell => cell.getAllModifiers()).Select(element => element.modifierView))
            .OfType<Component>().ToHashSet();
        var shown = view.sceneObject.getAllInChildren<Component>().FindAll(picture => picture is EntityView or ModifierView);
        if (shown.Find(picture => !owned.Contains(picture)) is { } stray)
            return $"a {stray.sceneObject.name} at {stray.transform.localPosition} belongs to nothing";
        if (owned.Except(shown).FirstOrDefault() is { } missing)
            return $"a {missing.sceneObject.name} is not shown";
        return shown.Find(picture => picture is ModifierView && !isWhole(picture.transform)) is { } bent
            ? $"a {bent.sceneObject.name} is bent or faded"
            : null;
    }

    private static string? findFault(Entity entity, Cell cell)
    {
        if (entity.viewComponent is not EntityView { sceneObject.isActive: true } piece)
            return "has no picture";
        var picture = piece.renderer;
        if (Vector3.Distance(piece.transform.localPosition, cell.position) > TOLERANCE)
            return $"is off by {piece.transform.localPosition - cell.position}";
        // The picture itself may sway, as bonuses do when they are left alone.
        foreach (var part in (Transform[])[piece.transform, picture.transform.parent!])
            if (!isWhole(part))
                return $"has the scale {part.localScale}, the angle {part.angle} and the alpha {alphaOf(part)} in its {part.sceneObject.name}";
        if (!picture.isActiveAndEnabled || picture.color != Color.white || picture.cutoffHeight != 0)
            return "is hidden, tinted or cut off";
        if (picture.sprite != EntityPictures.find(entity))
            return "has the picture of another";
        if (picture.sortingOrder != EntityView.SORTING_ORDER || (picture.sortingLayer ?? SortingLayer.DEFAULT) != SortingLayer.DEFAULT)
            return $"lies at {picture.sortingLayer} {picture.sortingOrder}";
        return null;
    }

    private static bool isWhole(Transform part) =>
        Vector2.Distance(part.localScale.AsVector2(), Vector2.One) < TOLERANCE && Math.Abs(part.angle) < TOLERANCE
        && alphaOf(part) > 1 - TOLERANCE;

    private static float alphaOf(Transform part) => part.sceneObject.get<CanvasGroup>()?.alpha ?? 1;
}
