using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Plain panels for testers' tools, in front of everything: whatever is called in a frame callback shows for that
/// frame. Places are in pixels from the upper left of the screen or of the part around them.
/// </summary>
public sealed class TesterGui
{
    private const float _titleHeight = 40;

    private static readonly Shared<TesterGui> _current = new(static () => new TesterGui());

    private readonly Canvas _canvas;
    private readonly List<Transform> _shown = [];
    private readonly Stack<Transform> _parts = new();
    private readonly HashSet<Transform> _pressed = [];
    private int _count;

    private TesterGui()
    {
        _canvas = new SceneObject("Tester") { survivesSceneChange = true }.add<Canvas>();
        _canvas.mode = CanvasMode.Overlay;
        World.current.onPhase(FramePhase.AfterFrame, endFrame);
    }

    /// <summary>The panels of the running game.</summary>
    public static TesterGui current => _current.value;

    /// <summary>Shows text, which may have tags.</summary>
    public void label(Rect place, string text, float size = 24, Color? color = null, Alignment alignment = Alignment.UpperLeft)
    {
        var shown = next<Label>("Label", place).sceneObject.get<Label>()!;
        shown.text = text;
        shown.size = size / _canvas.scaleFactor;
        shown.faceColor = color ?? Color.white;
        shown.alignment = alignment;
        shown.smallest = 1;
    }

    /// <summary>Shows a button and answers whether it was pressed since the last frame.</summary>
    public bool button(Rect place, string text)
    {
        var shown = next<Button>("Button", place);
        if (shown.sceneObject.get<Image>() == null)
        {
            shown.sceneObject.add<Image>().color = Color.fromBytes(90, 80, 130);
            shown.sceneObject.get<Button>()!.click.add(() => _pressed.Add(shown));
        }
        _parts.Push(shown);
        label(new Rect(0, 0, place.width, place.height), text, Math.Min(24, place.height * 0.6f), null, Alignment.Center);
        _parts.Pop();
        return _pressed.Remove(shown);
    }

    /// <summary>Begins a dark window; what follows stands in it, until <see cref="end"/>.</summary>
    public void beginWindow(Rect place, string title)
    {
        var shown = next<Image>("Window", place);
        shown.sceneObject.get<Image>()!.color = Color.fromBytes(30, 24, 48, 225);
        _parts.Push(shown);
        label(new Rect(10, 6, place.width - 20, _titleHeight), title, 24, null, Alignment.UpperCenter);
    }

    /// <summary>Begins a part that scrolls when its contents are higher; what follows stands in it, until <see cref="end"/>.</summary>
    public void beginScroll(Rect place, float contentHeight)
    {
        var shown = next<ScrollView>("Scroll", place);
        var view = shown.sceneObject.get<ScrollView>()!;
        if (view.content == null)
        {
            shown.sceneObject.add<Image>().color = Color.clear;
            shown.sceneObject.add<RectMask>();
            view.content = new SceneObject("Content", shown).transform;
            view.limits = ScrollLimits.Clamped;
            view.content.isRect = true;
            view.content.anchorMin = new Vector2(0, 1);
            view.content.anchorMax = view.content.pivot = Vector2.One;
        }
        view.content.sizeDelta = new Vector2(0, contentHeight / _canvas.scaleFactor);
        _parts.Push(view.content);
    }

    /// <summary>Ends the window or scrolling part begun last.</summary>
    public void end() => _parts.Pop();

    // The same calls come in each frame, so each finds what it showed in the last one.
    private Transform next<T>(string kind, Rect place) where T : Component, new()
    {
        var parent = _parts.TryPeek(out var part) ? part : _canvas.transform;
        if (_count == _shown.Count || _shown[_count].sceneObject.name != kind || _shown[_count].parent != parent)
        {
            clearFrom(_count);
            var made = new SceneObject(kind, parent).transform;
            made.isRect = true;
            made.anchorMin = made.anchorMax = made.pivot = new Vector2(0, 1);
            made.sceneObject.add<T>();
            _shown.Add(made);
        }
        var shown = _shown[_count++];
        var scale = _canvas.scaleFactor;
        shown.anchoredPosition = new Vector2(place.x, -place.y) / scale;
        shown.sizeDelta = place.size / scale;
        return shown;
    }

    private void endFrame()
    {
        _parts.Clear();
        clearFrom(_count);
        _count = 0;
    }

    private void clearFrom(int start)
    {
        for (var i = _shown.Count - 1; i >= start; i--)
            _shown[i].sceneObject.destroy();
        _shown.RemoveRange(start, _shown.Count - start);
    }
}
