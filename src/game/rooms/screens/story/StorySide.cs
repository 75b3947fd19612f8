/*
 * Maps each operation on a dialogue character to the left or right members of StoryDialogPopup, so
 * that callers such as Say are written once for both places. An instance holds nothing but which
 * side it is; pictures, words and animator triggers belong to the popup that is passed in. Say
 * dims the other side if it is coming or shown, then sets pose and words here, and calls show
 * last.
 */
using Velmora.Game.App.Session;

namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>The left or the right place of the dialogue, and what a story does with whoever stands there.</summary>
public sealed class StorySide
{
    public static readonly StorySide left = new(true);
    public static readonly StorySide right = new(false);

    private readonly bool _isLeft;

    /// <summary>
    /// Private, so left and right are the only instances and can be compared by reference, as Say
    /// does.
    /// </summary>
    private StorySide(bool isLeft) => _isLeft = isLeft;

    /// <summary>From where a character comes, or where it goes.</summary>
    public enum TRIGGER
    {
        BOTTOM = 0,
        SIDE = 1,
    }

    public StorySide other => _isLeft ? right : left;

    public Image imageIn(StoryDialogPopup popup) => _isLeft ? popup.leftCharacter : popup.rightCharacter;

    /// <summary>No pose, or one without a picture, leaves the picture as it is.</summary>
    public void setPose(StoryDialogPopup popup, StoryDialogCharacters pose) =>
        imageIn(popup).sprite = GameSession.service<ICharactersProvider>().getCharacter(pose) ?? imageIn(popup).sprite;

    /// <summary>An empty name or phrase leaves the one that is there.</summary>
    public void setWords(StoryDialogPopup popup, string name, string phrase)
    {
        if (name.Length > 0)
            (_isLeft ? popup.setLeftName : (Action<string>)popup.setRightName)(name);
        // Only the phrase has the player's name put in; the speaker's name is passed on unchanged.
        if (phrase.Length > 0)
            (_isLeft ? popup.setLeftText : (Action<string>)popup.setRightText)(DialogUtils.insertPlayerName(phrase));
    }

    public Task show(StoryDialogPopup popup, TRIGGER direction)
    {
        // A trigger set by an earlier dim or hide may still be pending; both are cleared so that
        // it cannot take the character away again after the show trigger.
        popup.animator.resetTrigger(hideTrigger(TRIGGER.SIDE));
        popup.animator.resetTrigger(hideTrigger(TRIGGER.BOTTOM));
        popup.animator.setTrigger(direction == TRIGGER.SIDE
            ? _isLeft ? CharacterAnimationTriggers.SHOW_LEFT_CHARACTER_SIDE : CharacterAnimationTriggers.SHOW_RIGHT_CHARACTER_SIDE
            : _isLeft ? CharacterAnimationTriggers.SHOW_LEFT_CHARACTER_BOTTOM : CharacterAnimationTriggers.SHOW_RIGHT_CHARACTER_BOTTOM);
        return _isLeft ? popup.showLeftCharacter() : popup.showRightCharacter();
    }

    public void goOn(StoryDialogPopup popup) =>
        popup.animator.setTrigger(_isLeft ? CharacterAnimationTriggers.NEXT_SPEECH_LEFT : CharacterAnimationTriggers.NEXT_SPEECH_RIGHT);

    public Task dim(StoryDialogPopup popup)
    {
        // The animator gets the same trigger as for a hide to the side; the popup call below is
        // what differs from hide.
        popup.animator.setTrigger(hideTrigger(TRIGGER.SIDE));
        return _isLeft ? popup.dimLeftCharacter() : popup.dimRightCharacter();
    }

    public Task hide(StoryDialogPopup popup, TRIGGER direction)
    {
        popup.animator.setTrigger(hideTrigger(direction));
        return _isLeft ? popup.hideLeftCharacter() : popup.hideRightCharacter();
    }

    private string hideTrigger(TRIGGER direction) => direction == TRIGGER.SIDE
        ? _isLeft ? CharacterAnimationTriggers.HIDE_LEFT_CHARACTER_SIDE : CharacterAnimationTriggers.HIDE_RIGHT_CHARACTER_SIDE
        : _isLeft ? CharacterAnimationTriggers.HIDE_LEFT_CHARACTER_BOTTOM : CharacterAnimationTriggers.HIDE_RIGHT_CHARACTER_BOTTOM;
}
