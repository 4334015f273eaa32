using System.Numerics;

namespace Vellicor.Game;

/// <summary>A hero in the list of the hero catalogue.</summary>
public sealed class CatalogueHeroCard : Component
{
    public const float Width = 284f, Height = 88f;

    const float PortraitSize = 68f;
    const float JobIconSize = 26f;
    const float TextLeft = 90f;

    KitButton row = null!;    // assigned by Build
    HeroIcon icon = null!;
    Label heroName = null!, jobName = null!;

    /// <summary>The icon of the hero's job.</summary>
    Sprite classIcon = null!;

    /// <summary>The check mark of heroes that the player owns.</summary>
    Sprite ownedCheckMark = null!;

    public Hero hero { get; private set; } = null!;

    [Template(eGamePrefabType.UI, nameof(CatalogueHeroCard))]
    static SceneObject Build()
    {
        KitButton row = KitButton.Build(World.Current.Root, new Rect(0f, 0f, Width, Height), "row", clicked: null);
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        CatalogueHeroCard card = row.Object.AddComponent<CatalogueHeroCard>();
        card.row = row;

        var nameBox = new Rect(TextLeft, 12f, Width - 100f, 30f);
        var jobIconBox = new Rect(TextLeft, 47f, JobIconSize, JobIconSize);
        var jobNameBox = new Rect(122f, 46f, Width - 168f, 28f);
        var ownedCheckMarkBox = new Rect(Width - 42f, 46f, 28f, 28f);
        card.icon = Kit.Hero(row.Face, 10f, 10f, PortraitSize);
        card.heroName = Kit.Label(row.Face, nameBox, "", Theme.RowTitle with { Size = 20f });
        card.classIcon = Kit.Icon(row.Face, jobIconBox, Util.GetAtlas(eAtlasType.UIIcon), "");
        card.jobName = Kit.Label(row.Face, jobNameBox, "", Theme.Hint);
        card.ownedCheckMark = Kit.Icon(row.Face, ownedCheckMarkBox, "check");
        return row.Object;
    }

    /// <param name="clicked">Called when the player clicks the hero.</param>
    public void Init(Hero hero, Action<CatalogueHeroCard> clicked)
    {
        this.hero = hero;
        row.Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            clicked(this);
        };
        icon.Init(hero);
        heroName.Text = hero.GetHeroName();
        jobName.Text = hero.GetJobName();
        classIcon.SpriteName = Util.GetJobIcon(hero.GetJob());
        SetSelect(false);
        UpdatePurchaseFrame();
    }

    public void UpdatePurchaseFrame() => ownedCheckMark.Object.SetActive(hero.purchased);

    /// <inheritdoc cref="KitButton.MarkWhile"/>
    public void MarkWhile(Func<bool> isUseful) => Mark.Add(row.Object, new Vector2(PortraitSize + 8f, 14f), isUseful);

    public void SetSelect(bool select) => row.IsChosen = select;
}
