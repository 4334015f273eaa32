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
        string[] words = name.Split('/');
        if (words.Length is not (2 or 3))
            return null;
        string objectList = words[0];
        string objectNumber = words[1];
        string? battlePicture = words.ElementAtOrDefault(2);
        if (battlePicture is null)
            return FindObject(objectList, objectNumber, scenery: null);

        Scenery? scenery = BattlePictures.FindScenery(battlePicture);
        return scenery is null ? null : FindObject(GetFittingList(objectList, scenery), objectNumber, scenery);
    }

    /// <param name="scenery">The scenery in whose light the object is drawn, or null for its plain colours.</param>
    static Picture? FindObject(string objectList, string objectNumber, Scenery? scenery)
    {
        if (!recordings.TryGetValue($"{objectList}/{objectNumber}", out var recording))
            return null;
        SKRect bounds = SKRectI.Ceiling(recording.Value.CullRect, outwards: true);
        if (scenery is null)
            return new Picture(bounds, canvas => canvas.DrawPicture(recording.Value));
        return new Picture(bounds, canvas => DrawInLightOf(scenery, canvas, recording.Value));
    }

    /// <summary>The list of objects that takes the place of another list in a scenery, because trees don't grow in halls and cactuses not in snow.</summary>
    static string GetFittingList(string objectList, Scenery scenery)
    {
        if (scenery.IsSnowy)
            return "winter";

        bool isBetweenWalls = scenery.Backdrop is Backdrop.Hall or Backdrop.Cave or Backdrop.Mine or Backdrop.Arena;
        bool hasLava = scenery.LavaColor.Alpha > 0;
        if (isBetweenWalls || hasLava)
            return "rock area";

        bool wouldLookWrongAmongTrees = objectList is "desert" or "winter";
        if (scenery.IsWooded && wouldLookWrongAmongTrees)
            return "forest";
        return objectList;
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
        float groundBrightness = GetBrightness(scenery.GroundColors.Far);
        float objectBrightness = MathF.Min(1f, 0.4f + 0.6f * groundBrightness / meadowBrightness);

        // A row of the colour matrix gives one channel of the result. Its numbers are factors for the old red, green, blue and alpha, and a constant.
        const int red = 0, green = 1, blue = 2;
        float[] alphaRow = [0f, 0f, 0f, 1f, 0f];
        using SKColorFilter filter = SKColorFilter.CreateColorMatrix(
            [.. CreateTintedRow(red, tint.Red), .. CreateTintedRow(green, tint.Green), .. CreateTintedRow(blue, tint.Blue), .. alphaRow]);
        using var paint = new SKPaint { ColorFilter = filter };
        canvas.DrawPicture(recording, paint);

        float[] CreateTintedRow(int channel, float tintValue)
        {
            float tintFactor = objectBrightness * tintRatio * tintValue / GetBrightness(tint);
            float[] row = [tintFactor * RedWeight, tintFactor * GreenWeight, tintFactor * BlueWeight, 0f, 0f];
            row[channel] += objectBrightness * (1f - tintRatio);
            return row;
        }
    }

    /// <summary>The brightness that people see, from 0 to 255.</summary>
    static float GetBrightness(SKColor color) => color.Red * RedWeight + color.Green * GreenWeight + color.Blue * BlueWeight;
}
