namespace Vellicor.Game;

/// <summary>A row for a past match: the other player, the kind of match, the date and the result.</summary>
static class BattleLogRow
{
    const float ResultWidth = 108f;

    public static void Build(SceneObject list, float width, BattleLogInfoClass battle, eBattleLogType type)
    {
        string portrait = Util.GetPortrait(battle.portraitIndex);
        PersonRow row = PersonRow.Build(list, width, battle.userNo, portrait, location: "", battle.nickname, mainServer: battle.mainServer);
        row.Line = Phrase.WithNote(Util.GetPvPName(battle.pvpType), Phrase.DateAndTime(battle.date));
        BattleLogWindow.AddResult(row, ResultWidth, battle.result, changesRating: type == eBattleLogType.Attack);
    }
}
