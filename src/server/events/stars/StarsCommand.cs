using Velmora.Game.Events;

namespace Velmora.Server.Events.Stars;

/// <summary>A command for whichever of the two variants the player has.</summary>
public abstract class StarsCommand : EventCommand<StarsRules>
{
    /// <summary>Whether the request means the variant of this entry.</summary>
    protected static bool names(CommandRequest request, Entry entry) => request.number("type") == (int)((StarsRules)entry.rules).variant;

    protected override Entry? findEntry(PlayerEvents player) =>
        player.find(GameEventType.StarsEvent) ?? player.find(GameEventType.StarsEventForBegginers);
}
