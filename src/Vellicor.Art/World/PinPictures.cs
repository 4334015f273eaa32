using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Players on the map: "Pin/m_07" is the pin with that portrait, "Pin/own m_07" one's own. Its tip is the player's place.</summary>
static class PinPictures
{
    const string Own = "own ";
    const float TipX = 40f, TipY = 98f, HeadY = 40f, HeadSize = 28f;

    [Pictures("Pin")]
    public static Picture? Find(string name)
    {
        bool isOwn = name.StartsWith(Own, StringComparison.Ordinal);
        if (PictureBook.Find("UserPortraitIcon/" + (isOwn ? name[Own.Length..] : name)) is not { } portrait)
            return null;
        Picture pin = PictureBook.Find(isOwn ? "Kit/pin own" : "Kit/pin")!;
        return new Picture(SKRect.Create(-TipX, -TipY, pin.Bounds.Width, pin.Bounds.Height), Pen.CreateDrawing(pen =>
        {
            using (pen.PushTransform(-TipX, -TipY))
                pin.Draw(pen.Canvas);
            using (pen.PushTransform(0f, HeadY - TipY, 2f * HeadSize / portrait.Bounds.Width))
            {
                pen.Canvas.ClipPath(Paths.CreateOval(0f, 0f, portrait.Bounds.Width / 2f, portrait.Bounds.Width / 2f), SKClipOperation.Intersect, antialias: true);
                portrait.Draw(pen.Canvas);
            }
        }));
    }
}
