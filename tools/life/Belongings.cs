using Velmora.Game.Account.Progress;

namespace Velmora.Tools.Life;

/// <summary>Names what a player has bought, won or been paid for, and can't lose again.</summary>
public static class Belongings
{
    public const string WHOLE_ROOM = ": all of it";

    /// <summary>Begins the note of something that has been paid.</summary>
    public const string NOTE = "note ";

    /// <summary>Begins a level whose reward has been granted.</summary>
    public const string LADDER = "ladder ";

    public static HashSet<string> list(PlayerData player)
    {
        var found = new HashSet<string>();
        foreach (var (id, room) in player.rooms.rooms)
        {
            foreach (var item in room.openItems?.Keys ?? Enumerable.Empty<string>())
                found.Add($"room {id}: {item}");
            foreach (var item in room.boughtItems)
                found.Add($"room {id}: variant {item.variant} of {item.id}");
            foreach (var item in room.specialItemsWon)
                found.Add($"room {id}: keepsake {item.specialItemID}");
            if (room.isFullyOpen)
                found.Add($"room {id}{WHOLE_ROOM}");
        }
        foreach (var note in player.payments.paid)
            found.Add(NOTE + note);
        foreach (var level in player.levelRewardsHistory.Keys)
            found.Add(LADDER + level);
        return found;
    }
}
