using Velmora.Game.Rooms.Screens.Hud;
using Xunit;

namespace Velmora.Tests.Game.Rooms.Screens.Hud;

public class SceneUIContextTests
{
    private readonly SceneUIContext _hud = new();

    [Fact]
    public void aButtonThatTheStoryDisabledStaysGreyUntilItIsEnabled()
    {
        var play = _hud.getButtonContext(UIElement.PLAY_BUTTON);
        _hud.disableUIElementFSM(UIElement.PLAY_BUTTON);
        _hud.showHideUIElement(true, UIElement.PLAY_BUTTON);
        _hud.hideButtons();
        _hud.showButtons();
        Assert.Equal((false, 0f), (play.interactable, play.saturation));
        Assert.True(_hud.getButtonContext(UIElement.GROUPS).interactable);
        _hud.enableUIElementFSM(UIElement.PLAY_BUTTON);
        Assert.Equal((true, 1f), (play.interactable, play.saturation));
    }

    [Fact]
    public void whoIsShownOneButtonCanPressNoOtherAndGetsBackOnlyWhatCouldBePressed()
    {
        var (shown, play, added) = (_hud.getButtonContext(UIElement.ROOM_SELECTION), _hud.getButtonContext(UIElement.PLAY_BUTTON), _hud.add<ButtonContext>("wishesBtn"));
        _hud.showButtons();
        _hud.disableButton(play);
        var others = _hud.disableAllBut(shown);
        Assert.Equal((true, false, false), (shown.interactable, play.interactable, added.interactable));
        Array.ForEach(others, _hud.enableButton);
        Assert.Equal((true, false, true), (shown.interactable, play.interactable, added.interactable));
    }

    [Fact]
    public void hidingLeavesTheCopiesInFrontOfPopupsAndWhatIsExcepted()
    {
        List<string> hidden = [];
        string[] names =
        [
            "blueprintBtn", "classProjectBtn", "roomSelectionBtn", "dailyLuckBtn", "messagesBtn", "playLevelBtn",
            "groupsBtn", "showFullRoom",
            "fbButton", "nextDecorBtn", "openBoxBtn", "paletteBtn", "specialOfferBtn", "bonusCreditsBtn", "roomProgressBar", "eventHub",
        ];
        foreach (var name in (string[])[.. names, "fakePlayLevelBtn", "fakeBonusCreditsBtn"])
            ((ButtonContext)_hud.getContextByPath(name)!).hide.add(() => hidden.Add(name));
        _hud.hideButtons();
        Assert.Equal(names, hidden);

        hidden.Clear();
        _hud.enterCustomizeMode();
        Assert.Equal(names.Where(static name => name != "paletteBtn"), hidden);
        Assert.False(_hud.getButtonContext(UIElement.SHOW_FULL_ROOM_BUTTON).visible);
    }
}
