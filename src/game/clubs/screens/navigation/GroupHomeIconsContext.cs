using Velmora.Game.Clubs.Core;
using Velmora.Game.Clubs.Net;
using Velmora.Game.Core.Time;
using Velmora.Game.Core.Timers;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Screens.Navigation;

/// <summary>Tells the room's club button whether a quest can be played, and for how long.</summary>
public sealed class GroupHomeIconsContext : DataContext
{
    public const string NAME = "groupHomeIcons";
    public const string kGroupIconsCooldownTimerKey = "GroupIconsCooldownTimer";

    public GroupHomeIconsContext(GetUserGroupCommand.Response.Data? data, ITimerManager timerManager)
    {
        timer = "";
        setDeffault();
        if (data == null)
            return;
        var info = new GroupMemberInfo(data);
        questAvailable = !info.allRewardsClaimed && data.activeQuestId != 0;
        showTime(info.eventCooldown);
        var countdown = new ScheduleTimer(kGroupIconsCooldownTimerKey, info.eventCooldown, showTime, null, timerManager);
        unregistered += () => countdown.RemoveOnTickListener(showTime);
    }

    public string? timer { get => getValue<string>(); set => setValue(value); }

    public bool readyToClaimReward { get => getValue<bool>(); set => setValue(value); }

    public bool questAvailable { get => getValue<bool>(); set => setValue(value); }

    public void setDeffault() => readyToClaimReward = questAvailable = false;

    private void showTime(int seconds) => timer = TimeUtils.formatDDHH_HHMMSS(seconds);
}
