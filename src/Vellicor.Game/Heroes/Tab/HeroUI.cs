using static Vellicor.Game.eMissionID;

namespace Vellicor.Game;

/// <summary>The hero tab: the party's list, and the screens behind it.</summary>
public sealed partial class HeroUI : SingletonMono_Destroyable<HeroUI>, iMenu, iMessageBox
{
    static readonly eMissionID[] arrowsOfList = [HeroLevelUp, HeroAutoLevelUp, HeroReinforce, HeroPromote, HeroSkillLevelUp];

    static HeroSkillUI skillUI => HeroSkillUI.Instance;
    static HeroInfoUI heroInfoUI => HeroInfoUI.Instance;
    static DPSUI dpsUI => DPSUI.Instance;

    public void Init()
    {
        UpdateHeroList();
        UpdateLevelUpPower();
        heroInfoUI.Init();
    }

    public void Show(bool reload)
    {
        // Elsewhere others may be fighting, and the skill buttons are theirs.
        if (reload && GameManager.Instance.IsOnLadder)
            UpdateHeroList();
        if (reload)
            ScrollToMark();    // the new list stands at its top
        ShowMenu(eHeroMenu.Main, tabIndex: 0);
    }

    public void Hide()
    {
        foreach (SceneObject screen in screens)
            screen.SetActive(false);
    }

    /// <summary>Another tab is shown, which has no use for the chosen hero's skills.</summary>
    public void HideAll() => skillUI.Object.SetActive(false);

    public bool OnTouchedAgain()
    {
        if (!IsShow() || !GameManager.Instance.IsOnLadder)
            return false;
        skillUI.Object.SetActive(true);
        ShowQuestArrow();
        return true;
    }

    /// <summary>The damage meter asks before it leaves a battle.</summary>
    public bool TryGoBack()
    {
        if (!dpsUI.IsShow())
            return false;
        dpsUI.DoClose();
        return true;
    }

    /// <summary>Away from the ladder the damage meter stands here whatever was asked for: nobody changes heroes in the middle of a battle.</summary>
    /// <param name="tabIndex">Of the damage meter, or the kind of team.</param>
    public void ShowMenu(eHeroMenu menu, int tabIndex)
    {
        if (!GameManager.Instance.IsOnLadder)
            (menu, tabIndex) = (eHeroMenu.DPS, (int)GameManager.Instance.Kind.Meter);
        Hide();
        if (arrowsOfList.Contains(MissionManager.Instance.GetCurrentMissionID()))
            SelectArrow.Instance.DoHide();
        AssetUI.Instance.ClearAddedAsset();
        skillUI.Object.SetActive(menu is eHeroMenu.Main or eHeroMenu.DPS);
        switch (menu)
        {
            case eHeroMenu.Main:
                ShowMain();
                break;
            case eHeroMenu.DPS:
                dpsUI.Object.SetActive(true);
                dpsUI.ShowTab(tabIndex);
                DeviceManager.Instance.AddBackMenuQueue(eMainManu.Hero);
                break;
            case eHeroMenu.TeamManagement:
                teamManagementUI.Object.SetActive(true);
                teamManagementUI.Init((eTeamType)tabIndex);
                DeviceManager.Instance.AddBackMenuQueue(eMainManu.Hero);
                break;
            case eHeroMenu.Shop:
                heroShopUI.Object.SetActive(true);
                heroShopUI.Show();
                DeviceManager.Instance.AddBackMenuQueue(eMainManu.Hero);
                break;
        }
        ShowQuestArrow();
    }

    public void ShowHeroInfo(UserCharacterInfo hero)
    {
        Hide();
        AssetUI.Instance.ClearAddedAsset();
        AssetUI.Instance.AddAsset(eAssetType.HonorPoint, eAssetType.RebirthPoint);
        AssetUI.Instance.AddAsset(ItemData.Instance.GetItem(eItemID.DustOfSoul)!);
        heroInfoUI.Object.SetActive(true);
        heroInfoUI.Show(hero, setFocus: true);
    }

    /// <summary>The party's list is shown.</summary>
    public bool IsShow() => main.IsActive;

    public bool IsShowTeamManagementUI() => teamManagementUI.IsShow();
    public void HideTeamManagementUI() => teamManagementUI.Hide();

    /// <summary>A hero has joined, perhaps while the team is being placed.</summary>
    public void UpdateAfterPurchase()
    {
        heroInfoUI.UpdateHeroList();
        if (IsShowTeamManagementUI())
            teamManagementUI.UpdateHeroList();
    }

    [BackKey(eBackKeyOrder.Team)]
    static bool HideTeamByBackKey() => BackKeyAttribute.Close(Instance.IsShowTeamManagementUI(), Instance.HideTeamManagementUI);

    public void BattleUpdate()
    {
        foreach (HeroItem item in heroList)
            item.BattleUpdate();
        skillUI.BattleUpdate();
        dpsUI.BattleUpdate();
    }

    public void UpdateLevelUpPower() =>
        powerButton.Caption!.Text = $"{Locale.Text("파워")} {DataManager.Instance.userData.GetLevelUpPower()}";

    /// <summary>Points at what the beginner's mission asks for.</summary>
    public void ShowQuestArrow()
    {
        if (heroInfoUI.IsShow())
            heroInfoUI.ShowQuestArrow();
        if (!IsShow())
            return;
        SceneObject? target = MissionManager.Instance.GetCurrentMissionID() switch
        {
            HeroLevelUp => GetSelectHeroItem()?.FirstLevelUpButton,
            HeroPromote => GetItemToPromote()?.Portrait.Object,
            HeroReinforce or HeroSkillLevelUp => GetSelectHeroItem()?.Portrait.Object,
            HeroAutoLevelUp => autoLevelUpButton.Object,
            Rebirth => rebirthButton.Object,
            HeroPurchase => allHeroButton.Object,
            HeroFormation => formationButton.Object,
            _ => null,
        };
        if (target is null)
            return;
        if (target.GetComponentInParents<HeroItem>() is not null)
            ResetView();
        SelectArrow.Instance.DoShow(target);
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == eMessageBoxType.HeroLevelPowerUp)
            UpdateLevelUpPower();
        else if (messageBoxType is eMessageBoxType.AutoLevelUp or eMessageBoxType.RebirthConfirm or eMessageBoxType.RebirthConfirm2)
            ShowQuestArrow();
    }

    void ShowMain()
    {
        main.SetActive(true);
        UpdateLevelUpPower();
        AssetUI.Instance.AddAsset(eAssetType.RebirthPoint, eAssetType.Silver);
        UpdateAll();
        if (!MissionManager.Instance.CompletedAllMission())
            SetSelectFirstHero();
        DeviceManager.Instance.ClearBackMenuQueue();
    }
}
