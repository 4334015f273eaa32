namespace Vellicor.Game;

/// <summary>
/// A hero at a glance: portrait, level, name, grade, reinforcement and the four main stats. They fill the left half of a row; the screens that show
/// the card add up to three buttons on the right.
/// </summary>
public sealed class HeroCard : Component
{
    public const float Width = 700f, Height = 128f;

    const float PortraitSize = 108f;
    const float TextLeft = 130f;

    const float StatWidth = 108f;
    const float StatPitch = 27f;
    const float StatIconSize = 22f;
    const int StatColumns = 2;

    /// <summary>The shown stats. The icon for attack depends on the hero's weapon, so it isn't in this table.</summary>
    static readonly (eStatType Stat, string Icon)[] stats =
        [(eStatType.Attack, ""), (eStatType.Stamina, "health"), (eStatType.Defence, "shield"), (eStatType.MagicDefence, "rune")];

    readonly Label[] statLabels = new Label[stats.Length];
    readonly Sprite[] statIcons = new Sprite[stats.Length];

    HeroIcon heroIcon = null!;    // assigned by Build
    StarRow starRow = null!;
    Label titleLabel = null!, reinforceLabel = null!;

    /// <summary>The hero's face, at which effects are shown and arrows point.</summary>
    public Sprite Portrait => heroIcon.Icon;

    /// <summary>Shows a red dot on the portrait while the condition is true. It leads the player to something useful for the hero.</summary>
    public void MarkWhile(Func<bool> isUseful) => heroIcon.MarkWhile(isUseful);

    /// <summary>The position and size of a button on the card's right half.</summary>
    /// <param name="index">0 to 2, from left to right.</param>
    public static Rect GetButtonBox(int index)
    {
        const float firstLeft = 352f, pitch = 114f;
        return new Rect(firstLeft + index * pitch, 26f, 108f, 76f);
    }

    public void Init(Hero hero)
    {
        heroIcon.Init(hero);
        titleLabel.Text = $"{hero.GetHeroName()} - {hero.GetJobName()}";
        Sprite attackIcon = statIcons[0];
        attackIcon.SetPicture(Util.GetAtlas(eAtlasType.UIIcon), Util.GetAbilityWeaponIcon(hero.GetJob()));
        UpdateLevelAndStats(hero);
    }

    /// <summary>Updates what changes while the hero grows: grade, level, reinforcement and stats.</summary>
    public void UpdateLevelAndStats(Hero hero)
    {
        starRow.Show(hero.GetGrade());
        heroIcon.Level = hero.level;
        reinforceLabel.Text = hero.reinforceLevel == 0 ? "" : $"+{hero.reinforceLevel.ToAbbFormat()}";
        for (int i = 0; i < stats.Length; i++)
            statLabels[i].Text = hero.GetTotalStatLongValue(stats[i].Stat, eUserInfoType.Normal).ToAbbFormat();
    }

    internal static HeroCard Build(SceneObject parent)
    {
        var root = new SceneObject("card", parent);
        HeroCard card = root.AddComponent<HeroCard>();
        var titleBox = new Rect(TextLeft, 8f, 216f, 28f);
        var reinforceBox = new Rect(240f, 36f, 106f, 26f);
        TextStyle reinforceStyle = Theme.Reinforce with { Size = 19f, Color = Theme.Gold, Outline = 3f };
        const float portraitMargin = 10f, starsX = 129f, starsY = 38f;
        card.heroIcon = Kit.Hero(root, portraitMargin, portraitMargin, PortraitSize);
        card.titleLabel = Kit.Label(root, titleBox, "", Theme.RowTitle with { Size = 20f });
        card.starRow = Kit.Stars(root, starsX, starsY);
        card.reinforceLabel = Kit.Label(root, reinforceBox, "", reinforceStyle);

        const float statsTop = 66f, statHeight = 24f;
        for (int i = 0; i < stats.Length; i++)
        {
            int column = i % StatColumns;
            int row = i / StatColumns;
            card.AddStat(root, i, new Rect(TextLeft + column * StatWidth, statsTop + row * StatPitch, StatWidth, statHeight));
        }
        return card;
    }

    void AddStat(SceneObject root, int index, Rect box)
    {
        eStatType stat = stats[index].Stat;
        const float iconOffsetY = 1f, valueOffsetX = 27f, rightMargin = 3f;
        var iconBox = new Rect(box.X, box.Y + iconOffsetY, StatIconSize, StatIconSize);
        var valueBox = new Rect(box.X + valueOffsetX, box.Y, box.Width - valueOffsetX - rightMargin, box.Height);
        statIcons[index] = Kit.Icon(root, iconBox, stats[index].Icon);
        statIcons[index].AddTooltip(() => Util.GetStatName(stat, combineAttack: true));
        statLabels[index] = Kit.Label(root, valueBox, "", Theme.Value with { Size = 19f });
    }
}
