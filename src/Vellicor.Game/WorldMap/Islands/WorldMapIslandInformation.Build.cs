using System.Numerics;

namespace Vellicor.Game;

public sealed partial class WorldMapIslandInformation
{
    const float PageHeight = 740f, HeadHeight = 128f, PictureSize = 112f, TextX = 132f;

    static readonly Atlas pictures = Util.GetAtlas(eAtlasType.Island)!;

    readonly SceneObject[] pages = new SceneObject[2];    // bound by Build
    readonly List<(KitButton Shield, PriceButton? Fight, IslandUserInfo Holder)> fights = [];
    LatestRequest inquiry = null!;
    TabControl tabs = null!;
    Sprite infoIcon = null!;
    Label infoTitle = null!, infoMaximumCount = null!, infoStatus = null!, monsterFightStatus = null!;
    ListPanel yields = null!, holders = null!;
    KitButton monsterButton = null!;
    Pager pager = null!;

    [Window(eMessageBoxType.WorldMapIslandInformation)]
    static SceneObject Build() => Kit.Window<WorldMapIslandInformation>("자원섬 정보", (window, body) =>
    {
        window.inquiry = new LatestRequest(window);
        window.tabs = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), "정보", "점령전");
        Rect page = body.TakeHeight(PageHeight);
        for (int i = 0; i < 2; i++)
            window.pages[i] = Kit.Container(body.Object, i == 0 ? "information" : "battle", page);
        window.BuildInformation(window.pages[0], page.Width);
        window.BuildBattle(window.pages[1], page.Width);
        body.TitleButton("question", window.OnClick_IslandManual);
    }, WindowSize.Tall);

    void BuildInformation(SceneObject page, float width)
    {
        const float rowHeight = 30f, listTop = HeadHeight + 44f;
        Kit.NineSlice(page, new Rect(0f, 0f, width, HeadHeight), "row");
        infoIcon = Kit.Icon(page, new Rect(10f, 8f, PictureSize, PictureSize), pictures, "");
        infoTitle = Kit.Label(page, new Rect(TextX, 14f, width - TextX - 12f, rowHeight), "", Theme.RowTitle with { Size = 23f });
        infoMaximumCount = Kit.Label(page, new Rect(TextX, 50f, width - TextX - 12f, rowHeight), "", Theme.Body);
        infoStatus = Kit.Label(page, new Rect(TextX, 82f, width - TextX - 12f, rowHeight), "", Theme.Body);
        Kit.TranslatedLabel(page, new Rect(4f, HeadHeight + 8f, width - 8f, rowHeight), "1 시간당 획득 자원", Theme.ValueName);
        yields = Kit.List(page, new Rect(0f, listTop, width, PageHeight - listTop), new Vector2((width - 16f) / 2f, IslandYieldRow.Height + 4f), columns: 2);
    }

    void BuildBattle(SceneObject page, float width)
    {
        const float buttonWidth = 160f, gap = 8f;
        Kit.NineSlice(page, new Rect(0f, 0f, width, HeadHeight), "row");
        Kit.Icon(page, new Rect(14f, 16f, 96f, 96f), "boss");
        Kit.TranslatedLabel(page, new Rect(TextX, 28f, width - TextX - buttonWidth - 24f, 32f), "수호 몬스터", Theme.RowTitle with { Size = 23f });
        monsterFightStatus = Kit.Label(page, new Rect(TextX, 66f, width - TextX - buttonWidth - 24f, 30f), "", Theme.Body);
        PriceButton fight = Kit.PriceButton(page, new Rect(width - buttonWidth - 12f, 24f, buttonWidth, 80f),
            "전투", eAssetType.IslandTicket, 1, OnClick_FightWithMonster);
        monsterButton = fight.Button;
        float listHeight = PageHeight - HeadHeight - Pager.Height - 2f * gap;
        holders = Kit.List(page, new Rect(0f, HeadHeight + gap, width, listHeight), new Vector2(width - 16f, PersonRow.Pitch));
        holders.EmptyNote = Locale.Text("점령 중인 유저가 없습니다.");
        pager = Kit.Pager(page, new Rect(0f, PageHeight - Pager.Height, width, Pager.Height), by => UpdateInfo(currentPage + by));
    }

    /// <summary>What the game knows without the server.</summary>
    void ShowIsland()
    {
        infoIcon.SpriteName = $"island_0{islandLevel}";
        infoTitle.Text = Locale.Text("{0} 레벨 자원섬", islandLevel);
        infoMaximumCount.Text = Phrase.NameAndValue(Locale.Text("수용 인원"), "-");
        infoStatus.Text = Phrase.NameAndValue(Locale.Text("상태"), "-");
        monsterFightStatus.Text = "";
        isUnknown = monsterButton.IsEnabled = monsterButton.Button.IsClickableWhenDisabled = false;
        yields.Clear();
        foreach (AssetInfoClass row in user.islandData.GetIslandInfo(islandLevel)!.GetItemList())
            IslandYieldRow.Build(yields.Content, row);
        yields.Reposition();
    }

    void ShowFailure()
    {
        Toast.Show(eToastMessage.NeedToConnect);
        isUnknown = monsterButton.Button.IsClickableWhenDisabled = true;
        holders.ShowFailure(() => UpdateInfo(currentPage));
        pager.Show(currentPage, currentPage);
    }

    void ShowDetails(IslandDetailInfoClass details)
    {
        isUnknown = false;
        holders.IsLoading = false;
        pager.Show(currentPage, (details.currentUserCount + PAGE_SIZE - 1) / PAGE_SIZE);
        infoMaximumCount.Text = Phrase.NameAndValue(Locale.Text("수용 인원"), $"{details.currentUserCount}/{details.maximumUserCount}");
        bool hasRoom = details.currentUserCount < details.maximumUserCount, canFight = hasRoom && !details.isMine;
        infoStatus.Text = details.isMine ? Status("점령 중", "1EFF00")
            : hasRoom || (details.userList ?? []).Any(holder => ShieldSeconds(holder) <= 0) ? Status("점령 가능") : Status("점령 불가", "FF4949");
        monsterButton.IsEnabled = canFight && user.IsEnoughIslandTicket(eIslandTicketType.Battle);
        monsterButton.Button.IsClickableWhenDisabled = canFight;
        monsterFightStatus.Text = canFight ? Status("전투 가능") : Status("전투 불가", "FF4949");
        ShowHolders(details);

        static string Status(string text, string? color = null) =>
            Phrase.NameAndValue($"[FFEBAB]{Locale.Text("상태")}", $"[-]{(color is null ? Locale.Text(text) : $"[{color}]{Locale.Text(text)}[-]")}");
    }

    /// <summary>The player first.</summary>
    void ShowHolders(IslandDetailInfoClass details)
    {
        const float fightWidth = 112f;
        foreach (IslandUserInfo holder in (details.userList ?? []).OrderBy(holder => !IsOwn(holder)))
        {
            PersonRow row = PersonRow.Build(holders.Content, holders.Grid.CellPitch.X,
                holder.userNo, Util.GetPortrait(holder.portrait), location: "", holder.nickname);
            row.Clicked = () => ShowProfile(holder.userNo);
            row.Line = Phrase.NameAndValue(Locale.Text("점령 시간"), Util.GetRemainTimeInfoTextType2(Util.GetDiffSec(Util.Now(), holder.getDate ?? "")));
            row.IsOwn = IsOwn(holder);
            KitButton shield = row.AddButton("쉴드", () => OnClick_Shield(holder));
            PriceButton? fight = IsOwn(holder) ? null : row.Row.AddPriceButton("전투", eAssetType.IslandTicket, 1, () => Fight(holder), fightWidth);
            if (fight is not null)
            {
                fight.IsPayable = !details.isMine && user.IsEnoughIslandTicket(eIslandTicketType.Battle);
                fight.Button.Button.IsClickableWhenDisabled = !details.isMine;
            }
            fights.Add((shield, fight, holder));
        }
        holders.Reposition();
        ShowShields();
    }

    protected override void OnFixedStep()
    {
        if (World.EveryFrames(60))
            ShowShields();
    }

    /// <summary>As long as a shield holds, its time stands in place of the fight. The player can buy one at any time.</summary>
    void ShowShields()
    {
        foreach ((KitButton shield, PriceButton? fight, IslandUserInfo holder) in fights)
        {
            long seconds = ShieldSeconds(holder);
            shield.Object.SetActive(seconds > 0 || fight is null);
            fight?.Object.SetActive(seconds <= 0);
            shield.Kind = seconds > 0 ? "button HUD" : "button secondary";
            string caption = seconds > 0 ? Util.GetRemainTimeInfoShortText(seconds) : Locale.Text("쉴드");
            if (shield.Caption!.Text != caption)
                shield.Caption.Text = caption;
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

    void SetRunning(bool isRunning)
    {
        IsBusy = monsterButton.IsLocked = isRunning;
        foreach ((KitButton shield, PriceButton? fight, _) in fights)
        {
            shield.IsLocked = isRunning;
            fight?.Button.IsLocked = isRunning;
        }
        LoadingManager.Instance.SetShowIndicator(isRunning, this);
    }

    void ShowProfile(int userNo)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.ShowUserInfo, userNo, 0, eUserInfoType.Island);
    }

    static bool IsOwn(IslandUserInfo holder) => holder.userNo == DataManager.GetUserNo();

    static long ShieldSeconds(IslandUserInfo holder) => holder.finishedShieldTime.Length > 0 ? Util.GetDiffSec(holder.finishedShieldTime, Util.Now()) : 0;
}
