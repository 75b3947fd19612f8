namespace Velmora.Game.Match3.Boosters;

/// <summary>A booster beside the field, which the player picks up and then uses on a cell.</summary>
public sealed class InGameBoosterButton : Component
{
    private static readonly Shared<Action<InGameBoosterTypes, bool>?> _inGameBoosterChangeState = new();

    [Field] private InGameBoosterTypes _type;

    /// <summary>Raised with the booster that was picked up or put back, and which of both it was.</summary>
    public static event Action<InGameBoosterTypes, bool>? inGameBoosterChangeState
    {
        add => _inGameBoosterChangeState.value += value;
        remove => _inGameBoosterChangeState.value -= value;
    }

    public InGameBoosterTypes type { get => _type; set => _type = value; }

    public bool isSelected { get; private set; }

    public void setSelected(bool selected)
    {
        if (isSelected == selected)
            return;
        isSelected = selected;
        _inGameBoosterChangeState.value?.Invoke(_type, selected);
    }
}
