using System.Numerics;
using Velmora.Game.Core.Ui;

namespace Velmora.Game.Economy.Wallet;

/// <summary>Makes the two sides of a bar smaller on a narrow screen.</summary>
public sealed class TopPanelScaler : Component
{
    [Field] private Transform? _leftPart;
    [Field] private Transform? _rightPart;
    [Field] private float _scaleFactor = 1;

    protected override void onCreated()
    {
        if (!ScreenUtils.isAspectRatio4x3() && !ScreenUtils.isAspectRatio5x4())
            return;
        _leftPart?.localScale = new Vector3(_scaleFactor);
        _rightPart?.localScale = new Vector3(_scaleFactor);
    }
}
