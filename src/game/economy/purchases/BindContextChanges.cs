using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Purchases;

/// <summary>Shows, if there is one, the message that something can't be paid.</summary>
public sealed class BindContextChanges : BindView
{
    [Field] private string _contextName = "";
    [Field] private SceneObject? template;

    /// <inheritdoc/>
    public override void init()
    {
        var path = getFullPath(_contextName);
        if (template != null && getModel().getRootContext().getValueByPath(path) != null
            && getModel().getContext<NotEnoughMessageContext>(path) is { } context)
            template.copyInto(transform, context.path);
    }
}
