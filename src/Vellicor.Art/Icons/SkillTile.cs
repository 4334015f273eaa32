using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The rounded square with rays on which skills and jobs show their symbol.</summary>
static class SkillTile
{
    public static void Draw(SKCanvas canvas, SKColor ground, Action symbol)
    {
        using var pen = new Pen(canvas);
        pen.FillBox(2f, 2f, 60f, 60f, Color.Ink, radius: 11f);
        using var inside = new SKRoundRect(SKRect.Create(4.4f, 4.4f, 55.2f, 55.2f), 9f);
        using (new SKAutoCanvasRestore(canvas, doSave: true))
        {
            canvas.ClipRoundRect(inside, SKClipOperation.Intersect, antialias: true);
            using (SKShader light = Pen.CreateRadialGradient(new SKPoint(32f, 26f), 42f, (0f, ground.Lighten(0.5f)), (0.45f, ground), (1f, ground.Darken(0.62f))))
                pen.Fill(Paths.CreateBox(0f, 0f, 64f, 64f, 0f), light);
            for (int i = 0; i < 8; i++)
                pen.Fill(Ray(i * MathF.Tau / 8f + 0.2f), Color.White.WithOpacity(0.13f));
            using (new SKAutoCanvasRestore(canvas, doSave: true))
            {
                canvas.Translate(2.6f, 2.6f);
                canvas.Scale(0.92f);
                symbol();
            }
        }
        canvas.ClipRect(new SKRect(0f, 0f, 64f, 30f));
        pen.Stroke(Paths.CreateBox(5.4f, 5.4f, 53.2f, 53.2f, 8.4f), Color.White.WithOpacity(0.35f), 1.5f);
    }

    static SKPath Ray(float angle)
    {
        const float length = 60f, width = 0.26f;
        using var ray = new SKPathBuilder();
        ray.MoveTo(32f, 32f);
        ray.LineTo(32f + length * MathF.Cos(angle), 32f + length * MathF.Sin(angle));
        ray.LineTo(32f + length * MathF.Cos(angle + width), 32f + length * MathF.Sin(angle + width));
        return ray.Detach();
    }
}
