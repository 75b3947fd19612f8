using Velmora.Game.App.Registry;
using Velmora.Game.App.Startup;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Tracking;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.App.Contexts;

/// <summary>Tells the waiting player how far the game is.</summary>
public sealed class LoadingProgressContext : DataContext
{
    public const string Name = "loadingProgress";

    public LoadingProgressContext(IServiceLocator serviceLocator)
    {
        text = "";
        serviceLocator.waitServices<IConfigProvider, ILanguageSettings, ILoadingStepsTracker>((_, _, tracker) =>
        {
            // The first step may be seconds away, and the sign is seen already.
            text = new StartText("loadingStart", "Coming home...").read();
            tracker.stepChanged += onStepChanged;
        });
    }

    public string text
    {
        get => getValue<string>() ?? "";
        set => setValue(value);
    }

    private void onStepChanged(LoadingSteps step)
    {
        // The screen is about to go by then.
        if (step != LoadingSteps.SceneTransitionScreenHidden)
            text = LoadingStepsDescription.get(step);
    }
}
