using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Kitty;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Level;

/// <summary>Says what giving a level up would cost in the live events.</summary>
public sealed class WarningEventsPreFailContext : DataContext
{
    public const string NAME = "eventsPreFail";

    [InjectFromServiceLocator] private readonly IKittyRiseDataHolder _kittyRiseDataHolder = null!;

    public WarningEventsPreFailContext() => (kittyIconAvailable, birdIconAvailable, eventsPanelVisibility) = (false, false, false);

    public bool kittyIconAvailable { get => getValue<bool>(); private set => setValue(value); }

    public bool birdIconAvailable { get => getValue<bool>(); private set => setValue(value); }

    public bool eventsPanelVisibility { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>Opens the panel where a warning is due and has not been given.</summary>
    /// <returns>Whether it has done so.</returns>
    public bool eventsPanelOpened()
    {
        if (eventsPanelVisibility || !needToShowKittyEventIcon())
            return false;
        SetupEventsPanel();
        return true;
    }

    /// <summary>Whether the cat of a running climb hangs on her last balloon.</summary>
    public bool needToShowKittyEventIcon() =>
        _kittyRiseDataHolder.getData() is { isCompleted: false, lives: 1 } data && data.isJoined() && !data.isExpired();

    public bool needToShowBirdEventIcon() => false;

    public void SetupEventsPanel()
    {
        SetupKittyRiseEventBalloons();
        (birdIconAvailable, eventsPanelVisibility) = (needToShowBirdEventIcon(), true);
    }

    public void SetupKittyRiseEventBalloons()
    {
        kittyIconAvailable = needToShowKittyEventIcon();
        if (kittyIconAvailable)
            (this["kittyBalloonYellowCross"], this["kittyBalloonRedCross"], this["kittyBalloonBlueCross"]) = (true, true, true);
    }
}
