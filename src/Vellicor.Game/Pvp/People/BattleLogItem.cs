using Roveru77;

namespace Vellicor.Game;

/// <summary>A match that is over, and what it did to the rating. Only an attack changes it.</summary>
static class BattleLogItem
{
    const float ResultWidth = 108f;

    public static void Build(SceneObject list, float width, BattleLogInfoClass battle, eBattleLogType type)
    {
        PersonRow row = PersonRow.Build(list, width, battle.userNo, Util.GetPortrait(battle.portraitIndex), location: "", battle.nickname, mainServer: battle.mainServer);
        row.Line = Phrase.WithNote(Util.GetPvPName(battle.pvpType), battle.date ?? "");
        bool isWon = battle.result == eBattleResult.Win;
        string rating = type == eBattleLogType.Defence ? "0" : isWon ? $"+{CommonDefinition.PVP_WIN_RATING}" : $"-{CommonDefinition.PVP_LOSE_RATING}";
        row.AddValues(ResultWidth, Locale.Text(isWon ? "승리" : "패배"), rating).Upper.Style = Look.RowTitle with { Color = isWon ? Look.Gold : Look.Short };
    }
}
