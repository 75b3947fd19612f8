namespace Velmora.Game.Ui.Binding.Tweens;

/// <summary>Lets a text float up each time a flag is stored as set.</summary>
public sealed class BindFlyText2 : FlyText
{
    [Field] private string _key = "";

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        follow<bool>(_key, show);
    }

    private void show(bool isShown)
    {
        if (isShown)
            fly();
    }
}
