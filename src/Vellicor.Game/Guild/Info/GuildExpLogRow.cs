using static Vellicor.Protocol.eGuildExperienceLogType;

namespace Vellicor.Game;

/// <summary>A row that says how the guild has gained experience, and when. If a single member has gained it, a touch opens the member's profile.</summary>
public static class GuildExpLogRow
{
    public const float Height = 68f, Pitch = 74f;

    /// <summary>Says how the guild has gained experience, and how much. The text is empty for an entry that this version of the game doesn't know.</summary>
    public static string GetText(GuildExperienceLogClass log)
    {
        string nickname = log.nickname ?? "";
        (string text, object nameOrCount) = log.guildExpLogType switch
        {
            MemberAttendance => ("유저 {0} 출석 길드 경험치 보상 +{1}", nickname),
            MemberAttendance5 => ("길드원 출석 {0}명 길드 경험치 보상 +{1}", 5),
            MemberAttendance10 => ("길드원 출석 {0}명 길드 경험치 보상 +{1}", 10),
            MemberAttendance20 => ("길드원 출석 {0}명 길드 경험치 보상 +{1}", 20),
            MemberGuildBattleWin => ("유저 {0} 길드전 승리 경험치 보상 +{1}", nickname),
            ResearchCompleted => ("유저 {0} 연구 완료 길드 경험치 보상 +{1}", nickname),
            _ => ("", (object)""),
        };
        int gainedExperience = CommonDefinition.GetGuildIncreaseExpAmount(log.guildExpLogType);
        return Locale.Text(text, nameOrCount, gainedExperience);
    }

    public static void Build(ListPanel list, GuildExperienceLogClass log)
    {
        ListRow row = Kit.Row(list.Content, list.RowWidth, Height);
        Label textLabel = row.AddTitle(GetText(log));
        textLabel.Style = Theme.Hint with { Color = Theme.Parchment };
        textLabel.HasMarkup = false;    // it may contain a player's name
        row.AddLine(Phrase.DateAndTime(log.logTime)).Style = Theme.Hint with { Size = 16f };
        if (log.guildExpLogType is MemberAttendance or MemberGuildBattleWin)
            row.Object.AddComponent<Button>().Clicked = () => ShowUserInfo(log.userNo);
    }

    static void ShowUserInfo(int userNo)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(null, eWindowType.PlayerProfile, userNo);
    }
}
