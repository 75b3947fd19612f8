namespace Velmora.Spare.Clubs;

/// <summary>
/// Hangs the quest's icon into one place while this is switched on, and into another while it is off. No template has it
/// today.
/// </summary>
public sealed class ClubQuestIconReparenter : Component
{
    [Field] private Transform _clubQuestIcon = null!;
    [Field] private Transform _selectedStateParent = null!;
    [Field] private Transform _normalStateParent = null!;

    protected override void onEnabled() => moveTo(_selectedStateParent).forget();

    protected override void onDisabled() => moveTo(_normalStateParent).forget();

    // The tree can't be changed while a part of it is being switched.
    private async Task moveTo(Transform parent)
    {
        var scale = _clubQuestIcon.localScale;
        await Delay.frame();
        if (!exists(this))
            return;
        _clubQuestIcon.setParent(parent);
        _clubQuestIcon.localScale = scale;
    }
}
