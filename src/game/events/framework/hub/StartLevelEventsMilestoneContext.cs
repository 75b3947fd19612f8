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
        this["seMilestone"] = isNext(GameEventType.StarsEvent) || isNext(GameEventType.StarsEventForBegginers);
        this["shMilestone"] = isNext(GameEventType.Seahorse);
        this["krMilestone"] = isNext(GameEventType.KittyRise);
        this["bfMilestone"] = isNext(GameEventType.BirdieBounty);
        this["cqMilestone"] = isNext(GameEventType.ClubQuest);
        this["iqMilestone"] = isNext(GameEventType.IslandQuest);
        this["srMilestone"] = isNext(GameEventType.StarRush);
    }

    private bool isNext(GameEventType type) => _events.find(type)?.isNextWinMilestone ?? false;
}
