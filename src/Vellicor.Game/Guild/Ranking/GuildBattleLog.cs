namespace Vellicor.Game;

/// <summary>The guild's last battles: what its members attacked, and who attacked it.</summary>
public sealed class GuildBattleLog : BattleLogWindow
{
    const float ResultWidth = 96f;

    [Window(eMessageBoxType.GuildBattleLog)]
    public static SceneObject Build() => Build<GuildBattleLog>("길드전 전투 로그", "길드전 전투 로그가 없습니다.");

    protected override void Load(eBattleLogType type) => RequestBattles<GuildBattleLogDataClass>(type, eServerAPIType.GuildBattleLogList,
        new RequestGuildBattleLogClass { guildNo = DataManager.Instance.userData.userGuildData.guildInfo.guildNo, logType = type }.ToJson(),
        answer => Fill(type, answer.battleLogList, battle => battle.result, battle => AddRow(type, battle)));

    void AddRow(eBattleLogType type, GuildBattleLogInfoClass battle)
    {
        PersonRow row = PersonRow.BuildGuild(List.Content, List.RowWidth, battle.guildNo, battle.guildMark, battle.guildName);
        if (battle.attacker is { } attacker)
            AddAttacker(row, attacker);
        AddResult(row, ResultWidth, battle.result, isRated: type == eBattleLogType.Attack || battle.result == eBattleResult.Win);
        row.Line = Phrase.WithNote(Util.GetGuildBattleName(battle.battleType), Phrase.DateAndTime(battle.date));
    }

    static void AddAttacker(PersonRow row, GuildBattleLogUserInfo attacker)
    {
        KitButton button = row.AddButton("", () =>
        {
            SoundManager.PlayButtonClick();
            MessageBoxManager.Instance.Show(null, eMessageBoxType.ShowUserInfo, attacker.userNo, 0, eUserInfoType.Normal);
        });
        button.Caption!.HasMarkup = false;
        button.Caption.Text = Phrase.NameAndValue(Locale.Text("공격자"), attacker.nickname);
    }
}
