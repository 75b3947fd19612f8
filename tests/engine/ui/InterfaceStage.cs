/*
 * Builds a World with a camera and a canvas, and turns test calls into input. press, move, release
 * and click go through send, which queues one event in RawInput.current and runs a frame, so its
 * effects can be read on return. Disposing the stage disposes the world.
 */
using System.Numerics;
using Velmora.Engine;

namespace Velmora.Tests.Engine.Ui;

/// <summary>A game with a camera and a canvas on which tests put elements and fingers.</summary>
internal sealed class InterfaceStage : IDisposable
{
    internal InterfaceStage()
    {
        // Comes before the scene objects, which are created without naming a world.
        world = new World();
        world.log.onLogged += (message, _, kind) =>
        {
            // Only errors and exceptions are kept; other kinds are dropped.
            if (kind is LogKind.Error or LogKind.Exception)
                errors.Add(message);
        };
        camera = new SceneObject("Camera").add<Camera>();
        canvas = new SceneObject("Canvas").add<Canvas>();
    }

    internal World world { get; }

    internal Camera camera { get; }

    internal Canvas canvas { get; }

    internal List<string> errors { get; } = [];

    internal Transform element(string name, float width, float height, Transform? parent = null, float x = 0, float y = 0)
    {
        var made = new SceneObject(name, parent ?? canvas.transform).transform;
        made.isRect = true;
        made.sizeDelta = new Vector2(width, height);
        made.anchoredPosition = new Vector2(x, y);
        return made;
    }

    internal Vector2 screenPlace(Transform element) => camera.worldToScreen(element.toWorld(element.rect.center));

    internal void press(Vector2 at) => send(InputKind.FingerDown, at);

    internal void move(Vector2 to) => send(InputKind.FingerMoved, to);

    internal void release(Vector2 at) => send(InputKind.FingerUp, at);

    internal void click(Transform element)
    {
        // The place is computed again for the release, so the finger follows an element that the
        // press has moved.
        press(screenPlace(element));
        release(screenPlace(element));
    }

    private void send(InputKind kind, Vector2 at)
    {
        RawInput.current.add(new InputEvent(kind, 0, at));
        world.frame();
    }

    public void Dispose() => world.Dispose();
}
