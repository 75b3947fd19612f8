using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Challenge.Screens;

/// <summary>Whether a challenge runs, and the player's crowns in it.</summary>
public sealed class ClubChallengeDataContext : DataContext
{
    public const string NAME = "clubChallenge";

    public ClubChallengeDataContext() => isActive = false;

    public bool isActive { get => getValue<bool>(); private set => setValue(value); }

    public int crowns { get => getValue<int>(); private set => setValue(value); }

    public void setData(ClubChallengeData data) => (isActive, crowns) = (!data.isEmpty() && !data.isOver(), data.crowns);
}
