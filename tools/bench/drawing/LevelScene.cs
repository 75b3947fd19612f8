/*
 * Builds a fixed scene for the drawing benchmark, with no chance in the placing of pieces, labels
 * and popup. build adds the camera first, then the pieces and particles of the world, then a
 * canvas that carries the labels and, after them, the popup. The mix of sprites, turned pieces,
 * additive sparks, text and panels gives the engine different pictures and blend modes to sort and
 * batch. It needs a World to exist already, as DrawingBenchmark sees to.
 */
using System.Numerics;
using Velmora.Engine;

namespace Velmora.Bench.Drawing;

/// <summary>As much as a busy moment of a level shows: 99 pieces, 300 particles, 40 labels and a popup over it all.</summary>
internal static class LevelScene
{
    internal static void build()
    {
        var camera = new SceneObject("Main Camera").add<Camera>();
        camera.backgroundColor = new Color(0.95f, 0.87f, 0.8f);
        addPieces();
        addParticles();
        var canvas = new SceneObject("Canvas").add<Canvas>();
        for (var i = 0; i < 40; i++)
            addLabel(canvas.transform, i);
        addPopup(canvas.transform);
    }

    private static void addPieces()
    {
        var sprites = Sprites.loadAll("Textures/GameField/Entities");
        // Without sprites the loop doesn't start, which also keeps i % sprites.Count from dividing
        // by zero.
        for (var i = 0; i < 99 && sprites.Count > 0; i++)
        {
            var piece = new SceneObject("piece").add<SpriteRenderer>();
            piece.sprite = sprites[i % sprites.Count];
            // Eleven columns and nine rows around the middle: piece 0 lies at (-5, -4), piece 98
            // at (5, 4).
            piece.transform.localPosition = new Vector3(i % 11 - 5, i / 11 - 4, 0);
            piece.transform.angle = i * 7;
            piece.transform.localScale = new Vector3(0.8f + i % 5 * 0.08f);
        }
    }

    private static void addParticles()
    {
        // Kept inactive until its settings are complete, so that the effect doesn't start with
        // half of them.
        var thing = new SceneObject("sparks", active: false);
        var sparks = thing.add<ParticleEffect>();
        sparks.sprites =
            [.. new[] { "spark", "star_4", "glow" }.Select(x => Sprites.load("Textures/GameField/Effects/" + x)).OfType<Sprite>()];
        sparks.bursts = [new ParticleBurst { count = new Between(300) }];
        sparks.mostParticles = 300;
        // A life this long and a speed this small keep the 300 sparks there and nearly in place,
        // so that the rounds have the same load. They still spin.
        sparks.life = new Between(1e6f);
        sparks.speed = new Between(0.0001f);
        sparks.spin = new Between(-90, 90);
        sparks.shapeSize = new Vector2(10, 8);
        sparks.blendMode = BlendMode.Additive;
        sparks.sortingOrder = 1;
        sparks.startColor = new Color(1, 0.9f, 0.6f, 0.5f);
        thing.setActive(true);
    }

    private static void addLabel(Transform parent, int number)
    {
        var label = new SceneObject("label", parent).add<Label>();
        label.text = "x" + number;
        label.transform.isRect = true;
        label.transform.sizeDelta = new Vector2(120, 50);
        // Eight to a row, five rows: label 0 is at (-455, -200), label 39 at (455, 160).
        label.transform.anchoredPosition = new Vector2(number % 8 * 130 - 455, number / 8 * 90 - 200);
    }

    private static void addPopup(Transform parent)
    {
        var backdrop = new SceneObject("backdrop", parent).add<Image>();
        backdrop.transform.isRect = true;
        // Anchors from zero to one tie the backdrop to the whole of its parent, so it covers the
        // labels added before it.
        backdrop.transform.anchorMin = Vector2.Zero;
        backdrop.transform.anchorMax = Vector2.One;
        backdrop.color = new Color(0.2f, 0.12f, 0.3f, 0.6f);
        addPart("Panels/panel_plain", 0, 0, 800, 560);
        addPart("Panels/panel_ribbon", 0, 270, 620, 130);
        addPart("Buttons/button_close", 380, 260, 90, 90);
        // Three columns and two rows of insets, each with a button 30 lower: the last inset is at
        // (230, -60), its button at (230, -90).
        for (var i = 0; i < 6; i++)
        {
            addPart("Panels/panel_inset", i % 3 * 230 - 230, 90 - i / 3 * 150, 200, 130);
            addPart("Buttons/button_green", i % 3 * 230 - 230, 60 - i / 3 * 150, 140, 50);
        }

        void addPart(string picture, float x, float y, float width, float height)
        {
            var part = new SceneObject("part", backdrop.transform).add<Image>();
            part.sprite = Sprites.load("Textures/UI/UILibrary/" + picture);
            part.transform.isRect = true;
            part.transform.sizeDelta = new Vector2(width, height);
            part.transform.anchoredPosition = new Vector2(x, y);
        }
    }
}
