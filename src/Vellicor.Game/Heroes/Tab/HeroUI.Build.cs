using System.Numerics;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

public sealed partial class HeroUI
{
    const float RowPitch = 136f;

    readonly List<SceneObject> screens = [];
    SceneObject main = null!;    // bound by Build
    ListPanel list = null!;
    TeamManagementUI teamManagementUI = null!;
    HeroShopUI heroShopUI = null!;
    KitButton allHeroButton = null!, formationButton = null!, rebirthButton = null!, autoLevelUpButton = null!, powerButton = null!;

    [Menu(eMainManu.Hero)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(HeroUI));
        HeroUI screen = root.AddComponent<HeroUI>();
        screen.main = new SceneObject("list", root);
        screen.BuildButtons();
        screen.list = Kit.List(screen.main, new Rect(10f, 664f, HeroCard.Width, 512f), new Vector2(HeroCard.Width, RowPitch), hasWell: false);
        SceneObject team = TeamManagementUI.Build();
        screen.teamManagementUI = team.GetRequiredComponent<TeamManagementUI>();
        screen.heroShopUI = HeroShopUI.Build();
        foreach (SceneObject other in (ReadOnlySpan<SceneObject>)[team, screen.heroShopUI.Object, dpsUI.Object, heroInfoUI.Object])
            other.SetParent(root, keepPosition: false);
        screen.screens.AddRange([screen.main, team, screen.heroShopUI.Object, dpsUI.Object, heroInfoUI.Object]);
        screen.Hide();
        return root;
    }

    void BuildButtons()
    {
        allHeroButton = AddButton(0, "book of heroes", "영웅 도감", () => Open(Kind.AllHeroList));
        formationButton = AddButton(1, "team", "팀 관리", () => OpenMenu(eHeroMenu.TeamManagement));
        KitButton meterButton = AddButton(2, "meter", "DPS", () => OpenMenu(eHeroMenu.DPS));
        rebirthButton = AddButton(3, "rebirth", "환생", () => Open(DataManager.CanOpenNewContent() ? Kind.RebirthConfirm : Kind.RebirthConfirm2));
        autoLevelUpButton = AddButton(4, "level up", "자동 레벨업", () => Open(Kind.AutoLevelUp));
        powerButton = AddButton(5, "magic", "파워", () => Open(Kind.HeroLevelPowerUp));
        allHeroButton.MarkWhile(() => CanGetFreeHero);
        formationButton.MarkWhile(() => HasHeroForEmptySlot);
        rebirthButton.MarkWhile(() => DataManager.Instance.userData.IsRebirthDue);
        powerButton.MarkWhile(() => HeroLevelPowerUp.IsUpgradeDue);
        Kit.EqualizeSizes(allHeroButton, formationButton, meterButton, rebirthButton, autoLevelUpButton, powerButton);
    }

    KitButton AddButton(int place, string icon, string caption, Action open) =>
        Kit.IconButton(main, new Rect(10f + place * 118f, 580f, 110f, 72f), icon, caption, () =>
        {
            SoundManager.PlayButtonClick();
            open();
        });

    void Open(eMessageBoxType window) => MessageBoxManager.Instance.Show(this, window);
    void OpenMenu(eHeroMenu menu) => ShowMenu(menu, tabIndex: 0);
}
