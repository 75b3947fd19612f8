using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Core.Sound;

namespace Velmora.Game.Match3.View.Messages;

/// <summary>Praises a long chain of matches over the middle of the field.</summary>
public sealed class ComboMessage : Component
{
    private static readonly (int fewest, int most, string otherwise)[] _combosToShow =
        [(3, 4, "Good!"), (5, 6, "Great!"), (7, 8, "Awesome!"), (9, 11, "Fantastic!"), (12, 1000, "Incredible!")];

    /// <summary>The looks of the text that fit the plates.</summary>
    private static readonly string[] _styles = ["button", "buttonBlue", "buttonViolet", "buttonYellow", "buttonRed"];

    [Field] private Label _text = null!;
    [Field] private Image _plate = null!;

    /// <summary>Raised each time the text becomes visible.</summary>
    [Field] public SceneEvent onMessageShown { get; } = new();

    /// <summary>The group that holds so many matches, counted from 1, or 0 for none.</summary>
    public static int getCorrespondingComboGroup(int matchesInARow) =>
        Array.FindIndex(_combosToShow, combo => matchesInARow >= combo.fewest && matchesInARow <= combo.most) + 1;

    public void show(int matchesInARow, float gameFieldCenter)
    {
        var group = getCorrespondingComboGroup(matchesInARow);
        if (group == 0)
            return;
        transform.position = new Vector3(gameFieldCenter, transform.position.Y, transform.position.Z);
        _text.text = FieldTexts.get("combo" + group, _combosToShow[group - 1].otherwise);
        _text.style = _styles[group - 1];
        _plate.sprite = Sprites.load("Textures/GameField/Effects/combo_plate_" + group);
        if (!sceneObject.isActive)
            onMessageShown.invoke();
        sceneObject.setActive(true);
        SoundManager.play((ComboSoundKeys)(group - 1));
    }

    /// <summary>Called by the animation when the text has been read.</summary>
    public void stopShowCombo() => sceneObject.setActive(false);
}
