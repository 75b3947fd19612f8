using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Birdie.Screens;

/// <summary>How far the streak has come.</summary>
public sealed class BirdStatsContext : DataContext
{
    public const string NAME = "birdStats";

    public BirdStatsContext(Action showStatsAction, int maxWins)
    {
        this.maxWins = maxWins;
        wins = 0;
        this["showStats"] = showStatsAction;
    }

    public int maxWins { get => getValue<int>(); private init => setValue(value); }

    public int wins
    {
        get => getValue<int>();
        set
        {
            setValue(value);
            this["boostersActive"] = value == maxWins;
        }
    }
}
