using Velmora.Game.App.Scenes;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Tracking.Contact;

/// <summary>Collects the exceptions and loading steps of this run.</summary>
public sealed class ContactUsEventDataProvider
{
    /// <summary>Of a longer list the beginning and the end are kept.</summary>
    private const int MOST_EXCEPTIONS = 100;

    private const int MOST_STEPS = 1000;

    private readonly ISceneLoader _scenes;

    public ContactUsEventDataProvider(IModel model, ILoadingStepsTracker steps, ISceneLoader scenes, Action upload)
    {
        _scenes = scenes;
        World.current.log.onLogged += onLogged;
        steps.stepChanged += onStep;
        model.registerContext(ContactUsTrackingContext.Name, new ContactUsTrackingContext(upload));
    }

    public Data data { get; } = new();

    private static void add(List<string> lines, string line, int most)
    {
        if (lines.Count == most)
            lines.RemoveAt(most / 2);
        lines.Add(line);
    }

    private void onLogged(string message, string stackTrace, LogKind kind)
    {
        if (kind == LogKind.Exception)
            add(data.exceptions, $"condition: {message}; stacktrace: {stackTrace}", MOST_EXCEPTIONS);
    }

    private void onStep(LoadingSteps step)
    {
        if (step == LoadingSteps.ShopInitializationError)
            data.transition = $"From_{_scenes.currentScene}_To_Shop";
        else if (step == LoadingSteps.LoadRoomSceneStarted)
            data.transition = $"From_{Scenes.Lobby}_To_{Scenes.RoomScene}";
        add(data.loadingSteps, LoadingStepsDescription.get(step), MOST_STEPS);
    }

    public sealed class Data
    {
        public readonly List<string> exceptions = [];
        public readonly List<string> loadingSteps = [];
        public string transition = "From_Application_Start_To_" + nameof(Scenes.Lobby);
    }
}
