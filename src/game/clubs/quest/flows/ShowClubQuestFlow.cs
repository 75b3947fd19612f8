using Velmora.Game.Clubs.Screens.Navigation;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Quest.Flows;

/// <summary>Opens the clubs' window on the quest, and goes on at once.</summary>
public sealed class ShowClubQuestFlow : IEventFlow
{
    [InjectFromServiceLocator] private readonly IModel _model = null!;

    public void execute(Action next)
    {
        _model.getContext<NavigationContext>(NavigationContext.NAME)?.gotoClubQuest();
        next();
    }
}
