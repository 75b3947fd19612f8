namespace Velmora.Spare.Rooms;

/// <summary>Lets an animation of a room make a pet and some furniture play together. No room has it today.</summary>
public sealed class SmartInteractComponent : Component
{
    [Field] public bool interact;

    [Field] private Animator? _petAnimator;
    [Field] private string _petParameter = "";
    [Field] private List<Animator?> _itemAnimators = [];
    [Field] private List<string> _itemParameters = [];

    protected override void onFixedStep()
    {
        if (!interact)
            return;
        interact = false;
        _petAnimator?.setFlag(_petParameter, true);
        foreach (var (animator, parameter) in _itemAnimators.Zip(_itemParameters))
            animator?.setFlag(parameter, true);
    }
}
