using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Binding.Scrolling;

namespace Velmora.Spare.Events;

/// <summary>
/// When an event is raised: lights the player's row of a list, lets it climb to its new place, and says when it is there.
/// No template has it today.
/// </summary>
public sealed class EarlyBirdLeaderboardDataPresenter : BindView
{
    [Field] private string _eventToStart = "";
    [Field] private string _fromKey = "";
    [Field] private string _toKey = "";
    [Field] private string _commandToHightlightPlayerCard = "";
    [Field] private string _commandToComplete = "";

    private int _from;
    private int _to;

    public override void init()
    {
        letGo();
        answer(_eventToStart, playAnimations);
    }

    public void playAnimations()
    {
        if (!sceneObject.isActive)
            return;
        (_from, _to) = (read(_fromKey) ?? _from, read(_toKey) ?? _to);
        run(play());
    }

    private int? read(string key) => getModel().getRootContext().getValueByPath(getFullPath(key)) as int?;

    private IEnumerator<Wait> play()
    {
        runCommand(_commandToHightlightPlayerCard);
        yield return Wait.frame;
        var hasArrived = false;
        if (_from != _to && get<ScrollItemMover>() is { } mover)
        {
            mover.changePositionTo(_from, _to, true, () => hasArrived = true);
            yield return Wait.until(() => hasArrived);
        }
        else
            yield return Wait.frame;
        yield return Wait.frame;
        runCommand(_commandToComplete);
    }
}
