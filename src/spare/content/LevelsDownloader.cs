/*
 * Asks the server for changed levels one page at a time and stores each row as it comes.
 * startDownload fixes the bounds of the run and asks for the first page; onPage takes each reply
 * and either asks for the next page or ends the run, and errors end it through fail. The requests
 * of a run share the fields for time stamp and level bounds, so let one run end before starting
 * another.
 */
using Newtonsoft.Json;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Levels.Downloads;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Content;

/// <summary>
/// Brings every level that has changed, page by page. Made for tools that check levels;
/// the game itself uses <see cref="LevelsDownloaderOptimized"/>.
/// </summary>
public sealed class LevelsDownloader(
    ILevelPersistenceManager levelPersistenceManager,
    ICommandSender commandSender,
    ITimestampHolder timestampHolder,
    ILevelPersistenceMetadata levelPersistenceMetadata,
    IConfigProvider configProvider,
    IDeviceIdentifierProvider deviceIdentifierProvider,
    bool forEditor) : ILevelsDownloader
{
    private const int levelsLimit = 200;
    private const int startPage = 1;

    /// <summary>
    /// Read once at the start and sent with each page, so that page 2 continues the same list as
    /// page 1.
    /// </summary>
    private int _timestamp;
    /// <summary>
    /// The newest time stamp among the rows received. It reaches the holder only after the last
    /// page, so a run that breaks off halfway is asked for again from the old time stamp.
    /// </summary>
    private int _maxTimestamp;
    private int _maxLocalLevel;
    private int _maxLevel;

    public event Action onDownloadStarted = delegate { };

    /// <summary>
    /// Raised after a failure too. loadPercent is set before it and tells the two apart: 1 after a
    /// success, 0 after a failure.
    /// </summary>
    public event Action onDownloadComplete = delegate { };

    public event Action<float> onProgressChanged = delegate { };

    public event Action<LevelID> onLevelDownloaded = delegate { };

    public event Action<string, LevelID> onLevelDataReceived = delegate { };

    public double loadPercent { get; private set; }

    public bool isLoading { get; private set; }

    public void startDownload()
    {
        _maxLevel = configProvider.getConfig<LevelsConfig>().maxLevel;
        _timestamp = timestampHolder.timestamp;
        setProgress(0);
        isLoading = true;
        onDownloadStarted();
        _maxLocalLevel = levelPersistenceMetadata.getMaxLevel().id;
        request(startPage, levelsLimit);
    }

    public void resetTimestamp() => timestampHolder.timestamp = 0;

    private void request(int page, int limit)
    {
        var responseHandler = new ResponseHandler();
        responseHandler.registerHandler(GetLevelsCommand.name, onPage);
        responseHandler.registerErrorHandler(GetLevelsCommand.name, fail);
        commandSender.sendCommand(
            new GetLevelsCommand(deviceIdentifierProvider.getDeviceId(), forEditor, _timestamp, page, limit, _maxLocalLevel, _maxLevel),
            responseHandler);
    }

    private void onPage(string text)
    {
        GetLevelsCommand.Response response;
        try
        {
            response = JsonMapper.read<GetLevelsCommand.Response>(text);
        }
        catch (JsonException error)
        {
            fail(error.Message);
            return;
        }
        if (response.status_code != ClientServerAPICodes.StatusCode.SUCCESS || response.data is not { } data)
        {
            // Taken for a success, it would store a time stamp, and what was missed would never be asked for again.
            fail(response.status_code.ToString());
            return;
        }
        foreach (var row in data.rows)
        {
            _maxTimestamp = Math.Max(_maxTimestamp, row.timestamp);
            levelPersistenceManager.setLevel(row);
            var levelId = new LevelID(row.level, row.version);
            onLevelDownloaded(levelId);
            onLevelDataReceived(row.rawData?.ToString() ?? "", levelId);
        }
        // Widened to long because page times limit could overflow an int. With 450 levels and a
        // limit of 200, page 2 gives 400, so page 3 is requested; page 3 gives 600 and ends the
        // run.
        var received = (long)data.page * data.limit;
        // A limit of 0 would keep the received count at 0 and ask forever; a reply without a valid
        // page number could ask for the same page again and again. Either one ends the run here
        // instead.
        if (data is { limit: > 0, page: > 0 } && received < data.count)
        {
            setProgress((float)received / data.count);
            request(data.page + 1, data.limit);
            return;
        }
        isLoading = false;
        setProgress(1);
        timestampHolder.timestamp = Math.Max(timestampHolder.timestamp, _maxTimestamp);
        onDownloadComplete();
    }

    private void fail(string error)
    {
        Log.info("[LevelsDownloader] unnable to load levels : " + error);
        isLoading = false;
        setProgress(0);
        onDownloadComplete();
    }

    private void setProgress(float progress)
    {
        loadPercent = progress;
        onProgressChanged(progress);
    }
}
