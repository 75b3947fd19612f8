/*
 * Holds the values and commands that the testers' screens bind to by name. The constructor first
 * puts in the starting values, then registers switches, currency, tools and events. Plain commands
 * run at once, while server-bound ones go through addSequence, which starts a task and hands it to
 * tellRefusal. Typed input stays in the context as text and is parsed when a command runs. Several
 * commands end by loading the room again, so that it is built from the changed state.
 */
using Velmora.Game.Account.Cohorts;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Social.Facebook;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Constants;
using Velmora.Game.Debug.Fill;
using Velmora.Game.Debug.Haptics;
using Velmora.Game.Debug.Requests;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Offers.Commands;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Velmora.Game.Settings;
using Velmora.Game.Settings.Rating;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;
using static Velmora.Game.Debug.DebugActions;
using Environment = Velmora.Game.Core.Constants.Environment;

namespace Velmora.Game.Debug;

/// <summary>The values and commands of the testers' screens in the room.</summary>
[Offers("addTickets", "removeTickets", "addBonusCredits", "removeBonusCredits", "addAnimationCredits", "removeAnimationCredits")]
public sealed partial class DebugContext : DataContext
{
    public const string NAME = "debug";
    /// <summary>
    /// Settings key under which 1 means on. The constructor reads it and setRoomProgression writes
    /// it.
    /// </summary>
    public const string kRoomProgressionKey = "DebugRoomProgression";

    /// <summary>
    /// The inputs start as strings because the commands read them with "as string". A number stored
    /// under such a name would come out as null.
    /// </summary>
    public DebugContext()
    {
        roomProgression = World.current.settings.getInt(kRoomProgressionKey) == 1;
        this["rtbaStatus"] = EnableDisableAlgorithmLogs.isStoredOn;
        this["dailyLuckDays"] = "1";
        this["conversionValue"] = "1";
        this["fcd"] = "0";
        this["specialLevel"] = "0";
        addSwitches();
        addCurrency("Tickets", CurrencyTypes.TICKETS);
        addCurrency("BonusCredits", CurrencyTypes.BONUS_CREDITS);
        addCurrency("AnimationCredits", CurrencyTypes.ANIMATION_CREDITS);
        addTools();
        addEvents();
    }

    /// <summary>
    /// Lives in this context alone, unlike roomProgression, which is also stored on the device.
    /// </summary>
    public bool fps { get => getValue<bool>(); private set => setValue(value); }

    public bool roomProgression { get => getValue<bool>(); private set => setValue(value); }

    private void addSwitches()
    {
        this.setCommand("enableFPS", () => fps = true);
        this.setCommand("disableFPS", () => fps = false);
        this.setCommand("enableRoomProgression", () => setRoomProgression(true));
        this.setCommand("disableRoomProgression", () => setRoomProgression(false));
        this.setCommand("enableRtbaLogs", () => setRtbaLogs(true));
        this.setCommand("disableRtbaLogs", () => setRtbaLogs(false));
    }

    /// <summary>
    /// The name becomes part of the command: "Tickets" gives "addTickets" and "removeTickets".
    /// These must match the names in the Offers attribute of the class.
    /// </summary>
    private void addCurrency(string name, CurrencyTypes currency)
    {
        this.setCommand("add" + name, () => give(currency));
        this.setCommand("remove" + name, () => take(currency));
    }

    private void addTools()
    {
        this.setCommand("runReporter", runReporter);
        this.setCommand("setSpecialLevel", setSpecialLevel);
        this.setCommand("updateConfigs", static () => GameSession.service<IConfigUpdater>().updateConfigs(onConfigsUpdated));
        this.setCommand("rateGame", rateGame);
        this.setCommand("resetRateGame", static () => player.resetRateUsData());
        this.setCommand("registerAppForNetworkAttribution", static () => Log.info("Register for SKAD network attribution."));
        // Not static, since it reads the value typed at the moment of the command.
        this.setCommand("updateConversionValue",
            () => Log.info($"Send SKAD conversion value {numberOf(this["conversionValue"] as string)}"));
        this.setCommand("showHapticMenu", static () => popups.showPopup<HapticDebugMenu>());
        this.setCommand("showTestPopup", static () => popups.showPopup<TestPopup>());
        this.setCommand("showStarsUpdates", static () => popups.showPopup<StarsEventUpdateViewerPopup>());
        addSequence("addFakePlayerToGroup", APIUtils.addFakePlayerToTheGroup);
        addSequence("resetOffer", resetOffer);
        addSequence("setFCD", setFCD);
    }

    /// <summary>
    /// The task is made anew for each command and isn't awaited, so the command returns while the
    /// work may still run. An async sequence keeps its exception in the task, where tellRefusal can
    /// deal with it.
    /// </summary>
    private void addSequence(string name, Func<Task> sequence) => this.setCommand(name, () => tellRefusal(sequence()).forget());

    /// <summary>
    /// Changes the bound value for the views and the stored one for the next context, which starts
    /// from it.
    /// </summary>
    private void setRoomProgression(bool isOn)
    {
        roomProgression = isOn;
        World.current.settings.setInt(kRoomProgressionKey, isOn ? 1 : 0);
    }

    /// <summary>
    /// Writes the stored setting and copies it into "rtbaStatus", because views bind to the context
    /// and not to the static property. The switch of a running level is
    /// EnableDisableAlgorithmLogs.logsState, which this doesn't touch.
    /// </summary>
    private void setRtbaLogs(bool isOn)
    {
        EnableDisableAlgorithmLogs.isStoredOn = isOn;
        this["rtbaStatus"] = isOn;
    }

    /// <summary>
    /// Asks for three circles in the live environment and two elsewhere. If createReporter gives
    /// null, nothing is set.
    /// </summary>
    private static void runReporter() =>
        GameSession.createReporter()?.numOfCircleToShow = ApplicationConstants.ENV == Environment.LIVE ? 3 : 2;

    private void setSpecialLevel()
    {
        // Text that is no whole number ends the command with neither a change nor a reload.
        if (!int.TryParse(this["specialLevel"] as string, out var wanted))
            return;
        var levels = GameSession.service<IConfigProvider>().getConfig<LevelsConfig>();
        // Keeps the level within the configured range: with limits of 10 and 50, a typed 0 becomes
        // 10 and 99 becomes 50. Math.Clamp throws if the lower limit is above the upper one.
        player.specialLevel = Math.Clamp(wanted, levels.specialLevelFrom, levels.specialLevelTo);
        loadRoom();
    }

    private static async Task resetOffer()
    {
        try
        {
            await ask(new ResetOfferCommand(deviceId));
        }
        catch (ServerResponseException error)
        {
            // Thrown again as the same type, so that handlers of server refusals still match, but
            // with the command named in the message. The reload below is skipped.
            throw new ServerResponseException("[ResetOfferCommand] reset error:" + error.Message);
        }
        loadRoom();
    }

    /// <summary>
    /// The server comes first: if it refuses, the exception leaves the stored login offer and the
    /// announced day as they were. The day is parsed once before the await, so the server and the
    /// device get the same number even if the text changes meanwhile.
    /// </summary>
    private async Task setFCD()
    {
        var day = numberOf(this["fcd"] as string);
        await ask(new SetFCDCommand(deviceId, day));
        World.current.settings.delete(FacebookLoginPopupTriggerpoint.LAST_OFFER_KEY);
        GameSession.service<IClientServerAPI>().announceFCD(day);
        loadRoom();
    }

    /// <summary>
    /// Handed to updateConfigs as its callback. The monitor is told first, and only if it is a
    /// ConfigMonitor. The panels are closed before the message is shown.
    /// </summary>
    private static void onConfigsUpdated()
    {
        (GameSession.service<IConfigMonitor>() as ConfigMonitor)?.configsUpdated();
        closePanels();
        popups.showPopup<ErrorPopup>()?.setText("Configs have been updated!");
    }

    /// <summary>
    /// With the settings popup on the scene, the question waits until that has closed; otherwise it
    /// comes at once. The wait is set up before closePanels runs, so a closing that this brings
    /// about can't be missed.
    /// </summary>
    private static void rateGame()
    {
        if (popups.getPopup<SettingsPopup>(false) is { IsActiveOnScene: true } settings)
            settings.waitPopupClosing(showQuestion);
        else
            showQuestion();
        closePanels();

        // Each step may give null, in which case no question appears.
        static void showQuestion() => GameSession.getModel()?.getContext<RateFlowController>(RateFlowController.Name)?.showPopup();
    }
}
