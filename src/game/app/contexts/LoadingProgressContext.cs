using Velmora.Game.App.Registry;
using Velmora.Game.Content.Localization;
using Velmora.Game.Tracking;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.App.Contexts;

/// <summary>Tells the waiting player how far the game is.</summary>
public sealed class LoadingProgressContext : DataContext
{
    public const string Name = "loadingProgress";

    private readonly IServiceLocator _services;

    public LoadingProgressContext(IServiceLocator serviceLocator)
    {
        _services = serviceLocator;
        text = "";
        _services.waitService<ILoadingStepsTracker>(tracker => tracker.stepChanged += onStepChanged);
    }

    public string text
    {
        get => getValue<string>() ?? "";
        set => setValue(value);
    }

    private void onStepChanged(LoadingSteps step)
    {
        if (textFor(step) is { } shown)
            text = _services.hasService<ILocalizationManager>() ? _services.getService<ILocalizationManager>().translate(shown) : shown;
    }

    /// <summary>What the step means to the player; null leaves the last text, since most steps are of no interest to them.</summary>
    private static string? textFor(LoadingSteps step) => step switch
    {
        LoadingSteps.ConfigsReady => "Opening the shutters...",
        LoadingSteps.EnsureAuthComplete => "Looking for your place...",
        LoadingSteps.AuthComplete => "Laying out the pieces...",
        LoadingSteps.ShowUIStarted => "Putting the kettle on...",
        LoadingSteps.LoadRoomSceneStarted => "On the way home...",
        LoadingSteps.RoomAssetLoadingStarted => "Carrying the furniture in...",
        LoadingSteps.RoomInitialized => "Almost there...",
        LoadingSteps.SocketReconnection => "Looking for the connection...",
        LoadingSteps.PlayerDataParseError => "Your saved game could not be read. It is kept safe.",
        LoadingSteps.ConfigsParseError => "The news from the server could not be read. Playing on without it.",
        LoadingSteps.RoomAssetLoadingError => "A part of the room is missing. Trying again later.",
        _ => null,
    };
}
