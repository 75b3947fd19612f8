/*
 * Fills a PlayerData with values that differ from its defaults, writes it as JSON, reads it back
 * and compares snapshots of both. The filling goes by reflection, so a newly added field is
 * covered without a change here. A field that the save forgets comes back with its default and
 * shows up as a difference.
 */
using System.Collections;
using System.Runtime.CompilerServices;
using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Json;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Tools.Reliability;

public sealed class SnapshotTests : IDisposable
{
    private readonly World _world = new();
    /// <summary>
    /// Counts up with each number or text handed out, so two fields that were swapped in the save
    /// would differ too.
    /// </summary>
    private int _number;

    public void Dispose() => _world.Dispose();

    [Fact]
    public void nothingThatAPlayerCanHaveIsLeftOutOfTheSave()
    {
        var player = (PlayerData)change(new PlayerData());
        // What a level holds goes back into the purse.
        player.stake.clear();
        Assert.Equal(Snapshot.of(player).ToString(), Snapshot.of(JsonMapper.read<PlayerData>(JsonMapper.write(player))).ToString());
    }

    /// <summary>Gives every member a value that it doesn't start with, and every list something to hold.</summary>
    private object change(object value)
    {
        // Simple values are returned new, while lists, maps and objects are filled in place. A
        // list that already holds something is left alone, and an enum keeps its value.
        switch (value)
        {
            case int:
                return ++_number;
            case float:
                return (float)++_number;
            case bool flag:
                return !flag;
            case string:
                return $"text {++_number}";
            case Enum:
                return value;
            case IList list when value.GetType().GetGenericArguments() is [var type]:
                if (list.Count == 0)
                    list.Add(change(create(type)));
                return value;
            case IDictionary map when value.GetType().GetGenericArguments() is [var key, var type]:
                map[change(create(key))] = change(create(type));
                return value;
        }
        // A null field first gets an instance of its type, with int? taken as int. The result is
        // set again because a struct is changed in its box, not in the field.
        foreach (var field in Snapshot.fieldsOf(value.GetType()))
            field.SetValue(value, change(field.GetValue(value) ?? create(Nullable.GetUnderlyingType(field.FieldType) ?? field.FieldType)));
        return value;
    }

    /// <summary>
    /// Types without a parameterless constructor are made without running any: an int comes out as
    /// 0, an object with empty fields that change then fills.
    /// </summary>
    private static object create(Type type) => type == typeof(string)
        ? ""
        : type.GetConstructor([]) != null ? Activator.CreateInstance(type)! : RuntimeHelpers.GetUninitializedObject(type);
}
