using Velmora.Game.Match3.Boosters;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Ui.Level;

/// <summary>Sells boosters that are chosen before a level.</summary>
public sealed class BuyBoosterPopup : ClosablePopup
{
    private static readonly Shared<Action<PreGameBoosterTypes>?> _onBoosterBought = new();

    public static event Action<PreGameBoosterTypes>? onBoosterBought
    {
        add => _onBoosterBought.value += value;
        remove => _onBoosterBought.value -= value;
    }

    /// <summary>The booster on sale.</summary>
    public PreGameBoosterTypes type { get; private set; }

    /// <summary>Says which booster is on sale; called before it is shown.</summary>
    public void setup(PreGameBoosterTypes type) => this.type = type;
}
