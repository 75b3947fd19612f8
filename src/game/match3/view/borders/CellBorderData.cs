namespace Velmora.Game.Match3.View.Borders;

/// <summary>
/// Small shifts, in world units, that close the frame of the field. 1 is for the upper and lower sides, 2 for the others.
/// </summary>
public sealed class CellBorderData : DataAsset
{
    [Field] public float LineOffset;
    [Field] public float Outer1OffsetX;
    [Field] public float Outer1OffsetY;
    [Field] public float Outer2OffsetX;
    [Field] public float Outer2OffsetY;
    [Field] public float Inner1OffsetX;
    [Field] public float Inner1OffsetY;
    [Field] public float Inner2OffsetX;
    [Field] public float Inner2OffsetY;
}
