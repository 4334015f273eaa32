using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Objects to lay over a battle picture, cut to what they cover of it: "forest/1" to "island/3". With a battle picture behind,
/// as in "winter/2/bg1", the object stands in the light of that place.
/// </summary>
static class EnvironmentPictures
{
    const float Red = 0.3f, Green = 0.59f, Blue = 0.11f;    // how bright each colour looks

    static readonly Dictionary<string, Lazy<SKPicture>> objects = new(
        from list in EnvironmentObjects.Lists
        from number in Enumerable.Range(0, list.Objects.Length)
        select KeyValuePair.Create($"{list.List}/{number + 1}", new Lazy<SKPicture>(() => Record(list.Objects[number]))));

    [Pictures("Environment")]
    public static Picture? Find(string name)
    {
        string[] parts = name.Split('/');
        Scenery? place = parts.Length == 3 ? BattlePictures.FindScenery(parts[2]) : null;
        parts[0] = place switch
        {
            { IsSnowy: true } => "winter",
            // No tree grows there.
            { Backdrop: Backdrop.Hall or Backdrop.Cave or Backdrop.Mine or Backdrop.Arena } or { LavaColor.Alpha: > 0 } => "rock area",
            { IsWooded: true } when parts[0] is "desert" or "winter" => "forest",
            _ => parts[0],
        };
        if (parts.Length is not (2 or 3) || !objects.TryGetValue($"{parts[0]}/{parts[1]}", out var strokes))
            return null;
        SKRect bounds = SKRectI.Ceiling(strokes.Value.CullRect, outwards: true);
        if (parts.Length == 2)
            return new Picture(bounds, canvas => canvas.DrawPicture(strokes.Value));
        return place is not null ? new Picture(bounds, canvas => DrawInLightOf(place, canvas, strokes.Value)) : null;
    }

    /// <summary>
    /// The recording knows the bounds of its strokes. What stands at a side is whole: the next picture shows the rest of it while the party
    /// walks on.
    /// </summary>
    static SKPicture Record(Action<Pen> draw)
    {
        const float reach = 100f;
        using var recorder = new SKPictureRecorder();
        using var pen = new Pen(recorder.BeginRecording(new SKRect(-reach, 0f, BattleStrip.Width + reach, BattleStrip.Height), useRTree: true));
        draw(pen);
        return recorder.EndRecording();
    }

    /// <summary>Pulls all colours towards the tone of the place, and darkens them where the ground is dark.</summary>
    static void DrawInLightOf(Scenery place, SKCanvas canvas, SKPicture strokes)
    {
        const float share = 0.4f, meadow = 170f;
        SKColor tone = Color.Mix(place.GroundColors[0], place.LightColor, 0.5f);
        float strength = MathF.Min(1f, 0.4f + 0.6f * GetBrightness(place.GroundColors[0]) / meadow);
        float[] Row(int channel, float part)
        {
            float pull = strength * share * part / GetBrightness(tone);
            float[] row = [pull * Red, pull * Green, pull * Blue, 0f, 0f];
            row[channel] += strength * (1f - share);
            return row;
        }
        using SKColorFilter light = SKColorFilter.CreateColorMatrix([.. Row(0, tone.Red), .. Row(1, tone.Green), .. Row(2, tone.Blue), 0f, 0f, 0f, 1f, 0f]);
        using var paint = new SKPaint { ColorFilter = light };
        canvas.DrawPicture(strokes, paint);
    }

    static float GetBrightness(SKColor color) => color.Red * Red + color.Green * Green + color.Blue * Blue;
}
