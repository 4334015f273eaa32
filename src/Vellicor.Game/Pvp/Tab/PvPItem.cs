/*
 * Builds and updates the row for one kind of match. Build connects its buttons to the PvPMenu,
 * which runs the search and the refresh, so the row keeps only its kind of match and its controls.
 * UpdateInfo reads rank, remaining time and ticket anew, so it has to be called again whenever one
 * of them may have changed.
 */
using static Vellicor.Protocol.ePvPType;

namespace Vellicor.Game;

/// <summary>A kind of match: how the player stands in it, how long its season still runs, and the search for an opponent.</summary>
public sealed class PvPItem : Component, iMessageBox
{
    public const float Height = 108f, Pitch = 116f;

    /// <summary>In the order of <see cref="ePvPType"/>.</summary>
    static readonly string[] help =
    [
        "일반 PvP 모드로 참여 제한이 없으며, 승리 시 {0}{1}를 획득 할 수 있습니다.",
        "시즌 PvP 모드로 참여 제한이 없으며, {0}일간의 시즌 종료 후 순위에 따른 보상이 메일로 자동 지급됩니다.",
        "초보자 PvP 모드로 최대 클리어 스테이지 기록이 {0} 스테이지 미만자만 참여가능하며, {1}시간 동안 진행됩니다. 순위에 따른 보상은 메일로 자동 지급됩니다.",
        "숙련자 PvP 모드로 최대 클리어 스테이지 기록이 {0}~{1} 스테이지 미만자만 참여가능하며, {2}시간 동안 진행됩니다. 순위에 따른 보상은 메일로 자동 지급됩니다.",
        "중수 PvP 모드로 최대 클리어 스테이지 기록이 {0}~{1} 스테이지 미만자만 참여가능하며, {2}시간 동안 진행됩니다. 순위에 따른 보상은 메일로 자동 지급됩니다.",
        "",
        "마스터 PvP 모드로 최대 클리어 스테이지 기록이 {0}~{1} 스테이지 미만자만 참여가능하며, {2}시간 동안 진행됩니다. 순위에 따른 보상은 메일로 자동 지급됩니다.",
        "프로 PvP 모드로 최대 클리어 스테이지 기록이 {0} 스테이지 이상자만 참여가능하며, {1}시간 동안 진행됩니다. 순위에 따른 보상은 메일로 자동 지급됩니다.",
    ];

    PvPMenu menu = null!;    // bound by Build
    Sprite icon = null!;
    Label myRankLabel = null!;
    KitButton searchButton = null!, refreshButton = null!;

    public ePvPType PvPType { get; private set; }

    /// <summary>For arrows.</summary>
    public SceneObject SearchButton => searchButton.Object;

    internal static PvPItem Build(SceneObject list, ePvPType pvpType, PvPMenu menu)
    {
        ListRow row = Kit.Row(list, PvPUI.Page.Width, Height);
        PvPItem item = row.Object.AddComponent<PvPItem>();
        item.menu = menu;
        item.PvPType = pvpType;
        item.icon = row.AddIcon(Util.GetAtlas(eAtlasType.UIIcon), name: "");
        // The function reads Grade when it is called, so the tooltip doesn't keep the rank from
        // the time of building.
        item.icon.AddTooltip(() => Util.GetRankName(item.Grade));
        row.AddTitle(Util.GetPvPName(pvpType));
        item.myRankLabel = row.AddLine();
        row.AddToolButton("question", item.OnClick_Help);
        item.refreshButton = row.AddToolButton("refresh", menu.OnClick_Refresh);
        item.searchButton = row.AddButton("PvP 검색", () => menu.Search(pvpType));
        // A click on the disabled button still reaches menu.Search, which tells a player below the
        // required stage which stage to clear. In other cases where CanSearch is false, it does
        // nothing.
        item.searchButton.Button.IsClickableWhenDisabled = true;
        item.searchButton.MarkWhile(() => menu.IsDue(pvpType));
        return item;
    }

    public void UpdateInfo()
    {
        icon.SpriteName = Util.GetRankIcon(Grade);
        string standing = Phrase.NameAndValue(Locale.Text("현재 내 순위"), Phrase.OwnRank(DataManager.Instance.userData.userSaveData.GetRanking(PvPType)));
        // Normal matches have no season, so they get the rank alone; the others get a second line
        // with the remaining time.
        myRankLabel.Text = PvPType == Normal ? standing
            : $"{standing}\n{Phrase.NameAndValue(Locale.Text("남은 시간"), DataManager.Instance.commonData.pvpInfo.GetRemainTime(PvPType))}";
        searchButton.IsEnabled = menu.CanSearch(PvPType);
        // Whoever lacks a ticket is told where they come from.
        searchButton.Kind = DataManager.Instance.IsEnoughAsset(eAssetType.PvPTicket, 1) ? "button price" : "button secondary";
    }

    /// <summary>
    /// UpdateInfo doesn't touch this button, so a pause set here outlasts updates of the row.
    /// </summary>
    public void SetRefreshButtonEnable(bool enable) => refreshButton.IsEnabled = enable;

    public void OnClick_Help()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, HelpText());
    }

    eRankGrade Grade => DataManager.Instance.userData.userSaveData.GetRankGrade(PvPType);

    string HelpText()
    {
        Bracket bracket = Bracket.Get(PvPType);
        string least = bracket.Least.ToNumberFormat(), end = bracket.End.ToNumberFormat();
        // The values must match the placeholders of the text in number and order. A match with
        // both limits takes three: {0} is Least, {1} is End, which is itself excluded, and {2} is
        // the hours. The beginners' text has no lower limit and the professionals' no upper one,
        // so each takes two.
        object[] values = PvPType switch
        {
            Normal => [CommonDefinition.NORMAL_PVP_WIN_GOLD_AMOUNT.ToNumberFormat(), Util.GetAssetString(eAssetType.Gold)],
            Season => [CommonDefinition.SEASON_PVP_DAY],
            BeginnerDaily => [end, CommonDefinition.DAILY_PVP_HOUR],
            ProDaily => [least, CommonDefinition.DAILY_PVP_HOUR],
            _ => [least, end, CommonDefinition.DAILY_PVP_HOUR],
        };
        // The enum's number is the index, so the empty entry at index 5 must stay; without it the
        // two texts after it would move to the wrong kinds.
        return Locale.Text(help[(int)PvPType], values);
    }
}
