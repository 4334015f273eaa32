namespace Vellicor.Game;

/// <summary>The master chooses three members to fight the season's elite battles together.</summary>
public sealed class GuildEliteBattleSelectMember : Component, iShow, iWWWResult
{
    const int Chosen = CommonDefinition.MAX_ELITE_MEMBER - 1;

    readonly List<(int UserNo, Toggle Toggle)> memberList = [];
    ListPanel list = null!;    // bound by Build
    KitButton button = null!;
    RequestSetGuildBattleEliteSquad choice = new();

    static UserGuildInfo Guild => DataManager.Instance.userData.userGuildData.guildInfo;

    [Window(eMessageBoxType.GuildEliteBattleSelectMember)]
    public static SceneObject Build() => Kit.Window<GuildEliteBattleSelectMember>("길드 정예전 출전 멤버 설정", (window, body) =>
    {
        body.Label(Locale.Text("* 이번 시즌 길드 정예전에 출전할 멤버 {0}명을 선택해주세요.\r\n한 번 설정하면 시즌 중에는 변경할 수 없으며,\r\n다음 시즌에 다시 설정 할 수 있습니다.", Chosen)).Style = Theme.Hint;
        window.list = body.List(560f, PersonRow.Pitch);
        body.MainButton("정예 멤버 설정", window.OnClick_Setting, button => window.button = button);
    }, WindowSize.Tall);

    public void Show()
    {
        memberList.Clear();
        list.Clear();
        foreach (GuildUserInfo member in (Guild.guildMemerList ?? [])
            .Where(member => member.userNo != Guild.guildMasterNo).OrderByDescending(member => member.realMaxClearStage))
        {
            PersonRow row = AddRow(list, member);
            memberList.Add((member.userNo, row.Row.AddToggle(changed: null)));
        }
        list.Reposition();
    }

    /// <summary>The squad is named, also when the master has closed the window meanwhile.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        button.IsLocked = false;
        if (result != eServerResult.OK)
        {
            Toast.Show("에러가 발생했습니다.");
            return;
        }
        if (Guild.guildNo == choice.guildNo)
            Guild.eliteSquad = choice.squad;
        MessageBoxManager.Instance.CloseMessageBox(eMessageBoxType.GuildEliteBattleSelectMember, eMessageBoxResult.Confirm);
    }

    /// <summary>A member, with the highest stage.</summary>
    internal static PersonRow AddRow(ListPanel list, GuildUserInfo member)
    {
        PersonRow row = PersonRow.Build(list.Content, list.RowWidth, member.userNo,
            Util.GetPortrait(member.portraitIndex), member.location, member.userNickName);
        row.Line = Phrase.NameAndValue(Locale.Text("최고 클리어 스테이지"), member.realMaxClearStage.ToNumberFormat());
        return row;
    }

    public void OnClick_Setting()
    {
        SoundManager.PlayButtonClick();
        int[] squad = [Guild.guildMasterNo, .. memberList.Where(member => member.Toggle.IsOn).Select(member => member.UserNo)];
        if (squad.Length != Chosen + 1)
            Toast.Show("길드 정예전 멤버 {0}명을 선택해주세요.", Chosen);
        else
            DoSetting(squad);
    }

    void DoSetting(int[] squad)
    {
        button.IsLocked = true;
        choice = new() { guildNo = Guild.guildNo, squad = squad };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestSetGuildBattleEliteSquad, choice.ToJson());
    }
}
