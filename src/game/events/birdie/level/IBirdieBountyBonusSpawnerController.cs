namespace Velmora.Game.Events.Birdie.Level;

/// <summary>Sends the bird at the start of each level while the reward runs.</summary>
public interface IBirdieBountyBonusSpawnerController;
