using System.Numerics;
using Velmora.Game.Content.Parameters;

namespace Velmora.Game.Match3.View.Flights;

/// <summary>A short train of pictures that run to one place, one after another, and gather there.</summary>
public sealed class FlyFakeBonus : Component
{
    /// <summary>Shared among the pictures. The first one doesn't use its share: it hurries ahead beside the second.</summary>
    private const float TRAIN_TIME = 1.5f;

    /// <summary>The step of the turn loop where no game runs around the field.</summary>
    private const float USUAL_STEP_TIME = 0.051f;

    private readonly Action _showNext;

    [Field] private List<SpriteRenderer> _elementsToShow = [];

    private Vector3 _endPosition;
    private int _elementsShowIndex;

    public FlyFakeBonus() => _showNext = showNext;

    public bool isShowing => sceneObject.activeSelf;

    private static float stepTime => GameAround.services is { } services && services.hasService<IGameParametersProvider>()
        ? services.getService<IGameParametersProvider>().getFloatValue(GameParametersKeys.STEP_TIME)
        : USUAL_STEP_TIME;

    public void show(Vector3 startPosition, Vector3 endPosition)
    {
        transform.position = startPosition;
        _endPosition = endPosition;
        sceneObject.setActive(true);
        send(_elementsToShow[0], stepTime);
        _elementsShowIndex = 0;
        showNext();
    }

    protected override void onCreated() => hideElements();

    protected override void onDisabled() => stopShowingAllElements();

    private void showNext()
    {
        if (++_elementsShowIndex < _elementsToShow.Count)
            send(_elementsToShow[_elementsShowIndex], TRAIN_TIME / _elementsToShow.Count).onComplete(_showNext);
        else
            stopShowingAllElements();
    }

    private Tween send(SpriteRenderer element, float seconds)
    {
        element.transform.localPosition = Vector3.Zero;
        element.enabled = true;
        return element.transform.tweenPosition(_endPosition, seconds);
    }

    private void stopShowingAllElements()
    {
        hideElements();
        sceneObject.setActive(false);
    }

    private void hideElements()
    {
        foreach (var element in _elementsToShow)
        {
            Tween.killAll(element.transform);
            element.enabled = false;
        }
    }
}
