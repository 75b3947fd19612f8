using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Debug.Level;

/// <summary>One icon of the bonus column: it shows what it does to the field, and says its number when pressed.</summary>
public sealed class TestBonusButton : Component
{
    /// <summary>A kind of bonus, or one of the numbers of the column beyond those.</summary>
    [Field] public int bonusType { get; set; }

    [Field] public SceneEvent<int> AddNewBonus { get; } = new();

    public void onButtonClick() => AddNewBonus.invoke(bonusType);

    protected override void onCreated()
    {
        var picture = bonusType switch
        {
            < TestAnimationPanel.COLORFUL_BOMB => $"{ENTITIES_FOLDER}entity_2{bonusType}",
            TestAnimationPanel.COLORFUL_BOMB => TEXTURES_BOOSTERS_FOLDER + "booster_colorful_bomb",
            TestAnimationPanel.BOMB_AND_ROCKET => TEXTURES_BOOSTERS_FOLDER + "booster_bomb",
            TestAnimationPanel.TWO_GLIDERS => TEXTURES_BOOSTERS_FOLDER + "booster_hand",
            _ => null,
        };
        if (picture != null)
            get<Image>()?.sprite = Resources.load<Sprite>(picture);
    }
}
