using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Level.Feedback;

/// <summary>Asks how hard a level was.</summary>
public sealed class RatePopup : UnclosablePopup
{
    private static readonly Shared<int> _selectedDifficulty = new();

    /// <summary>The last answer; 0 before the first.</summary>
    public static int SELECTED_DIFFICULTY => _selectedDifficulty.value;

    public void selectedValue(int difficulty)
    {
        _selectedDifficulty.value = difficulty;
        hiddingComplete();
        successDispatch();
    }
}
