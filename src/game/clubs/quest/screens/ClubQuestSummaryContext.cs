using Velmora.Game.Clubs.Quest.Rewards;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Rewards.Popup;
using Velmora.Game.Events;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Rooms.Screens.Special;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>The popup that says how far the club has come, and in which the team chest is claimed.</summary>
public sealed class ClubQuestSummaryContext(Func<IPopupManager> getPopupManager) : QuestPopupContext
{
    public const string NAME = "questSummary";

    private readonly OneTimeListeners _listeners = new();
    private ClubQuestData _latest = ClubQuestData.Empty;
    private bool _isOtherShown;

    [InjectFromServiceLocator] private readonly IQuestRewardClaimerLogic _claimer = null!;

    /// <summary>Whether the popup can be left while a chest waits in it. Without one it always can.</summary>
    public bool closeBtnActive { get => getValue<bool>(); set => setValue(value); }

    public void fillContext(ClubQuestData data)
    {
        _latest = data;
        if (!_isOtherShown)
            show(data);
    }

    public void subscribeOnCloseBtnClick(Action callback) => _listeners.add(callback);

    /// <summary>Shows the popup, and ends when it is gone, and so is the gift of a chest that was claimed in it.</summary>
    public async Task present()
    {
        await getPopupManager().getPopup<TimeToWinSpecialItemPopup>(false).closed();
        closeBtnActive = false;
        await getPopupManager().showPopup<ClubQuestSummaryPopup>().closed();
        await _claimer.claiming;
        closeBtnActive = true;
        EventsHub.find()?.appearEventIcon(GameEventType.ClubQuest);
    }

    /// <summary>Shows the popup with another quest in place of the present one, and ends when it is gone.</summary>
    public async Task present(ClubQuestData quest)
    {
        _isOtherShown = true;
        show(quest);
        try
        {
            await present();
        }
        finally
        {
            _isOtherShown = false;
            show(_latest);
        }
    }

    private void show(ClubQuestData data) =>
        registerContext("quest", new GroupQuestSummaryItemContext(data, () => _claimer.claim(data.activeQuestId, static () => { })));

    [OnFieldsInjected]
    private void onInitialized()
    {
        registerContext("quest", GroupQuestSummaryItemContext.Empty());
        this.setCommand("closeBtnClicked", _listeners.notify);
        closeBtnActive = true;
        _claimer.onClaimFailed += () => closeBtnActive = true;
    }
}
