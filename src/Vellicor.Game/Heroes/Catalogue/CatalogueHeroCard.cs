/*
 * Builds and fills one card of the hero catalogue's list. Build lays out the controls with empty
 * texts and no click handler, so Init must run before the card is of use. Init binds one hero, and
 * its click passes the card itself to the callback, through which HeroCatalogue moves the
 * selection. Selection and sign change later through SetSelected and UpdateSign, without another
 * Init.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>A hero in the list of the hero catalogue.</summary>
public sealed class CatalogueHeroCard : Component
{
    public const float Width = 284f, Height = 88f;

    const float PortraitSize = 68f;

    KitButton cardButton = null!;    // assigned by Build
    HeroIcon heroIcon = null!;
    Label nameLabel = null!, jobLabel = null!;

    Sprite jobIcon = null!;

    /// <summary>A check mark if the player owns the hero, or a gift if the hero costs nothing.</summary>
    Sprite sign = null!;

    public Hero hero { get; private set; } = null!;

    [Template(eGamePrefabType.UI, nameof(CatalogueHeroCard))]
    static SceneObject Build()
    {
        KitButton cardButton = KitButton.Build(World.Current.Root, new Rect(0f, 0f, Width, Height), "row", onClicked: null);
        cardButton.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        CatalogueHeroCard card = cardButton.Object.AddComponent<CatalogueHeroCard>();
        card.cardButton = cardButton;

        const float portraitMargin = 10f;
        // Texts start 12 units right of the portrait, which ends at 10 + 68 = 78. The name ends at
        // 90 + 184 = 274, which leaves 10 units to the card's edge.
        var nameBox = new Rect(90f, 12f, 184f, 30f);
        var jobIconBox = new Rect(90f, 47f, 26f, 26f);
        var jobNameBox = new Rect(122f, 46f, 116f, 28f);
        var signBox = new Rect(242f, 46f, 28f, 28f);
        card.heroIcon = Kit.Hero(cardButton.Face, portraitMargin, portraitMargin, PortraitSize);
        card.nameLabel = Kit.Label(cardButton.Face, nameBox, "", Theme.RowTitle with { Size = 20f });
        card.jobIcon = Kit.Icon(cardButton.Face, jobIconBox, Util.GetAtlas(eAtlasType.UIIcon), "");
        card.jobLabel = Kit.Label(cardButton.Face, jobNameBox, "", Theme.Hint);
        card.sign = Kit.Icon(cardButton.Face, signBox, "");
        return cardButton.Object;
    }

    public void Init(Hero hero, Action<CatalogueHeroCard> onClicked)
    {
        this.hero = hero;
        // Assigning replaces the earlier handler, so after another Init a click reports only once.
        cardButton.Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            onClicked(this);
        };
        heroIcon.Init(hero);
        nameLabel.Text = hero.GetHeroName();
        jobLabel.Text = hero.GetJobName();
        jobIcon.SpriteName = Util.GetJobIcon(hero.GetJob());
        SetSelected(false);
        UpdateSign();
    }

    /// <summary>
    /// Reads the hero's current state, so it must run again after a purchase. HeroCatalogue does
    /// that for its cards.
    /// </summary>
    public void UpdateSign()
    {
        // An unowned hero with a price also gets "gift" here, but the next line hides the sign.
        sign.SpriteName = hero.purchased ? "check" : "gift";
        sign.Object.SetActive(hero.purchased || HeroCatalogue.IsFree(hero));
    }

    /// <summary>Shows a red dot on the card while the condition is true. It recommends the hero to the player.</summary>
    public void MarkWhile(Func<bool> isUseful) => Mark.Add(cardButton.Object, new Vector2(PortraitSize + 8f, 14f), isUseful);

    public void SetSelected(bool isSelected) => cardButton.IsChosen = isSelected;
}
