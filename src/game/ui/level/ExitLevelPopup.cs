using Velmora.Game.Account.Levels;
using Velmora.Game.App.Registry;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Sound;
using Velmora.Game.Economy;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Scene;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Ui.Level;

/// <summary>Asks whether the player really wants to leave a level, and says what that costs.</summary>
public sealed class ExitLevelPopup : ClosablePopup, ILevelPopup
{
    [Field] private Label _description = null!;
    [Field] private SceneObject _lives = null!;

    /// <summary>Stands in the place of the heart while lives are unlimited.</summary>
    [Field] private SceneObject _cat = null!;

    private bool _isNeedQuit;

    private static IServiceLocator services => GameSession.getServiceLocator();

    /// <summary>The player wants to leave. That happens when the popup has gone.</summary>
    public void exitLevelCallback()
    {
        if (!_isNeedQuit && _lives.activeSelf)
            SoundManager.play(UISoundKeys.LIVE_LOST);
        _isNeedQuit = true;
        onCloseClicked();
    }

    public override void hiddingComplete()
    {
        base.hiddingComplete();
        if (!_isNeedQuit)
            return;
        _isNeedQuit = false;
        World.current.find<GameManager>()?.exitLevelWithFail();
    }

    protected override void onEnabled()
    {
        base.onEnabled();
        _isNeedQuit = false;
        // Before the first move there is nothing to lose, and so nothing to ask.
        if (!services.getService<ILevelController>().didPlayerMakeFirstMove)
        {
            hideWithoutAnswer();
            return;
        }
        var isSpecial = services.getService<ILevelProgressionSwitcher>().isSpecial();
        var isFree = isSpecial || services.getService<ILivesManager>().areLivesUnlimited();
        _lives.setActive(!isFree);
        _cat.setActive(isFree && !isSpecial);
        _description.text = services.getService<ILocalizationManager>().getString(isSpecial ? "keepsakeWaits" : isFree ? "areYouSureYouWantToQuit" : "youWillLoseLife");
    }
}
