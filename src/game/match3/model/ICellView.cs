namespace Velmora.Game.Match3.Model;

/// <summary>What a cell tells the picture that shows it. The rules never ask a picture anything.</summary>
public interface ICellView
{
    void setSelected(bool selected);

    /// <summary>The tint under a booster that waits for its target.</summary>
    void tintView(bool tinted);

    void setDestroyEffectGem(bool empty);

    /// <summary>The piece of the cell has lost a hit point.</summary>
    void changeCellsEntityHP();

    /// <summary>The piece of the cell is being destroyed.</summary>
    void showDamageEntityEffect();

    /// <summary>
    /// A wall on one side is torn down. It is seen to break where a piece without covers stands beside it, and vanishes otherwise.
    /// </summary>
    void onWallDestroyed(Directions side, bool isSeen);

    /// <summary>The piece of the cell turns into a bonus.</summary>
    void showBonusAppear(BonusTypes bonus);

    /// <summary>The cell leaves the field.</summary>
    void clearView();
}
