namespace Velmora.Game.Match3.Engine;

/// <summary>Marks logic for one kind of piece that lives as long as the level.</summary>
public interface IEntityController;
