namespace Velmora.Game.Match3.Model;

public static partial class CellData
{
    /// <summary>What one hit reached in a cell. A cell reuses its own record: who needs it later copies it.</summary>
    public sealed class CellDamageData
    {
        public DamageType type;
        public EntityModifierTypes entityModifier;
        public CellModifierTypes cellModifier;
        public BonusTypes bonusType;
        public GemColors gemColor;
        public IngredientTypes ingredient;

        public void clear()
        {
            type = DamageType.NONE;
            entityModifier = EntityModifierTypes.NONE;
            cellModifier = CellModifierTypes.NONE;
            bonusType = BonusTypes.NONE;
            gemColor = GemColors.NONE;
            ingredient = IngredientTypes.NONE;
        }
    }
}
