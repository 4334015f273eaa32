using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>The map's tab on the main screen: the buttons over the map, and the storage that opens in its place.</summary>
public sealed partial class WorldMapUI : Component, iMenu, iMessageBox
{
    WorldMap map = null!;    // bound by Build
    SceneObject menuContainer = null!, countryMenu = null!, forestMenu = null!, mineMenu = null!;
    /// <summary>Where the storage stands.</summary>
    SceneObject content = null!;
    KitButton getGoldFrame = null!, chageOtherUserListButton = null!;
    ProgressBar changeOtherUserListProgress = null!;
    Label changeOtherUserListRemainTime = null!;

    [Menu(eMainManu.WorldMap)]
    static SceneObject BuildMenu() => WorldMap.Instance.main;

    public void Show(bool reload)
    {
        AssetUpdateEffectManager.Instance.Clear();
        AssetUI.Instance.ClearAddedAsset();
        SetShowStorage(show: false);
        map.SetShow(true);
        map.ScrollToPlayerPositions();
        UpdateButtons();
    }

    public void Hide() => map.SetShow(false);

    public bool HasMark() => map.HasMark();

    public bool IsShowStorage() => content.IsActive;

    public void ShowStorage()
    {
        SetShowStorage(show: true);
        StorageUI.Instance.Object.SetParent(content, keepPosition: false);
        StorageUI.Instance.Show(reload: false);
    }

    public void HideStorage()
    {
        StorageUI.Instance.Hide();
        SetShowStorage(show: false);
    }

    public void OnClick_OpenStorage() => map.HandleTouch(ShowStorage);
    public void OnClick_OpenAlchemistShop() => map.OpenWindow(Kind.AlchemistCamp);
    public void OnClick_OpenSpecialMarket() => map.OpenWindow(Kind.SpecialMarket);
    public void OnClick_Forge() => map.OpenWindow(Kind.Smithy);
    public void OnClick_MyArmy() => map.HandleTouch(map.MoveToMyArmy);

    public void OnClick_GainAllGold() => map.HandleTouch(() =>
    {
        if (!getGoldFrame.IsEnabled)
            Toast.Show("지금은 받을 것이 없습니다.");
        map.GetAllGold();
        UpdateButtons();
    });

    public void OnClick_ChangeStageOtherUser() => map.HandleTouch(() =>
    {
        if (!ServerAddress.IsReachable(DataManager.URL))
            Toast.Show(eToastMessage.NeedToConnect);
        else
            Payment.AskToBuy(this, eAssetType.Jewel, WorldMap.OtherUserListPrice, "월드맵 유저 리스트 변경", "현재 월드맵의 유저 리스트를 변경할까요?", "변경",
                () => map.ChangeOtherUserList(isPaid: true), paysLater: true);
    });

    /// <summary>To the guild's home, or to the list of guilds.</summary>
    public void OnClick_GuildList() => map.HandleTouch(() =>
    {
        if (!ServerAddress.IsReachable(DataManager.URL))
            Toast.Show(eToastMessage.NeedToConnect);
        else if (DataManager.Instance.userData.userGuildData.IsJoinedGuild())
            map.EnterGuild(0);
        else
            GuildList.Open(this);
    });

    public void OnResult(Kind messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == Kind.GuildList && result == eMessageBoxResult.Confirm && DataManager.Instance.userData.userGuildData.IsJoinedGuild())
            map.EnterGuild(0);
    }

    /// <summary>Each region has buttons of its own. The islands have no houses.</summary>
    internal void ShowButtons(eWorldMapMode mode)
    {
        bool hasMines = mode is eWorldMapMode.IceKingdom or eWorldMapMode.Hellfire;
        countryMenu.SetActive(hasMines || mode == eWorldMapMode.Forest);
        WorldMapIsland.Instance.Object.SetActive(mode == eWorldMapMode.Island);
        if (mode == eWorldMapMode.Island)
            WorldMapIsland.Instance.UpdateAll();
        forestMenu.SetActive(mode == eWorldMapMode.Forest);
        mineMenu.SetActive(hasMines);
        if (hasMines)
            WorldMapIceKingdom.Instance.UpdateMines();
    }

    /// <summary>While the others are being chosen, nobody can ask for others again.</summary>
    internal void SetListChanging(bool isChanging) => chageOtherUserListButton.IsLocked = isChanging;

    internal void ShowTimeUntilListChange(ArmyUserDataClass? list)
    {
        changeOtherUserListProgress.Value = list is null ? 0f : 1f - list.GetRemainProgress();
        changeOtherUserListRemainTime.Text = list?.GetRemainTime() ?? "";
    }

    protected override void OnFixedStep()
    {
        if (World.EveryFrames(60))
            UpdateButtons();
    }

    void UpdateButtons()
    {
        bool hasGold = map.GetAllGoldAmount() > 0;
        if (getGoldFrame.IsEnabled != hasGold)
            getGoldFrame.IsEnabled = hasGold;
    }

    void SetShowStorage(bool show)
    {
        if (!show)
            AssetUI.Instance.AddAsset(eAssetType.DungeonTicket, eAssetType.ResetTicket, eAssetType.HonorPoint);
        content.SetActive(show);
        menuContainer.SetActive(!show);
        map.SetCoveredByStorage(show);
    }
}
