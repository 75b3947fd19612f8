using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Colors;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill;

/// <summary>
/// Gives every cell that is still empty at the start of a level a gem that makes no match. Where the colours don't work out it
/// starts again, and in the end keeps the best try.
/// </summary>
public sealed class GFF_RemmantsFiller : BaseComponent
{
    private const int MAX_TRY_COUNT = 10;

    private readonly List<Place> _places = [];
    private ColorChooseHelper _colors = null!;
    private EntityCreatorAndPool _entityPool = null!;

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _entityPool = controller.entityPool;
        _colors = new ColorChooseHelper(model);
    }

    public void fillFieldRemmants()
    {
        findPlaces();
        var best = Array.Empty<int>();
        var bestExcludedCount = int.MaxValue;
        for (var tries = 1; tries <= MAX_TRY_COUNT && bestExcludedCount > 0; tries++)
        {
            draftColors();
            var excluded = _colors.excludedByColorCount;
            if (excluded > 0)
                Log.info($"<b><color=green>We have color excluded positions:   </color></b> {excluded} "
                    + $"<b><color=green>Try to fill one`s more Current try is:   </color></b>{tries}");
            if (excluded >= bestExcludedCount)
                continue;
            bestExcludedCount = excluded;
            best = [.. _places.Select(place => place.draft.subtype)];
        }
        for (var i = 0; i < _places.Count; i++)
            placeGem(_places[i], best[i]);
    }

    /// <summary>Pieces that the level leaves open become gems like the empty cells.</summary>
    private void findPlaces()
    {
        _places.Clear();
        foreach (var cell in model.getAllCells())
            if (!cell.isGemGenerationBlocker() && (cell.entity?.entityType == EntityTypes.NONE || cell.entity == null && !cell.isBlockByCellModifier()))
                _places.Add(new Place(cell, cell.entity, new Entity { type = (int)EntityTypes.GEM }));
    }

    private void draftColors()
    {
        _colors.excludedByColorCount = 0;
        foreach (var place in _places)
            place.cell.entity = null;
        var hasPiecesOfAllColors = Array.Exists(model.getAllCells(), static cell => cell.entity is { gemColor: GemColors.MULTICOLOR });
        foreach (var place in _places)
        {
            _colors.excludedColors.clear();
            place.draft.subtype = (int)_colors.getPossibleColorByNoCombinationCheck(place.cell.positionInModel);
            place.cell.entity = place.draft;
            if (hasPiecesOfAllColors)
                avoidMatch(place);
        }
    }

    /// <summary>The rules by which colours are chosen look at few neighbours, and a piece of all colours can match with any.</summary>
    private void avoidMatch(Place place)
    {
        for (var color = 1; _colors.wouldMatch(place.cell.positionInModel, place.draft.gemColor); color++)
        {
            if (color > model.colorLimit)
            {
                // Any try without a match is better than this one.
                _colors.excludedByColorCount += _places.Count;
                return;
            }
            place.draft.subtype = color;
        }
    }

    private void placeGem(Place place, int color)
    {
        if (place.openPiece != null)
            _entityPool.modifyEntity(place.openPiece, EntityTypes.GEM, color);
        place.cell.entity = place.openPiece ?? _entityPool.createEntity(place.cell, EntityTypes.GEM, color);
    }

    /// <summary>A cell to fill, the open piece that it holds, and a stand-in whose colour is tried out.</summary>
    private readonly record struct Place(Cell cell, Entity? openPiece, Entity draft);
}
