using System.Numerics;
using Velmora.Game.Core.Ui;

namespace Velmora.Game.Economy.Wallet;

/// <summary>Makes the wallet bar fit on screens that are almost square.</summary>
public sealed class TopPanelScaler : Component
{
    [Field] private Transform? _leftPart;
    [Field] private Transform? _rightPart;
    [Field] private float _scaleFactor = 1;

    protected override void onCreated()
    {
        if (!ScreenUtils.isAspectRatio4x3() && !ScreenUtils.isAspectRatio5x4())
            return;
        foreach (var part in new[] { _leftPart, _rightPart })
            if (part != null)
                part.localScale = new Vector3(_scaleFactor);
    }
}
