using Velmora.Game.Match3.Bonus.Behaviours;

namespace Velmora.Game.Match3.Bonus;

/// <summary>Tells of every cell that any bonus of the level strikes.</summary>
public interface IBonusDamageMonitor : IBonusDamageActions;
