using Velmora.Game.Ui.Binding.Texts;

namespace Velmora.Game.Ui.Binding.Tweens;

/// <summary>The base of views that let a text with values float up.</summary>
public abstract class FlyText : BindView
{
    [Field] private string _text = "";
    [Field] private SceneObject? template;

    /// <summary>Lets the text float up from the object.</summary>
    protected void fly()
    {
        if (template == null)
        {
            Log.error($"{sceneObject.path} has no template for its text");
            return;
        }
        if (template.copy(transform).get<TextFlyWithImage>() is not { } message)
            return;
        message.init(new TextTemplate(_text, getFullPath).fill(getModel(), out _), "", null);
        message.show();
    }
}
