namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>The place of a scroll view in whichever way its list runs.</summary>
public static class ScrollViewExtensions
{
    /// <summary>How far it is scrolled, from 0 to 1.</summary>
    public static float getPosition(this ScrollView view, bool isVertical) => isVertical ? view.verticalPosition : view.horizontalPosition;

    /// <summary>Scrolls it to a share of its way.</summary>
    public static void setPosition(this ScrollView view, bool isVertical, float position)
    {
        if (isVertical)
            view.verticalPosition = position;
        else
            view.horizontalPosition = position;
    }
}
