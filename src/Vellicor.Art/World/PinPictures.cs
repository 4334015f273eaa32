using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The pins that show players on the map. "Pin/m_07" is a pin with the portrait m_07, "Pin/own m_07" the same for the player's own position.
/// The tip of the pin is at the origin.
/// </summary>
static class PinPictures
{
    /// <summary>The beginning of the names of those pins that show the player's own position.</summary>
    const string OwnPinPrefix = "own ";

    /// <summary>Positions of the pin's tip and of the portrait's middle, measured from the top left corner of the pin's picture.</summary>
    const float TipX = 40f, TipY = 98f, PortraitY = 40f;

    const float PortraitRadius = 28f;

    [Pictures("Pin")]
    public static Picture? Find(string name)
    {
        bool isOwnPin = name.StartsWith(OwnPinPrefix, StringComparison.Ordinal);
        string portraitName = isOwnPin ? name[OwnPinPrefix.Length..] : name;
        Picture? portrait = PictureBook.Find("UserPortraitIcon/" + portraitName);
        if (portrait is null)
            return null;

        Picture pin = PictureBook.Find(isOwnPin ? "Kit/pin own" : "Kit/pin")!;
        SKRect bounds = SKRect.Create(-TipX, -TipY, pin.Bounds.Width, pin.Bounds.Height);
        return new Picture(bounds, Pen.CreateDrawing(pen => DrawPin(pen, pin, portrait)));
    }

    static void DrawPin(Pen pen, Picture pin, Picture portrait)
    {
        using (pen.PushTransform(-TipX, -TipY))
            pin.Draw(pen.Canvas);

        float portraitScale = 2f * PortraitRadius / portrait.Bounds.Width;
        using (pen.PushTransform(0f, PortraitY - TipY, portraitScale))
        {
            float unscaledRadius = portrait.Bounds.Width / 2f;
            pen.Canvas.ClipPath(Paths.CreateOval(0f, 0f, unscaledRadius, unscaledRadius), SKClipOperation.Intersect, antialias: true);
            portrait.Draw(pen.Canvas);
        }
    }
}
