using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Luck.Screens;

/// <summary>The icon that stands in the room while today's reward could not be shown by itself.</summary>
public sealed class DailyLuckContext : DataContext
{
    public const string NAME = "dailyLuck";

    public DailyLuckContext(Action open)
    {
        this["open"] = open;
        isWaiting = false;
    }

    public bool isWaiting { get => getValue<bool>(); set => setValue(value); }
}
