namespace Velmora.Game.Events;

/// <summary>Remembers how far a live event has been introduced to the player.</summary>
public interface IEventIntro
{
    bool isPrefaceIntro();

    void setStartingIntroMode();
}
