using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Birdie.Screens;

/// <summary>Names what the feeder at the top of the tree does.</summary>
public sealed class BirdieBountyBonusPanelContext : DataContext
{
    public const string NAME = "birdieFeederBonusPanel";

    public string? trigger { get => getValue<string>(); private set => setValue(value); }

    public void switchToActiveState() => trigger = "active";

    public void switchToInactiveState() => trigger = "inactive";

    public void playTransitionToActiveState() => trigger = "appear";

    public void playTransitionToInactiveState() => trigger = "hide";
}
