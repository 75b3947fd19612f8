/*
 * Ignores outcomes; the game's seeded Chance makes the pick.
 */
using Velmora.Engine;

namespace Velmora.Tools.Bot;

/// <summary>Takes any move.</summary>
public sealed class RandomPlayer(Chance chance) : IPlayer
{
    public Move choose(List<Move> moves) => chance.pick(moves);
}
