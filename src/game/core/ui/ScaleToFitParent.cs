using System.Numerics;

namespace Velmora.Game.Core.Ui;

/// <summary>Makes an element as large as fits into its parent, each time it is switched on.</summary>
public sealed class ScaleToFitParent : Component
{
    protected override void onEnabled()
    {
        if (transform.parent is { isRect: true } parent)
            run(fit(parent));
    }

    private IEnumerator<Wait> fit(Transform parent)
    {
        while (parent.rect.width <= 0 || parent.rect.height <= 0)
            yield return Wait.frame;
        var own = transform.rect.size;
        if (own is { X: > 0, Y: > 0 })
            transform.localScale = new Vector3(Math.Min(parent.rect.width / own.X, parent.rect.height / own.Y));
    }
}
