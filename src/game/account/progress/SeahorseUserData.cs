using Velmora.Game.Core.Json;

namespace Velmora.Game.Account.Progress;

/// <summary>What is saved of the seahorse race.</summary>
[KeepsUnknown]
public sealed class SeahorseUserData
{
    public int eventID;
    public List<SeahorseUserDataItem> data = [];

    /// <summary>The event in which the player has closed the last invitation to a race without joining; 0 for none.</summary>
    public int declinedEvent;

    /// <summary>One racer as the player last saw it.</summary>
    [KeepsUnknown]
    public sealed class SeahorseUserDataItem
    {
        public string? id;
        public int prevPosition;
        public int currentPosition;
        public int prevScore;
        public int currentScore;
        public bool isShowedInPopup;
        public bool alreadyClaimed;

        /// <summary>Its next swim begins where this one has ended.</summary>
        public void setShowedInPopup() => (isShowedInPopup, prevScore, prevPosition) = (true, currentScore, currentPosition);
    }
}
