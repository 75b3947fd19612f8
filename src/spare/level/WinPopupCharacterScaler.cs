using System.Numerics;
using Velmora.Game.Core.Ui;

namespace Velmora.Spare.Level;

/// <summary>Gives a figure of the win popup another size on screens that are nearly square. No template has it today.</summary>
public sealed class WinPopupCharacterScaler : Component
{
    [Field] private float _ipadScale = 1;

    protected override void onCreated()
    {
        if (ScreenUtils.isAspectRatio4x3() || ScreenUtils.isAspectRatio5x4())
            transform.localScale = new Vector3(_ipadScale);
    }
}
