using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Pieces;

public sealed partial class EntityView
{
    /// <summary>Where a piece lies that is not raised over the others.</summary>
    public const int SORTING_ORDER = FieldOrder.PIECE;

    [Field] private SpriteRenderer _renderer = null!;
    [Field] private ParticleEffect _gemSwipeParticle = null!;

    private AdditionalEntityViewObjects? _additionalEntityViewObjects;
    private SceneObject? _additionalTemplate;

    public SpriteRenderer renderer => _renderer;

    public int sortingOrder
    {
        get => getSortingOrder();
        set => setSortingOrder(value);
    }

    /// <summary>Shows another picture; without one the last stays.</summary>
    public void setRendererSprite(Sprite? viewSprite)
    {
        if (viewSprite != null)
            _renderer.sprite = viewSprite;
    }

    public int getSortingOrder() => _renderer.sortingOrder;

    /// <summary>What is drawn beside the picture moves by as much.</summary>
    public void setSortingOrder(int order)
    {
        _additionalEntityViewObjects?.changeSortingOrderFor(order - _renderer.sortingOrder);
        _renderer.sortingOrder = order;
    }

    /// <summary>For the picture and what is drawn beside it.</summary>
    public void setSortingLayer(SortingLayer layer)
    {
        _additionalEntityViewObjects?.setSortingLayer(layer);
        _renderer.sortingLayer = layer;
    }

    /// <summary>Lets streaks trail a piece that is swapped. Those that fly already fade by themselves.</summary>
    public void changeStateOfSwipeEffect(bool status, Directions direction)
    {
        if (!status)
        {
            disableSwipeEffect();
            return;
        }
        // A streak is drawn pointing up, and UP is towards the higher rows, which lie lower.
        _gemSwipeParticle.startRotation =
            new Between(direction switch { Directions.LEFT => 90, Directions.RIGHT => 270, Directions.UP => 180, _ => 0 });
        _gemSwipeParticle.play();
    }

    public void disableSwipeEffect() => _gemSwipeParticle.stop();

    /// <summary>Takes objects that were made for a piece at rest, and sorts them to where this one is.</summary>
    public void initAdditionalViewObjects(AdditionalEntityViewObjects objects)
    {
        _additionalEntityViewObjects = objects;
        objects.changeSortingOrderFor(_renderer.sortingOrder - SORTING_ORDER);
        objects.setSortingLayer(_renderer.sortingLayer);
    }

    public void removeAdditionalViewObjects()
    {
        _additionalEntityViewObjects?.remove();
        _additionalEntityViewObjects = null;
    }

    private void showAdditionalObjects(SceneObject? template)
    {
        if (template == _additionalTemplate)
            return;
        _additionalTemplate = template;
        removeAdditionalViewObjects();
        if (template?.copy(_renderer.transform).get<AdditionalEntityViewObjects>() is { } objects)
            initAdditionalViewObjects(objects);
    }
}
