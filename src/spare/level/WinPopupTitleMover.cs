using System.Numerics;
using Velmora.Game.Core.Ui;

namespace Velmora.Spare.Level;

/// <summary>Lifts a title of the win popup on screens that are nearly square. No template has it today.</summary>
public sealed class WinPopupTitleMover : Component
{
    [Field] private float _shift;

    protected override void onCreated()
    {
        if (ScreenUtils.isAspectRatio4x3() || ScreenUtils.isAspectRatio5x4())
            transform.anchoredPosition += new Vector2(0, _shift);
    }
}
