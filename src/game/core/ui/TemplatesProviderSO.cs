namespace Velmora.Game.Core.Ui;

/// <summary>A numbered list of templates.</summary>
public sealed class TemplatesProviderSO : DataAsset
{
    [Field] public List<SceneObject> templates = [];
}
