using System.Collections;

namespace Vellicor.Game;

/// <summary>A match against the team that another player has saved, and one that counts for nothing.</summary>
public sealed partial class GameManager : iWWWResult
{
    /// <summary>In PvP tickets.</summary>
    internal const int MatchPrice = 1;

    static readonly string[] pvpPictures = ["infinitydungeonbg1", "infinitydungeonbg11", "infinitydungeonbg8"];

    SearchPvPResultClass pvp = new();
    ePvPType pvpType;

    /// <param name="pvp">The server has opened this match. Until a win is reported it counts as lost.</param>
    public void StartPvP(ePvPType pvpType, SearchPvPResultClass pvp)
    {
        (this.pvpType, this.pvp) = (pvpType, pvp);
        DataManager.Instance.SetOtherUserData(pvp.opponent!);
        BeginMode(eGameType.PvP);
    }

    /// <summary>Against <see cref="DataManager.otherUserData"/>.</summary>
    public void StartTestMatch() => BeginMode(eGameType.TestMatch);

    [BattleMode(eGameType.PvP)]
    static BattleMode PvPMode() => MatchMode(Instance.coStartPvP, Instance.FinishPvP) with
    {
        GetSpentInVain = () => [Phrase.Amount(eAssetType.PvPTicket, MatchPrice)],
        LostPoints = CommonDefinition.PVP_LOSE_RATING,
    };

    [BattleMode(eGameType.TestMatch)]
    static BattleMode TestMatchMode() => MatchMode(Instance.coStartTestMatch, Instance.FinishTestMatch);

    static BattleMode MatchMode(Func<IEnumerator> start, Action<eBattleResult> end) => new(start, end)
    {
        Menu = eMainManu.PvP,
        Leave = () => PvPInfoUI.Instance.Hide(),
        OnReturned = () => PvPUI.Instance.ShowTab(ePvPMenu.PvP),
    };

    IEnumerator coStartPvP() => coStartMatch(Locale.Text("PvP"), pvpPictures[World.VisualRandom.Range(0, pvpPictures.Length)], begin: () =>
    {
        DataManager.Instance.UpdateAsset(eAssetType.PvPTicket, -MatchPrice);
        DataManager.Instance.SaveNow();
    });

    IEnumerator coStartTestMatch() => coStartMatch(Locale.Text("Test Match"), "pvpbg1", begin: () => { });

    IEnumerator coStartMatch(string stage, string picture, Action begin) => coEnterMode(
        setScene: () =>
        {
            SetModeScene(stage, picture, eBGTheme.RockArea);
            PvPInfoUI.Instance.Show();
            ShowBuffInfo(eBuffInfo.PvPStamina);
        },
        createTeams: () =>
        {
            UnitManager.Instance.CreateHero(eUnitTeam.Ally);
            UnitManager.Instance.CreateHero(eUnitTeam.Enemy);
        },
        begin);

    void FinishPvP(eBattleResult result)
    {
        StopMode();
        if (pvpType == ePvPType.BeginnerDaily)
            MissionManager.Instance.CompleteIfCurrent(eMissionID.BeginnerPvP);
        DungeonInfoUI.Instance.Show(result, result == eBattleResult.Win ? WinPvP() : [], justShow: false);
        if (result == eBattleResult.Lose)
            DataManager.Instance.userData.userSaveData.UpdateMyPvPInfo();
    }

    /// <returns>What is paid at once. The seasons pay by mail when they end.</returns>
    List<AssetInfoClass> WinPvP()
    {
        DataManager data = DataManager.Instance;
        data.IncreaseArchivementCount(eArchivementID.NormalPvPWin, 1);
        data.userData.dailyQuestData.IncreaseCount(eDailyQuestID.WinPvPBattle, 1);
        List<AssetInfoClass> rewards = pvpType == ePvPType.Normal
            ? [Reward.Asset(eAssetType.Gold, CommonDefinition.NORMAL_PVP_WIN_GOLD_AMOUNT)]
            : [];
        foreach (AssetInfoClass reward in rewards)
            data.UpdateAsset(reward.assetType, reward.amount);
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendPvPWin,
            new RequestSendPvPWinClass { userID = DataManager.GetUserID(), pvpNo = pvp.pvpNo }.ToJson());
        data.SaveNow();
        return rewards;
    }

    void FinishTestMatch(eBattleResult result)
    {
        StopMode();
        DungeonInfoUI.Instance.Show(result, [], justShow: false);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType is not (eServerAPIType.SendPvPWin or eServerAPIType.SendGuildBattleWin))
            return;
        if (result != eServerResult.OK)
            Toast.Show("승리를 서버에 기록하지 못했습니다.");
        UserData player = DataManager.Instance.userData;
        if (apiType == eServerAPIType.SendPvPWin)
            player.userSaveData.UpdateMyPvPInfo();
        else
            player.userGuildData.army.RefreshCurrentBattleInfo();
    }
}
