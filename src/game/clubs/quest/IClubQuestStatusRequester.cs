namespace Velmora.Game.Clubs.Quest;

/// <summary>Asks the server how the club's quest stands.</summary>
public interface IClubQuestStatusRequester
{
    /// <summary>Raised with every reply, whoever asked.</summary>
    event Action<ClubQuestData> onDataReceived;

    /// <param name="received">Gets <see cref="ClubQuestData.Empty"/> while the quest is locked, and when there is no reply.</param>
    void request(Action<ClubQuestData> received);

    /// <summary>Moves a tester's clock on by some seconds, and asks then.</summary>
    void request(Action<ClubQuestData> received, int debugDelta);
}
