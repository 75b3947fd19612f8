using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.Model;

public static partial class CellData
{
    /// <summary>The passing flags of a cell. Two of them can be set for a time and clear themselves.</summary>
    public sealed class CellStateComponent(LevelClock clock)
    {
        private LevelTimer? _ignoreDamageTimer;
        private LevelTimer? _ignoreReadyTimer;

        /// <summary>The layers of the cell take no hit.</summary>
        public bool isIgnoreDamage;

        /// <summary>A damaged cell stays damaged.</summary>
        public bool isIgnoreSetReadyForDamage;

        /// <summary>The cell took part in the last swap.</summary>
        public bool isSwitched;

        /// <summary>What the match search found about the elements of the cell.</summary>
        public bool isBlockByFieldModifier;

        /// <summary>Whether that still holds.</summary>
        public bool isChecksAsBlockByFieldModifier;

        public void setIgnoreDamageForAWhile(float time)
        {
            _ignoreDamageTimer?.stop();
            isIgnoreDamage = true;
            _ignoreDamageTimer = clock.after(time, () => isIgnoreDamage = false);
        }

        public void setIgnoreReadyForDamageForAWhile(float time, Action? onComplete)
        {
            _ignoreReadyTimer?.stop();
            isIgnoreSetReadyForDamage = true;
            _ignoreReadyTimer = clock.after(time, () =>
            {
                isIgnoreSetReadyForDamage = false;
                onComplete?.Invoke();
            });
        }
    }
}
