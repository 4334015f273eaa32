using static Vellicor.Protocol.ePvPType;

namespace Vellicor.Game;

/// <summary>A row for one kind of match: the player's rank, the time until the season ends, and a button that searches for an opponent.</summary>
public sealed class PvPRow : Component, iWindowListener
{
    public const float Height = 108f;
    public const float Pitch = 116f;

    /// <summary>The explanations of all kinds of matches, in the order of <see cref="ePvPType"/>.</summary>
    static readonly string[] helpTexts =
    [
        "일반 PvP 모드로 참여 제한이 없으며, 승리 시 {0}을 획득할 수 있습니다.",
        "시즌 PvP 모드로 참여 제한이 없으며, {0}일간의 시즌 종료 후 순위에 따른 보상이 메일로 자동 지급됩니다.",
        "초보자 PvP 모드로 최대 클리어 스테이지 기록이 {0} 스테이지 미만자만 참여 가능하며, {1}시간 동안 진행됩니다. 순위에 따른 보상은 메일로 자동 지급됩니다.",
        "숙련자 PvP 모드로 최대 클리어 스테이지 기록이 {0}~{1} 스테이지 미만자만 참여 가능하며, {2}시간 동안 진행됩니다. 순위에 따른 보상은 메일로 자동 지급됩니다.",
        "중수 PvP 모드로 최대 클리어 스테이지 기록이 {0}~{1} 스테이지 미만자만 참여 가능하며, {2}시간 동안 진행됩니다. 순위에 따른 보상은 메일로 자동 지급됩니다.",
        "",
        "마스터 PvP 모드로 최대 클리어 스테이지 기록이 {0}~{1} 스테이지 미만자만 참여 가능하며, {2}시간 동안 진행됩니다. 순위에 따른 보상은 메일로 자동 지급됩니다.",
        "프로 PvP 모드로 최대 클리어 스테이지 기록이 {0} 스테이지 이상자만 참여 가능하며, {1}시간 동안 진행됩니다. 순위에 따른 보상은 메일로 자동 지급됩니다.",
    ];

    PvPMenu menu = null!;    // assigned by Build
    Sprite gradeIcon = null!;
    Label rankLabel = null!;
    PriceButton searchButton = null!;
    KitButton refreshButton = null!;

    public ePvPType PvPType { get; private set; }

    /// <summary>The button at which the arrow of a mission points.</summary>
    public SceneObject SearchButton => searchButton.Object;

    internal static PvPRow Build(SceneObject list, ePvPType pvpType, PvPMenu menu)
    {
        ListRow row = Kit.Row(list, PvPUI.TabArea.Width, Height);
        PvPRow pvpRow = row.Object.AddComponent<PvPRow>();
        pvpRow.menu = menu;
        pvpRow.PvPType = pvpType;
        pvpRow.gradeIcon = row.AddIcon(Util.GetAtlas(eAtlasType.UIIcon), name: "");
        pvpRow.gradeIcon.AddTooltip(() => Util.GetRankName(pvpRow.Grade));
        row.AddTitle(Util.GetPvPName(pvpType));
        pvpRow.rankLabel = row.AddLine();
        row.AddToolButton("question", pvpRow.OnClick_Help);
        pvpRow.refreshButton = row.AddToolButton("refresh", menu.OnClick_Refresh);
        pvpRow.searchButton = row.AddPriceButton("PvP 검색", eAssetType.PvPTicket, GameManager.MatchPrice, () => menu.Search(pvpType));
        pvpRow.searchButton.KitButton.IsClickableWhenDisabled = true;
        pvpRow.searchButton.KitButton.MarkWhile(() => menu.ShouldMark(pvpType));
        return pvpRow;
    }

    public void UpdateRankAndButton()
    {
        gradeIcon.SpriteName = Util.GetRankIcon(Grade);
        rankLabel.Text = GetRankText();
        UpdateSearchButton();
    }

    /// <summary>Shows the ticket that a match costs, or the stage that the player must clear before he can take part.</summary>
    void UpdateSearchButton()
    {
        // Without a ticket the button stays enabled, because a click then says how to get one. It only looks less important.
        bool hasTicket = DataManager.Instance.IsEnoughAsset(eAssetType.PvPTicket, GameManager.MatchPrice);
        searchButton.KitButton.BackgroundName = hasTicket ? "button price" : "button secondary";

        int requiredStage = Bracket.Get(PvPType).MinStage;
        if (PvPMenu.HighestStage < requiredStage)
        {
            searchButton.ShowRequiredStage(requiredStage);
            return;
        }
        searchButton.SetPrice(eAssetType.PvPTicket, GameManager.MatchPrice);
        searchButton.KitButton.IsEnabled = menu.CanSearch(PvPType);
    }

    /// <summary>The player's rank and, for matches with a season, the time until it ends.</summary>
    string GetRankText()
    {
        int ranking = DataManager.Instance.userData.userSaveData.GetRanking(PvPType);
        string rankText = Phrase.NameAndValue(Locale.Text("현재 내 순위"), Phrase.OwnRank(ranking));
        if (PvPType == Normal)
            return rankText;
        string remainingTime = DataManager.Instance.commonData.pvpInfo.GetRemainingTimeText(PvPType);
        return $"{rankText}\n{Phrase.NameAndValue(Locale.Text("남은 시간"), remainingTime)}";
    }

    public void EnableRefreshButton(bool isEnabled) => refreshButton.IsEnabled = isEnabled;

    public void OnClick_Help()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.SimpleOK, GetHelpText());
    }

    eRankGrade Grade => DataManager.Instance.userData.userSaveData.GetRankGrade(PvPType);

    string GetHelpText()
    {
        Bracket bracket = Bracket.Get(PvPType);
        string minStage = bracket.MinStage.ToNumberFormat();
        string stageLimit = bracket.StageLimit.ToNumberFormat();
        object[] values = PvPType switch
        {
            Normal => [Phrase.Amount(eAssetType.Gold, CommonDefinition.NORMAL_PVP_WIN_GOLD_AMOUNT)],
            Season => [CommonDefinition.SEASON_PVP_DAY],
            BeginnerDaily => [stageLimit, CommonDefinition.DAILY_PVP_HOUR],
            ProDaily => [minStage, CommonDefinition.DAILY_PVP_HOUR],
            _ => [minStage, stageLimit, CommonDefinition.DAILY_PVP_HOUR],
        };
        return Locale.Text(helpTexts[(int)PvPType], values);
    }
}
