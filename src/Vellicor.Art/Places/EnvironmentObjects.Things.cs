/*
 * Draws four single props from vector paths: a shrine, a skull, a snowman and a chest. The methods
 * of EnvironmentObjects that compose whole groups call them with a point on the ground. Each one
 * moves the origin to that point and scales, so path coordinates are relative to it and negative y
 * values lie above the ground. Shapes are painted from back to front, beginning with the shadow,
 * and the transform ends with the method. The colours of shadow, stone and moss are shared with
 * the plants and rocks of the same class.
 */
using SkiaSharp;

namespace Vellicor.Art;

static partial class EnvironmentObjects
{
    /// <summary>Draws a mossy stone with a glowing rune.</summary>
    static void DrawShrine(Pen pen, float x, float y)
    {
        const string foot = "M-30 2v-9h60v9q-30 6-60 0z";
        const string stone = "M-19-6L-17-66Q0-84 17-66L19-6z";
        // Narrower than the stone: it ends near x = 10 while the stone reaches 19. The shade
        // beneath stays visible on the right, as if light came from the left. The skull and the
        // chest use the same trick.
        const string litStone = "M-17-7L-15-65Q-2-79 10-71L9-7z";
        const string rune = "M0-58v30M-8-50L0-58L8-50M-8-34h16";
        const string moss = "M-19-62Q0-86 19-62Q12-58 8-64Q2-54-4-66Q-10-52-19-62z";

        using var transform = pen.PushTransform(x, y, scale: 1.3f);
        SKColor runeLight = Color.FromHex("9CF0E0");
        pen.FillOval(3, 1, radiusX: 36, radiusY: 8, shadow);
        pen.Fill(foot, stoneColors.Shade);
        pen.Fill(stone, stoneColors.Shade);
        pen.Fill(litStone, stoneColors.Body);
        pen.Stroke(rune, runeLight, width: 3);
        // Painted over the rune and the stone so that both take on the light, but before the moss,
        // which keeps its plain colour.
        pen.FillGlow(0, -44, radiusX: 30, radiusY: 34, runeLight.WithOpacity(0.4f));
        pen.Fill(moss, bushColors.Body);
    }

    /// <summary>Draws the bleached skull of an animal with horns.</summary>
    static void DrawSkull(Pen pen, float x, float y)
    {
        const string horns = "M-26-34Q-56-36-58-66Q-42-46-22-50zM26-34Q56-36 58-66Q42-46 22-50z";
        const string skull = "M-30-36Q-30-62 0-62T30-36Q30-22 16-16L12 2H-12L-16-16Q-30-22-30-36z";
        const string litSkull = "M-28-38Q-28-60-2-60T24-40Q22-26 10-20L6-2H-10L-14-18Q-28-24-28-38z";
        const string holes = "M-20-36q8-6 14 2q-2 12-10 10q-6-4-4-12zM20-36q-8-6-14 2q2 12 10 10q6-4 4-12zM-4-16L0-24L4-16z";
        const string teeth = "M-5-6v6M1-6v6";

        using var transform = pen.PushTransform(x, y, scale: 1.25f);
        SKColor bone = Color.FromHex("F0E2C0");
        SKColor shade = Color.FromHex("B89E74");
        pen.FillOval(4, 1, radiusX: 46, radiusY: 9, shadow);
        pen.Fill(horns, shade);
        pen.Fill(skull, shade);
        pen.Fill(litSkull, bone);
        pen.Fill(holes, Color.FromHex("5A3E34"));
        pen.Stroke(teeth, shade, width: 2);
    }

    /// <summary>
    /// Builds the figure from three overlapping balls and then adds arms, scarf, hat and face,
    /// which would vanish if they were painted before the balls.
    /// </summary>
    static void DrawSnowman(Pen pen, float x, float y)
    {
        const string arms = "M-16-50L-36-62M-30-58L-34-50M16-50L36-64M30-60L36-54";
        const string scarf = "M-14-58q14 8 28 0v8q-14 8-28 0zM6-52h9v18h-9z";
        const string hat = "M-14-82h28v5h-28zM-9-98h18v18h-18z";
        const string carrot = "M0-72L13-68L0-67z";

        using var transform = pen.PushTransform(x, y, scale: 1.2f);
        SKColor snow = Color.FromHex("FAFDFF");
        SKColor snowShade = Color.FromHex("9CBCDC");
        pen.FillOval(3, 0, radiusX: 30, radiusY: 7, shadow);
        (float Y, float Radius)[] snowballs = [(-18f, 24f), (-48f, 18f), (-73f, 13f)];
        foreach (var (ballY, radius) in snowballs)
        {
            // The light disc is 3 units smaller and shifted up and to the left, which leaves a
            // crescent of shade at the lower right. For the lowest ball, a disc of radius 24 at y
            // = -18 gets one of radius 21 at y = -21.
            pen.FillOval(0, ballY, radius, radius, snowShade);
            pen.FillOval(-2, ballY - 3, radius - 3, radius - 3, snow);
        }
        pen.Stroke(arms, Color.FromHex("6A4C38"), width: 3);
        pen.Fill(scarf, Color.FromHex("D04A44"));
        pen.Fill(hat, Color.FromHex("3A3448"));
        foreach (float eyeX in new[] { -5f, 5f })
            pen.FillOval(eyeX, -75, radiusX: 1.8f, radiusY: 2.2f, Color.Ink);
        pen.Fill(carrot, Color.FromHex("F08A3A"));
    }

    /// <summary>Draws an open chest full of gold coins.</summary>
    static void DrawChest(Pen pen, float x, float y)
    {
        const string chest = "M-30-30h60v32h-60z";
        const string litFront = "M-28-30h50v28h-50z";
        const string lid = "M-32-34L-28-58Q0-68 28-58L32-34z";
        const string fittings = "M-32-30h64v5h-64zM-6-30h12v14h-12z";

        using var transform = pen.PushTransform(x, y, scale: 1.2f);
        SKColor shineOfGold = Color.FromHex("FFE27A");
        SKColor gold = Color.FromHex("FFDC6A");
        SKColor goldShade = Color.FromHex("C08A2A");
        pen.FillOval(3, 1, radiusX: 38, radiusY: 8, shadow);
        pen.FillGlow(0, -36, radiusX: 50, radiusY: 40, shineOfGold.WithOpacity(0.6f));
        pen.Fill(chest, Color.FromHex("7A4E2E"));
        pen.Fill(litFront, Color.FromHex("AC7444"));
        pen.Fill(lid, Color.FromHex("6A4028"));
        (float X, float Y)[] coins = [(-20f, -32f), (-8f, -36f), (5f, -37f), (18f, -33f), (-2f, -31f), (10f, -31f)];
        foreach (var (coinX, coinY) in coins)
        {
            pen.FillOval(coinX, coinY, radiusX: 7, radiusY: 6, goldShade);
            pen.FillOval(coinX - 0.6f, coinY - 1, radiusX: 5, radiusY: 4.2f, gold);
        }
        // Must come after the coins. The lowest coins reach from y = -37 to -25, and the band from
        // -30 to -25 hides their lower part, so they seem to lie inside the chest.
        pen.Fill(fittings, Color.FromHex("E0A83E"));
    }
}
