namespace Velmora.Engine;

/// <summary>Letters that follow each other in one look.</summary>
internal record struct TextSpan
{
    internal int start;
    internal int length;
    internal float size;
    internal Color? color;
    internal bool isBold;
    internal bool isItalic;
    internal bool isUnderlined;
    internal int link;
    internal Sprite? icon;
}
