using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Objects that the game lays over a battle picture, such as "forest/1" or "island/3". With the name of a battle picture behind it, as in
/// "winter/2/bg1", an object has the light of that picture. An object that would look wrong in that picture is replaced by another one.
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
        string listName = words[0];
        string objectNumber = words[1];
        string? battlePicture = words.ElementAtOrDefault(2);
        if (battlePicture is null)
            return FindObject(listName, objectNumber, scenery: null);

        Scenery? scenery = BattlePictures.FindScenery(battlePicture);
        if (scenery is null)
            return null;
        string fittingListName = GetFittingListName(listName, scenery);
        return FindObject(fittingListName, objectNumber, scenery);
    }

    /// <param name="scenery">The scenery in whose light the object is drawn, or null for its plain colours.</param>
    static Picture? FindObject(string listName, string objectNumber, Scenery? scenery)
    {
        if (!recordings.TryGetValue($"{listName}/{objectNumber}", out var recording))
            return null;
        SKRect bounds = SKRectI.Ceiling(recording.Value.CullRect, outwards: true);
        if (scenery is null)
            return new Picture(bounds, canvas => canvas.DrawPicture(recording.Value));
        return new Picture(bounds, canvas => DrawInLightOf(scenery, canvas, recording.Value));
    }

    /// <summary>
    /// Returns the name of a list whose objects suit a scenery. This is the given list, unless its objects would look wrong: trees don't grow in halls, and
    /// cactuses don't grow in snow.
    /// </summary>
    static string GetFittingListName(string listName, Scenery scenery)
    {
        if (scenery.IsSnowy)
            return "winter";

        bool isBetweenWalls = scenery.Backdrop is Backdrop.Hall or Backdrop.Cave or Backdrop.Mine or Backdrop.Arena;
        bool hasLava = scenery.LavaColor.Alpha > 0;
        if (isBetweenWalls || hasLava)
            return "rock area";

        bool wouldLookWrongAmongTrees = listName is "desert" or "winter";
        if (scenery.IsWooded && wouldLookWrongAmongTrees)
            return "forest";
        return listName;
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
    /// Records an object, so that its bounds are known. An object at the edge of the battle picture is recorded whole, because its other half becomes visible
    /// while the party walks on.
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
        using SKColorFilter filter = CreateTintFilter(tint, tintRatio, objectBrightness);
        using var paint = new SKPaint { ColorFilter = filter };
        canvas.DrawPicture(recording, paint);
    }

    /// <summary>A filter that mixes each colour with a tint of the same brightness, and makes the result darker.</summary>
    /// <param name="tintRatio">0 keeps the colours; 1 leaves only shades of the tint.</param>
    /// <param name="brightness">0 for black, 1 for colours as bright as before.</param>
    static SKColorFilter CreateTintFilter(SKColor tint, float tintRatio, float brightness)
    {
        const int redColumn = 0, greenColumn = 1, blueColumn = 2;
        float tintFactor = brightness * tintRatio;
        float tintBrightness = GetBrightness(tint);
        float keptRatio = brightness * (1f - tintRatio);
        float[] newRed = CreateRowOfColorMatrix(tintPerBrightness: tintFactor * tint.Red / tintBrightness, redColumn, keptRatio);
        float[] newGreen = CreateRowOfColorMatrix(tintPerBrightness: tintFactor * tint.Green / tintBrightness, greenColumn, keptRatio);
        float[] newBlue = CreateRowOfColorMatrix(tintPerBrightness: tintFactor * tint.Blue / tintBrightness, blueColumn, keptRatio);
        float[] unchangedAlpha = [0f, 0f, 0f, 1f, 0f];
        return SKColorFilter.CreateColorMatrix([.. newRed, .. newGreen, .. newBlue, .. unchangedAlpha]);
    }

    /// <summary>
    /// One row of a colour matrix, which computes one channel of the new colour: factors for the old red, green, blue and alpha, and a constant that is added.
    /// </summary>
    /// <param name="tintPerBrightness">How much the channel gets for each unit of the old colour's brightness.</param>
    /// <param name="column">The column of the same channel in the old colour.</param>
    /// <param name="keptRatio">How much of the old value of this channel is kept.</param>
    static float[] CreateRowOfColorMatrix(float tintPerBrightness, int column, float keptRatio)
    {
        const float fromAlpha = 0f, constant = 0f;
        float[] row = [tintPerBrightness * RedWeight, tintPerBrightness * GreenWeight, tintPerBrightness * BlueWeight, fromAlpha, constant];
        row[column] += keptRatio;
        return row;
    }

    /// <summary>The brightness that people see, from 0 to 255.</summary>
    static float GetBrightness(SKColor color) => color.Red * RedWeight + color.Green * GreenWeight + color.Blue * BlueWeight;
}
