namespace Velmora.Game.Ui.Binding.Visibility;

/// <summary>Shows the one of several objects that belongs to a value of an enumeration.</summary>
public sealed class BindEnumToObject : BindView
{
    [Field] private string _key = "";
    [Field] private List<EnumObject> objects = [];

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        follow<object>(_key, show);
    }

    private void show(object value)
    {
        // Contexts store the enumeration itself as often as its number.
        var number = value is int or Enum
            ? Convert.ToInt32(value, null)
            : throw Values.mismatch(value, typeof(int), getFullPath(_key), this);
        if (objects.Count == 0)
        {
            Log.error($"[{nameof(BindEnumToObject)}] binding error. {sceneObject.path} has no list of objects");
            return;
        }
        foreach (var item in objects)
            setActive(item, false);
        if (objects.Find(x => x.enumValue == number) is { } shown)
            setActive(shown, true);
        else
            Log.error($"[{nameof(BindEnumToObject)}] binding error. Incorrect enum value {number}");
    }

    private void setActive(EnumObject item, bool active)
    {
        if (exists(item.view))
            item.view.setActive(active);
        else
            Log.error($"[{nameof(BindEnumToObject)}] {sceneObject.path} has no object for {item.enumValue}");
    }
}
