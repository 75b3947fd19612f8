using Velmora.Game.App.Session;
using Velmora.Game.Debug.Events;
using Velmora.Game.Events.Framework;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Debug.Shells;

/// <summary>Has a tab and a screen for each live event, and shows one of them, at first the first.</summary>
public sealed class EventDebugPanelTabsSwitcher : Component
{
    [Field] private Transform _tabs = null!;
    [Field] private SceneObject _tab = null!;
    [Field] private SceneObject _screen = null!;

    private readonly List<SceneObject> _panels = [];

    public void ShowPanel(int index)
    {
        for (var i = 0; i < _panels.Count; i++)
            _panels[i].setActive(i == index);
    }

    protected override void onCreated()
    {
        foreach (var context in GameSession.getModel().getContext<GlobalDebugContext>(GlobalDebugContext.NAME)?.screens ?? [])
            add(context.timerKey, LiveEvents.findProfile(context.eventType)!, context["join"] != null);
    }

    protected override void onFirstFrame() => ShowPanel(0);

    private void add(string contextName, EventProfile profile, bool hasJoin)
    {
        var (index, tab, screen) = (_panels.Count, _tab.copy(_tabs), _screen.copy(transform));
        (tab.name, screen.name) = (profile.folder + "Tab", profile.folder + "Screen");
        // The button that closes the panel stays the last, and what lies over all screens above them.
        (tab.transform.siblingIndex, screen.transform.siblingIndex) = (index, index + 1);
        tab.setActive(true);
        tab.child("Text")!.get<Label>()!.text = profile.title;
        tab.get<Button>()!.click.add(() => ShowPanel(index));
        screen.pointViewsAt(contextName);
        screen.child("Report/Title")!.get<Label>()!.text = profile.title;
        screen.child("Controls/Join")!.setActive(hasJoin);
        _panels.Add(screen);
    }
}
