using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Birdie.Screens;

/// <summary>Tells the icon whether the streak is complete.</summary>
public sealed class BirdProgressContext : DataContext
{
    public const string NAME = "birdProgress";

    public void setIcon(int wins, int maxWins) => this["rewardIcon"] = wins == maxWins ? 1 : 0;
}
