using Velmora.Game.Core.Constants;
using Velmora.Game.Match3.Model;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Level.Moves;

/// <summary>One kind of bonus in a pack of moves.</summary>
public sealed class OutOfMovesBoosterItemContext : DataContext
{
    public const string NAME = "OutOfMovesBoosterItem";
    public const string kType = "boosters";

    public OutOfMovesBoosterItemContext(BonusTypes bonus, int count)
    {
        countText = count.ToString();
        rewardImage = Sprites.load(ApplicationConstants.ENTITIES_FOLDER + "entity_2" + (int)bonus);
        type = kType;
    }

    public string? countText { get => getValue<string>(); private set => setValue(value); }

    public Sprite? rewardImage { get => getValue<Sprite>(); private set => setValue(value); }

    public string? type { get => getValue<string>(); private set => setValue(value); }
}
