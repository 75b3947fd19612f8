/*
 * Keeps the room interface's flags as bound values under "roomUI", each keyed by the name of its
 * property. The story shows and hides arrows by target: arrowOf turns the target into a key and
 * setArrow writes it. An arrow shown for a time also starts hideLater on the runner, which
 * consults _lasting before it hides anything. The constructor puts the mapped arrows out, so a new
 * context starts with none of them pointing.
 */
using System.Runtime.CompilerServices;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Ui;
using Velmora.Game.Rooms.Screens.Story.Actions;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Rooms.Screens.Hud;

/// <summary>The arrows with which the story points at buttons, and a few flags of the room's interface.</summary>
public sealed class RoomUIContext : DataContext
{
    public const string NAME = "roomUI";

    private readonly Component _runner;

    /// <summary>Those that were shown until they are hidden: no arrow that was shown for a time may take them along.</summary>
    private readonly HashSet<ShowArrowAction.ToShow> _lasting = [];

    public RoomUIContext(Component runner)
    {
        _runner = runner;
        isVariantsModeActive = false;
        roomInited = true;
        background = true;
        // The buttons of the next room may have seen the arrows of this one's: silence would leave them pointing.
        foreach (var target in Enum.GetValues<ShowArrowAction.ToShow>())
            if (arrowOf(target) is { } arrow)
                this[arrow] = false;
    }

    public bool boxArrow { get => isSet(); set => setValue(value); }

    public bool paletteArrow { get => isSet(); set => setValue(value); }

    public bool playButtonArrow { get => isSet(); set => setValue(value); }

    public bool variativePopupArrow { get => isSet(); set => setValue(value); }

    public bool boxIconArrow { get => isSet(); set => setValue(value); }

    public bool blueprintArrow { get => isSet(); set => setValue(value); }

    public bool roomSelectionArrow { get => isSet(); set => setValue(value); }

    public bool classProjectArrow { get => isSet(); set => setValue(value); }

    public bool blueprintCloseArrow { get => isSet(); set => setValue(value); }

    public bool nextItemsButtonArrow { get => isSet(); set => setValue(value); }

    public bool paletteIconArrow { get => isSet(); set => setValue(value); }

    public bool isVariantsModeActive { get => isSet(); set => setValue(value); }

    public bool roomInited { get => isSet(); set => setValue(value); }

    /// <summary>Off while the choice of rooms is shown.</summary>
    public bool background { get => isSet(); set => setValue(value); }

    public bool paletteButtonInteractable { get => isSet(); set => setValue(value); }

    public bool needToShowTickets { get => isSet(); set => setValue(value); }

    /// <summary>
    /// Reads as the default colour until one has been set.
    /// </summary>
    public Color paletteColor { get => getValue<Color?>() ?? default; set => setValue(value); }

    /// <summary>That of the current room's package.</summary>
    public int version { get => getValue<int?>() ?? 0; set => setValue(value); }

    /// <summary>The value of the arrow at a target; null where no arrow stands.</summary>
    public static string? arrowOf(ShowArrowAction.ToShow target) => target switch
    {
        ShowArrowAction.ToShow.BOX_BUTTON => nameof(boxArrow),
        ShowArrowAction.ToShow.PALETTE_BUTTON => nameof(paletteArrow),
        ShowArrowAction.ToShow.PLAY_BUTTON => nameof(playButtonArrow),
        ShowArrowAction.ToShow.VARIATIVE_POPUP => nameof(variativePopupArrow),
        ShowArrowAction.ToShow.BOX_3D_ICON => nameof(boxIconArrow),
        ShowArrowAction.ToShow.BLUEPRINT_BUTTON => nameof(blueprintArrow),
        ShowArrowAction.ToShow.ROOM_SELECTION => nameof(roomSelectionArrow),
        ShowArrowAction.ToShow.CLASS_PROJECT => nameof(classProjectArrow),
        ShowArrowAction.ToShow.BLUEPRINT_CLOSE_BUTTON => nameof(blueprintCloseArrow),
        ShowArrowAction.ToShow.NEXT_ITEMS_BUTTON => nameof(nextItemsButtonArrow),
        _ => null,
    };

    /// <param name="timeToShow">Seconds; 0 shows it until it is hidden.</param>
    /// <param name="toShowOn">What it points at.</param>
    public void showArrowFor(float timeToShow, ShowArrowAction.ToShow toShowOn)
    {
        // Must come before setArrow, since isShown would be true afterwards. A timed show of a
        // hidden arrow drops an old mark, because hiding leaves the mark in place; a timed show of
        // a visible arrow keeps it. For example, 0 and then 3 leaves the arrow up for good, but 0,
        // hide, and then 3 takes it away after three seconds.
        if (timeToShow <= 0)
            _lasting.Add(toShowOn);
        else if (!isShown(toShowOn))
            _lasting.Remove(toShowOn);
        setArrow(toShowOn, true);
        if (timeToShow > 0)
            _runner.run(hideLater(timeToShow, toShowOn));
    }

    /// <summary>
    /// The cast goes by number, so both enums must give the same target the same value. A target
    /// without an arrow throws in setArrow.
    /// </summary>
    public void hideArrowFor(HideArrowAction.ToShow toHide) => setArrow((ShowArrowAction.ToShow)toHide, false);

    /// <summary>
    /// Switches the arrow on the item's own icon instead of a bound value; nothing happens if no
    /// object has that name or it holds no such icon.
    /// </summary>
    public void showArrowForConcretePalette(string paletteAssetName) =>
        World.current.find(paletteAssetName)?.getInChildren<RoomItemIcon_ItemHaveVariants>()?.setArrowStatus(true);

    public void updateRoomVersion()
    {
        var services = GameSession.getServiceLocator();
        var configs = services.getService<IConfigProvider>();
        // A room that is not in the config leaves version as it was, while a room whose asset is
        // not found sets it to 0.
        if (configs.getConfig<RoomsConfig>().getRoom(services.getService<IRoomManager>().currentRoomId) is { } room)
            version = configs.getConfig<AssetsConfig>().getAsset(room.assetId)?.v ?? 0;
    }

    /// <summary>
    /// The compiler passes the calling property's name, so renaming a property changes its key, and
    /// views bound to the old name no longer follow it. A value never set reads as false.
    /// </summary>
    private bool isSet([CallerMemberName] string name = "") => this[name] is true;

    /// <summary>
    /// A target without an arrow counts as not shown, whereas setArrow throws for it.
    /// </summary>
    private bool isShown(ShowArrowAction.ToShow target) => arrowOf(target) is { } arrow && isSet(arrow);

    private void setArrow(ShowArrowAction.ToShow target, bool isShown) =>
        this[arrowOf(target) ?? throw new KeyNotFoundException($"No arrow stands at {target}")] = isShown;

    private IEnumerator<Wait> hideLater(float seconds, ShowArrowAction.ToShow target)
    {
        yield return Wait.seconds(seconds);
        // Checked after the wait, so a lasting show requested in the meantime keeps the arrow up.
        if (!_lasting.Contains(target))
            setArrow(target, false);
    }
}
