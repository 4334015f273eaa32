namespace Vellicor.Game;

/// <summary>A row of the damage meter: a hero, the damage that it has dealt, and the percentage of the party's damage.</summary>
public sealed class DPSRow : Component
{
    public const float Height = 84f;

    /// <summary>The distance from the top of one row to the top of the next, in canvas units.</summary>
    public const float Pitch = 90f;

    // The left edges of the texts and of the progress bars, and the width of the bars with their icons.
    const float TextLeft = 134f, BarLeft = 410f, BarWidth = 270f;

    sealed record DamageLine(ProgressBar Bar, Label AmountLabel);

    KitButton rowButton = null!;    // assigned by Build
    HeroIcon portrait = null!;
    Sprite jobIcon = null!;
    Label rankLabel = null!, nameLabel = null!, damageLabel = null!;
    DamageLine physicalDamageLine = null!, magicDamageLine = null!;
    Hero? hero;

    public Hero? GetHero() => hero;
    public void SetSelect(bool select) => rowButton.IsChosen = select;

    /// <param name="heroDamage">The damage that the hero has dealt.</param>
    /// <param name="partyDamage">The damage that the whole party has dealt.</param>
    /// <param name="name">The name of the hero, or of its player in battles of many players.</param>
    public void UpdateRow(Hero hero, int rank, DPSInfo heroDamage, DPSInfo partyDamage, bool isSelected, string name)
    {
        if (hero != this.hero)
        {
            this.hero = hero;
            portrait.Init(hero);
            jobIcon.SpriteName = Util.GetJobIcon(hero.GetJob());
        }
        rankLabel.Text = rank.ToString();
        nameLabel.Text = hero.reinforceLevel > 0 ? $"{name} +{hero.reinforceLevel.ToAbbFormat()}" : name;
        portrait.Level = hero.level;
        string total = FormatDamage(heroDamage.totalDamage, partyDamage.totalDamage);
        damageLabel.Text = Phrase.NameAndValue(Locale.Text("총 데미지"), total);
        ShowDamage(physicalDamageLine, heroDamage.physicsDamage, partyDamage.physicsDamage);
        ShowDamage(magicDamageLine, heroDamage.magicDamage, partyDamage.magicDamage);
        SetSelect(isSelected);
    }

    internal static DPSRow Build(SceneObject list, float width)
    {
        const float portraitSize = 74f;
        const float jobIconWidth = 32f;
        const float upperLineTop = 8f, lowerLineTop = 44f;
        var rankBox = new Rect(8f, 0f, 36f, Height - 4f);
        var nameBox = new Rect(TextLeft + jobIconWidth, upperLineTop, BarLeft - TextLeft - jobIconWidth - 12f, 28f);
        var damageBox = new Rect(TextLeft, lowerLineTop, BarLeft - TextLeft - 12f, 26f);

        KitButton button = KitButton.Build(list, new Rect(0f, 0f, width, Height), "row", onClicked: null);
        button.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        DPSRow row = button.Object.AddComponent<DPSRow>();
        row.rowButton = button;
        button.Clicked = row.OnClick_Row;
        row.rankLabel = Kit.Label(button.Face, rankBox, "", Theme.StageLabel, TextAlign.Centre);
        row.portrait = Kit.Hero(button.Face, x: 48f, y: 4f, portraitSize);
        row.jobIcon = JobBadge.Build(button.Face, TextLeft, 10f, () => row.hero!);
        row.nameLabel = Kit.Label(button.Face, nameBox, "", Theme.RowTitle with { Size = 20f });
        row.nameLabel.HasMarkup = false;    // in battles of guilds, this is a name that a player has typed
        row.damageLabel = Kit.Label(button.Face, damageBox, "", Theme.Value with { Size = 18f });
        row.physicalDamageLine = BuildDamageLine(button.Face, upperLineTop, "sword", "물리 데미지");
        row.magicDamageLine = BuildDamageLine(button.Face, lowerLineTop, "magic", "마법 데미지");
        return row;
    }

    static DamageLine BuildDamageLine(SceneObject parent, float top, string icon, string tooltip)
    {
        const float iconSize = 26f;
        const float iconWidthWithGap = 32f;
        const float left = BarLeft + iconWidthWithGap;
        const float width = BarWidth - iconWidthWithGap;
        var iconBox = new Rect(BarLeft, top + 2f, iconSize, iconSize);
        var amountBox = new Rect(left, top - 2f, width, 22f);
        var barBox = new Rect(left, top + 20f, width, 8f);

        Kit.Icon(parent, iconBox, icon).AddTooltip(() => Locale.Text(tooltip));
        ProgressBar bar = Kit.ProgressBar(parent, barBox);
        Label amountLabel = Kit.Label(parent, amountBox, "", Theme.Value with { Size = 16f }, TextAlign.Right);
        return new DamageLine(bar, amountLabel);
    }

    static void ShowDamage(DamageLine line, long heroDamage, long partyDamage)
    {
        line.Bar.Value = GetRatio(heroDamage, partyDamage);
        line.AmountLabel.Text = heroDamage == 0 ? "" : FormatDamage(heroDamage, partyDamage);
    }

    /// <summary>The hero's damage, and the percentage of the party's damage in brackets.</summary>
    static string FormatDamage(long heroDamage, long partyDamage)
    {
        string percent = Phrase.Percent((GetRatio(heroDamage, partyDamage) * 100f).ToDecimalPointFormat(1));
        return $"{heroDamage.ToAbbFormat()} ({percent})";
    }

    static float GetRatio(long heroDamage, long partyDamage) => partyDamage > 0 ? (float)((double)heroDamage / partyDamage) : 0f;

    void OnClick_Row()
    {
        SoundManager.PlayButtonClick();
        if (!GameManager.Instance.Kind.Has(eBattleTrait.WithGuildMembers))
            HeroUI.Instance.SelectHero(hero!, opensPageIfSelected: false);
    }
}
