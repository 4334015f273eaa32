namespace Vellicor.Game;

/// <summary>The window with the player's last matches: those that the player has started, and those of others against the player's team.</summary>
public sealed class BattleLog : BattleLogWindow
{
    [Window(eWindowType.BattleLog)]
    static SceneObject Build() => Build<BattleLog>("PvP 로그", "PvP 전투 로그가 없습니다.");

    protected override void LoadBattles(eBattleLogType type)
    {
        var request = new RequestBattleLogClass { userID = DataManager.GetUserID(), logType = type };
        RequestBattles<BattleLogDataClass>(type, eServerAPIType.BattleLogList, request.ToJson(), answer => ShowBattles(type, answer));
    }

    void ShowBattles(eBattleLogType type, BattleLogDataClass answer) =>
        ShowBattles(type, answer.battleLogList, battle => battle.result, battle => BattleLogRow.Build(List.Content, List.RowWidth, battle, type));
}
