namespace Velmora.Game.Level.Steps;

/// <summary>The numbers of the levels on the way to a gift.</summary>
public sealed class LevelStepsPopupStatusBar : Component
{
    [Field] private List<Label> _stepTexts = [];

    /// <param name="currentLevel">The first of them.</param>
    public void setup(int currentLevel)
    {
        for (var i = 0; i < _stepTexts.Count; i++)
            _stepTexts[i].text = (currentLevel + i).ToString();
    }
}
