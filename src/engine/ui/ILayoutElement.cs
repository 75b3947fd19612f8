namespace Velmora.Engine;

/// <summary>A component that knows how large its object should be.</summary>
public interface ILayoutElement
{
    /// <summary>The wish along one axis: 0 across, 1 up. The width is settled before the height is asked for.</summary>
    LayoutSize measure(int axis);
}
