namespace Vellicor.Game;

/// <summary>The player's last matches: whom the player attacked, and who attacked the player's team.</summary>
public sealed class BattleLog : BattleLogWindow
{
    [Window(eMessageBoxType.BattleLog)]
    static SceneObject Build() => Build<BattleLog>("PvP 로그", "PvP 전투 로그가 없습니다.");

    protected override void Load(eBattleLogType type) => Ask<BattleLogDataClass>(type, eServerAPIType.BattleLogList,
        new RequestBattleLogClass { userID = DataManager.GetUserID(), logType = type }.ToJson(),
        answer => Fill(type, answer.battleLogList, battle => battle.result, battle => BattleLogItem.Build(List.Content, List.RowWidth, battle, type)));
}
