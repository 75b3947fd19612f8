namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>The way in which the rows of a list follow each other.</summary>
public enum Direction { Vertical = 0, Horizontal = 1 }
