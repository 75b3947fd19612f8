using Velmora.Game.Match3.Matching.Conversion;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching;

/// <summary>Shows matches and lets them be heard, where there is a screen.</summary>
public interface IMatchView
{
    /// <summary>A plain match of three goes; the number counts such matches since the last move.</summary>
    void onSimpleMatchDestroyed(List<Cell> cells, int matchesThreeInRow);

    IConvertTweenHandler convertTweenHandler { get; }

    /// <summary>An ingredient has reached its exit and left the field.</summary>
    void onIngredientCollected();

    /// <summary>Crystals fly from a bonus that went off after the win to the counter, which shows them when they arrive.</summary>
    void flyCrystals(Entity bonus, int amount);
}
