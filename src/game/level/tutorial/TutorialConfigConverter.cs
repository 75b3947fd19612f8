using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Level.Tutorial;

/// <summary>Reads each step of a lesson as what its type says.</summary>
public sealed class TutorialConfigConverter : DeclaredTypeConverter<TutorialConfig.BaseStep>
{
    public const string TypeNameField = "type";

    protected override TutorialConfig.BaseStep? readRecord(JObject json)
    {
        if (json[TypeNameField] is not { } type)
            return null;
        var number = JsonMapper.read<int>(type);
        switch ((TutorialConfig.TutorialStepTypes)number)
        {
            case TutorialConfig.TutorialStepTypes.SWITCH_ENTITIES:
                return JsonMapper.read<TutorialConfig.SwitchEntitiesStep>(json);
            case TutorialConfig.TutorialStepTypes.HIGHTLIGHT_UI:
                return JsonMapper.read<TutorialConfig.HighlightUIStep>(json);
            case TutorialConfig.TutorialStepTypes.HIGHLIGHT_CELLS:
                return JsonMapper.read<TutorialConfig.HighlightCellsStep>(json);
            case TutorialConfig.TutorialStepTypes.INGAMEBOOSTER_SELECT:
                return JsonMapper.read<TutorialConfig.InGameBoosterSelectStep>(json);
            case TutorialConfig.TutorialStepTypes.INGAMEBOOSTER_USE:
                return JsonMapper.read<TutorialConfig.InGameBoosterUseStep>(json);
            default:
                Log.error("Try to deserialize unknown tutorial step with type : " + number);
                return null;
        }
    }
}
