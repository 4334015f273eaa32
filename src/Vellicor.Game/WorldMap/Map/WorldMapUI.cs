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
    SceneObject storageFrame = null!;

    /// <summary>The button that picks up all gold on the forest's path.</summary>
    KitButton collectGiftsButton = null!;

    /// <summary>
    /// The button with which the player pays jewels to replace the other players on the forest's path. It also shows the time until they are replaced for free.
    /// </summary>
    KitButton newPlayersButton = null!;

    ProgressBar newPlayersTimeBar = null!;
    Label newPlayersTimeLabel = null!;

    [Menu(eMainMenu.WorldMap)]
    static SceneObject BuildMenu() => WorldMap.Instance.TabContent;

    public void Show(bool reload)
    {
        AssetUpdateEffectManager.Instance.Clear();
        AssetUI.Instance.RemoveAddedCounters();
        SetStorageShown(show: false);
        map.SetTabShown(true);
        map.ScrollToPlayerPositions();
        UpdateCollectGiftsButton();
    }

    public void Hide() => map.SetTabShown(false);

    public bool HasMark() => map.HasMark();

    public bool HasUrgentMark() => DataManager.Instance.userData.islandStorageData.HasUrgentMark;

    public void ScrollToMark() => map.ScrollToMark(map.CurrentRegion);

    public bool IsStorageShown() => storageFrame.IsActive;

    /// <summary>Opens the storage in place of the map.</summary>
    public void ShowStorage()
    {
        SetStorageShown(show: true);
        StorageUI.Instance.Object.SetParent(storageFrame, keepPosition: false);
        StorageUI.Instance.Show(reload: false);
    }

    public void HideStorage()
    {
        StorageUI.Instance.Hide();
        SetStorageShown(show: false);
    }

    public void OnClick_OpenStorage() => map.RunIfTouchable(ShowStorage);
    public void OnClick_OpenAlchemistShop() => map.OpenWindow(eWindowType.AlchemistCamp);
    public void OnClick_OpenSpecialMarket() => map.OpenWindow(eWindowType.SpecialMarket);
    public void OnClick_Forge() => map.OpenWindow(eWindowType.Smithy);
    public void OnClick_OwnMarker() => map.RunIfTouchable(map.ScrollToOwnMarker);

    public void OnClick_CollectGifts() => map.RunIfTouchable(() =>
    {
        if (map.GetGoldOfAllGifts() == 0)
            Toast.Show("지금은 받을 것이 없습니다.");
        map.CollectAllGifts();
        UpdateCollectGiftsButton();
    });

    /// <summary>
    /// Asks whether the player wants to pay jewels, so that new players replace the present ones on the forest's path, and says when they are replaced for free.
    /// </summary>
    public void OnClick_NewPlayers() => map.RunIfTouchable(() =>
    {
        if (!ServerAddress.IsReachable(DataManager.URL))
        {
            Toast.Show(eToastMessage.NeedToConnect);
            return;
        }
        const string question = "월드맵의 유저들을 내 역대 최고 스테이지 근처의 유저들로 변경할까요?\r\n{0} 후에 무료로 변경됩니다.";
        Payment.AskToBuy(this, eAssetType.Jewel, WorldMap.NewPlayersPrice, "월드맵 유저 리스트 변경", question, "변경@유저",
            () => map.RequestNewPlayers(isPaid: true), isPaidOnDelivery: true, valueInMessage: map.TimeUntilNewPlayers);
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
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        bool wasGuildChosen = windowType == eWindowType.GuildList && result == eWindowResult.Confirm;
        if (wasGuildChosen && DataManager.Instance.userData.userGuildData.IsJoinedGuild())
            map.EnterGuild((int)eGuildMenu.Main);
    }

    internal void ShowButtons(eMapRegion region)
    {
        bool hasMines = region is eMapRegion.IceKingdom or eMapRegion.Hellfire;
        buildingsMenu.SetActive(hasMines || region == eMapRegion.Forest);
        WorldMapIsland.Instance.Object.SetActive(region == eMapRegion.Island);
        if (region == eMapRegion.Island)
            WorldMapIsland.Instance.UpdateAll();
        forestMenu.SetActive(region == eMapRegion.Forest);
        mineMenu.SetActive(hasMines);
        if (hasMines)
            WorldMapIceKingdom.Instance.UpdateMines();
    }

    /// <summary>Locks the button that replaces the other players on the map, while the new players are being requested.</summary>
    internal void LockNewPlayersButton(bool isLocked) => newPlayersButton.IsLocked = isLocked;

    /// <summary>Shows how long it takes until the server replaces the other players for free.</summary>
    /// <param name="list">The current list, or null before the first one has arrived.</param>
    internal void ShowTimeUntilNewPlayers(ArmyUserDataClass? list)
    {
        newPlayersTimeBar.Value = list is null ? 0f : 1f - list.GetElapsedRatio();
        newPlayersTimeLabel.Text = list?.GetRemainingTimeText() ?? "";
    }

    protected override void OnFixedStep()
    {
        const int framesBetweenUpdates = 60;
        if (World.EveryFrames(framesBetweenUpdates))
            UpdateCollectGiftsButton();
    }

    void UpdateCollectGiftsButton() => collectGiftsButton.IsEnabled = map.GetGoldOfAllGifts() > 0;

    /// <summary>Shows the storage's frame in place of the map, or the map with its buttons and currencies.</summary>
    void SetStorageShown(bool show)
    {
        if (!show)
            AssetUI.Instance.AddCounters(eAssetType.DungeonTicket, eAssetType.ResetTicket, eAssetType.HonorPoint);
        storageFrame.SetActive(show);
        menuContainer.SetActive(!show);
        map.SetCoveredByStorage(show);
    }
}
