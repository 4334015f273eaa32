namespace Vellicor.Game;

/// <summary>A hero at a glance: face, level, name, grade and the four main stats. The right half of the row is left for buttons.</summary>
public sealed class HeroCard : Component
{
    public const float Width = 700f, Height = 128f;
    const float PortraitSize = 108f, IconSize = 22f;

    static readonly (eStatType Stat, string Icon)[] stats =
        [(eStatType.Attack, ""), (eStatType.Stamina, "health"), (eStatType.Defence, "shield"), (eStatType.MagicDefence, "rune")];

    readonly Label[] statLabel = new Label[stats.Length];
    readonly Sprite[] abilityIcon = new Sprite[stats.Length];
    HeroIcon portrait = null!;    // bound by Build
    StarRow stars = null!;
    Label title = null!, reinforce = null!;

    /// <summary>For effects and arrows.</summary>
    public Sprite Portrait => portrait.Icon;

    /// <inheritdoc cref="KitButton.MarkWhile"/>
    public void MarkWhile(Func<bool> isDue) => portrait.MarkWhile(isDue);

    /// <summary>Where the row's three buttons stand.</summary>
    public static Rect GetButtonBox(int index) => new(352f + index * 114f, 26f, 108f, 76f);

    public void Init(UserCharacterInfo hero)
    {
        portrait.Init(hero);
        title.Text = $"{hero.GetHeroName()} - {hero.GetJobName()}";
        abilityIcon[0].SetPicture(Util.GetAtlas(eAtlasType.UIIcon), Util.GetAbilityWeaponIcon(hero.GetJob()));
        UpdateInfo(hero);
    }

    /// <summary>What changes while the hero grows.</summary>
    public void UpdateInfo(UserCharacterInfo hero)
    {
        stars.Show(hero.GetGrade());
        portrait.Level = hero.level;
        reinforce.Text = hero.reinforceLevel == 0 ? "" : $"+{hero.reinforceLevel.ToAbbFormat()}";
        for (int i = 0; i < stats.Length; i++)
            statLabel[i].Text = hero.GetTotalStatLongValue(stats[i].Stat, eUserInfoType.Normal).ToAbbFormat();
    }

    internal static HeroCard Build(SceneObject parent)
    {
        var root = new SceneObject("card", parent);
        HeroCard card = root.AddComponent<HeroCard>();
        card.portrait = Kit.Hero(root, 10f, 10f, PortraitSize);
        card.title = Kit.Label(root, new Rect(130f, 8f, 216f, 28f), "", Theme.RowTitle with { Size = 20f });
        card.stars = Kit.Stars(root, 129f, 38f);
        card.reinforce = Kit.Label(root, new Rect(240f, 36f, 106f, 26f), "", Theme.Reinforce with { Size = 19f, Color = Theme.Gold, Outline = 3f });
        for (int i = 0; i < stats.Length; i++)
            card.AddStat(root, i, new Rect(130f + i % 2 * 108f, 66f + i / 2 * 27f, 108f, 24f));
        return card;
    }

    void AddStat(SceneObject root, int index, Rect box)
    {
        var (stat, icon) = stats[index];
        abilityIcon[index] = Kit.Icon(root, new Rect(box.X, box.Y + 1f, IconSize, IconSize), icon);
        abilityIcon[index].AddTooltip(() => Util.GetStatName(stat, combineAttack: true));
        statLabel[index] = Kit.Label(root, new Rect(box.X + 27f, box.Y, box.Width - 30f, box.Height), "", Theme.Value with { Size = 19f });
    }
}
