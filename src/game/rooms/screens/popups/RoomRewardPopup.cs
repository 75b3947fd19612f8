/*
 * Adds a character with a speech bubble to the universal reward popup. setCustomData decides
 * whether the two are shown and fills them, onCollectClick takes the bubble away, and the sound of
 * the popup's appearance is held back for a moment.
 */
using Velmora.Game.Core.Sound;
using Velmora.Game.Core.Ui;
using Velmora.Game.Economy.Rewards;

namespace Velmora.Game.Rooms.Screens.Popups;

/// <summary>The gift for a finished room, handed over by one of the two.</summary>
public sealed class RoomRewardPopup : UniversalRewardPopup, ICharacterRewardPopup
{
    private const float kWaitForBackgraundMusicFade = 0.4f;

    [Field] private Label _bubbleText = null!;
    [Field] private Label _npcNameText = null!;
    [Field] private Image _character = null!;
    [Field] private SceneObject _bubbleGO = null!;
    [Field] private TextRevealEffect _bubbleRevealEffect = null!;

    public void setCustomData(Sprite? character, string? text, string? name)
    {
        // Both go together: without a character the text and the name are ignored.
        _character.sceneObject.setActive(character != null);
        _bubbleGO.setActive(character != null);
        if (character == null)
            return;
        (_character.sprite, _bubbleText.text, _npcNameText.text) = (character, text ?? "", name?.ToUpperInvariant() ?? "");
        // Comes after the text is set, since that is the text to reveal.
        _bubbleRevealEffect.reveal();
    }

    public void onCollectClick() => _bubbleGO.setActive(false);

    /// <summary>
    /// Goes through the button's own click, so its listeners run as they do for a tap.
    /// </summary>
    public void ClickOnCollectButton() => collectReward.click.invoke();

    public override void playAppearanceSoundEffect() =>
        run(startActionWithDelay(kWaitForBackgraundMusicFade, static () => SoundManager.play(UISoundKeys.LEVEL_WIN_POPUP)));
}
