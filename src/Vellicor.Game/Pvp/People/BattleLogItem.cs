/*
 * Adds one finished match to a log list, as a PersonRow for the other player with the match's
 * kind, date and result.
 */
namespace Vellicor.Game;

/// <summary>A match that is over, and who the other player was.</summary>
static class BattleLogItem
{
    const float ResultWidth = 108f;

    public static void Build(SceneObject list, float width, BattleLogInfoClass battle, eBattleLogType type)
    {
        PersonRow row = PersonRow.Build(list, width, battle.userNo, Util.GetPortrait(battle.portraitIndex),
            location: "", battle.nickname, mainServer: battle.mainServer);
        row.Line = Phrase.WithNote(Util.GetPvPName(battle.pvpType), Phrase.DateAndTime(battle.date));
        // Only entries of the Attack log count as rated.
        BattleLogWindow.AddResult(row, ResultWidth, battle.result, isRated: type == eBattleLogType.Attack);
    }
}
