using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The pictures behind the battles, by the names under which the game knows them.</summary>
static class BattlePictures
{
    const string RaidArenaName = "r1";

    static readonly SKRect bounds = new(0f, 0f, BattleStrip.Width, BattleStrip.Height);

    static readonly Dictionary<string, (BattleStrip Strip, int Index)> pictures = CollectPictures();

    [Pictures("Battle")]
    public static Picture? Find(string name)
    {
        if (name == RaidArenaName)
            return RaidArena.Picture;
        if (!pictures.TryGetValue(name, out var picture))
            return null;
        return new Picture(bounds, canvas => new BattlePainter(picture.Strip).Draw(canvas, picture.Index));
    }

    /// <summary>The scenery of a battle picture, or null if no landscape has this name.</summary>
    public static Scenery? FindScenery(string name) => pictures.TryGetValue(name, out var picture) ? picture.Strip.Pictures[picture.Index] : null;

    static Dictionary<string, (BattleStrip, int)> CollectPictures()
    {
        var collected = new Dictionary<string, (BattleStrip, int)>();
        foreach (BattleStrip strip in DungeonStrips.All)
            for (int i = 0; i < strip.Pictures.Length; i++)
                collected.Add(strip.GetName(i), (strip, i));
        return collected;
    }
}
