using Velmora.Game.Content.Configs;
using Velmora.Game.Match3.Boosters;

namespace Velmora.Game.Level.Tutorial;

/// <summary>
/// The lessons inside levels, by level and version as in "12.3". Cells are pairs of column and row. A step of a kind that
/// this game doesn't know is absent from its list.
/// </summary>
[Config(ConfigNames.TUTORIAL_CONFIG, converter = typeof(TutorialConfigConverter))]
public sealed class TutorialConfig : BaseConfig
{
    public Dictionary<string, List<BaseStep?>> tutorial = [];

    public enum TutorialStepTypes
    {
        SWITCH_ENTITIES = 1,
        HIGHTLIGHT_UI = 2,
        HIGHLIGHT_CELLS = 3,
        INGAMEBOOSTER_SELECT = 4,
        INGAMEBOOSTER_USE = 5,
    }

    public class BaseStep
    {
        public TutorialStepTypes type;
        public TextPopup? popup;
    }

    /// <summary>The player swaps the pieces of two cells.</summary>
    public sealed class SwitchEntitiesStep : BaseStep
    {
        public int[] startCell = [];
        public int[] dstCell = [];
        public List<int[]> cells = [];

        /// <summary>Whether the goals are lit too.</summary>
        public bool goals;
    }

    /// <summary>A part of the level screen is shown.</summary>
    public sealed class HighlightUIStep : BaseStep
    {
        public int ui;
    }

    /// <summary>Cells are shown.</summary>
    public sealed class HighlightCellsStep : BaseStep
    {
        public List<int[]> cells = [];
    }

    /// <summary>The player picks a booster.</summary>
    public sealed class InGameBoosterSelectStep : BaseStep
    {
        public InGameBoosterTypes boosterType;
    }

    /// <summary>The player uses a booster on cells.</summary>
    public sealed class InGameBoosterUseStep : BaseStep
    {
        public InGameBoosterTypes boosterType;
        public List<int[]> cells = [];
    }

    /// <summary>A message: the key of its text, and where it stands.</summary>
    public sealed class TextPopup
    {
        public string text = "";
        public TutorialPopup.Layout layout;
    }
}
