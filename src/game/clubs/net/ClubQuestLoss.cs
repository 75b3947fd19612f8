namespace Velmora.Game.Clubs.Net;

/// <summary>A quest to which the player has brought levels, and in which their club fell short.</summary>
public sealed class ClubQuestLoss
{
    public int id;
    public int questProgression;
    public int maxQuestProgression;
}
