namespace Velmora.Game.Ui.Binding.Tweens;

/// <summary>Lets a text float up each time an event is raised.</summary>
public sealed class BindFlyText : FlyText
{
    [Field] private string _show = "";

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        answer(_show, fly);
    }
}
