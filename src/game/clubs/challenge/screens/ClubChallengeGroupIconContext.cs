using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Challenge.Screens;

/// <summary>The challenge's icon inside the clubs' window.</summary>
public sealed class ClubChallengeGroupIconContext : ClubChallengeIconContext
{
    public new const string NAME = "clubChallengeGroupIcon";

    public ClubChallengeGroupIconContext() => this.setCommand("buttonClick", onClicked);
}
