using System.Numerics;
using Velmora.Game.Core.Sound;

namespace Velmora.Game.Match3.View.Messages;

/// <summary>Praises a long chain of matches over the middle of the field.</summary>
public sealed class ComboMessage : Component
{
    public enum ComboGroups
    {
        Group_NONE,
        Group1,
        Group2,
        Group3,
        Group4,
        Group5,
    }

    private static readonly ComboToShow[] COMBOS_TO_SHOW =
    [
        new(ComboGroups.Group1, 3, 4, "combo1", "Good!", ComboSoundKeys.COMBO_1),
        new(ComboGroups.Group2, 5, 6, "combo2", "Great!", ComboSoundKeys.COMBO_2),
        new(ComboGroups.Group3, 7, 8, "combo3", "Awesome!", ComboSoundKeys.COMBO_3),
        new(ComboGroups.Group4, 9, 11, "combo4", "Fantastic!", ComboSoundKeys.COMBO_4),
        new(ComboGroups.Group5, 12, 1000, "combo5", "Incredible!", ComboSoundKeys.COMBO_5),
    ];

    /// <summary>Says what the upper text says, and gives its letters their depth.</summary>
    [Field] private Label _textBottom = null!;
    [Field] private Label _textUpper = null!;
    [Field] private Image _plate = null!;

    /// <summary>For each group a plate, and the look of text that fits it.</summary>
    [Field] private List<Sprite> _plates = [];
    [Field] private List<string> _styles = [];

    /// <summary>Raised each time the text becomes visible.</summary>
    [Field] public SceneEvent onMessageShown { get; } = new();

    public static ComboGroups getCorrespondingComboGroup(int matchesInARow)
    {
        foreach (var combo in COMBOS_TO_SHOW)
            if (combo.minValue <= matchesInARow && matchesInARow <= combo.maxValue)
                return combo.group;
        return ComboGroups.Group_NONE;
    }

    public static string getLocalizationKey(ComboGroups group) => comboOf(group).key;

    /// <summary>Has the plate ready with which so long a chain would be praised: on a large screen the game would else stand still for it.</summary>
    public void expect(int matchesInARow)
    {
        if (getCorrespondingComboGroup(matchesInARow) is not ComboGroups.Group_NONE and var group)
            Sprites.prepare([_plates[(int)group - 1]]).forget();
    }

    /// <param name="matchesInARow">Too few show nothing.</param>
    /// <param name="gameFieldCenter">The x in the world over which the text stands.</param>
    public void show(int matchesInARow, float gameFieldCenter)
    {
        var group = getCorrespondingComboGroup(matchesInARow);
        if (group == ComboGroups.Group_NONE)
            return;
        transform.position = new Vector3(gameFieldCenter, transform.position.Y, transform.position.Z);
        _textBottom.text = _textUpper.text = getMessageText(group);
        _textBottom.style = _textUpper.style = _styles[(int)group - 1];
        _plate.sprite = _plates[(int)group - 1];
        if (!sceneObject.activeSelf)
            onMessageShown.invoke();
        // A praise that follows another gets its full time.
        sceneObject.setActive(false);
        sceneObject.setActive(true);
        TargetFrameRateManager.onShowComboMessage();
        SoundManager.play(comboOf(group).sound);
    }

    /// <summary>Called by the animation when the text has been read.</summary>
    public void stopShowCombo()
    {
        sceneObject.setActive(false);
        TargetFrameRateManager.onHideComboMessage();
    }

    /// <summary>A player who leaves meanwhile must not be praised again when the next level opens.</summary>
    protected override void onDisabled() => stopShowCombo();

    private static string getMessageText(ComboGroups group) => FieldTexts.get(getLocalizationKey(group), comboOf(group).otherwise);

    private static ComboToShow comboOf(ComboGroups group) => COMBOS_TO_SHOW[(int)group - 1];

    /// <summary>The praise for so many matches, both bounds included.</summary>
    private readonly record struct ComboToShow(
        ComboGroups group, int minValue, int maxValue, string key, string otherwise, ComboSoundKeys sound);
}
