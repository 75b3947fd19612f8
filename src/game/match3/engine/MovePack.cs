using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>Moves to go on with, and the bonuses that come with them.</summary>
public sealed record MovePack(int price, int moves, BonusTypes[] bonuses);
