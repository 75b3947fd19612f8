using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Level.Tutorial;

/// <summary>Lets screens end a lesson.</summary>
public sealed class TutorialContext : DataContext
{
    public const string NAME = "tutorial";

    public TutorialContext() =>
        skipTutorial = static () => World.current.find(TutorialManager.TUTORIAL_MANAGER_OBJECT_NAME)?.get<ITutorialManager>()?.skip();

    public Action skipTutorial { get => getValue<Action>()!; set => setValue(value); }
}
