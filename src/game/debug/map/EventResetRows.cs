/*
 * Copies two templates, a button and a line, for each resettable event. onCreated adds the copies,
 * and init follows each event's status and writes it into the label that it looks up by name. Both
 * build that name with nameOf, so they must keep using it together.
 */
using Velmora.Game.Events.Framework;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Debug.Map;

/// <summary>Puts a button that begins it again, and a line about it, before another button, for each live event that has them.</summary>
public sealed class EventResetRows : BindView
{
    [Field] private Transform _before = null!;
    [Field] private SceneObject _button = null!;
    [Field] private SceneObject _line = null!;

    public override void init()
    {
        letGo();
        foreach (var one in DebugContext.resettable)
            follow<string>($".{DebugContext.NAME}.{one.statusLine}",
                text => sceneObject.child(nameOf(one) + "Info")!.get<Label>()!.text = text);
    }

    protected override void onCreated()
    {
        foreach (var one in DebugContext.resettable)
            add(one);
        base.onCreated();
    }

    /// <summary>
    /// Joins the title's words with a capital each, so "lucky race" gives "LuckyRace". Words must
    /// be parted by single spaces, as an empty one has no first letter.
    /// </summary>
    private static string nameOf(EventProfile one) =>
        string.Concat(one.title.Split(' ').Select(static word => char.ToUpperInvariant(word[0]) + word[1..]));

    private void add(EventProfile one)
    {
        var (button, line) = (put(_button, "Reset" + nameOf(one)), put(_line, nameOf(one) + "Info"));
        button.child("Text")!.get<Label>()!.text = "Reset " + one.title.ToLowerInvariant();
        button.get<Button>()!.click.add(() => runCommand($".{DebugContext.NAME}.{one.resetCommand}"));
        line.get<Label>()!.size = 24;
    }

    private SceneObject put(SceneObject template, string name)
    {
        var copy = template.copy(_before.parent);
        copy.name = name;
        copy.transform.siblingIndex = _before.siblingIndex;
        return copy;
    }
}
