using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Screens;

/// <summary>
/// Sets the trigger that is stored at a key. One that was stored before the view was there, or while it was off, is over.
/// </summary>
public sealed class BindTriggerOnChange : BindView
{
    [Field] private string _key = "";

    public override void init()
    {
        letGo();
        listen(getFullPath(_key), value =>
        {
            if (value is string { Length: > 0 } trigger)
                get<Animator>()?.setTrigger(trigger);
        });
    }
}
