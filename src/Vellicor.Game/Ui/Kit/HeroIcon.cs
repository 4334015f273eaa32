using static Vellicor.Engine.Color;

namespace Vellicor.Game;

/// <summary>A hero's portrait in a golden frame. The colour behind the portrait shows the hero's job.</summary>
public sealed class HeroIcon : Component
{
    const float FrameWidth = 5f, PortraitInset = 6f;

    /// <summary>Portraits of at least this size show the level as "Lv.12", smaller ones as "12".</summary>
    const float MinSizeForLongLevel = 80f;

    static readonly Dictionary<eUnitJob, Color> backgroundColors = new()
    {
        [eUnitJob.WarriorTanker] = FromHex("7C8CB4"),
        [eUnitJob.Knight]        = FromHex("6F93C8"),
        [eUnitJob.WarriorDealer] = FromHex("C08068"),
        [eUnitJob.Assassin]      = FromHex("8F7BA8"),
        [eUnitJob.Buffer]        = FromHex("6FA8A0"),
        [eUnitJob.Mage]          = FromHex("7C88D2"),
        [eUnitJob.Healer]        = FromHex("C79A6A"),
        [eUnitJob.DarkMage]      = FromHex("7A62A8"),
        [eUnitJob.Range]         = FromHex("6FA07A"),
    };

    Sprite background = null!;    // assigned by Build
    Label? levelLabel;
    float size;

    /// <summary>The portrait itself, on which effects are played.</summary>
    public Sprite Icon { get; private set; } = null!;

    /// <summary>The hero's level, which is written over the portrait's lower edge. A portrait whose level was never set shows none.</summary>
    public int Level
    {
        set
        {
            levelLabel ??= BuildLevelLabel();
            levelLabel.Text = size < MinSizeForLongLevel ? value.ToNumberFormat() : Phrase.ShortLevel(value);
        }
    }

    /// <summary>Shows a red dot on the portrait for as long as something useful can be done with the hero.</summary>
    public void MarkWhile(Func<bool> isUseful) => Mark.Add(Object, size, isUseful);

    public void Init(Hero hero)
    {
        background.Color = backgroundColors.GetValueOrDefault(hero.GetJob(), White);
        Icon.SpriteName = hero.GetPortrait();
    }

    internal static HeroIcon Build(SceneObject parent, float x, float y, float size)
    {
        var box = new Rect(0f, 0f, size, size);
        SceneObject root = Kit.Container(parent, "hero", new Rect(x, y, size, size));
        HeroIcon heroIcon = root.AddComponent<HeroIcon>();
        heroIcon.size = size;
        Kit.NineSlice(root, box, "portrait frame");
        heroIcon.background = Kit.NineSlice(root, box.Expand(-FrameWidth), "cell C");
        heroIcon.Icon = Kit.Picture(root, box.Expand(-PortraitInset), Util.GetAtlas(eAtlasType.UIIcon), "");
        return heroIcon;
    }

    /// <summary>Adds the label for the level, and darkens the lower third of the portrait so that the level is legible.</summary>
    Label BuildLevelLabel()
    {
        const float textHeight = 24f, overlap = 2f, shadeOpacity = 0.85f;
        float width = size - 2f * PortraitInset;
        float bottom = size - PortraitInset;
        float shadeHeight = size / 3f;
        Sprite shade = Kit.NineSlice(Object, new Rect(PortraitInset, bottom - shadeHeight, width, shadeHeight), "fade down");
        shade.Color = Theme.AlmostBlack.WithOpacity(shadeOpacity);
        var textBox = new Rect(PortraitInset, bottom - textHeight + overlap, width, textHeight);
        return Kit.Label(Object, textBox, "", Theme.CellAmount with { Size = 18f }, TextAlign.Centre);
    }
}

public static partial class Kit
{
    public static HeroIcon Hero(SceneObject parent, float x, float y, float size) => HeroIcon.Build(parent, x, y, size);
}
