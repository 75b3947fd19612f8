namespace Velmora.Game.Events;

/// <summary>The kinds of live event, as the server numbers them.</summary>
public enum GameEventType
{
    StarsEvent = 2,
    StarsEventForBegginers = 3,
    ClubQuest = 4,
    DesignersCup = 5,
    KittyRise = 6,
    ClubChallenge = 7,
    Seahorse = 8,
    IslandQuest = 9,
    StarRush = 10,
    BirdieBounty = 11,
}
