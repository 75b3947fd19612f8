/*
 * Moves the three prize chests up and down a column so that each stands at the lane of the racer
 * who holds its place. initializeChests keeps the records and sets the chests by the previous
 * places; moveChests later takes them to the current places from the same records, so it has to
 * come second. The lane heights are measured from the first two chests in onCreated, which must
 * have run before either.
 */
using System.Numerics;
using Velmora.Game.Core.Ui;
using static Velmora.Game.Events.Seahorse.Screens.SeahorseRacePlayerItem;

namespace Velmora.Game.Events.Seahorse.Screens;

/// <summary>Keeps the three prizes beside the lanes of those who lead.</summary>
public sealed class SeahorseRaceChestsMovingComponent : Component
{
    private const float MOVE_DURATION = 0.8f;
    private const float CONTROL_OFFSET_X = 50;
    private const float CONTROL_OFFSET_Y = 100;
    private const float OFFSET = 15;
    private const float MOVING_DELAY_1 = 0.05f;
    private const float MOVING_DELAY_2 = 0.1f;
    private const float MOVING_DELAY_3 = 0.2f;

    [Field] private UICurveAnimationComponent _chest1Place = null!;
    [Field] private UICurveAnimationComponent _chest2Place = null!;
    [Field] private UICurveAnimationComponent _chest3Place = null!;

    private List<SeahorseDataPlayerItemData> _data = [];
    private float _defaultPosY;
    private float _defaultPosYOffset;
    private Routine? _moving;

    /// <param name="place">1 to 3; there is none for any other.</param>
    public UICurveAnimationComponent? getChest(int place) =>
        place switch { 1 => _chest1Place, 2 => _chest2Place, 3 => _chest3Place, _ => null };

    public void initializeChests(List<SeahorseDataPlayerItemData> records)
    {
        _data = records;
        _moving?.stop();
        for (var place = 1; getChest(place) is { } chest; place++)
        {
            chest.stopMoving();
            chest.transform.anchoredPosition =
                _chest1Place.transform.anchoredPosition with { Y = heightOf(racer => racer.prevPosition == place) };
        }
    }

    public void moveChests()
    {
        _moving?.stop();
        _moving = run(moveInTurn());
    }

    protected override void onCreated()
    {
        // Read before the chests move, since they are the only measure of the lanes: a first chest
        // at Y 200 and a second at 120 give a step of -80, so the racer at index 3 is at 200 - 240
        // = -40.
        _defaultPosY = _chest1Place.transform.anchoredPosition.Y;
        _defaultPosYOffset = _chest2Place.transform.anchoredPosition.Y - _defaultPosY;
    }

    /// <summary>
    /// A place that nobody holds gives index -1, which Max turns into the first lane; if two racers
    /// share a place, the earlier row counts.
    /// </summary>
    private float heightOf(Predicate<SeahorseDataPlayerItemData> holdsPlace) =>
        _defaultPosY + _defaultPosYOffset * Math.Max(0, _data.FindIndex(holdsPlace));

    private IEnumerator<Wait> moveInTurn()
    {
        // The waits add up, so the chests set off 0.05, 0.15 and 0.35 seconds after the start.
        foreach (var (index, delay) in new[] { MOVING_DELAY_1, MOVING_DELAY_2, MOVING_DELAY_3 }.Index())
        {
            yield return Wait.seconds(delay);
            move(getChest(index + 1)!, index + 1);
        }
    }

    /// <summary>Each swings out farther than the one before, so that they pass each other.</summary>
    private void move(UICurveAnimationComponent chest, int place)
    {
        var start = chest.transform.anchoredPosition;
        var end = start with { Y = heightOf(racer => racer.position == place) };
        // Sideways this gives 50, 65 and 80 for places 1 to 3; the vertical part takes the
        // direction of the move, so the curve doesn't bend backwards first.
        var swing = new Vector2(CONTROL_OFFSET_X + (place - 1) * OFFSET, start.Y > end.Y ? -CONTROL_OFFSET_Y : CONTROL_OFFSET_Y);
        if (start != end)
            chest.startMoving(end, start + swing, start + 2 * swing, MOVE_DURATION, speedBased: false, Ease.Linear);
    }
}
