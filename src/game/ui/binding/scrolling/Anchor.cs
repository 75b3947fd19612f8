namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>Where in its window a list shows the item that is asked for.</summary>
public enum Anchor { CENTER = 0, LEFT = 1 }
