using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>Drives the bee on the quest's page.</summary>
public sealed class ClubQuestCharacterContext : DataContext
{
    public const string NAME = "questCharacter";

    private const string THROW_ANIMATION_KEY = "SendHoney";

    public void playThrowAnimation() =>
        (this["beeAnimatorResetTrigger"], this["beeAnimatorSetTrigger"]) = (THROW_ANIMATION_KEY, THROW_ANIMATION_KEY);
}
