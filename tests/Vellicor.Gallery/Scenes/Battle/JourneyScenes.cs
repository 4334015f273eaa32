namespace Vellicor.Gallery;

/// <summary>The backgrounds of the stage ladder side by side, in the order in which the party walks through them.</summary>
static class JourneyScenes
{
    [Scene("battle places of the forest")]
    static void BackgroundsOfForest(SceneObject canvas)
    {
        const int backgroundCount = 7;
        const int columns = 3;
        const float width = Canvas.Width / columns;
        const float height = 191f;
        var battleAtlas = new Atlas("Battle");
        for (int i = 0; i < backgroundCount; i++)
        {
            float x = i % columns * width;
            float y = i / columns * height;
            Kit.Picture(canvas, new Rect(x, y, width, height), battleAtlas, $"bg{i + 1}");
        }
    }
}
