using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game;

/// <summary>The map's tab on the main screen: the buttons over the map, and the storage that opens in the map's place.</summary>
public sealed partial class WorldMapUI : Component, iMenu, iWindowListener
{
    WorldMap map = null!;    // assigned by Build

    /// <summary>The parent of all buttons that lie over the map.</summary>
    SceneObject menuContainer = null!;

    /// <summary>The buttons of storage, guild, smithy, alchemist and market. The islands don't have them.</summary>
    SceneObject buildingsMenu = null!;

    /// <summary>The buttons below the forest, and those below the regions with mines.</summary>
    SceneObject forestMenu = null!, mineMenu = null!;

    /// <summary>The parent of the storage. It is active while the storage is open.</summary>
    SceneObject content = null!;

    /// <summary>The button that picks up all gold on the forest's path.</summary>
    KitButton getGoldFrame = null!;

    /// <summary>The button that replaces the other players on the forest's path, with the time after which this happens without a payment.</summary>
    KitButton changeOtherPlayersButton = null!;

    ProgressBar changeOtherUserListProgress = null!;
    Label changeOtherUserListRemainTime = null!;

    [Menu(eMainMenu.WorldMap)]
    static SceneObject BuildMenu() => WorldMap.Instance.main;

    public void Show(bool reload)
    {
        AssetUpdateEffectManager.Instance.Clear();
        AssetUI.Instance.ClearAddedAsset();
        SetShowStorage(show: false);
        map.SetShow(true);
        map.ScrollToPlayerPositions();
        UpdateGetGoldButton();
    }

    public void Hide() => map.SetShow(false);

    public bool HasMark() => map.HasMark();

    public bool IsShowStorage() => content.IsActive;

    /// <summary>Opens the storage in place of the map.</summary>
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

    public void OnClick_OpenStorage() => map.RunIfTouchable(ShowStorage);
    public void OnClick_OpenAlchemistShop() => map.OpenWindow(Kind.AlchemistCamp);
    public void OnClick_OpenSpecialMarket() => map.OpenWindow(Kind.SpecialMarket);
    public void OnClick_Forge() => map.OpenWindow(Kind.Smithy);
    public void OnClick_MyArmy() => map.RunIfTouchable(map.MoveToMyArmy);

    public void OnClick_GainAllGold() => map.RunIfTouchable(() =>
    {
        if (!getGoldFrame.IsEnabled)
            Toast.Show("지금은 받을 것이 없습니다.");
        map.GetAllGold();
        UpdateGetGoldButton();
    });

    /// <summary>Asks the player whether to replace the other players on the forest's path for jewels.</summary>
    public void OnClick_ChangeStageOtherUser() => map.RunIfTouchable(() =>
    {
        if (!ServerAddress.IsReachable(DataManager.URL))
        {
            Toast.Show(eToastMessage.NeedToConnect);
            return;
        }
        Payment.AskToBuy(this, eAssetType.Jewel, WorldMap.OtherUserListPrice, "월드맵 유저 리스트 변경", "현재 월드맵의 유저 리스트를 변경할까요?", "변경",
            () => map.ChangeOtherUserList(isPaid: true), paysLater: true);
    });

    /// <summary>Shows the guild's home, or the list of guilds if the player isn't in a guild.</summary>
    public void OnClick_GuildList() => map.RunIfTouchable(() =>
    {
        if (!ServerAddress.IsReachable(DataManager.URL))
            Toast.Show(eToastMessage.NeedToConnect);
        else if (DataManager.Instance.userData.userGuildData.IsJoinedGuild())
            map.EnterGuild((int)eGuildMenu.Main);
        else
            GuildList.Open(this);
    });

    /// <summary>Shows the guild's home after the player has joined a guild from the list.</summary>
    public void OnResult(Kind windowType, eWindowResult result, SceneObject window)
    {
        bool wasGuildChosen = windowType == Kind.GuildList && result == eWindowResult.Confirm;
        if (wasGuildChosen && DataManager.Instance.userData.userGuildData.IsJoinedGuild())
            map.EnterGuild((int)eGuildMenu.Main);
    }

    /// <summary>Shows the buttons that a region has.</summary>
    internal void ShowButtons(eWorldMapMode mode)
    {
        bool hasMines = mode is eWorldMapMode.IceKingdom or eWorldMapMode.Hellfire;
        buildingsMenu.SetActive(hasMines || mode == eWorldMapMode.Forest);
        WorldMapIsland.Instance.Object.SetActive(mode == eWorldMapMode.Island);
        if (mode == eWorldMapMode.Island)
            WorldMapIsland.Instance.UpdateAll();
        forestMenu.SetActive(mode == eWorldMapMode.Forest);
        mineMenu.SetActive(hasMines);
        if (hasMines)
            WorldMapIceKingdom.Instance.UpdateMines();
    }

    /// <summary>Locks the button that replaces the other players on the map, while the new players are being requested.</summary>
    internal void SetListChanging(bool isChanging) => changeOtherPlayersButton.IsLocked = isChanging;

    /// <summary>Shows how long it takes until the server replaces the other players for free.</summary>
    /// <param name="list">The current list, or null before the first one has arrived.</param>
    internal void ShowTimeUntilListChange(ArmyUserDataClass? list)
    {
        changeOtherUserListProgress.Value = list is null ? 0f : 1f - list.GetRemainProgress();
        changeOtherUserListRemainTime.Text = list?.GetRemainTime() ?? "";
    }

    protected override void OnFixedStep()
    {
        const int framesBetweenUpdates = 60;
        if (World.EveryFrames(framesBetweenUpdates))
            UpdateGetGoldButton();
    }

    void UpdateGetGoldButton()
    {
        bool hasGold = map.GetAllGoldAmount() > 0;
        if (getGoldFrame.IsEnabled != hasGold)
            getGoldFrame.IsEnabled = hasGold;
    }

    /// <summary>Shows the storage's frame in place of the map, or the map with its buttons and currencies.</summary>
    void SetShowStorage(bool show)
    {
        if (!show)
            AssetUI.Instance.AddAsset(eAssetType.DungeonTicket, eAssetType.ResetTicket, eAssetType.HonorPoint);
        content.SetActive(show);
        menuContainer.SetActive(!show);
        map.SetCoveredByStorage(show);
    }
}
