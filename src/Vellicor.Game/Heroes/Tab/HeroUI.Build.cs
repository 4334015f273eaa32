/*
 * Assembles the hero tab: a list screen with a row of buttons, and beside it the team editor, the
 * comparison, the damage meter and the hero page. Build fills the fields on which the rest of
 * HeroUI relies, so it has to run first. The buttons lead either to a window, which reports back
 * to this tab, or through ShowMenu to another screen.
 */
using System.Numerics;

namespace Vellicor.Game;

public sealed partial class HeroUI
{
    /// <summary>All screens of the tab. One of them is shown at a time.</summary>
    readonly List<SceneObject> screens = [];

    SceneObject listScreen = null!;    // assigned by Build

    ListPanel listPanel = null!;
    TeamManagementUI teamManagementUI = null!;
    HeroComparison heroComparison = null!;
    KitButton allHeroButton = null!, formationButton = null!, rebirthButton = null!, autoLevelUpButton = null!, powerButton = null!;

    [Menu(eMainMenu.Hero)]
    static SceneObject Build()
    {
        const float rowPitch = HeroCard.Height + 8f;

        var root = new SceneObject(nameof(HeroUI));
        HeroUI heroTab = root.AddComponent<HeroUI>();
        heroTab.listScreen = new SceneObject("list", root);
        // Needs listScreen, the parent of the buttons.
        heroTab.BuildButtons();
        heroTab.listPanel = Kit.List(heroTab.listScreen, new Rect(10f, 664f, HeroCard.Width, 512f), new Vector2(HeroCard.Width, rowPitch), hasBackground: false);

        heroTab.teamManagementUI = TeamManagementUI.Build().GetRequiredComponent<TeamManagementUI>();
        heroTab.heroComparison = HeroComparison.Build();
        // The meter and the hero page are shared instances, which are moved under this tab instead
        // of being built here.
        SceneObject meterScreen = DPSUI.Instance.Object;
        SceneObject heroPage = HeroInfoUI.Instance.Object;
        SceneObject[] otherScreens = [heroTab.teamManagementUI.Object, heroTab.heroComparison.Object, meterScreen, heroPage];
        foreach (SceneObject screen in otherScreens)
            screen.SetParent(root, keepPosition: false);

        heroTab.screens.Add(heroTab.listScreen);
        heroTab.screens.AddRange(otherScreens);
        // Must follow the filling of screens, because Hide switches off only what that list holds.
        // ShowMenu or ShowHeroInfo later activates one screen.
        heroTab.Hide();
        return root;
    }

    /// <summary>Builds the row of buttons above the party's list.</summary>
    void BuildButtons()
    {
        allHeroButton = AddButton(0, "book of heroes", "영웅 도감", () => OpenWindow(eWindowType.HeroCatalogue));
        formationButton = AddButton(1, "team", "팀 관리", () => OpenScreen(eHeroMenu.TeamManagement));
        KitButton meterButton = AddButton(2, "meter", "DPS", () => OpenScreen(eHeroMenu.DPS));
        rebirthButton = AddButton(3, "rebirth", "환생", OpenRebirthWindow);
        autoLevelUpButton = AddButton(4, "level up", "자동 레벨업", () => OpenWindow(eWindowType.AutoLevelUp));
        powerButton = AddButton(5, "magic", "파워", () => OpenWindow(eWindowType.HeroLevelPowerUp));

        // Conditions are passed as functions, not as values, so a dot can change after the tab is
        // built.
        allHeroButton.MarkWhile(() => CanGetFreeHero);
        formationButton.MarkWhile(() => HasHeroForEmptyPosition);
        rebirthButton.MarkWhile(() => DataManager.Instance.userData.IsRebirthDue);
        powerButton.MarkWhile(() => HeroLevelPowerUp.IsUpgradeDue);
        Kit.EqualizeSizes(allHeroButton, formationButton, meterButton, rebirthButton, autoLevelUpButton, powerButton);
    }

    /// <param name="index">The button's position in the row, from 0 on the left.</param>
    KitButton AddButton(int index, string icon, string caption, Action openScreenOrWindow)
    {
        // Leaves 8 between buttons that are 110 wide. The last one, index 5, starts at 10 + 5 *
        // 118 = 600 and ends at 710.
        const float left = 10f, pitch = 118f;
        return Kit.IconButton(listScreen, new Rect(left + index * pitch, 580f, 110f, 72f), icon, caption, () =>
        {
            SoundManager.PlayButtonClick();
            openScreenOrWindow();
        });
    }

    void OpenRebirthWindow()
    {
        // Both window types are built by RebirthConfirm.Build; only the type passed on differs.
        bool canChooseLadder = DataManager.CanOpenNewContent();
        OpenWindow(canChooseLadder ? eWindowType.RebirthConfirm : eWindowType.RebirthConfirm2);
    }

    /// <summary>
    /// Passing this tab as the caller lets OnResult refresh the power caption or the mission arrow.
    /// </summary>
    void OpenWindow(eWindowType window) => WindowManager.Instance.Show(this, window);

    /// <summary>
    /// Away from the stage ladder, ShowMenu replaces both arguments, so the team button then leads
    /// to the damage meter.
    /// </summary>
    void OpenScreen(eHeroMenu menu) => ShowMenu(menu, tabIndex: 0);
}
