using Velmora.Game.Content.Configs;

namespace Velmora.Game.Clubs.Quest;

/// <summary>When which club quests run.</summary>
[Config(ConfigNames.GROUP_QUESTS_CONFIG)]
public sealed class GroupQuestsConfig : BaseConfig
{
    public List<QuestItem> quests = [];

    /// <summary>A part of a quest, or null where there is none of these ids.</summary>
    public SubQuestItem? getSubQuest(int questId, int subQuestId) =>
        quests.Find(quest => quest.id == questId)?.events.GetValueOrDefault(subQuestId);

    public sealed class QuestItem
    {
        public int id;
        public int startDate;
        public int endDate;
        public Dictionary<int, SubQuestItem> events = [];
    }

    public sealed class SubQuestItem
    {
        public int id;
        public int availableFor;
        public int goalPlayers;
        public int reward;
        public int pause;
    }
}
