namespace Velmora.Game.Match3.Model;

public static partial class EntityData
{
    /// <summary>What is happening to a piece right now.</summary>
    public sealed class EntityBehaviourComponent
    {
        /// <summary>Destroyed for the rules, though its picture may still be seen.</summary>
        public bool isDestroyed { get; private set; }

        public bool isBallDamaged { get; private set; }

        /// <summary>On its way to another cell for the rules.</summary>
        public bool isLogicFalling { get; private set; }

        /// <summary>Its fall has begun to show.</summary>
        public bool isTweenFalling { get; private set; }

        public bool isCatchedByIngredientCatcher { get; private set; }
        public bool isStartToFall { get; private set; }
        public bool isEndToFall { get; private set; }
        public bool isChangeFallState { get; private set; }
        public bool isBonusActivated { get; private set; }

        /// <summary>A fresh bonus is spared by other bonuses for a while.</summary>
        public bool isImmuneForDamage { get; private set; }

        public bool isFalling => isLogicFalling || isTweenFalling;

        public void setIsDestroyedFlag(bool value) => isDestroyed = value;

        public void setIsBallDamagedFlag(bool value) => isBallDamaged = value;

        public void setIsLogicFallingFlag(bool value) => isLogicFalling = value;

        public void setIsTweenFallingFlag(bool value) => isTweenFalling = value;

        public void setIsCatchedByIngredientCatcherFlag(bool value) => isCatchedByIngredientCatcher = value;

        public void setIsBonusActivatedFlag(bool value) => isBonusActivated = value;

        public void setIsImmuneForDamageFlag(bool value) => isImmuneForDamage = value;

        /// <summary>Takes the new fall state and remembers whether the fall began or ended.</summary>
        public void setChangeOFFallState(bool value)
        {
            if (!isChangeFallState && value)
                isStartToFall = true;
            else if (isChangeFallState && !value)
                isEndToFall = true;
            isChangeFallState = value;
        }

        public void dropFallStateFlags()
        {
            isStartToFall = false;
            isEndToFall = false;
        }

        /// <summary>Clears everything but the immunity of a fresh bonus, which runs out by itself.</summary>
        public void dropAllToFalse()
        {
            isDestroyed = false;
            isBallDamaged = false;
            isLogicFalling = false;
            isTweenFalling = false;
            isCatchedByIngredientCatcher = false;
            isChangeFallState = false;
            isBonusActivated = false;
            dropFallStateFlags();
        }

        /// <summary>Takes over the six flags that a trial run of the field may change.</summary>
        public void copyFrom(EntityBehaviourComponent other)
        {
            isBonusActivated = other.isBonusActivated;
            isDestroyed = other.isDestroyed;
            isCatchedByIngredientCatcher = other.isCatchedByIngredientCatcher;
            isImmuneForDamage = other.isImmuneForDamage;
            isLogicFalling = other.isLogicFalling;
            isTweenFalling = other.isTweenFalling;
        }
    }
}
