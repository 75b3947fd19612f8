using Velmora.Game.Core.Ui;

namespace Velmora.Game.Ui.Binding.Lists;

/// <summary>A list that uses its views again and again.</summary>
public sealed class PooledBindList : AbstractBindList
{
    [Field] private ObjectPool? _pool;

    /// <inheritdoc/>
    protected override SceneObject? getTemplate(IDataContext item) => _pool?.getObject();

    /// <inheritdoc/>
    protected override SceneObject instantiateView(SceneObject template)
    {
        template.initViews();
        return template;
    }

    /// <inheritdoc/>
    protected override void destroyView(SceneObject view) => _pool?.returnObjectToPool(view);
}
