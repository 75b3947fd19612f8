using System.Numerics;
using Velmora.Game.Match3.Bonus.Glider;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus;

/// <summary>
/// Shows bonuses that go off and lets them be heard and felt, where there is a screen. The rules keep the time of every
/// effect themselves and never wait for a picture. Which cells are hit, and when, tells <see cref="IBonusDamageMonitor"/>.
/// </summary>
public interface IBonusView
{
    /// <summary>
    /// A bomb goes off: BOMB, or BOMB_BOMB for two. A bomb on the field strikes a quarter
    /// of a second later, one that a glider brought at once.
    /// </summary>
    void explodeBomb(Cell bombCell, List<Cell> targets, EntityExplosionTypes kind);

    /// <summary>
    /// A rocket sets out: ROCKET_V, ROCKET_H, ROCKET_ROCKET or ROCKET_BOMB. Its piece is still there, and goes when the
    /// first cells are struck.
    /// </summary>
    void launchRocket(Cell rocketCell, List<Cell> targets, EntityExplosionTypes kind);

    /// <summary>
    /// A rainbow reaches out for its targets. They are struck
    /// <see cref="Behaviours.RainbowBehaviour.EFFECT_TIME"/> later, all at once.
    /// </summary>
    void launchRainbow(Cell rainbowCell, List<Cell> targets);

    /// <summary>The targets of a rainbow are struck, or turn into bonuses.</summary>
    void strikeWithRainbow(Cell rainbowCell, List<Cell> targets);

    /// <summary>Two rainbows go off together. The walls fall shortly after, then a wave runs over the field.</summary>
    void explodeRainbows(Cell rainbowCell);

    /// <summary>Whether a place of the field can be seen.</summary>
    bool isOnScreen(Vector2 place);

    /// <summary>A glider strikes the cells around it and takes off.</summary>
    void launchGlider(GliderFlight flight);

    /// <summary>A glider has reached its target. What it carries goes off there right after this.</summary>
    void landGlider(GliderFlight flight);

    /// <summary>The pieces in and around some cells shake, away from a cell or, inverted, towards it.</summary>
    void shake(Cell epicenter, IReadOnlyList<Cell> cells, ShakeTypes type, bool isInverted = false);

    /// <summary>A bonus has been put into a cell during play.</summary>
    void showBonusCreated(Cell cell);

    /// <summary>
    /// A booster that the player has chosen before the level falls onto a cell, from five units above it, within
    /// <see cref="Boosters.ShowPreGameBoostsCommand.TRAIL_TIME"/>.
    /// </summary>
    void dropStartBooster(Cell cell, BonusTypes bonus);

    /// <summary>The booster is there, and the piece of the cell has become its bonus.</summary>
    void showStartBoosterLanded(Cell cell);
}
