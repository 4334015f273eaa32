using System.Numerics;
using static Vellicor.Protocol.ePvPType;

namespace Vellicor.Game;

/// <summary>The tab of the battle menu with the matches against other players.</summary>
public sealed partial class PvPMenu : Component, iBattleMenu, iWWWResult, iMessageBox
{
    const float RefreshTime = 30f, RefreshPause = 5f;

    static readonly ePvPType[] kinds = [Normal, Season, BeginnerDaily, IntermediateDaily, ExpertDaily, MasterDaily, ProDaily];

    readonly List<PvPItem> pvpItem = [];
    ListPanel list = null!;    // bound by Build
    SeasonPvPBest best = null!;
    float sumTime = RefreshTime;    // the first look asks at once

    static UserSaveData Save => DataManager.Instance.userData.userSaveData;
    static PvPInfo Seasons => DataManager.Instance.commonData.pvpInfo;

    public eAssetType? Ticket => eAssetType.PvPTicket;
    public bool HasMark => PvPUI.ShouldUse(eAssetType.PvPTicket);

    /// <summary>The stage that decides whom the player may fight.</summary>
    public static int Record => DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest);

    [BattleMenu(ePvPMenu.PvP)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(PvPMenu));
        PvPMenu menu = root.AddComponent<PvPMenu>();
        menu.list = Kit.List(root, PvPUI.Page, new Vector2(PvPUI.Page.Width, PvPItem.Pitch), hasWell: false);
        menu.best = SeasonPvPBest.Build(menu.list.Content);
        foreach (ePvPType kind in kinds)
            menu.pvpItem.Add(PvPItem.Build(menu.list.Content, kind, menu));
        return root;
    }

    public void Show()
    {
        AssetUI.Instance.AddAsset(eAssetType.PvPTicket, eAssetType.HonorPoint);
        best.Show();
        UpdateItem();
    }

    /// <summary>Of the matches that are open, the last one is the day's.</summary>
    internal bool IsDue(ePvPType pvpType) => HasMark && pvpType == Array.FindLast(kinds, CanSearch);

    /// <summary>Matches that the player has outgrown are gone; those of later stages show what to look forward to.</summary>
    public void UpdateItem()
    {
        foreach (PvPItem item in pvpItem)
        {
            item.Object.SetActive(Record < Bracket.Get(item.PvPType).End);
            item.UpdateInfo();
        }
        list.Reposition();
    }

    public void BattleUpdate()
    {
        sumTime += World.DeltaTime;
        if (sumTime >= RefreshTime)
            AskForStanding();
        if (World.EveryFrames(20))
            UpdateItem();
    }

    public void ShowQuestArrow() => MissionManager.Instance.ShowArrowIfCurrent(eMissionID.BeginnerPvP, pvpItem[Array.IndexOf(kinds, BeginnerDaily)].SearchButton);

    /// <summary>The player wants to know now.</summary>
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
            EndSearch(result == eServerResult.OK ? data as SearchPvPResultClass : null, wasRefused: data is Refused);
            return;
        }
        if (result == eServerResult.OK)
            Save.SetMyPvPInfo((MyPvPInfoClass)data);
        else
            Toast.Show(eToastMessage.OccurError);
        UpdateItem();
        CallAfter(RefreshPause, () => SetRefreshButtonEnable(enable: true));
    }

    void AskForStanding()
    {
        sumTime = 0f;
        Save.UpdateMyPvPInfo();
    }

    void SetRefreshButtonEnable(bool enable)
    {
        foreach (PvPItem item in pvpItem)
            item.SetRefreshButtonEnable(enable);
    }
}
