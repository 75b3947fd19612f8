using Velmora.Game.Core.Registry;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Hub;

/// <summary>Tells in which events the next won level wins something.</summary>
public sealed class StartLevelEventsMilestoneContext : DataContext
{
    public const string NAME = "startLevelEventsMilestone";

    [InjectFromServiceLocator] private readonly LiveEvents _events = null!;

    [OnFieldsInjected]
    private void onInitialized()
    {
        _events.onChanged += update;
        update();
    }

    private void update()
    {
        foreach (var events in LiveEvents.profiles.Where(static one => one.milestoneName != null).GroupBy(static one => one.milestoneName!))
            this[events.Key] = events.Any(one => isNext(one.type));
    }

    private bool isNext(GameEventType type) => _events.find(type)?.isNextWinMilestone ?? false;
}
