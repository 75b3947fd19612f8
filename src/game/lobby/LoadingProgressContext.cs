using Velmora.Game.App.Scenes;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Registry;
using Velmora.Game.Tracking;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Lobby;

/// <summary>
/// Tells how far the game is, on the sign before the curtains: in the player's words, and
/// beside the button to the support by the name of the step.
/// </summary>
public sealed class LoadingProgressContext : DataContext
{
    public const string Name = "loadingProgress";

    private StartText? _shown;

    public LoadingProgressContext(IServiceLocator serviceLocator)
    {
        text = sign = "";
        serviceLocator.waitServices<IConfigProvider, ILanguageSettings, ILoadingStepsTracker>((_, _, tracker) =>
        {
            // The first step may be seconds away, and the sign is seen already.
            show(new StartText("loadingStart", "Coming home…"));
            tracker.stepChanged += onStepChanged;
        });
        // The curtains before each level still show the last text.
        serviceLocator.waitService<ILocalizationManager>(texts => texts.onLanguageChanged += _ => show(_shown));
    }

    /// <summary>The last step by its name.</summary>
    public string text
    {
        get => getValue<string>() ?? "";
        set => setValue(value);
    }

    /// <summary>The last step in the player's own words.</summary>
    public string sign { get => getValue<string>() ?? ""; private set => setValue(value); }

    /// <summary>The curtains close before a level, which no step names.</summary>
    public void announceLevel() => show(new StartText("loadingLevel", "Laying out the pieces…"));

    private void onStepChanged(LoadingSteps step)
    {
        show(signFor(step));
        // The screen is about to go by then.
        if (step != LoadingSteps.SceneTransitionScreenHidden)
            text = LoadingStepsDescription.get(step);
    }

    private void show(StartText? words)
    {
        if (words == null)
            return;
        _shown = words;
        sign = words.read();
    }

    /// <summary>What the step means to the player; null leaves the last words, since most steps are of no interest to them.</summary>
    private static StartText? signFor(LoadingSteps step) => step switch
    {
        LoadingSteps.ConfigsReady => new("loadingConfigs", "Opening the shutters…"),
        LoadingSteps.EnsureAuthComplete => new("loadingLogin", "Looking for your place…"),
        LoadingSteps.AuthComplete => new("loadingLevel", "Laying out the pieces…"),
        LoadingSteps.ShowUIStarted => new("loadingLobby", "Putting the kettle on…"),
        LoadingSteps.LoadRoomSceneStarted => new("loadingRoom", "On the way home…"),
        LoadingSteps.RoomAssetLoadingStarted => new("loadingFurniture", "Carrying the furniture in…"),
        LoadingSteps.RoomInitialized => new("loadingDone", "Almost there…"),
        LoadingSteps.SocketReconnection => new("loadingConnection", "Looking for a connection…"),
        LoadingSteps.RoomAssetLoadingError => new("loadingRoomError", "A part of the room is missing. Trying again later."),
        _ => null,
    };
}
