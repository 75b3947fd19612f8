using Velmora.Game.Core.Ui;

namespace Velmora.Game.Ui.Binding.Lists;

/// <summary>What items of one type look like: copies of a template, or objects of a pool.</summary>
public sealed class KeyValueTemplate
{
    [Field] public string key = "";
    [Field] public SceneObject? template;
    [Field] public ObjectPool? pool;
}
