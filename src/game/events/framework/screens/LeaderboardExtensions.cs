using Velmora.Game.Ui.Binding.Lists;

namespace Velmora.Game.Events.Framework.Screens;

/// <summary>What the views of a leaderboard ask of its list.</summary>
public static class LeaderboardExtensions
{
    /// <summary>The view of the player's row, wherever it has moved to; null without one.</summary>
    public static Transform? findOwnRow(this AbstractBindList list)
    {
        var items = list.items;
        for (var i = 0; i < items.Count; i++)
            if (items[i]["me"] is true)
                return list.getViewByContext(items[i])?.transform;
        return null;
    }
}
