using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Events.Conflicts;
using Velmora.Game.Events.Framework;
using Velmora.Game.Ui.Popups;

namespace Velmora.Tools.Life;

/// <summary>
/// Notices that a sequence of the game still waits for a popup which has been closed. Whatever comes after it would never be shown.
/// </summary>
public sealed class OpenAnswers
{
    /// <summary>Seconds for which a sequence may go on with nothing on the screen.</summary>
    public const double PATIENCE = 25;

    /// <summary>Seconds that a sequence may need between two popups.</summary>
    private const double LONGEST_PAUSE = 5;

    private static readonly EventFlowTypes[] _flows = Enum.GetValues<EventFlowTypes>();

    /// <summary>
    /// For each sequence that waits, for how long nothing was on the screen meanwhile, and which popup was closed before.
    /// </summary>
    private readonly Dictionary<string, (double length, string closed)> _silence = [];
    private readonly World _world;
    private List<string> _shown = [];
    private string _lastClosed = "nothing";
    private double _lastSeen;

    public OpenAnswers(World world)
    {
        _world = world;
        world.onPhase(FramePhase.EndOfFrame, look);
    }

    /// <summary>What waits in vain, or null.</summary>
    public string? fault { get; private set; }

    /// <summary>Whether something waits, which may still be right.</summary>
    public bool isWaiting => _silence.Count > 0;

    /// <summary>What has waited for some seconds by now with nothing on the screen, or null.</summary>
    public string? describe() =>
        fault ?? (_silence.FirstOrDefault(static one => one.Value.length > LONGEST_PAUSE) is { Key: { } name } ? describe(name) : null);

    private void look()
    {
        var shown = _world.findAll<BasePopup>().ConvertAll(static popup => popup.name);
        _lastClosed = _shown.Except(shown).FirstOrDefault() ?? _lastClosed;
        var length = _world.clock.realTime - _lastSeen;
        (_shown, _lastSeen) = (shown, _world.clock.realTime);
        var waiting = findWaiting();
        foreach (var name in _silence.Keys.Except(waiting).ToList())
            _silence.Remove(name);
        if (shown.Count > 0 || LevelState.read(_world).isRunning)
            return;
        foreach (var name in waiting)
        {
            var (before, closed) = _silence.GetValueOrDefault(name, (0, _lastClosed));
            _silence[name] = (before + length, closed);
            if (before + length > PATIENCE)
                fault ??= describe(name);
        }
    }

    private string describe(string name) =>
        $"{name} waits for an answer, and nothing is on the screen. {_silence[name].closed} was closed before";

    private static List<string> findWaiting()
    {
        if (GameSession.getServiceLocator() is not { } services)
            return [];
        List<string> waiting = [];
        if (services.hasService<EventStage>() && services.getService<EventStage>().isBusy)
            waiting.Add("An event");
        if (services.hasService<IEventFlowConflictResolver>() && services.getService<IEventFlowConflictResolver>() is var resolver)
            waiting.AddRange(_flows.Where(resolver.isActiveFlow).Select(static flow => $"The sequence {flow}"));
        return waiting;
    }
}
