namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>An item whose row can be reached from the data.</summary>
public class ScrollListAnimatedItemContext : DataContext
{
    /// <summary>Gives the row; its view stores it here.</summary>
    public Func<Transform?>? getTransform { get => getValue<Func<Transform?>>(); set => setValue(value); }
}
