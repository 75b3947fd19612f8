using Velmora.Game.Clubs.Quest.Screens;

namespace Velmora.Game.Clubs.Quest;

/// <inheritdoc/>
public sealed class QuestIconUpdater : IQuestIconUpdater
{
    private readonly QuestIconContext _context;

    public QuestIconUpdater(QuestIconContext context, IQuestStatusUpdater statusUpdater)
    {
        _context = context;
        statusUpdater.onUpdated += data =>
        {
            context.fillData(data, statusUpdater.updateQuestsStatus);
            onStatusUpdate?.Invoke();
        };
    }

    public event Action? onStatusUpdate;

    public bool isAvailable() => _context.available;
}
