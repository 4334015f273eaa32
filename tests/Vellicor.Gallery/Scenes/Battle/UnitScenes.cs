namespace Vellicor.Gallery;

/// <summary>The figures of heroes and monsters.</summary>
static class UnitScenes
{
    /// <summary>Shows the last units in eUnitID, so that a new monster can be seen at once.</summary>
    [Scene("newest units")]
    static void Newest(SceneObject canvas)
    {
        const int columns = 3;
        const int rows = 5;
        const float figureSize = 200f;
        const float columnWidth = Canvas.Width / columns;
        const float rowHeight = figureSize + 50f;
        Kit.NineSlice(canvas, new Rect(-20f, -20f, Canvas.Width + 40f, Canvas.Height + 40f), "content frame");

        var unitPictures = new Atlas("Unit");
        eUnitID[] newestUnits = [.. Util.GetAllUnits().TakeLast(columns * rows)];
        for (int i = 0; i < newestUnits.Length; i++)
        {
            eUnitID unit = newestUnits[i];
            float x = i % columns * columnWidth;
            float y = i / columns * rowHeight;
            Kit.Icon(canvas, new Rect(x + (columnWidth - figureSize) / 2f, y, figureSize, figureSize), unitPictures, $"{unit}/idle/0");
            Kit.Label(canvas, new Rect(x, y + figureSize, columnWidth, 24f), unit.ToString(), Theme.Hint, TextAlign.Centre);
        }
    }
}
