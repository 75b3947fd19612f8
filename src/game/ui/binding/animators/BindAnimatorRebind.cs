namespace Velmora.Game.Ui.Binding.Animators;

/// <summary>Lets the animator begin anew when an event is raised.</summary>
public sealed class BindAnimatorRebind : BindView
{
    [Field] private string _key = "";

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        // Only to refuse what is no event.
        follow<SceneEvent>(_key, static _ => { });
        answer(_key, () => get<Animator>()?.rebind());
    }
}
