using Velmora.Game.Clubs.Screens;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>The popup that explains the quest.</summary>
public sealed class GroupQuestInfoContext : ClubEventIntroContext<ClubQuestInfoPopup>
{
    public const string NAME = "questInfo";

    private readonly IModel _model;

    public GroupQuestInfoContext(Func<IPopupManager?> popupManager, IModel model) : base(popupManager) =>
        (_model, isAutomaticJoinFlowActive) = (model, false);

    public bool isAutomaticJoinFlowActive { get => getValue<bool>(); private set => setValue(value); }

    /// <summary>Which variant of the popup is shown.</summary>
    public int type { get => getValue<int>(); set => setValue(value); }

    public void gotoClubQuest() => _model.runCommand("gotoClubQuest");

    public void setFlowType(bool isAutomatic) => isAutomaticJoinFlowActive = isAutomatic;

    public void disableAutomaticFlow()
    {
        if (isAutomaticJoinFlowActive)
            isAutomaticJoinFlowActive = false;
    }
}
