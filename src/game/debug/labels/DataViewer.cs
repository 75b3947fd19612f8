/*
 * Turns a chosen kind of information into one line of text on a label, on the first frame and
 * again when the kind changes. showData writes the text from describe at once. For the two kinds
 * with linked accounts it then requests the other ids, and the reply rewrites the label later. The
 * field type is shared by both steps, so the reply has to check that it still applies.
 */
using Velmora.Game.Account.Social;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Device;
using Velmora.Game.Net.Transport;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug.Labels;

/// <summary>Writes who plays, or which build runs, into the label on its object.</summary>
public sealed class DataViewer : Component
{
    [Field] public DataViewerEnum type;

    private static string version => ApplicationVersion.text;

    private static string build => ApplicationConstants.BUILD_NUMBER;

    /// <summary>
    /// 0 counts as no cohort; DebugCohortsContext stores it when the player leaves one.
    /// </summary>
    private static int cohort => World.current.settings.getInt(ApplicationConstants.COHORT_ID_PREFS_KEY);

    public DataViewerEnum getDataType() => type;

    /// <summary>
    /// The field is set first because showData and describe read it.
    /// </summary>
    public void changeDataType(DataViewerEnum newType)
    {
        type = newType;
        showData();
    }

    public void showData()
    {
        // A call before authentication is complete, or without a label, leaves everything as it
        // is.
        if (GameSession.Instance is not { isAuthProcessComplete: true } || get<Label>() is not { } label)
            return;
        label.text = describe();
        if (type is DataViewerEnum.SHORT_PLAYER_ID_WITH_LINKED_ACCOUNTS or DataViewerEnum.PLAYER_ID_WITH_LINKED_ACCOUNTS)
            addLinkedAccounts(label, type);
    }

    protected override void onFirstFrame() => showData();

    /// <summary>
    /// A guard that fails drops to the empty text: a LOCAL build shows no commit, and cohort 0
    /// shows no cohort. NONE ends there too.
    /// </summary>
    private string describe() => type switch
    {
        DataViewerEnum.PLAYER_ID or DataViewerEnum.PLAYER_ID_WITH_LINKED_ACCOUNTS => $"ID: {GameSession.getPlayerId()}",
        DataViewerEnum.SHORT_PLAYER_ID or DataViewerEnum.SHORT_PLAYER_ID_WITH_LINKED_ACCOUNTS => $"ID: {GameSession.getShortPlayerId()}",
        DataViewerEnum.ENV => $"Env: {ApplicationConstants.ENV}",
        DataViewerEnum.GIT_VERSION when build != "LOCAL" => $"git:{ApplicationConstants.GIT_COMMIT}",
        DataViewerEnum.APP_VERSION => $"V {version}",
        DataViewerEnum.PLAYER_COHORT when cohort != 0 => $"Cohort: {cohort}",
        DataViewerEnum.APP_VERION_AND_CONFIG_PACK_VERSION => $"{version}({build}) - {GameSession.service<IConfigProvider>().getPackVersion()}",
        DataViewerEnum.APP_VERSION_AND_ENVIRONMENT => $"{version}({ApplicationConstants.ENV})",
        DataViewerEnum.APP_VERSION_WITH_BUILD_VERSION => $"V {version}({build})",
        DataViewerEnum.PLAYER_NAME => player.name ?? "",
        _ => "",
    };

    /// <summary>
    /// The kind is passed in as asked, so the callback can compare it with what type has become
    /// since.
    /// </summary>
    private void addLinkedAccounts(Label label, DataViewerEnum asked) =>
        new PlayerIdRequester(GameSession.service<ICommandSender>(), GameSession.service<IDeviceIdentifierProvider>()).getAllLinkedPlayerIds(linked =>
        {
            // Except removes the player's own id: with A playing and A, B, C linked, the label
            // reads ID: A(B,C).
            var others = asked == DataViewerEnum.PLAYER_ID_WITH_LINKED_ACCOUNTS
                ? string.Join(',', linked.playerIds.Except([GameSession.getPlayerId()]))
                : string.Join(',', linked.shortPlayrIds.Except([GameSession.getShortPlayerId()]));
            // By the time of the reply this component may be gone or show another kind. Without
            // other ids the plain text stays.
            if (exists(this) && type == asked && others.Length > 0)
                label.text = $"{describe()}({others})";
        });
}
