using System.Numerics;
using static Vellicor.Protocol.ePvPType;

namespace Vellicor.Game;

/// <summary>The tab of the battle menu for matches against other players.</summary>
public sealed partial class PvPMenu : Component, iBattleMenu, iWWWResult, iWindowListener
{
    /// <summary>Seconds after which the player's ranks are requested again while the tab is open.</summary>
    const float RefreshTime = 30f;

    /// <summary>Seconds for which the refresh buttons are disabled after an answer.</summary>
    const float RefreshPause = 5f;

    /// <summary>The kinds of matches, in the order of the list.</summary>
    static readonly ePvPType[] pvpTypes = [Normal, Season, BeginnerDaily, IntermediateDaily, ExpertDaily, MasterDaily, ProDaily];

    readonly List<PvPRow> pvpItem = [];

    ListPanel list = null!;    // assigned by Build
    SeasonPvPBest best = null!;

    /// <summary>Seconds since the ranks were requested last. They are requested as soon as the tab opens for the first time.</summary>
    float sumTime = RefreshTime;

    static UserSaveData Save => DataManager.Instance.userData.userSaveData;
    static PvPInfo Seasons => DataManager.Instance.commonData.pvpInfo;

    public eAssetType? Ticket => eAssetType.PvPTicket;
    public bool HasMark => PvPUI.ShouldUseTicket(eAssetType.PvPTicket);

    /// <summary>The highest stage that the player has ever cleared in the Forest. It decides in which daily matches the player can take part.</summary>
    public static int HighestStage => DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest);

    [BattleMenu(ePvPMenu.PvP)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(PvPMenu));
        PvPMenu menu = root.AddComponent<PvPMenu>();
        menu.list = Kit.List(root, PvPUI.Page, new Vector2(PvPUI.Page.Width, PvPRow.Pitch), hasBackground: false);
        menu.best = SeasonPvPBest.Build(menu.list.Content);
        foreach (ePvPType pvpType in pvpTypes)
            menu.pvpItem.Add(PvPRow.Build(menu.list.Content, pvpType, menu));
        return root;
    }

    public void Show()
    {
        AssetUI.Instance.AddCounters(eAssetType.PvPTicket, eAssetType.HonorPoint);
        best.Show();
        UpdateRows();
    }

    /// <summary>
    /// Whether the button of this kind of match has the red dot that reminds the player to use a ticket. Only the last match in the list that is open to the
    /// player has it. That is the daily match against players who have cleared about as many stages.
    /// </summary>
    internal bool IsMarked(ePvPType pvpType) => HasMark && pvpType == Array.FindLast(pvpTypes, CanSearch);

    /// <summary>Updates all rows, and hides the daily matches that are only for players who have cleared fewer stages than this player.</summary>
    void UpdateRows()
    {
        foreach (PvPRow row in pvpItem)
        {
            bool hasOutgrownMatch = HighestStage >= Bracket.Get(row.PvPType).StageLimit;
            row.Object.SetActive(!hasOutgrownMatch);
            row.UpdateInfo();
        }
        list.Reposition();
    }

    public void BattleUpdate()
    {
        sumTime += World.DeltaTime;
        if (sumTime >= RefreshTime)
            RequestRanksAndRestartTimer();
        const int framesBetweenUpdates = 20;
        if (World.EveryFrames(framesBetweenUpdates))
            UpdateRows();
    }

    public void ShowQuestArrow()
    {
        PvPRow beginnerMatch = pvpItem[Array.IndexOf(pvpTypes, BeginnerDaily)];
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
        SetRefreshButtonEnable(enable: false);
        Seasons.UpdatePvPInfo();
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
        CallAfter(RefreshPause, () => SetRefreshButtonEnable(enable: true));
    }

    void RequestRanksAndRestartTimer()
    {
        sumTime = 0f;
        Save.UpdateMyPvPInfo();
    }

    void SetRefreshButtonEnable(bool enable)
    {
        foreach (PvPRow row in pvpItem)
            row.SetRefreshButtonEnable(enable);
    }
}
