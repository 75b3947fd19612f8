using System.Numerics;

namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>A row of a long list, or a place for rows of several kinds.</summary>
public interface IDynamicScrollViewItem
{
    /// <summary>The kind of row.</summary>
    string key { get; }

    /// <summary>The id of the item that it shows.</summary>
    string id { get; }

    /// <summary>The name of the row that is seen.</summary>
    string name { get; }

    /// <summary>The way in which the rows of its list follow each other.</summary>
    Direction direction { get; }

    /// <summary>The space behind it.</summary>
    float space { get; }

    /// <summary>Whether it shows an item at all.</summary>
    bool isActive { get; }

    /// <summary>Its length along the list, with the space behind it.</summary>
    float size { get; }

    /// <summary>Where it is relative to the beginning of the list.</summary>
    Vector2 anchoredPosition { get; set; }

    /// <summary>Its <see cref="anchoredPosition"/> along the list.</summary>
    float anchoredPositionValue { get; }

    /// <summary>The row that is seen.</summary>
    SceneObject? sceneObject { get; }

    /// <summary>Whether anything of it is seen.</summary>
    bool isVisible { get; }

    /// <summary>Switches it on or off.</summary>
    void setActive(bool active);

    /// <summary>Shows or hides it without switching it off.</summary>
    void setVisible(bool visible);

    /// <summary>Makes it as long as what it shows.</summary>
    void updateSize();

    /// <summary>How large what it shows wants it to be.</summary>
    Vector2 calculateContentSize();

    /// <summary>How long what it shows wants it to be, with the space behind it.</summary>
    float calculateSize();

    Transform? getTransform();

    /// <summary>What decides how long it is, or null.</summary>
    Transform? getContentTransform();

    void setParent(Transform parent, bool keepWorldPlace);
}
