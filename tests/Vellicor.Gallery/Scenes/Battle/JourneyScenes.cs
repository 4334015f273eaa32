namespace Vellicor.Gallery;

/// <summary>The places along the ladder side by side, as the party walks through them.</summary>
static class JourneyScenes
{
    const float Width = 240f, Height = 191f;

    [Scene("battle places of the forest")]
    static void Forest(SceneObject canvas)
    {
        for (int i = 0; i < 7; i++)
            Kit.Picture(canvas, new Rect(i % 3 * Width, i / 3 * Height, Width, Height), new Atlas("Battle"), $"bg{i + 1}");
    }
}
