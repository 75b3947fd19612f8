using Velmora.Game.Core.Ui;

namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Puts a copy of the one of several templates into the object that a number chooses.</summary>
public sealed class BindTemplateWithAsset : BindValue<int>
{
    [Field] private TemplatesProviderSO? templates;
    [Field] private int _index;

    private SceneObject? _current;

    /// <summary>Goes through all templates, one with each call.</summary>
    public void setNextTemplate()
    {
        if (templates is { templates.Count: > 0 })
            show(_index++ % templates.templates.Count);
    }

    /// <inheritdoc/>
    protected override void show(int value)
    {
        if (templates == null || value < 0 || value >= templates.templates.Count)
        {
            Log.error($"{nameof(BindTemplateWithAsset)} value {value}");
            return;
        }
        _current?.destroy();
        _current = templates.templates[value]?.copy(transform);
    }
}
