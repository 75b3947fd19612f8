using Velmora.Game.Tracking;

namespace Velmora.Game.Match3.Fill.Statistics;

/// <summary>What the field offered during a level, and what the player made of it. Those who count name the counters by text.</summary>
public sealed class PlayerFieldBehaviourData : ITrackingData
{
    // Combinations that were one swap away.
    public int match3OnField, possibleRocketOnField, possibleGliderOnField, possibleBombOnField, possibleRainbowOnField;

    // Bonuses that lay side by side.
    public int readyRocketRocketOnField, readyRocketGliderOnField, readyRocketBombOnField, readyRocketRainbowOnField;
    public int readyGliderGliderOnField, readyGliderBombOnField, readyGliderRainbowOnField;
    public int readyBombBombOnField, readyBombRainbowOnField, readyRainbowRainbowOnField;

    // What the player's swaps made.
    public int assembledMatch3, assembledRocket, assembledBomb, assembledGlider, assembledRainbow;

    // Pairs of bonuses that went off.
    public int explodedRocketRocket, explodedRocketGlider, explodedRocketBomb, explodedRocketRainbow;
    public int explodedGliderGlider, explodedGliderBomb, explodedGliderRainbow;
    public int explodedBombBomb, explodedBombRainbow, explodedRainbowRainbow;

    /// <summary>The counters that are not 0.</summary>
    public IEnumerable<KeyValuePair<string, int>> getCounted() =>
        GetType().GetFields().Select(counter => KeyValuePair.Create(counter.Name, (int)counter.GetValue(this)!)).Where(static counter => counter.Value != 0);

    public void add(string name, int value)
    {
        var counter = GetType().GetField(name) ?? throw new ArgumentException($"There is no counter \"{name}\".");
        counter.SetValue(this, (int)counter.GetValue(this)! + value);
    }
}
