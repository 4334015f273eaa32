using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Objects that the game lays over a battle picture, such as "forest/1" or "island/3". With the name of a battle picture behind it, as in
/// "winter/2/bg1", an object has the light of that picture. If it wouldn't fit there, another one takes its place.
/// </summary>
static class EnvironmentPictures
{
    /// <summary>How much each colour channel adds to the brightness that people see.</summary>
    const float RedWeight = 0.3f, GreenWeight = 0.59f, BlueWeight = 0.11f;

    static readonly Dictionary<string, Lazy<SKPicture>> recordings = CreateRecordings();

    [Pictures("Environment")]
    public static Picture? Find(string name)
    {
        string[] parts = name.Split('/');
        if (parts.Length is not (2 or 3))
            return null;

        Scenery? scenery = parts.Length == 3 ? BattlePictures.FindScenery(parts[2]) : null;
        string list = GetFittingList(parts[0], scenery);
        if (!recordings.TryGetValue($"{list}/{parts[1]}", out var recording))
            return null;

        SKRect bounds = SKRectI.Ceiling(recording.Value.CullRect, outwards: true);
        if (parts.Length == 2)
            return new Picture(bounds, canvas => canvas.DrawPicture(recording.Value));
        return scenery is null ? null : new Picture(bounds, canvas => DrawInLightOf(scenery, canvas, recording.Value));
    }

    /// <summary>The list of objects that takes the place of another list in a scenery.</summary>
    static string GetFittingList(string list, Scenery? scenery)
    {
        if (scenery is null)
            return list;
        if (scenery.IsSnowy)
            return "winter";

        bool isWithoutTrees = scenery.Backdrop is Backdrop.Hall or Backdrop.Cave or Backdrop.Mine or Backdrop.Arena || scenery.LavaColor.Alpha > 0;
        if (isWithoutTrees)
            return "rock area";
        if (scenery.IsWooded && list is "desert" or "winter")
            return "forest";
        return list;
    }

    static Dictionary<string, Lazy<SKPicture>> CreateRecordings()
    {
        var created = new Dictionary<string, Lazy<SKPicture>>();
        foreach (var (list, objects) in EnvironmentObjects.Lists)
            for (int i = 0; i < objects.Length; i++)
            {
                Action<Pen> draw = objects[i];
                created.Add($"{list}/{i + 1}", new Lazy<SKPicture>(() => Record(draw)));
            }
        return created;
    }

    /// <summary>
    /// Records an object, so that its bounds are known. What stands at an edge of the battle picture is recorded whole, because its other half
    /// can be seen while the party walks on.
    /// </summary>
    static SKPicture Record(Action<Pen> draw)
    {
        const float maxOverlap = 100f;
        using var recorder = new SKPictureRecorder();
        using var pen = new Pen(recorder.BeginRecording(new SKRect(-maxOverlap, 0f, BattleStrip.Width + maxOverlap, BattleStrip.Height), useRTree: true));
        draw(pen);
        return recorder.EndRecording();
    }

    /// <summary>Draws an object in colours that are mixed with those of a scenery, and darker where the ground is dark.</summary>
    static void DrawInLightOf(Scenery scenery, SKCanvas canvas, SKPicture recording)
    {
        const float tintRatio = 0.4f, meadowBrightness = 170f;
        SKColor tint = Color.Mix(scenery.GroundColors.Far, scenery.LightColor, 0.5f);
        float brightness = MathF.Min(1f, 0.4f + 0.6f * GetBrightness(scenery.GroundColors.Far) / meadowBrightness);
        float[] alphaRow = [0f, 0f, 0f, 1f, 0f];
        using SKColorFilter filter = SKColorFilter.CreateColorMatrix(
            [.. CreateRow(0, tint.Red), .. CreateRow(1, tint.Green), .. CreateRow(2, tint.Blue), .. alphaRow]);
        using var paint = new SKPaint { ColorFilter = filter };
        canvas.DrawPicture(recording, paint);

        // The part of the colour matrix that gives one channel of the result: a mix of the old channel and the tint.
        float[] CreateRow(int channel, float tintValue)
        {
            float tintFactor = brightness * tintRatio * tintValue / GetBrightness(tint);
            float[] row = [tintFactor * RedWeight, tintFactor * GreenWeight, tintFactor * BlueWeight, 0f, 0f];
            row[channel] += brightness * (1f - tintRatio);
            return row;
        }
    }

    /// <summary>The brightness that people see, from 0 to 255.</summary>
    static float GetBrightness(SKColor color) => color.Red * RedWeight + color.Green * GreenWeight + color.Blue * BlueWeight;
}
