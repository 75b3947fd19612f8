using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Net.Screens;

/// <summary>What the server has to say about its maintenance.</summary>
public sealed class MaintenanceContext : DataContext
{
    public const string NAME = "maintenance";

    public MaintenanceContext() => message = "";

    public string message
    {
        get => getValue<string>() ?? "";
        set => setValue(value);
    }
}
