using static Velmora.Game.Level.Tutorial.Mask.TintCornerType;

namespace Velmora.Game.Level.Tutorial.Mask;

/// <summary>One tile of a mask: nine pictures, turned, make all its shapes.</summary>
public sealed class CellTintComponent : Component
{
    [Field] private SpriteRenderer _renderer = null!;
    [Field] private Sprite? _fullSprite;
    [Field] private Sprite? _roundCornerOne;
    [Field] private Sprite? _roundCornerTwo;
    [Field] private Sprite? _roundCornerFour;
    [Field] private Sprite? _inverseRoundCornerOne;
    [Field] private Sprite? _inverseRoundCornerTwo;
    [Field] private Sprite? _inverseRoundThree;
    [Field] private Sprite? _inverseRoundCornerFour;
    [Field] private Sprite? _inverseRoundCornerTwoOpposite;

    public TintCornerType cornerType { get; private set; }

    public SpriteRenderer renderer => _renderer;

    public void setCornerType(TintCornerType cornerType)
    {
        this.cornerType = cornerType;
        if (!Enum.IsDefined(cornerType))
            return;
        (_renderer.sprite, transform.angle) = cornerType switch
        {
            EMPTY => (null, 0),
            FULL => (_fullSprite, 0),
            LEFT_UP => (_roundCornerOne, 0),
            RIGHT_UP => (_roundCornerOne, -90),
            RIGHT_DOWN => (_roundCornerOne, -180),
            LEFT_DOWN => (_roundCornerOne, -270),
            INVERSE_LEFT_UP => (_inverseRoundCornerOne, 0),
            INVERSE_RIGHT_UP => (_inverseRoundCornerOne, -90),
            INVERSE_RIGHT_DOWN => (_inverseRoundCornerOne, -180),
            INVERSE_LEFT_DOWN => (_inverseRoundCornerOne, -270),
            RIGHT_LEFT_UP => (_roundCornerTwo, 0),
            UP_DOWN_RIGHT => (_roundCornerTwo, -90),
            RIGHT_LEFT_DOWN => (_roundCornerTwo, -180),
            UP_DOWN_LEFT => (_roundCornerTwo, -270),
            UP_DOWN_RIGHT_LEFT => (_roundCornerFour, 0),
            INVERSE_RIGHT_LEFT_UP => (_inverseRoundCornerTwo, 0),
            INVERSE_UP_DOWN_RIGHT => (_inverseRoundCornerTwo, -90),
            INVERSE_RIGHT_LEFT_DOWN => (_inverseRoundCornerTwo, -180),
            INVERSE_UP_DOWN_LEFT => (_inverseRoundCornerTwo, -270),
            INVERSE_UP_DOWN_RIGHT_LEFT_EMPTY_DOWNLEFT => (_inverseRoundThree, 0),
            INVERSE_UP_DOWN_RIGHT_LEFT_EMPTY_UPLEFT => (_inverseRoundThree, -90),
            INVERSE_UP_DOWN_RIGHT_LEFT_EMPTY_UPRIGHT => (_inverseRoundThree, -180),
            INVERSE_UP_DOWN_RIGHT_LEFT_EMPTY_DOWNRIGHT => (_inverseRoundThree, -270),
            INVERSE_UP_DOWN_RIGHT_LEFT_FULL => (_inverseRoundCornerFour, 0),
            INVERSE_LEFT_UP_RIGHT_DOWN => (_inverseRoundCornerTwoOpposite, 0),
            _ => (_inverseRoundCornerTwoOpposite, -90f),
        };
    }
}
