namespace Velmora.Game.Match3.Engine;

/// <summary>Marks logic for one kind of cell element that lives as long as the level.</summary>
public interface ICellModifierController;
