/*
 * Turns the race data into the named values that the interface binds to.
 */
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Rush.Screens;

/// <summary>How far the player has come in the race.</summary>
public sealed class StarRushDataContext : DataContext
{
    public const string NAME = "starRushData";

    public void fill(StarRushData data)
    {
        // While the race runs, both won and lost are false; once it has finished, exactly one is
        // true.
        this["won"] = data.finished && data.hasReward();
        this["lost"] = data.finished && !data.hasReward();
        this["stars"] = data.currentStars;
        this["maxStars"] = data.maxStars;
        // The cast keeps the fraction, so 3 of 12 stars give 0.25, and a race without a goal gives
        // 0 instead of a division by zero.
        this["progress"] = data.maxStars == 0 ? 0 : (float)data.currentStars / data.maxStars;
        this["starsLeft"] = data.maxStars - data.currentStars;
        this["progressText"] = $"{data.currentStars}/{data.maxStars}";
        this["joined"] = data.joined;
        this["finished"] = data.finished;
    }
}
