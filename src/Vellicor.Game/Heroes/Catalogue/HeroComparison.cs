namespace Vellicor.Game;

/// <summary>
/// A screen that lists all heroes with their stats, so that the player can compare them. Heroes are bought in the hero catalogue, to which this screen leads.
/// </summary>
public sealed class HeroComparison : Component, iWindowListener
{
    const float Left = 10f;

    /// <summary>Distance from the top of a row to the top of the next one.</summary>
    const float RowPitch = HeroCard.Height + 8f;

    LongList list = null!;    // assigned by Build
    List<Hero> heroes = [];

    public static HeroComparison Build()
    {
        const float top = 580f, titleHeight = 56f;

        var root = new SceneObject(nameof(HeroComparison));
        HeroComparison screen = root.AddComponent<HeroComparison>();
        Kit.TranslatedLabel(root, new Rect(Left, top, HeroCard.Width, titleHeight), "영웅 도감", Theme.RegionTitle, TextAlign.Centre);
        var closeBox = new Rect(Left + HeroCard.Width - titleHeight, top, titleHeight, titleHeight);
        Kit.SquareButton(root, closeBox, "close", OnClick_Close, "button close");
        var listBox = new Rect(Left, top + titleHeight + 8f, HeroCard.Width, 528f);
        screen.list = Kit.LongList(root, listBox, RowPitch, screen.BuildReusableRow, hasBackground: false);
        return screen;
    }

    public void Show()
    {
        heroes = DataManager.Instance.userData.heroData.GetHeroList();
        list.Show(heroes.Count);
    }

    /// <summary>Called when the player returns from the catalogue, perhaps with a new hero.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => Show();

    /// <summary>Builds one of the few rows that are visible at a time.</summary>
    /// <returns>An action that shows the hero with a certain index in the row. The list calls it whenever the player scrolls the row to another hero.</returns>
    Action<int> BuildReusableRow(SceneObject row)
    {
        Hero? shownHero = null;
        Kit.NineSlice(row, new Rect(0f, 0f, HeroCard.Width, HeroCard.Height), "row");
        HeroCard heroCard = HeroCard.Build(row);
        KitButton buyButton = Kit.Button(row, HeroCard.GetButtonBox(1), "구매", () => OpenCatalogue(shownHero!));
        Kit.Button(row, HeroCard.GetButtonBox(2), "정보", () => OnClick_Info(shownHero!));

        Action<int> showHeroWithIndex = index =>
        {
            shownHero = heroes[index];
            heroCard.Init(shownHero);
            buyButton.Object.SetActive(!shownHero.purchased);
        };
        return showHeroWithIndex;
    }

    /// <summary>Opens the hero's page if the player owns the hero, and otherwise the hero catalogue.</summary>
    void OnClick_Info(Hero hero)
    {
        if (!hero.purchased)
        {
            OpenCatalogue(hero);
            return;
        }
        SoundManager.PlayButtonClick();
        if (hero.RequireNotBoundToIsland())
            HeroUI.Instance.ShowHeroInfo(hero);
    }

    void OpenCatalogue(Hero hero)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.HeroCatalogue, hero);
    }

    static void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        HeroUI.Instance.ShowMenu(eHeroMenu.Main, tabIndex: 0);
    }
}
