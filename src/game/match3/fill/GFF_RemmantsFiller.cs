using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Colors;
using Velmora.Game.Match3.Matching;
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
    private readonly CombinationComparer _comparer = new();
    private readonly FieldCombinationSearcher _searcher = new();
    private ColorChooseHelper _colors = null!;
    private EntityCreatorAndPool _entityPool = null!;

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _entityPool = controller.entityPool;
        _colors = new ColorChooseHelper(model);
        _comparer.initialize(controller);
        _searcher.initialize(controller);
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
            // The rules by which colours are chosen look at few neighbours, and such a piece can match with any.
            for (var color = 1; hasPiecesOfAllColors && color <= model.colorLimit && matches(place.cell); color++)
                place.draft.subtype = color;
        }
    }

    private bool matches(Cell cell) => _comparer.compareAndNormalizeRawCombination(_searcher.getRawCombinationsByColor(cell)).Count > 0;

    private void placeGem(Place place, int color)
    {
        if (place.openPiece != null)
            _entityPool.modifyEntity(place.openPiece, EntityTypes.GEM, color);
        place.cell.entity = place.openPiece ?? _entityPool.createEntity(place.cell, EntityTypes.GEM, color);
    }

    /// <summary>A cell to fill, the open piece that it holds, and a stand-in whose colour is tried out.</summary>
    private readonly record struct Place(Cell cell, Entity? openPiece, Entity draft);
}
