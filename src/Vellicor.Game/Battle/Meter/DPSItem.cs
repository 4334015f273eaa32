/*
 * Shows one hero's damage in a row that can be reused for another hero. Build creates the button,
 * attaches this component to the button's object and fills the fields, so it has to run before
 * Init. Init then writes the hero, rank and damage into the existing controls and can be called
 * again whenever the numbers change. A click passes the row's current hero to HeroUI, except in
 * battles with the Members trait.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>A row of the damage meter: one hero, and its share of what the party has dealt.</summary>
public sealed class DPSItem : Component
{
    public const float Height = 84f, Pitch = 90f;
    const float Left = 134f, BarLeft = 410f, BarWidth = 270f;

    /// <summary>Physical or magic damage: a bar that shows the hero's share of it, and the amount.</summary>
    sealed record Line(ProgressBar Bar, Label Amount);

    KitButton row = null!;    // bound by Build
    HeroIcon portrait = null!;
    Sprite job = null!;
    Label rank = null!, heroName = null!, damage = null!;
    Line physics = null!, magic = null!;
    /// <summary>
    /// Null until the first Init, which the click handler and the job badge rely on having run.
    /// </summary>
    UserCharacterInfo? hero;

    public UserCharacterInfo? GetHero() => hero;
    public void SetSelect(bool select) => row.IsChosen = select;

    /// <param name="total">Of the whole party.</param>
    public void Init(UserCharacterInfo hero, int rank, DPSInfo own, DPSInfo total, bool isSelected, string name)
    {
        // Portrait and job icon are renewed only when the row gets a different hero. Rank, name
        // and level can change for the same hero, so they are written on each call.
        if (hero != this.hero)
        {
            this.hero = hero;
            portrait.Init(hero);
            job.SpriteName = Util.GetJobIcon(hero.GetJob());
        }
        this.rank.Text = rank.ToString();
        heroName.Text = hero.reinforceLevel > 0 ? $"{name} +{hero.reinforceLevel.ToAbbFormat()}" : name;
        portrait.Level = hero.level;
        damage.Text = Phrase.NameAndValue(Locale.Text("총 데미지"), $"{own.totalDamage.ToAbbFormat()} ({Percent(own.totalDamage, total.totalDamage)})");
        // Each line compares with the party's damage of the same kind. With 300 of 400 physical
        // and 0 of 600 magic, the physical line shows 75% but the total shows 30%.
        Show(physics, own.physicsDamage, total.physicsDamage);
        Show(magic, own.magicDamage, total.magicDamage);
        SetSelect(isSelected);
    }

    internal static DPSItem Build(SceneObject list, float width)
    {
        // Built without a click handler, because the handler belongs to the component that is
        // added to this button's object afterwards.
        KitButton row = KitButton.Build(list, new Rect(0f, 0f, width, Height), "row", clicked: null);
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        DPSItem item = row.Object.AddComponent<DPSItem>();
        (item.row, row.Clicked) = (row, item.OnClick_Item);
        item.rank = Kit.Label(row.Content, new Rect(8f, 0f, 36f, Height - 4f), "", Theme.StageLabel, TextAlign.Centre);
        item.portrait = Kit.Hero(row.Content, 48f, 4f, 74f);
        // The lambda reads the hero when it is called, so the badge follows later changes of the
        // row's hero.
        item.job = JobBadge.Build(row.Content, Left, 10f, () => item.hero!);
        // Spans 166 to 398, which leaves 12 units before the bars at 410.
        item.heroName = Kit.Label(row.Content, new Rect(Left + 32f, 8f, BarLeft - Left - 44f, 28f), "", Theme.RowTitle with { Size = 20f });
        item.heroName.HasMarkup = false;    // in battles of guilds the members' names stand here
        item.damage = Kit.Label(row.Content, new Rect(Left, 44f, BarLeft - Left - 12f, 26f), "", Theme.Value with { Size = 18f });
        item.physics = BuildLine(row.Content, 8f, "sword", "물리 데미지");
        item.magic = BuildLine(row.Content, 44f, "magic", "마법 데미지");
        return item;
    }

    static Line BuildLine(SceneObject face, float y, string icon, string name)
    {
        const float size = 26f;
        Kit.Icon(face, new Rect(BarLeft, y + 2f, size, size), icon).AddTooltip(() => Locale.Text(name));
        ProgressBar bar = Kit.ProgressBar(face, new Rect(BarLeft + 32f, y + 20f, BarWidth - 32f, 8f));
        return new Line(bar, Kit.Label(face, new Rect(BarLeft + 32f, y - 2f, BarWidth - 32f, 22f), "", Theme.Value with { Size = 16f }, TextAlign.Right));
    }

    static void Show(Line line, long own, long total)
    {
        line.Bar.Value = Share(own, total);
        line.Amount.Text = own == 0 ? "" : $"{own.ToAbbFormat()} ({Percent(own, total)})";
    }

    /// <summary>
    /// A total of zero gives 0 instead of a division by zero. 250 of 1000 gives 0.25, which Percent
    /// turns into 25.
    /// </summary>
    static float Share(long own, long total) => total > 0 ? (float)((double)own / total) : 0f;
    static string Percent(long own, long total) => Phrase.Percent((Share(own, total) * 100f).ToDecimalPointFormat(1));

    void OnClick_Item()
    {
        // The sound is played even where the click selects nothing.
        SoundManager.PlayButtonClick();
        if (!GameManager.Instance.Kind.Has(eBattleTrait.Members))
            HeroUI.Instance.SetSelect(hero!, justSelect: true, setSelect: true);
    }
}
