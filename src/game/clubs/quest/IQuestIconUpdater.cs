namespace Velmora.Game.Clubs.Quest;

/// <summary>Keeps the quest's icon in step with its status.</summary>
public interface IQuestIconUpdater
{
    event Action onStatusUpdate;

    /// <summary>Whether the icon is shown.</summary>
    bool isAvailable();
}
