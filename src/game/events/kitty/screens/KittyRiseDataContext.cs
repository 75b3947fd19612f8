/*
 * Turns the climb's data into two flags that screens can bind to; they change only when fill is
 * called.
 */
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Kitty.Screens;

/// <summary>Tells the screens whether there is a climb.</summary>
public sealed class KittyRiseDataContext : DataContext
{
    public const string NAME = "kittyRiseData";

    public bool joined { get => getValue<bool>(); private set => setValue(value); }

    public bool empty { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>
    /// empty goes by identity: only the shared Empty instance counts, not another one with equal
    /// values.
    /// </summary>
    public void fill(KittyRiseData kittyRiseData) =>
        (joined, empty) = (kittyRiseData.isJoined(), ReferenceEquals(kittyRiseData, KittyRiseData.Empty));
}
