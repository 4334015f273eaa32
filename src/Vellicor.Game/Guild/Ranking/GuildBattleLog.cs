namespace Vellicor.Game;

/// <summary>The window with the guild's last battles: the attacks of its members in one tab, and the attacks of other guilds in another.</summary>
public sealed class GuildBattleLog : BattleLogWindow
{
    const float ResultWidth = 96f;

    [Window(eWindowType.GuildBattleLog)]
    public static SceneObject Build() => Build<GuildBattleLog>("길드전 전투 로그", "길드전 전투 로그가 없습니다.");

    protected override void LoadBattles(eBattleLogType type)
    {
        int guildNo = DataManager.Instance.userData.userGuildData.guildInfo.guildNo;
        var request = new RequestGuildBattleLogClass { guildNo = guildNo, logType = type };
        RequestBattles<GuildBattleLogDataClass>(type, eServerAPIType.GuildBattleLogList, request.ToJson(),
            answer => ShowBattles(type, answer.battleLogList, battle => battle.result, battle => AddRow(type, battle)));
    }

    void AddRow(eBattleLogType type, GuildBattleLogInfoClass battle)
    {
        PersonRow row = PersonRow.BuildGuild(List.Content, List.RowWidth, battle.guildNo, battle.guildMark, battle.guildName);
        if (battle.attacker is not null)
            AddAttacker(row, battle.attacker);

        bool isRatingProtected = type == eBattleLogType.Defence && battle.result == eBattleResult.Lose;    // A guild that loses against an attacker keeps it.
        AddResult(row, ResultWidth, battle.result, changesRating: !isRatingProtected);
        row.Line = Phrase.WithNote(Util.GetGuildBattleName(battle.battleType), Phrase.DateAndTime(battle.date));
    }

    /// <summary>Adds a button with the name of the player who has attacked. It opens the player's profile.</summary>
    static void AddAttacker(PersonRow row, GuildBattleLogUserInfo attacker)
    {
        KitButton button = row.AddButton("", () =>
        {
            SoundManager.PlayButtonClick();
            WindowManager.Instance.Show(null, eWindowType.PlayerProfile, attacker.userNo);
        });
        button.Caption!.HasMarkup = false;    // players choose their names
        button.Caption.Text = Phrase.NameAndValue(Locale.Text("공격자"), attacker.nickname);
    }
}
