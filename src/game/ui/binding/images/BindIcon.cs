using System.Numerics;

namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Puts the one of several icons into the object that a number chooses.</summary>
public sealed class BindIcon : BindValue<int>
{
    [Field] private List<SceneObject> icons = [];

    /// <inheritdoc/>
    protected override void show(int value)
    {
        for (var i = transform.childCount - 1; i >= 0; i--)
            transform.child(i).sceneObject.destroy();
        if (value < 0 || value >= icons.Count)
            Log.error($"BindIcon binding error : index {value}");
        else
            icons[value].copyInto(transform, rootContextPath).transform.localScale = Vector3.One;
    }
}
