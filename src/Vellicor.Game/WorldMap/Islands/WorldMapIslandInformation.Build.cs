using System.Numerics;

namespace Vellicor.Game;

public sealed partial class WorldMapIslandInformation
{
    const int InformationTab = 0, BattleTab = 1, TabCount = 2;
    const float TabHeight = 740f;

    /// <summary>The height of the row at the top of both tabs.</summary>
    const float HeadHeight = 128f;

    /// <summary>The part of a list's width that its rows leave free.</summary>
    const float ListPadding = 16f;

    /// <summary>The colours of a state that is good or bad for the player, as in the game's markup.</summary>
    const string GoodColor = "1EFF00", BadColor = "FF4949";

    static readonly Atlas pictures = Util.GetAtlas(eAtlasType.Island)!;

    /// <summary>The row of a player who holds a place on the island.</summary>
    /// <param name="ShieldButton">Shows the remaining time of this player's shield.</param>
    /// <param name="FightButton">Starts a battle against this player. It is null in the row of the game's own player.</param>
    readonly record struct HolderRow(KitButton ShieldButton, PriceButton? FightButton, IslandUserInfo Holder);

    /// <summary>The parent of each tab's widgets. Only the one of the open tab is active.</summary>
    readonly SceneObject[] tabContents = new SceneObject[TabCount];    // assigned by Build
    TabControl tabs = null!;

    // The widgets of the first tab, which describes the island
    Sprite islandPicture = null!;
    Label islandNameLabel = null!, playerCountLabel = null!, islandStateLabel = null!;
    ListPanel yieldList = null!;

    // The widgets of the second tab, in which the player starts battles for a place on the island
    Label monsterStateLabel = null!, monsterPowerLabel = null!, teamPowerLabel = null!;
    KitButton monsterButton = null!;
    ListPanel holderList = null!;
    readonly List<HolderRow> holderRows = [];
    Pager pager = null!;
    LatestRequest detailRequest = null!;

    [Window(eWindowType.WorldMapIslandInformation)]
    static SceneObject Build() => Kit.Window<WorldMapIslandInformation>("자원섬 정보", (window, body) =>
    {
        window.detailRequest = new LatestRequest(window);
        window.tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "정보", "점령전");
        Rect tabArea = body.ReserveBox(TabHeight);
        window.tabContents[InformationTab] = Kit.Container(body.Object, "information", tabArea);
        window.tabContents[BattleTab] = Kit.Container(body.Object, "battle", tabArea);
        window.BuildIslandDescription(window.tabContents[InformationTab], tabArea.Width);
        window.BuildYieldList(window.tabContents[InformationTab], tabArea.Width);
        window.BuildBattle(window.tabContents[BattleTab], tabArea.Width);
        body.TitleButton("question", window.OnClick_Help);
    }, WindowSize.Tall);

    /// <summary>Builds the top row of the first tab, with the island's picture, name and state.</summary>
    void BuildIslandDescription(SceneObject tab, float width)
    {
        const float iconHeightRatio = 0.85f;
        ListRow head = Kit.Row(tab, new Rect(0f, 0f, width, HeadHeight));
        islandPicture = head.AddIcon(pictures, name: "", iconHeightRatio);
        islandNameLabel = head.AddTitle();
        playerCountLabel = head.AddLine();
        playerCountLabel.Style = Theme.Value;
        islandStateLabel = head.AddLine();
        islandStateLabel.Style = Theme.Value;
    }

    /// <summary>Builds the list of what the island yields in an hour, below a heading.</summary>
    void BuildYieldList(SceneObject tab, float width)
    {
        const float headingY = HeadHeight + 8f, headingHeight = 30f, headingMargin = 4f;
        var headingArea = new Rect(headingMargin, headingY, width - 2f * headingMargin, headingHeight);
        Kit.TranslatedLabel(tab, headingArea, "1시간당 획득 자원", Theme.ValueName);

        const float listY = headingY + headingHeight + 6f, rowGap = 4f;
        const int columns = 2;
        var listArea = new Rect(0f, listY, width, TabHeight - listY);
        var cellPitch = new Vector2((width - ListPadding) / columns, IslandYieldRow.Height + rowGap);
        yieldList = Kit.List(tab, listArea, cellPitch, columns);
    }

    /// <summary>Builds the tab with the island's monsters and the players who hold places.</summary>
    void BuildBattle(SceneObject tab, float width)
    {
        const float gap = 8f;
        ListRow head = Kit.Row(tab, new Rect(0f, 0f, width, HeadHeight));
        head.AddIcon("boss");
        head.AddTitle(Locale.Text("수호 몬스터"));
        monsterStateLabel = head.AddLine();
        monsterStateLabel.Style = Theme.Value;
        monsterPowerLabel = head.AddLine();
        monsterPowerLabel.Style = Theme.Value;
        teamPowerLabel = head.AddLine();
        teamPowerLabel.Style = Theme.Value;
        monsterButton = head.AddPriceButton("전투", eAssetType.IslandTicket, price: 1, OnClick_FightWithMonster).KitButton;

        float listHeight = TabHeight - HeadHeight - Pager.Height - 2f * gap;
        holderList = Kit.List(tab, new Rect(0f, HeadHeight + gap, width, listHeight), new Vector2(width - ListPadding, PersonRow.Pitch));
        holderList.EmptyNote = Locale.Text("점령 중인 유저가 없습니다.");
        var pagerArea = new Rect(0f, TabHeight - Pager.Height, width, Pager.Height);
        pager = Kit.Pager(tab, pagerArea, pageOffset => RequestPage(currentPage + pageOffset));
    }

    /// <summary>Shows what the game knows about the island before the server has answered.</summary>
    void ShowIsland()
    {
        islandPicture.SpriteName = $"island_0{islandLevel}";
        islandNameLabel.Text = Locale.Text("{0} 레벨 자원섬", islandLevel);
        playerCountLabel.Text = Phrase.NameAndValue(Locale.Text("수용 인원"), "-");
        islandStateLabel.Text = Phrase.NameAndValue(Locale.Text("상태"), "-");
        monsterStateLabel.Text = "";
        ShowPowers();
        hasRequestFailed = false;
        monsterButton.IsEnabled = false;
        monsterButton.IsClickableWhenDisabled = false;

        yieldList.Clear();
        foreach (AssetInfoClass yield in user.islandData.GetIslandInfo(islandLevel)!.GetHourlyYield())
            IslandYieldRow.Build(yieldList.Content, yield);
        yieldList.Reposition();
    }

    /// <summary>Shows the battle power of the island's monsters and that of the player's team for the islands.</summary>
    void ShowPowers()
    {
        long monsterPower = user.islandData.GetIslandInfo(islandLevel)!.GuardPower;
        long teamPower = user.GetTotalBattlePower(eUserInfoType.Island, Formation.Island);
        monsterPowerLabel.Text = FormatLine("전투력", monsterPower.ToAbbFormat());
        teamPowerLabel.Text = FormatLine("팀 전투력", teamPower.ToAbbFormat());
    }

    /// <summary>A line with a value, in which the name has another colour.</summary>
    /// <param name="name">The name in Korean, from which it is translated.</param>
    static string FormatLine(string name, string value) => Phrase.NameAndValue($"[FFEBAB]{Locale.Text(name)}", $"[-]{value}");

    /// <summary>Says that the players on the island couldn't be requested.</summary>
    void ShowFailure()
    {
        Toast.Show(eToastMessage.NeedToConnect);
        hasRequestFailed = true;
        monsterButton.IsClickableWhenDisabled = true;
        holderList.ShowFailure(() => RequestPage(currentPage));
        pager.Show(currentPage, currentPage);
    }

    /// <summary>Shows the server's answer: the island's state and the players on the current page.</summary>
    void ShowDetails(IslandDetailInfoClass details)
    {
        hasRequestFailed = false;
        holderList.IsLoading = false;
        int pageCount = Util.DivideRoundingUp(details.currentUserCount, PlayersPerPage);
        pager.Show(currentPage, pageCount);
        playerCountLabel.Text = Phrase.NameAndValue(Locale.Text("수용 인원"), $"{details.currentUserCount}/{details.maximumUserCount}");
        islandStateLabel.Text = GetIslandState(details);

        bool canFightMonster = HasFreePlace(details) && !details.isMine;
        monsterButton.IsEnabled = canFightMonster && user.IsEnoughIslandTicket(eIslandTicketType.Battle);
        monsterButton.IsClickableWhenDisabled = canFightMonster;
        monsterStateLabel.Text = canFightMonster ? FormatState("전투 가능") : FormatState("전투 불가", BadColor);
        ShowHolders(details);
    }

    static bool HasFreePlace(IslandDetailInfoClass details) => details.currentUserCount < details.maximumUserCount;

    /// <summary>Gets the text that says whether the player holds a place on the island, can fight for one, or can't.</summary>
    static string GetIslandState(IslandDetailInfoClass details)
    {
        if (details.isMine)
            return FormatState("점령 중", GoodColor);
        bool canFight = HasFreePlace(details) || (details.userList ?? []).Any(holder => GetShieldSeconds(holder) <= 0);
        return canFight ? FormatState("점령 가능") : FormatState("점령 불가", BadColor);
    }

    /// <param name="status">The Korean text that says whether the player holds a place on the island or can fight for one.</param>
    /// <param name="color">The text's colour, or null for that of the label.</param>
    static string FormatState(string status, string? color = null)
    {
        string value = color is null ? Locale.Text(status) : $"[{color}]{Locale.Text(status)}[-]";
        return FormatLine("상태", value);
    }

    /// <summary>Fills the list with the players who hold places. The game's own player comes first.</summary>
    void ShowHolders(IslandDetailInfoClass details)
    {
        IslandUserInfo[] holders = details.userList ?? [];
        IEnumerable<IslandUserInfo> ownPlayerFirst = holders.OrderByDescending(IsOwn);
        foreach (IslandUserInfo holder in ownPlayerFirst)
            holderRows.Add(BuildHolderRow(holder, hasOwnPlace: details.isMine));
        holderList.Reposition();
        UpdateShields();
    }

    /// <param name="hasOwnPlace">Whether the game's own player holds a place on the island, and therefore can't fight for another one.</param>
    HolderRow BuildHolderRow(IslandUserInfo holder, bool hasOwnPlace)
    {
        PersonRow row = PersonRow.Build(holderList.Content, holderList.Grid.CellPitch.X,
            holder.userNo, Util.GetPortrait(holder.portrait), location: "", holder.nickname);
        row.Clicked = () => ShowProfile(holder.userNo);
        long heldSeconds = Util.GetDiffSec(Util.Now(), holder.getDate ?? "");
        string heldTime = Util.GetDurationInTwoUnits(heldSeconds);
        row.Line = Phrase.NameAndValue(Locale.Text("점령 시간"), heldTime);
        row.IsOwn = IsOwn(holder);
        KitButton shieldButton = row.AddButton("쉴드", () => OnClick_Shield(holder));
        PriceButton? fightButton = IsOwn(holder) ? null : AddFightButton(row, holder, isAllowed: !hasOwnPlace);
        return new HolderRow(shieldButton, fightButton, holder);
    }

    /// <summary>Adds the button for a battle against a player.</summary>
    /// <param name="isAllowed">Whether the player may fight here. If only the ticket is missing, a touch of the button says so.</param>
    PriceButton AddFightButton(PersonRow row, IslandUserInfo holder, bool isAllowed)
    {
        const float width = 112f;
        PriceButton button = row.Row.AddPriceButton("전투", eAssetType.IslandTicket, price: 1, () => OnClick_FightWithPlayer(holder), width);
        button.IsPayable = isAllowed && user.IsEnoughIslandTicket(eIslandTicketType.Battle);
        button.KitButton.IsClickableWhenDisabled = isAllowed;
        return button;
    }

    protected override void OnFixedStep()
    {
        const int framesBetweenUpdates = 60;
        if (World.EveryFrames(framesBetweenUpdates))
            UpdateShields();
    }

    /// <summary>
    /// Shows the remaining time of each shield in place of the button for a battle. In the row of the game's own player, the button for the shield is
    /// always shown, since the player can buy one.
    /// </summary>
    void UpdateShields()
    {
        foreach (var (shieldButton, fightButton, holder) in holderRows)
        {
            long shieldSeconds = GetShieldSeconds(holder);
            bool hasShield = shieldSeconds > 0;
            shieldButton.Object.SetActive(hasShield || IsOwn(holder));
            fightButton?.Object.SetActive(!hasShield);
            shieldButton.BackgroundName = hasShield ? "button HUD" : "button secondary";
            string caption = hasShield ? Util.GetDurationInLargestUnit(shieldSeconds) : Locale.Text("쉴드");
            if (shieldButton.Caption!.Text != caption)
                shieldButton.Caption.Text = caption;
        }
    }

    void OnClick_Shield(IslandUserInfo holder)
    {
        SoundManager.PlayButtonClick();
        if (IsOwn(holder))
            WorldMapIsland.ExplainShield();
        else
            Toast.Show("쉴드 시간 동안 다른 유저의 공격에 면역됩니다.");
    }

    /// <summary>Locks all buttons that start battles while the server hasn't answered the request for a battle.</summary>
    void SetBusy(bool isBusy)
    {
        IsBusy = isBusy;
        monsterButton.IsLocked = isBusy;
        foreach (var (shieldButton, fightButton, _) in holderRows)
        {
            shieldButton.IsLocked = isBusy;
            fightButton?.KitButton.IsLocked = isBusy;
        }
        LoadingManager.Instance.SetShowIndicator(isBusy, this);
    }

    void ShowProfile(int userNo)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.PlayerProfile, userNo, PlayerProfile.OwnMainServer, eUserInfoType.Island);
    }

    static bool IsOwn(IslandUserInfo holder) => holder.userNo == DataManager.GetUserNo();

    /// <summary>Gets the remaining seconds of a player's shield. The result is 0 or negative if the player has no shield.</summary>
    static long GetShieldSeconds(IslandUserInfo holder) =>
        holder.finishedShieldTime.Length > 0 ? Util.GetDiffSec(holder.finishedShieldTime, Util.Now()) : 0;
}
