namespace Velmora.Engine;

/// <summary>The code of a material's shader and the numbers that it begins with.</summary>
internal sealed record ShaderSource(string code, params (string name, float value)[] numbers)
{
    internal const string RECTS = "_RectArray";
    internal const int MOST_RECTS = 99;

    // "area" is the whole picture's place and size on its page; what lies outside of "shown" (left, top, right, bottom) belongs to others.
    private const string start = "uniform shader picture; uniform float4 area; uniform float4 shown; ";

    private static readonly Dictionary<string, ShaderSource> _byName = new()
    {
        ["UI/Desaturate"] = new("""
            uniform float _Saturation;
            half4 main(float2 p) {
                half4 c = picture.eval(p);
                half grey = dot(c.rgb, half3(0.299, 0.587, 0.114));
                return half4(mix(half3(grey), c.rgb, half(_Saturation)), c.a);
            }
            """, ("_Saturation", 0)),
        // Clear at _From, full at _To, both measured over the picture along _Angle (degrees, 0 to the right, 90 up).
        ["UI/GradientMask"] = new("""
            uniform float _From;
            uniform float _To;
            uniform float _Angle;
            half4 main(float2 p) {
                float2 at = (p - area.xy) / area.zw - 0.5;
                float along = at.x * cos(radians(_Angle)) - at.y * sin(radians(_Angle)) + 0.5;
                return picture.eval(p) * half(smoothstep(min(_From, _To), max(_From, _To), _From <= _To ? along : _From + _To - along));
            }
            """, ("_From", 0), ("_To", 1), ("_Angle", 0)),
        // Seen up to an edge that leans by _Angle and stands _Shift heights from the left; _Smoothstep is the edge's softness.
        ["Sprites/SlantedReveal"] = new("""
            uniform float _Angle;
            uniform float _AspectRatio;
            uniform float _Smoothstep;
            uniform float _Shift;
            half4 main(float2 p) {
                float2 at = (p - area.xy) / area.zw;
                float along = at.x * _AspectRatio - at.y * tan(radians(_Angle));
                return picture.eval(p) * half(1 - smoothstep(_Shift, _Shift + max(_Smoothstep, 0.001), along));
            }
            """, ("_Angle", -45), ("_AspectRatio", 1), ("_Smoothstep", 0.1f), ("_Shift", 0)),
        // The picture repeats, moved by shares of its size: it runs to the left as _MainTexX grows, and down with _MainTexY.
        // All four repeats are read, since a GPU takes a jump in the place for a tiny picture and draws a line there.
        ["UI/Scroll"] = new("""
            uniform float _MainTexX;
            uniform float _MainTexY;
            half4 look(float2 at) { return picture.eval(clamp(area.xy + at * area.zw, shown.xy, shown.zw)); }
            half4 main(float2 p) {
                float2 at = (p - area.xy) / area.zw + fract(float2(_MainTexX, -_MainTexY));
                half2 over = half2(step(float2(1), at));
                return mix(mix(look(at), look(at - float2(1, 0)), over.x), mix(look(at - float2(0, 1)), look(at - 1), over.x), over.y);
            }
            """, ("_MainTexX", 0), ("_MainTexY", 0)),
        // Clear inside of each rectangle: left, bottom, right and top, as shares of the picture from its lower left corner.
        ["Sprites/CutOut"] = new($$"""
            uniform float4 {{RECTS}}[{{MOST_RECTS}}];
            half4 main(float2 p) {
                float2 at = (p - area.xy) / area.zw;
                at.y = 1 - at.y;
                float inside = 0;
                for (int i = 0; i < {{MOST_RECTS}}; i++) {
                    float2 between = step({{RECTS}}[i].xy, at) - step({{RECTS}}[i].zw, at);
                    inside = max(inside, between.x * between.y);
                }
                return picture.eval(p) * half(1 - inside);
            }
            """),

        // _Radius is a share of the picture's height.
        ["UI/Blur"] = new("""
            uniform float _Radius;
            half4 main(float2 p) {
                half4 sum = half4(0);
                float all = 0;
                float step = _Radius * area.w / 4;
                for (int y = -4; y <= 4; y++) {
                    for (int x = -4; x <= 4; x++) {
                        float weight = exp(-float(x * x + y * y) / 8);
                        sum += picture.eval(clamp(p + float2(x, y) * step, shown.xy, shown.zw)) * half(weight);
                        all += weight;
                    }
                }
                return sum / half(all);
            }
            """, ("_Radius", 0.02f)),
    };

    internal string fullCode => start + code;

    /// <summary>The value with which a number begins.</summary>
    internal float first(string name)
    {
        foreach (var number in numbers)
            if (number.name == name)
                return number.value;
        return 0;
    }

    /// <summary>The shader of that name; null for names that stand for plain drawing.</summary>
    internal static ShaderSource? find(string name) => _byName.GetValueOrDefault(name);
}
