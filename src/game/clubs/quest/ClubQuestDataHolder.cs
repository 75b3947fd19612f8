using Velmora.Game.Events.Framework;

namespace Velmora.Game.Clubs.Quest;

/// <inheritdoc cref="IClubQuestDataHolder"/>
public sealed class ClubQuestDataHolder() : EventDataHolder<ClubQuestData>(ClubQuestData.Empty), IClubQuestDataHolder, IClubQuestDataSetter;
