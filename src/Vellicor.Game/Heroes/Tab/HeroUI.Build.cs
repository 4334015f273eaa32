using System.Numerics;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

public sealed partial class HeroUI
{
    /// <summary>All screens of the tab. One of them is shown at a time.</summary>
    readonly List<SceneObject> screens = [];

    SceneObject main = null!;    // assigned by Build
    ListPanel list = null!;
    TeamManagementUI teamManagementUI = null!;
    HeroShopUI heroShopUI = null!;
    KitButton allHeroButton = null!, formationButton = null!, rebirthButton = null!, autoLevelUpButton = null!, powerButton = null!;

    [Menu(eMainManu.Hero)]
    static SceneObject Build()
    {
        const float rowPitch = HeroCard.Height + 8f;

        var root = new SceneObject(nameof(HeroUI));
        HeroUI heroTab = root.AddComponent<HeroUI>();
        heroTab.main = new SceneObject("list", root);
        heroTab.BuildButtons();
        heroTab.list = Kit.List(heroTab.main, new Rect(10f, 664f, HeroCard.Width, 512f), new Vector2(HeroCard.Width, rowPitch), hasBackground: false);

        heroTab.teamManagementUI = TeamManagementUI.Build().GetRequiredComponent<TeamManagementUI>();
        heroTab.heroShopUI = HeroShopUI.Build();
        SceneObject[] otherScreens = [heroTab.teamManagementUI.Object, heroTab.heroShopUI.Object, dpsUI.Object, heroInfoUI.Object];
        foreach (SceneObject screen in otherScreens)
            screen.SetParent(root, keepPosition: false);

        heroTab.screens.Add(heroTab.main);
        heroTab.screens.AddRange(otherScreens);
        heroTab.Hide();
        return root;
    }

    /// <summary>Builds the row of buttons above the party's list.</summary>
    void BuildButtons()
    {
        allHeroButton = AddButton(0, "book of heroes", "영웅 도감", () => OpenWindow(Kind.AllHeroList));
        formationButton = AddButton(1, "team", "팀 관리", () => OpenScreen(eHeroMenu.TeamManagement));
        KitButton meterButton = AddButton(2, "meter", "DPS", () => OpenScreen(eHeroMenu.DPS));
        rebirthButton = AddButton(3, "rebirth", "환생", OpenRebirthWindow);
        autoLevelUpButton = AddButton(4, "level up", "자동 레벨업", () => OpenWindow(Kind.AutoLevelUp));
        powerButton = AddButton(5, "magic", "파워", () => OpenWindow(Kind.HeroLevelPowerUp));

        allHeroButton.MarkWhile(() => CanGetFreeHero);
        formationButton.MarkWhile(() => HasHeroForEmptyPosition);
        rebirthButton.MarkWhile(() => DataManager.Instance.userData.IsRebirthDue);
        powerButton.MarkWhile(() => HeroLevelPowerUp.IsUpgradeDue);
        Kit.EqualizeSizes(allHeroButton, formationButton, meterButton, rebirthButton, autoLevelUpButton, powerButton);
    }

    /// <param name="index">The button's position in the row, from 0 on the left.</param>
    KitButton AddButton(int index, string icon, string caption, Action open)
    {
        const float left = 10f, pitch = 118f;
        return Kit.IconButton(main, new Rect(left + index * pitch, 580f, 110f, 72f), icon, caption, () =>
        {
            SoundManager.PlayButtonClick();
            open();
        });
    }

    void OpenRebirthWindow()
    {
        bool canChooseLadder = DataManager.CanOpenNewContent();
        OpenWindow(canChooseLadder ? Kind.RebirthConfirm : Kind.RebirthConfirm2);
    }

    void OpenWindow(eMessageBoxType window) => MessageBoxManager.Instance.Show(this, window);

    void OpenScreen(eHeroMenu menu) => ShowMenu(menu, tabIndex: 0);
}
