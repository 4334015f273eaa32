using System.Numerics;
using static Vellicor.Protocol.ePvPType;

namespace Vellicor.Game;

/// <summary>The tab of the battle menu for matches against other players.</summary>
public sealed partial class PvPMenu : Component, iBattleMenu, iWWWResult, iWindowListener
{
    /// <summary>Seconds after which the player's ranks are requested again while the tab is open.</summary>
    const float RefreshInterval = 30f;

    /// <summary>Seconds for which the refresh buttons are disabled after an answer.</summary>
    const float RefreshPause = 5f;

    /// <summary>The kinds of matches, in the order of the list.</summary>
    static readonly ePvPType[] pvpTypes = [Normal, Season, BeginnerDaily, IntermediateDaily, ExpertDaily, MasterDaily, ProDaily];

    readonly List<PvPRow> rows = [];

    ListPanel list = null!;    // assigned by Build
    SeasonBestRow seasonBestRow = null!;

    /// <summary>Seconds since the player's ranks were requested last. The first value is so high that they are requested as soon as the tab opens.</summary>
    float secondsSinceRequest = RefreshInterval;

    static UserSaveData Save => DataManager.Instance.userData.userSaveData;
    static PvPSeasons Seasons => DataManager.Instance.commonData.pvpInfo;

    public eAssetType? Ticket => eAssetType.PvPTicket;
    public bool HasMark => PvPUI.ShouldUseTicket(eAssetType.PvPTicket);

    /// <summary>The highest stage that the player has ever cleared in the Forest. It decides in which daily matches the player can take part.</summary>
    public static int HighestStage => DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest);

    [BattleMenu(ePvPMenu.PvP)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(PvPMenu));
        PvPMenu menu = root.AddComponent<PvPMenu>();
        menu.list = Kit.List(root, PvPUI.TabArea, new Vector2(PvPUI.TabArea.Width, PvPRow.Pitch), hasBackground: false);
        menu.seasonBestRow = SeasonBestRow.Build(menu.list.Content);
        foreach (ePvPType pvpType in pvpTypes)
            menu.rows.Add(PvPRow.Build(menu.list.Content, pvpType, menu));
        return root;
    }

    public void Show()
    {
        AssetUI.Instance.AddCounters(eAssetType.PvPTicket, eAssetType.HonorPoint);
        seasonBestRow.Show();
        UpdateRows();
    }

    /// <summary>
    /// Whether the button of this kind of match has the red dot that reminds the player to use a ticket. Only the last match in the list that is open to the
    /// player has it. That is the daily match against players who have cleared about as many stages.
    /// </summary>
    internal bool ShouldMark(ePvPType pvpType) => HasMark && pvpType == Array.FindLast(pvpTypes, CanSearch);

    /// <summary>Updates all rows, and hides the daily matches that are only for players who have cleared fewer stages than this player.</summary>
    void UpdateRows()
    {
        foreach (PvPRow row in rows)
        {
            bool hasOutgrownMatch = HighestStage >= Bracket.Get(row.PvPType).StageLimit;
            row.Object.SetActive(!hasOutgrownMatch);
            row.UpdateRankAndButton();
        }
        list.Reposition();
    }

    public void BattleUpdate()
    {
        secondsSinceRequest += World.DeltaTime;
        if (secondsSinceRequest >= RefreshInterval)
            RequestRanksAndRestartTimer();
        const int framesBetweenUpdates = 20;
        if (World.EveryFrames(framesBetweenUpdates))
            UpdateRows();
    }

    public void ShowMissionArrow()
    {
        PvPRow beginnerMatch = rows[Array.IndexOf(pvpTypes, BeginnerDaily)];
        MissionManager.Instance.ShowArrowIfCurrent(eMissionID.BeginnerPvP, beginnerMatch.SearchButton);
    }

    /// <summary>Requests the player's ranks and the seasons at once.</summary>
    public void OnClick_Refresh()
    {
        SoundManager.PlayButtonClick();
        if (!ServerAddress.IsReachable(DataManager.URL))
        {
            Toast.Show(eToastMessage.NeedToConnect);
            return;
        }
        EnableRefreshButtons(isEnabled: false);
        Seasons.RequestSeasons();
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetRefreshMyPvPInfo);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.SearchPvP)
        {
            SearchPvPResultClass? match = result == eServerResult.OK ? data as SearchPvPResultClass : null;
            EndSearch(match, wasRefused: data is Refused);
            return;
        }
        if (result == eServerResult.OK)
            Save.SetMyPvPInfo((MyPvPInfoClass)data);
        else
            Toast.Show(eToastMessage.OccurError);
        UpdateRows();
        CallAfter(RefreshPause, () => EnableRefreshButtons(isEnabled: true));
    }

    void RequestRanksAndRestartTimer()
    {
        secondsSinceRequest = 0f;
        Save.UpdateMyPvPInfo();
    }

    void EnableRefreshButtons(bool isEnabled)
    {
        foreach (PvPRow row in rows)
            row.EnableRefreshButton(isEnabled);
    }
}
