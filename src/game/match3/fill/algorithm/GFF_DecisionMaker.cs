using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Holds what has been chosen to fall into each column, and hands it out piece by piece.</summary>
public sealed class GFF_DecisionMaker
{
    private Dictionary<int, List<GFF_NewEntityData>>? _futureFallingGemsColors;

    /// <summary>Raised when a piece enters a column for which nothing has been chosen.</summary>
    public event Action? weHaveNoEntitiesToFall;

    public void setFutureFallingGems(Dictionary<int, List<GFF_NewEntityData>> colorData) => _futureFallingGemsColors = colorData;

    public bool isNewFallGemsReady() => _futureFallingGemsColors is { Count: > 0 };

    /// <summary>Makes sure that something is chosen for a column.</summary>
    public void prepareToGetGemAtColumn(int column)
    {
        if (_futureFallingGemsColors?.ContainsKey(column) != true)
            weHaveNoEntitiesToFall?.Invoke();
    }

    /// <summary>Takes the piece that enters at a position; a gem of any colour when nothing has been chosen.</summary>
    public GFF_NewEntityData getGemFallingAtColumn(LevelModel model, GridPosition fallPos)
    {
        if (_futureFallingGemsColors == null || !_futureFallingGemsColors.TryGetValue(fallPos.x, out var pieces))
            return new GFF_NewEntityData((int)EntityTypes.GEM, model.chance.range(1, model.colorLimit + 1), 0);

        var index = Math.Max(0, pieces.FindIndex(piece => piece.startYPos == fallPos.y));
        var chosen = pieces[index];
        pieces.RemoveAt(index);
        if (pieces.Count == 0)
            _futureFallingGemsColors.Remove(fallPos.x);
        return chosen;
    }
}
