using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Screens;

/// <summary>The three flights that a popup has for won stars.</summary>
[Offers("animateItem1", "animateItem2", "animateItem3")]
public abstract class FlyItemsContext : DataContext
{
    public const int MAX_STARS_COUNT = 3;

    protected FlyItemsContext()
    {
        for (var id = 0; id < MAX_STARS_COUNT; id++)
            this[nameOf(id)] = new SceneEvent<BindEventFlyItemAnimation.FlyAnimationData>();
    }

    /// <param name="id">From 0; any other than those of the flights does nothing.</param>
    public void animate(int id, BindEventFlyItemAnimation.FlyAnimationData data) =>
        (this[nameOf(id)] as SceneEvent<BindEventFlyItemAnimation.FlyAnimationData>)?.invoke(data);

    private static string nameOf(int id) => $"animateItem{id + 1}";
}
