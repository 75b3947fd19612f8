namespace Velmora.Game.Economy.Rewards;

/// <summary>A reward popup in which somebody of the story hands the gift over.</summary>
public interface ICharacterRewardPopup
{
    void setCustomData(Sprite? character, string? text, string? name);
}
