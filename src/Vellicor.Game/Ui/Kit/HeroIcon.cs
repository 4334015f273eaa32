using static Vellicor.Engine.Color;

namespace Vellicor.Game;

/// <summary>A hero's face in a gold frame, on the colour of its job.</summary>
public sealed class HeroIcon : Component
{
    const float FrameWidth = 5f, PictureInset = 6f;

    /// <summary>On smaller pictures the number needs the room of its "Lv.".</summary>
    const float MinForWord = 80f;

    static readonly Dictionary<eUnitJob, Color> grounds = new()
    {
        [eUnitJob.WarriorTanker] = FromHex("7C8CB4"),
        [eUnitJob.Knight]        = FromHex("6F93C8"),
        [eUnitJob.WarriorDelaer] = FromHex("C08068"),
        [eUnitJob.Assassin]      = FromHex("8F7BA8"),
        [eUnitJob.Buffer]        = FromHex("6FA8A0"),
        [eUnitJob.Mage]          = FromHex("7C88D2"),
        [eUnitJob.Healer]        = FromHex("C79A6A"),
        [eUnitJob.DarkMage]      = FromHex("7A62A8"),
        [eUnitJob.Range]         = FromHex("6FA07A"),
    };

    Sprite ground = null!;    // bound by Build
    Label? levelLabel;
    float size;

    /// <summary>The face itself, for effects and arrows.</summary>
    public Sprite Icon { get; private set; } = null!;

    /// <summary>Written on the picture's lower edge, which is darkened for it.</summary>
    public int Level
    {
        set
        {
            levelLabel ??= AddLevel();
            levelLabel.Text = size < MinForWord ? value.ToNumberFormat() : Phrase.ShortLevel(value);
        }
    }

    /// <inheritdoc cref="KitButton.MarkWhile"/>
    public void MarkWhile(Func<bool> isDue) => Mark.Add(Object, size, isDue);

    public void Init(UserCharacterInfo hero)
    {
        ground.Color = grounds.GetValueOrDefault(hero.GetJob(), White);
        Icon.SpriteName = hero.GetPortrait();
    }

    internal static HeroIcon Build(SceneObject parent, float x, float y, float size)
    {
        SceneObject root = Kit.Container(parent, "hero", new Rect(x, y, 0f, 0f));
        HeroIcon made = root.AddComponent<HeroIcon>();
        made.size = size;
        var box = new Rect(0f, 0f, size, size);
        Kit.NineSlice(root, box, "portrait frame");
        made.ground = Kit.NineSlice(root, box.Expand(-FrameWidth), "cell C");
        made.Icon = Kit.Picture(root, box.Expand(-PictureInset), Util.GetAtlas(eAtlasType.UIIcon), "");
        return made;
    }

    Label AddLevel()
    {
        const float letters = 24f;
        float width = size - 2f * PictureInset, bottom = size - PictureInset, height = size / 3f;
        Kit.NineSlice(Object, new Rect(PictureInset, bottom - height, width, height), "fade down").Color = Theme.TextColor.WithOpacity(0.85f);
        return Kit.Label(Object, new Rect(PictureInset, bottom - letters + 2f, width, letters), "", Theme.CellAmount with { Size = 18f }, TextAlign.Centre);
    }
}

public static partial class Kit
{
    public static HeroIcon Hero(SceneObject parent, float x, float y, float size) => HeroIcon.Build(parent, x, y, size);
}
