/*
 * Shows heroes in a scrolling list whose rows are reused. Show loads the heroes and tells the list
 * how many there are; the list then calls the action from BuildRow with an index to fill a row.
 * Row buttons lead to the catalogue or to the hero's page, and OnResult runs Show again so that a
 * purchase becomes visible.
 */
namespace Vellicor.Game;

/// <summary>All heroes with their stats, to be compared. A hero that isn't owned is bought in the catalogue.</summary>
public sealed class HeroShopUI : Component, iMessageBox
{
    const float Left = 10f, Pitch = HeroCard.Height + 8f;

    LongList list = null!;    // bound by Build
    List<UserCharacterInfo> heroes = [];

    public static HeroShopUI Build()
    {
        const float top = 580f, height = 56f;
        var root = new SceneObject(nameof(HeroShopUI));
        HeroShopUI screen = root.AddComponent<HeroShopUI>();
        Kit.TranslatedLabel(root, new Rect(Left, top, HeroCard.Width, height), "영웅 도감", Theme.RegionTitle, TextAlign.Centre);
        // The button is as wide as the title is high, so its right edge meets the title's: 10 +
        // HeroCard.Width - 56 + 56.
        Kit.SquareButton(root, new Rect(Left + HeroCard.Width - height, top, height, height), "close", OnClick_Close, "button close");
        screen.list = Kit.LongList(root, new Rect(Left, top + height + 8f, HeroCard.Width, 528f), Pitch, screen.BuildRow, hasWell: false);
        return screen;
    }

    public void Show()
    {
        // Set the heroes before list.Show, because the rows look up their hero in this field by
        // index.
        heroes = DataManager.Instance.userData.userCharacterData.GetCharacterList();
        list.Show(heroes.Count);
    }

    /// <summary>Back from the catalogue, perhaps with another hero.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => Show();

    Action<int> BuildRow(SceneObject place)
    {
        // Each row has its own variable, which both click handlers capture. It is null until the
        // returned action first runs, and afterwards a click acts on the hero shown last.
        UserCharacterInfo? hero = null;
        Kit.NineSlice(place, new Rect(0f, 0f, HeroCard.Width, HeroCard.Height), "row");
        HeroCard card = HeroCard.Build(place);
        KitButton buy = Kit.Button(place, HeroCard.GetButtonBox(1), "구매", () => OpenCatalogue(hero!));
        Kit.Button(place, HeroCard.GetButtonBox(2), "정보", () => OnClick_MoreInfo(hero!));
        return index =>
        {
            hero = heroes[index];
            card.Init(hero);
            buy.Object.SetActive(!hero.purchased);
        };
    }

    void OnClick_MoreInfo(UserCharacterInfo hero)
    {
        if (!hero.purchased)
        {
            // OpenCatalogue plays the click sound itself, so returning here keeps it from playing
            // twice.
            OpenCatalogue(hero);
            return;
        }
        SoundManager.PlayButtonClick();
        if (hero.CanBeChanged())
            HeroUI.Instance.ShowHeroInfo(hero);
    }

    void OpenCatalogue(UserCharacterInfo hero)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.AllHeroList, hero);
    }

    static void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        HeroUI.Instance.ShowMenu(eHeroMenu.Main, tabIndex: 0);
    }
}
