/*
 * Shows a fixed picture of a game screen, with sprites, labels in several scripts, three animated
 * figures and 40 drifting motes. Build creates everything once under a single scene object and
 * records what moves in two lists; OnFrame then changes only the objects in these lists. Positions
 * and sizes are plain numbers for an area 720 units wide and 1280 high.
 */
using System.Numerics;

namespace Vellicor.Desktop;

/// <summary>Stands in for the game until its start exists.</summary>
sealed class DemoScene : Component
{
    static readonly Atlas kit = new("Kit"), icons = new("Icon");
    static readonly Color label = Color.Hex("FFEBAB"), parchment = Color.Hex("EFE4CC"), gold = Color.Hex("F0AF3C");

    static readonly Atlas units = new("Unit");

    readonly List<SceneObject> motes = [];
    readonly List<(Sprite Sprite, string Clip)> figures = [];

    public static void Build(World world)
    {
        var scene = new SceneObject("demo", world.Root);
        AddSprite(scene, new Atlas("Battle"), "bg1", 0f, 0f, 720f, 572f);
        AddSprite(scene, kit, "content frame", 0f, 568f, 720f, 712f);
        AddSprite(scene, kit, "stage label", 240f, 76f, 240f, 48f);
        AddText(scene, "STAGE 1284", 240f, 76f, 240f, 48f, new TextStyle(26f, label) { Outline = 4f, IsHeavy = true, Spacing = 1f });
        AddText(scene, "312.7a", 460f, 110f, 240f, 60f, new TextStyle(41.6f, Color.Hex("FF3030")) { Outline = 7f, OutlineColor = Color.Hex("2B0508"), IsHeavy = true });
        AddSprite(scene, kit, "window", 36f, 620f, 648f, 560f);
        AddText(scene, "영웅 도감", 36f, 630f, 648f, 68f, new TextStyle(30f, Color.Hex("FFF6D6")) { LowerColor = Color.Hex("F2C668"), Outline = 4.5f, IsHeavy = true });
        AddText(scene, "환생 시 클리어한 스테이지 레벨에 따라 환생 포인트를 더 많이 얻을 수 있습니다.", 60f, 720f, 600f, 60f, new TextStyle(20f, parchment));
        AddText(scene, "Für größere Schätze: überflüssige Ausrüstung zerlegen", 60f, 790f, 600f, 40f, new TextStyle(22f, label));
        AddText(scene, "ที่นี่คือจุดเริ่มต้น  Приключение  冒険の始まり", 60f, 840f, 600f, 40f, new TextStyle(22f, parchment));
        AddSprite(scene, kit, "button main", 380f, 1060f, 260f, 84f);
        AddText(scene, "확인", 380f, 1060f, 260f, 84f, new TextStyle(28f, Color.Hex("3B2206")));
        AddSprite(scene, kit, "button secondary", 80f, 1060f, 260f, 84f);
        AddText(scene, "취소", 80f, 1060f, 260f, 84f, new TextStyle(28f, label));
        // Has to come before the figures and motes: AddFigure places its sprites under the
        // component's Object, and both lists belong to this instance.
        DemoScene demo = scene.Add<DemoScene>();
        demo.AddFigure("Champion/idle", 180f, 400f);
        demo.AddFigure("Champion/attack", 330f, 420f);
        demo.AddFigure("Orcfighterx/attack", 520f, 410f).IsMirrored = true;
        for (int i = 0; i < 40; i++)
        {
            Sprite mote = AddSprite(scene, kit, "soft", 0f, 0f, 24f, 24f);
            mote.Color = gold.Fade(0.6f);
            demo.motes.Add(mote.Object);
        }
        // The sizes grow in steps of 12 from 22 to 82. The count must not exceed the number of
        // names in the array.
        for (int i = 0; i < 6; i++)
            AddSprite(scene, icons, new[] { "gold", "jewel", "sword", "shield", "bow", "mail" }[i], 80f + i * 96f, 930f, 22f + i * 12f, 22f + i * 12f);
    }

    protected override void OnFrame()
    {
        float time = (float)World.RunTime.TotalSeconds;
        foreach (var (sprite, clip) in figures)
        {
            // Ten frames a second in a loop of eight: at 1.25 seconds, 12 % 8 gives
            // "Champion/idle/4". Each clip therefore needs frames 0 to 7.
            sprite.Show(units, $"{clip}/{(int)(time * 10f) % 8}");
            // AddFigure creates the sprites with a size of zero, so they depend on this call to
            // get their real one.
            sprite.TakeNativeSize();
        }
        for (int i = 0; i < motes.Count; i++)
        {
            // Mote 0 turns by 0.2 radians a second, mote 39 by about 0.71. Adding i spreads their
            // starting angles.
            float angle = time * (0.2f + i * 0.013f) + i;
            // Mote 0 swings 80 units to either side of x = 350, mote 39 swings 80 + 39 * 6 = 314.
            // The factor 1.3 makes the path weave instead of following an ellipse.
            motes[i].LocalPosition = new Vector3(350f + MathF.Cos(angle) * (80f + i * 6f), 300f + MathF.Sin(angle * 1.3f) * 180f, 0f);
        }
    }

    Sprite AddFigure(string clip, float x, float y)
    {
        Sprite sprite = AddSprite(Object, units, $"{clip}/0", x, y, 0f, 0f);
        figures.Add((sprite, clip));
        return sprite;
    }

    static Sprite AddSprite(SceneObject scene, Atlas atlas, string name, float x, float y, float width, float height)
    {
        Sprite sprite = new SceneObject(name, scene) { X = x, Y = y }.Add<Sprite>();
        sprite.Show(atlas, name);
        sprite.Size = new Vector2(width, height);
        return sprite;
    }

    /// <summary>
    /// Centres the text in the given box. A caption that gets the same box as its button thus sits
    /// in the button's middle.
    /// </summary>
    static void AddText(SceneObject scene, string text, float x, float y, float width, float height, TextStyle style)
    {
        Label shown = new SceneObject(text, scene) { X = x, Y = y }.Add<Label>();
        (shown.Text, shown.Style, shown.Size, shown.Align, shown.Fit) = (text, style, new Vector2(width, height), TextAlign.Centre, TextFit.Shrink);
    }
}
