using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Binding.Scrolling;

namespace Velmora.Spare.Ui;

/// <summary>Lets the player's row climb past others, one at a time. No list has one today.</summary>
public class ScrollListAnimationContext : DataContext
{
    private const float _firstClipDuration = 0.5f;
    private const float _firstPlayerToSwapWithDuration = 0.4f;
    private const float _firstDelayDuration = 0.1f;
    private const float _playerDuration = 1;
    private const float _delayDuration = 0.2f;
    private const float _playerToSwapWithDuration = 0.8f;

    /// <summary>How many rows the player's row passes.</summary>
    protected int _animationDiff;

    /// <summary>Where the player's row is in the list.</summary>
    protected int _myItemCachedIndex;

    private Func<bool>? _onAnimationEnd;

    /// <summary>The row that the list shows.</summary>
    public int position { get => getValue<int>(); set => setValue(value); }

    /// <summary>How fast the list follows.</summary>
    public float scrollSpeed { get => getValue<float>(); set => setValue(value); }

    /// <summary>Lets the row climb, and then calls back.</summary>
    public void animateSwap(DataListContext items, Func<bool>? onComplete)
    {
        if (_animationDiff == 0)
        {
            onComplete?.Invoke();
            return;
        }
        _onAnimationEnd = onComplete;
        scrollSpeed = 4.5f;
        pass(items, 1);
    }

    private void pass(DataListContext items, int step)
    {
        var place = _myItemCachedIndex - step;
        if (step > _animationDiff || place < 0 || rowOf(items[_myItemCachedIndex]) is not { } player
            || rowOf(items[place]) is not { } passed)
        {
            var completed = _onAnimationEnd;
            _onAnimationEnd = null;
            completed?.Invoke();
            return;
        }
        var isFirst = step == 1;
        var pace = _animationDiff == 1 ? 1 : 1f / (_animationDiff - 1);
        var left = player.localPosition.Y;
        player.tweenLocalPosition(passed.localPosition, isFirst ? _firstClipDuration : _playerDuration * pace)
            .only(Axes.Y).ease(isFirst ? Ease.InBack : Ease.Linear);
        passed.tweenLocalPosition(passed.localPosition with { Y = left },
            isFirst ? _firstPlayerToSwapWithDuration : _playerToSwapWithDuration * pace)
            .only(Axes.Y).delay(isFirst ? _firstDelayDuration : _delayDuration * pace).onComplete(() => pass(items, step + 1));
    }

    private static Transform? rowOf(IDataContext item) => (item as ScrollListAnimatedItemContext)?.getTransform?.Invoke();
}
