using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// This part of the class runs matches against the saved team of another player. There are rated matches, and practice matches that change neither rating nor
/// records.
/// </summary>
public sealed partial class GameManager : iWWWResult
{
    /// <summary>The number of PvP tickets that a rated match costs.</summary>
    internal const int MatchPrice = 1;

    /// <summary>The backgrounds of rated matches. Each match shows a random one.</summary>
    static readonly string[] pvpBackgrounds = ["infinitydungeonbg1", "infinitydungeonbg11", "infinitydungeonbg8"];

    SearchPvPResultClass pvpMatch = new();
    ePvPType pvpType;

    /// <summary>Starts a rated match.</summary>
    /// <param name="match">The match as the server has opened it. The server counts it as lost until the game reports a victory.</param>
    public void StartPvP(ePvPType pvpType, SearchPvPResultClass match)
    {
        this.pvpType = pvpType;
        pvpMatch = match;
        DataManager.Instance.SetOtherUserData(match.opponent!);
        EnterBattle(eGameType.PvP);
    }

    /// <summary>Starts a practice match against the player in <see cref="DataManager.otherUserData"/>.</summary>
    public void StartPracticeMatch() => EnterBattle(eGameType.TestMatch);

    [BattleMode(eGameType.PvP)]
    static BattleMode PvPMode() => CreateMatchMode(Instance.coStartPvP, Instance.FinishPvP) with
    {
        GetUnrefundedCosts = () => [Phrase.Amount(eAssetType.PvPTicket, MatchPrice)],
        LostPoints = CommonDefinition.PVP_LOSE_RATING,
    };

    [BattleMode(eGameType.TestMatch)]
    static BattleMode PracticeMatchMode() => CreateMatchMode(Instance.coStartPracticeMatch, Instance.FinishPracticeMatch) with
    {
        GetUnrefundedCosts = () => [Phrase.Amount(eAssetType.Jewel, PlayerProfile.GetPracticeMatchPrice())],
    };

    /// <summary>Creates a battle mode with the settings that rated and practice matches have in common.</summary>
    static BattleMode CreateMatchMode(Func<IEnumerator> start, Action<eBattleResult> end) => new(start, end)
    {
        Menu = eMainMenu.PvP,
        OnLeave = () => OpponentInfoUI.Instance.Hide(),
        OnReturned = () => PvPUI.Instance.ShowTab(ePvPMenu.PvP),
    };

    IEnumerator coStartPvP()
    {
        string background = pvpBackgrounds[World.VisualRandom.Range(0, pvpBackgrounds.Length)];
        return coStartMatch(Locale.Text("PvP"), background, begin: () => PayForBattle(eAssetType.PvPTicket, MatchPrice));
    }

    IEnumerator coStartPracticeMatch() =>
        coStartMatch(Locale.Text("Test Match"), "pvpbg1", begin: () => PayForBattle(eAssetType.Jewel, PlayerProfile.GetPracticeMatchPrice()));

    IEnumerator coStartMatch(string title, string background, Action begin) => coPrepareBattle(
        setScene: () =>
        {
            SetModeScene(title, background, eBGTheme.RockArea);
            OpponentInfoUI.Instance.Show();
            ShowBuffInfo(eBuffInfo.PvPStamina);
        },
        createTeams: () =>
        {
            UnitManager.Instance.CreateHeroes(eUnitTeam.Ally);
            UnitManager.Instance.CreateHeroes(eUnitTeam.Enemy);
        },
        begin);

    void FinishPvP(eBattleResult result)
    {
        StopBattle();
        if (pvpType == ePvPType.BeginnerDaily)
            MissionManager.Instance.CompleteIfCurrent(eMissionID.BeginnerPvP);
        List<AssetInfoClass> rewards = result == eBattleResult.Win ? RewardAndReportPvPVictory() : [];
        BattleResultBanner.Instance.ShowRankedResult(result, rewards);

        // The server counts a match as lost unless it gets the report of a victory. So after a defeat, the new standing can be requested at once.
        bool isDefeatCountedSinceStart = result == eBattleResult.Lose;
        if (isDefeatCountedSinceStart)
            DataManager.Instance.userData.userSaveData.UpdateMyPvPInfo();
    }

    /// <summary>
    /// Counts the player's victory for achievements and quests, gives the player the gold for a normal match, and reports the victory to the server.
    /// </summary>
    /// <returns>The rewards that the player gets at once. The rewards of seasons come by mail when a season ends.</returns>
    List<AssetInfoClass> RewardAndReportPvPVictory()
    {
        DataManager data = DataManager.Instance;
        data.IncreaseAchievementCount(eAchievementID.NormalPvPWin, 1);
        data.userData.dailyQuestData.IncreaseCount(eDailyQuestID.WinPvPBattle, 1);

        var rewards = new List<AssetInfoClass>();
        if (pvpType == ePvPType.Normal)
        {
            rewards.Add(Reward.Asset(eAssetType.Gold, CommonDefinition.NORMAL_PVP_WIN_GOLD_AMOUNT));
            data.UpdateAsset(eAssetType.Gold, CommonDefinition.NORMAL_PVP_WIN_GOLD_AMOUNT);
        }

        var request = new RequestSendPvPWinClass { userID = DataManager.GetUserID(), pvpNo = pvpMatch.pvpNo };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendPvPWin, request.ToJson());
        data.SaveNow();
        return rewards;
    }

    void FinishPracticeMatch(eBattleResult result)
    {
        StopBattle();
        BattleResultBanner.Instance.ShowBattleResult(result, rewards: []);
    }

    /// <summary>Called when the server has answered the report of a victory, either in a match or in a guild battle.</summary>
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
            player.userGuildData.army.RefreshStanding();
    }
}
