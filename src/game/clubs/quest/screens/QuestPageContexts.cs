using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Clubs.Screens.Navigation;
using Velmora.Game.Core.Registry;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>Makes the contexts of the quest's page anew whenever something is heard of the club.</summary>
public sealed class QuestPageContexts(IServiceLocator services, IModel model)
{
    private GroupRecord? _record;
    private double _recordArrivedAt;

    public void rebuild(GroupMemberInfo info)
    {
        if (info.userGroupResponse != _record)
            (_record, _recordArrivedAt) = (info.userGroupResponse, World.current.clock.passedTime);
        model.registerContext(ClubQuestCharacterContext.NAME, new ClubQuestCharacterContext());
        model.registerContext(ClubQuestScoreContext.NAME, new ClubQuestScoreContext());
        model.getContext<ClubQuestContext>(ClubQuestContext.NAME)?.Dispose();
        var quest = services.injectFields(new ClubQuestContext((int)Math.Round(World.current.clock.passedTime - _recordArrivedAt)));
        quest.onQuestExpired += () => model.runCommand(GroupsNavigationContext.NAME + ".updateQuestDataCommand");
        model.registerContext(ClubQuestContext.NAME, quest);
    }
}
