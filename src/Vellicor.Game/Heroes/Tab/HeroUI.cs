using static Vellicor.Game.eMissionID;

namespace Vellicor.Game;

/// <summary>
/// The hero tab. Its main screen lists the party's heroes. Its other screens are the team editor, the damage meter, the comparison of all heroes, and the
/// page of one hero.
/// </summary>
public sealed partial class HeroUI : SingletonComponent<HeroUI>, iMenu, iWindowListener
{
    /// <summary>The missions whose arrow points at something in the list of heroes.</summary>
    static readonly eMissionID[] missionsInList = [HeroLevelUp, HeroAutoLevelUp, HeroReinforce, HeroPromote, HeroSkillLevelUp];

    static HeroSkillUI skillUI => HeroSkillUI.Instance;
    static HeroInfoUI heroInfoUI => HeroInfoUI.Instance;
    static DPSUI damageMeter => DPSUI.Instance;

    public void Init()
    {
        UpdateHeroList();
        UpdateLevelUpPower();
        heroInfoUI.UpdateHeroList();
    }

    public void Show(bool reload)
    {
        if (reload)
        {
            UpdateListIfPartyCanChange();
            ScrollToMark();
        }
        ShowMenu(eHeroMenu.Main, tabIndex: 0);
    }

    /// <summary>Whether the player can change the party now. That is only possible while it fights on the stage ladder.</summary>
    static bool CanPartyBeChanged => GameManager.Instance.IsOnLadder;

    /// <summary>
    /// Updates the list of heroes if the party fights on the stage ladder. In other battles, the skill buttons below the battlefield may belong to heroes who
    /// aren't in the list, and an update would replace these buttons.
    /// </summary>
    void UpdateListIfPartyCanChange()
    {
        if (CanPartyBeChanged)
            UpdateHeroList();
    }

    public void Hide()
    {
        foreach (SceneObject screen in screens)
            screen.SetActive(false);
    }

    /// <summary>Hides the skill buttons, which lie outside this tab's own screens. The main menu calls this whenever it is about to show a tab.</summary>
    public void HideAll() => skillUI.Object.SetActive(false);

    public bool TryStayOpen()
    {
        if (!IsListShown() || !GameManager.Instance.IsOnLadder)
            return false;
        skillUI.Object.SetActive(true);
        ShowMissionArrow();
        return true;
    }

    /// <summary>
    /// Closes the damage meter. If the party fights in another battle than the stage ladder, such as a dungeon, the game asks instead whether the player wants
    /// to leave this battle.
    /// </summary>
    /// <returns>False if the damage meter isn't shown. Then nothing happens.</returns>
    public bool TryGoBack()
    {
        if (!damageMeter.IsShown())
            return false;
        damageMeter.DoClose();
        return true;
    }

    /// <summary>
    /// Shows one of the tab's screens. While the party isn't on the stage ladder but in another battle, such as a dungeon, this is always the damage
    /// meter, because the party can't be changed then.
    /// </summary>
    /// <param name="tabIndex">The tab of the damage meter, or the <see cref="eTeamType"/> of the team editor. Other screens ignore it.</param>
    public void ShowMenu(eHeroMenu menu, int tabIndex)
    {
        if (!CanPartyBeChanged)
        {
            menu = eHeroMenu.DPS;
            tabIndex = (int)GameManager.Instance.Kind.Meter;
        }

        Hide();
        if (missionsInList.Contains(MissionManager.Instance.GetCurrentMissionID()))
            SelectArrow.Instance.Hide();
        AssetUI.Instance.RemoveAddedCounters();
        skillUI.Object.SetActive(menu is eHeroMenu.Main or eHeroMenu.DPS);
        switch (menu)
        {
            case eHeroMenu.Main:
                ShowHeroList();
                break;
            case eHeroMenu.DPS:
                damageMeter.Object.SetActive(true);
                damageMeter.ShowTab(tabIndex);
                DeviceManager.Instance.LetBackKeyReturnTo(eMainMenu.Hero);
                break;
            case eHeroMenu.TeamManagement:
                teamManagementUI.Object.SetActive(true);
                teamManagementUI.Init((eTeamType)tabIndex);
                DeviceManager.Instance.LetBackKeyReturnTo(eMainMenu.Hero);
                break;
            case eHeroMenu.Comparison:
                heroComparison.Object.SetActive(true);
                heroComparison.Show();
                DeviceManager.Instance.LetBackKeyReturnTo(eMainMenu.Hero);
                break;
        }
        ShowMissionArrow();
    }

    /// <summary>
    /// Shows the page of one hero. It also shows how much the player owns of everything that makes the hero stronger: honour points, rebirth points and dust.
    /// </summary>
    public void ShowHeroInfo(Hero hero)
    {
        Hide();
        AssetUI.Instance.RemoveAddedCounters();
        AssetUI.Instance.AddCounters(eAssetType.HonorPoint, eAssetType.RebirthPoint);
        AssetUI.Instance.AddCounters(ItemData.Instance.GetItem(eItemID.DustOfSoul)!);
        heroInfoUI.Object.SetActive(true);
        heroInfoUI.ShowHero(hero, scrollsToPortrait: true);
    }

    public bool IsListShown() => listScreen.IsActive;

    public bool IsTeamManagementShown() => teamManagementUI.IsShown();
    public void HideTeamManagement() => teamManagementUI.Hide();

    /// <summary>Adds a hero that the player has just bought to all lists of owned heroes.</summary>
    public void UpdateAfterPurchase()
    {
        heroInfoUI.UpdateHeroList();
        if (IsTeamManagementShown())
            teamManagementUI.UpdateHeroList();
    }

    [BackKey(eBackKeyOrder.Team)]
    static bool HideTeamByBackKey() => BackKeyAttribute.CloseIfOpen(Instance.IsTeamManagementShown(), Instance.HideTeamManagement);

    public void BattleUpdate()
    {
        foreach (HeroRow row in rows)
            row.BattleUpdate();
        skillUI.BattleUpdate();
        damageMeter.BattleUpdate();
    }

    /// <summary>
    /// Writes the player's level-up power on the button that opens the window for raising it. This power decides how much each level and each reinforce level
    /// adds to a hero's stats.
    /// </summary>
    public void UpdateLevelUpPower() =>
        powerButton.Caption!.Text = $"{Locale.Text("파워")} {DataManager.Instance.userData.GetLevelUpPower()}";

    /// <summary>Points the arrow at the control that the current mission needs, if the control is on a screen of this tab.</summary>
    public void ShowMissionArrow()
    {
        if (heroInfoUI.IsShown())
        {
            heroInfoUI.ShowMissionArrow();
            return;
        }
        if (!IsListShown())
            return;

        SceneObject? control = GetControlForMission(MissionManager.Instance.GetCurrentMissionID());
        if (control is null)
            return;
        bool isInRowOfList = control.GetComponentInParents<HeroRow>() is not null;
        if (isInRowOfList)
            ScrollListToTop();
        MissionManager.Instance.UpdateCard();    // The card names the hero to whom the arrow leads.
        SelectArrow.Instance.PointTo(control);
    }

    SceneObject? GetControlForMission(eMissionID mission) => mission switch
    {
        HeroLevelUp => GetSelectedRow()?.FirstLevelUpButton,
        HeroPromote => GetRowToPromote()?.Portrait.Object,
        HeroReinforce or HeroSkillLevelUp => GetSelectedRow()?.Portrait.Object,
        HeroAutoLevelUp => autoLevelUpButton.Object,
        Rebirth => rebirthButton.Object,
        HeroPurchase => allHeroButton.Object,
        HeroFormation => formationButton.Object,
        _ => null,
    };

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == eWindowType.HeroLevelPowerUp)
            UpdateLevelUpPower();
        else if (windowType is eWindowType.AutoLevelUp or eWindowType.RebirthConfirm or eWindowType.RebirthConfirm2)
            ShowMissionArrow();
    }

    void ShowHeroList()
    {
        listScreen.SetActive(true);
        UpdateLevelUpPower();
        AssetUI.Instance.AddCounters(eAssetType.RebirthPoint, eAssetType.Silver);
        UpdateRows();
        SelectHeroForMissionArrow();
        DeviceManager.Instance.ForgetTabsForBackKey();
    }

    void SelectHeroForMissionArrow()
    {
        bool hasMissionsLeft = !MissionManager.Instance.AreAllMissionsDone();
        if (hasMissionsLeft)
            SelectFirstHero();
    }
}
