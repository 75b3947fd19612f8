/*
 * Holds budget adjustments as a flat list that is searched by level id.
 */
using Velmora.Game.Content.Configs;

namespace Velmora.Game.Match3.Fill.Budget;

/// <summary>Adjustments of the fill budget for single levels.</summary>
[Config(ConfigNames.LEVELS_RTBA_CONFIG, isAskedFor = false)]
public sealed class LevelsRtbaConfig : BaseConfig
{
    public List<Item> levels = [];

    /// <summary>
    /// The first entry wins where an id occurs twice; null when no entry has it.
    /// </summary>
    public Item? getItemById(int id) => levels.Find(item => item.id == id);

    public sealed class Item
    {
        public int id;
        public int loseRtbaBonus;
        public int loseAttemptsThreshold;
        public int extraRtbaBonus;
    }
}
