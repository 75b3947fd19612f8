/*
 * Builds what the options ask for in a world, runs that world by hand and writes its pictures side
 * by side into one PNG. draw sets the order: texts and sample values are bound before anything is
 * shown, while field changes and the animation come after, since they need the objects to exist.
 * Time passes only through world.frame, both when loading and between pictures. A wrong name ends
 * in a FormatException.
 */
using System.Globalization;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Ui.Binding;

namespace Velmora.Preview;

/// <summary>Puts a scene or template before a camera and takes its pictures.</summary>
internal sealed class PreviewStage(World world, PreviewOptions options)
{
    private const int framesPerSecond = 60;

    internal void draw()
    {
        Screen.resize(options.width, options.height);
        // Popups ask for the session; a picture needs none of its services.
        GameSession.enableUnitTests();
        bindTexts();
        // Bound after the game's texts, so a sample value can replace one of them.
        foreach (var (path, value) in options.values)
            bind(path, value);
        show();
        foreach (var (target, value) in options.changes)
            change(target, value);
        // Only a camera without a colour of its own gets the one from the options.
        if (Camera.main is { backgroundColor: null } camera)
            camera.backgroundColor = options.background;
        if (options.animation != null)
            play(options.animation);
        var pictures = new List<Texture>();
        var start = world.clock.frame;
        foreach (var time in options.times)
        {
            // Moments count from the common start, not from the picture before. At 60 frames a
            // second, 0.5 means 30 frames; 0 still means one, so that what was just shown has run
            // once.
            while (world.clock.frame - start < Math.Max(1, time * framesPerSecond))
                world.frame();
            var picture = Screenshot.take();
            // Whoever draws a letter first sends for its font.
            while (world.loop.hasPendingWork)
            {
                while (world.loop.hasPendingWork)
                    world.frame();
                picture.Dispose();
                picture = Screenshot.take();
            }
            pictures.Add(picture);
        }
        save(pictures);
    }

    private void show()
    {
        // A template is tried first; a path that isn't one is loaded as a scene, which is used as
        // it is, without an added camera or canvas.
        if (Resources.load<SceneObject>(options.path) is not { } template)
        {
            var loading = SceneSwitcher.load(options.path);
            while (!loading.finished.IsCompleted)
                world.frame();
            if (!loading.isDone)
                throw new FormatException($"there is no scene or template {options.path}");
            return;
        }
        new SceneObject("Camera").add<Camera>();
        // A rect needs a canvas above it unless the first one found, hidden ones included, sits on
        // the template itself. A canvas further down doesn't spare it one.
        var needsCanvas = template.transform.isRect && template.getInChildren<Canvas>(true)?.sceneObject != template;
        var parent = needsCanvas ? new SceneObject("Canvas").add<Canvas>().transform : null;
        template.copy(parent).setActive(true);
    }

    private void play(string name)
    {
        var animators = world.findAll<Animator>();
        // The search stops at the first animator and layer that can play the state. Only if there
        // is none is the name tried as a parameter, and then every animator that has it is
        // triggered.
        if (animators.Exists(animator => Enumerable.Range(0, animator.layerCount).Any(layer => animator.play(name, layer))))
            return;
        var told = animators.FindAll(animator => animator.hasParameter(name));
        if (told.Count == 0)
            throw new FormatException($"no animator here has a state or trigger {name}");
        foreach (var animator in told)
            animator.setTrigger(name);
    }

    private void change(string target, string value)
    {
        // The value was split off at the equals sign before, so points in it do no harm here.
        var parts = target.Split('.');
        if (parts.Length < 3 || world.find(parts[0]) is not { } found)
            throw new FormatException($"{target} should be NAME.Component.field, with the name of an object that is there");
        FieldAccess.set(found, parts[1], parts[2], value);
    }

    /// <summary>
    /// Walks down from the root and adds the contexts that are missing. For a.b.c it looks up a,
    /// then a.b, and sets c in the latter; a path without points sets its value at the root. Lookup
    /// takes the full path, registering only the last name.
    /// </summary>
    private static void bind(string path, string text)
    {
        var context = Model.instance.getRootContext();
        var names = path.Split('.');
        foreach (var name in names[..^1])
        {
            var full = context.path.Length == 0 ? name : context.pathWithDot + name;
            if (context.getContextByPath(full) == null)
                context.registerContext(name, new DataContext());
            context = context.getContextByPath(full)!;
        }
        context[names[^1]] = read(text);
    }

    // The game's own texts, under the names by which its screens bind to them.
    private void bindTexts()
    {
        var file = Path.Combine(AssetFolder.find().assets, "Data/Configs/localization.json");
        if (!File.Exists(file))
            return;
        var strings = new DataContext();
        Model.instance.registerContext("strings", strings);
        foreach (var (key, texts) in (JObject)JObject.Parse(File.ReadAllText(file))["strings"]!)
            strings[key] = (string?)texts![options.language] ?? (string?)texts["10"];
        // These come second and win where a key appears in both. In either source a text missing
        // in the chosen language falls back to number 10, English.
        foreach (var (key, texts) in FeatureTexts.read())
            strings[key] = texts?.GetValueOrDefault(int.Parse(options.language, CultureInfo.InvariantCulture))
                ?? texts?.GetValueOrDefault(10);
    }

    /// <summary>
    /// The order decides the type: true is a flag, 1 a whole number, 1.0 a float, and so is
    /// 3000000000, which is too big for an int. Other text names a sprite if one loads, or else
    /// stays text. The cast to object keeps each type as it is.
    /// </summary>
    private static object read(string text) =>
        bool.TryParse(text, out var flag) ? flag
        : int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var whole) ? whole
        : float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number
        : (object?)Resources.load<Sprite>(text) ?? text;

    private void save(List<Texture> pictures)
    {
        // Picture i starts at i times the width, so three at 1440 make a strip of 4320. The canvas
        // is closed before the strip is encoded.
        using var strip = new SKBitmap(options.width * pictures.Count, options.height);
        using (var canvas = new SKCanvas(strip))
            for (var i = 0; i < pictures.Count; i++)
                canvas.DrawBitmap(pictures[i].pixels, i * options.width, 0, SKSamplingOptions.Default);
        using var data = strip.Encode(SKEncodedImageFormat.Png, 100);
        // The full path is needed because a bare preview.png has an empty folder name, which
        // CreateDirectory refuses.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(options.file))!);
        File.WriteAllBytes(options.file, data.ToArray());
        foreach (var picture in pictures)
            picture.Dispose();
    }
}
