namespace Velmora.Spare.Clubs;

/// <summary>A board with an item that can fly to a target. Triggers are those of their animators.</summary>
public interface IBoardAchievementAnimationPlayer
{
    bool isItemActive { get; set; }

    string? itemTrigger { get; set; }

    string? itemResetTrigger { get; set; }

    Func<Transform?>? getItemRectTransform { get; }

    Func<Transform> getTargetItemRectTransform { get; }

    string? targetItemTrigger { get; set; }

    string? targetIteResetTrigger { get; set; }

    bool isItemActiveById(int id);

    string? itemTriggerById(int id);

    Func<Transform?>? getItemRectTransformById(int id);
}
