namespace Velmora.Game.Events;

/// <summary>Which introduction of a live event comes next.</summary>
public enum EventIntroMode
{
    Preface = 0,
    Starting = 1,
}
