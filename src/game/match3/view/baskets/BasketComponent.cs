using System.Globalization;
using System.Numerics;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Layers;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Match3.View.Baskets;

/// <summary>A basket of candles; each hit takes one.</summary>
public sealed class BasketComponent : ModifierView
{
    private const string CANDLE_EFFECT = "candle_hit_effect";

    private readonly List<SceneObject> _candles = [];

    [Field] private SpriteRenderer _front = null!;
    [Field] private SceneObject _candleTemplate = null!;

    /// <summary>The last candle is seen to go before the basket flies off, over all else.</summary>
    public override void onRemoved(Modifier modifier, float viewDestroyDelay)
    {
        if (viewDestroyDelay > 0)
        {
            home.effects.play(CANDLE_EFFECT, transform.localPosition);
            transform.setParent(home.root);
            sceneObject.add<SortingGroup>().sortingLayer = SortingLayer.TopLayer;
        }
        base.onRemoved(modifier, viewDestroyDelay);
    }

    protected override void show(Modifier modifier)
    {
        for (var i = 0; i < _candles.Count; i++)
            _candles[i].setActive(i < modifier.hp);
    }

    /// <summary>The picture of the basket says where its candles stand, the front ones first.</summary>
    protected override void setUp(Modifier modifier)
    {
        var numbers = _front.sprite!.info!.notes["candles"]
            .Split(' ').Select(static x => float.Parse(x, CultureInfo.InvariantCulture)).ToArray();
        var middle = new Vector2(_front.sprite.width, _front.sprite.height) / 2;
        for (var i = 0; i + 1 < numbers.Length; i += 2)
        {
            var candle = _candleTemplate.copy(transform);
            candle.transform.localPosition = new Vector3(numbers[i] - middle.X, middle.Y - numbers[i + 1], 0) / _front.sprite.pixelsPerUnit;
            candle.getInChildren<SpriteRenderer>(true)!.sprite =
                Sprites.load(BASKET_FOLDER + "candle" + (i / 2 % 4 is > 0 and var kind ? "_" + (kind + 1) : ""));
            candle.get<SortingGroup>()!.sortingOrder = i < numbers.Length / 2 ? 2 : 1;
            _candles.Add(candle);
        }
    }
}
