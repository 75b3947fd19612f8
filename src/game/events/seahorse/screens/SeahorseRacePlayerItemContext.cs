using Velmora.Game.Account.Social;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Seahorse.Screens;

/// <summary>One racer's lane.</summary>
public sealed class SeahorseRacePlayerItemContext : DataContext
{
    private const int COLORS = 4;

    /// <param name="position">Among the other racers, from 0; it gives the seahorse its colour.</param>
    public SeahorseRacePlayerItemContext(int position, bool me, IAvatarProvider avatarProvider, string? name, int score)
    {
        this["background"] = me ? 0 : 1;
        this["color"] = position % COLORS;
        this["me"] = me;
        this["avatar"] = avatarProvider;
        this["name"] = name ?? "";
        this["score"] = score;
    }
}
