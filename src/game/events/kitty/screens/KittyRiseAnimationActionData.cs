namespace Velmora.Game.Events.Kitty.Screens;

/// <summary>One step of the play-back. Levels are counted from the ground.</summary>
/// <param name="livesLost">In one run of lost levels.</param>
/// <param name="lives">The lives that are shown with the step.</param>
public readonly record struct KittyRiseAnimationActionData(
    KittyRiseAnimationActionData.ActionType actionType, int fromLevel, int toLevel, int livesLost, int lives)
{
    public enum ActionType
    {
        IDLE = 0,
        LIFE_LOST = 1,
        FALL_TO_PLATFORM = 2,
        LIVES_RESTORED = 3,
        PLATFORM_REACHED = 4,
        RISE = 5,
    }

    public static KittyRiseAnimationActionData Empty => default;

    public bool isEmpty() => this == Empty;

    public override string ToString() =>
        $"actionType: {actionType} fromLevel: {fromLevel}: toLevel: {toLevel} livesLost: {livesLost} lives:{lives}";
}
