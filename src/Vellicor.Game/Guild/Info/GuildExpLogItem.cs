/*
 * Turns one entry of the guild's experience log into a row of a list. Build adds the row and takes
 * its sentence from GetText, which picks a Korean template by the kind of deed and lets Locale
 * fill it in. Nothing is kept between calls, so a row doesn't follow later changes to its entry.
 */
using static Vellicor.Protocol.eGuildExperienceLogType;

namespace Vellicor.Game;

/// <summary>What earned the guild experience. A touch on a member's deed shows the member.</summary>
public static class GuildExpLogItem
{
    public const float Height = 68f, Pitch = 74f;

    /// <summary>The deed's experience takes the place of {1}. Empty for a deed that this game doesn't know.</summary>
    public static string GetText(GuildExperienceLogClass log)
    {
        (string text, object who) = log.guildExpLogType switch
        {
            MemberAttendance => ("유저 {0} 출석 길드 경험치 보상 +{1}", log.nickname ?? ""),
            MemberAttendance5 => ("길드원 출석 {0}명 길드 경험치 보상 +{1}", 5),
            MemberAttendance10 => ("길드원 출석 {0}명 길드 경험치 보상 +{1}", 10),
            MemberAttendance20 => ("길드원 출석 {0}명 길드 경험치 보상 +{1}", 20),
            MemberGuildBattleWin => ("유저 {0} 길드전 승리 경험치 보상 +{1}", log.nickname ?? ""),
            ResearchCompleted => ("유저 {0} 연구 완료 길드 경험치 보상 +{1}", log.nickname ?? ""),
            _ => ("", (object)""),
        };
        // The amount is looked up by the kind of deed, as the entry isn't asked for one.
        // MemberAttendance10, for example, puts 10 in {0} and the amount for that kind in {1}.
        return Locale.Text(text, who, CommonDefinition.GetGuildIncreaseExpAmount(log.guildExpLogType));
    }

    public static void Build(ListPanel list, GuildExperienceLogClass log)
    {
        Panel panel = Kit.Panel(list.Content, "log", new Rect(0f, 0f, list.RowWidth, Height));
        panel.CanBeCulled = true;
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, list.RowWidth, Height), "row");
        Label content = Kit.Label(panel.Object, new Rect(14f, 8f, list.RowWidth - 28f, 26f), GetText(log), Theme.Hint with { Color = Theme.Parchment });
        // The sentence may contain a nickname, which must appear as typed and not be read as
        // markup.
        content.HasMarkup = false;
        Kit.Label(panel.Object, new Rect(14f, 36f, list.RowWidth - 28f, 22f), Phrase.DateAndTime(log.logTime), Theme.Hint with { Size = 16f });
        // Attendance totals belong to no single member, so they get no button. A completed
        // research gets none either, though its text names a member.
        if (log.guildExpLogType is MemberAttendance or MemberGuildBattleWin)
            panel.Object.AddComponent<Button>().Clicked = () => ShowUserInfo(log.userNo);
    }

    static void ShowUserInfo(int userNo)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.ShowUserInfo, userNo);
    }
}
