namespace Vellicor.Game;

/// <summary>The window in which the master chooses the three members who fight the elite battles of this season together with the master.</summary>
public sealed class GuildEliteBattleSelectMember : Component, iShow, iWWWResult
{
    /// <summary>How many members the master has to choose.</summary>
    const int ChosenMemberCount = CommonDefinition.MAX_ELITE_MEMBER - 1;

    const float ListHeight = 560f;

    readonly List<(int UserNo, Toggle Toggle)> memberToggles = [];
    ListPanel list = null!;    // assigned by Build
    KitButton confirmButton = null!;

    /// <summary>The squad that was sent to the server last.</summary>
    RequestSetGuildBattleEliteSquad squadRequest = new();

    static UserGuildInfo Guild => DataManager.Instance.userData.userGuildData.guildInfo;

    static GuildArmy Army => DataManager.Instance.userData.userGuildData.army;

    [Window(eWindowType.GuildEliteBattleSelectMember)]
    public static SceneObject Build() => Kit.Window<GuildEliteBattleSelectMember>("길드 정예전 출전 멤버 설정", (window, body) =>
    {
        const string note = "* 이번 시즌 길드 정예전에 출전할 멤버 {0}명을 선택해주세요.\r\n한 번 설정하면 시즌 중에는 변경할 수 없으며,\r\n다음 시즌에 다시 설정할 수 있습니다.";

        body.Label(Locale.Text(note, ChosenMemberCount)).Style = Theme.Hint;
        window.list = body.List(ListHeight, PersonRow.Pitch);
        window.confirmButton = body.MainButton("정예 멤버 설정", window.ConfirmChosenMembers);
        window.confirmButton.MarkWhile(() => !window.confirmButton.IsLocked && GuildBattleBoard.MustChooseSquad);
    }, WindowSize.Tall);

    /// <summary>Lists all members but the master. Those with the strongest teams come first.</summary>
    public void Show()
    {
        memberToggles.Clear();
        list.Clear();
        GuildUserInfo[] members = Guild.guildMemerList ?? [];
        foreach (GuildUserInfo member in members.OrderByDescending(GetTeamPower).ThenByDescending(member => member.realMaxClearStage))
        {
            if (member.userNo == Guild.guildMasterNo)
                continue;
            PersonRow row = AddMemberRow(list, member);
            memberToggles.Add((member.userNo, row.Row.AddToggle(onChanged: null)));
        }
        list.Reposition();
    }

    /// <summary>
    /// Stores the squad when the server has accepted it, unless the player has changed to another guild in the meantime. Then closes the window.
    /// </summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        confirmButton.IsLocked = false;
        if (result != eServerResult.OK)
        {
            Toast.Show("에러가 발생했습니다.");
            return;
        }

        if (Guild.guildNo == squadRequest.guildNo)
            Guild.eliteSquad = squadRequest.squad;
        WindowManager.Instance.CloseWindow(eWindowType.GuildEliteBattleSelectMember, eWindowResult.Confirm);
    }

    /// <summary>Adds a row with a member, the strength of the member's team, and the highest stage that the member has cleared.</summary>
    internal static PersonRow AddMemberRow(ListPanel list, GuildUserInfo member)
    {
        PersonRow row = PersonRow.Build(list.Content, list.RowWidth, member.userNo,
            Util.GetPortrait(member.portraitIndex), member.location, member.userNickName);
        string stage = Phrase.NameAndValue(Locale.Text("최고 클리어 스테이지"), member.realMaxClearStage.ToNumberFormat());
        long power = GetTeamPower(member);
        row.Line = power == 0 ? stage : $"{Phrase.NameAndValue(Locale.Text("팀 전투력"), power.ToAbbFormat())}\n{stage}";
        return row;
    }

    /// <summary>The battle power of the team with which a member fights the elite battles, or 0 until the server has sent the members' heroes.</summary>
    static long GetTeamPower(GuildUserInfo member) =>
        Army.GetMember(member.userNo)?.GetTotalBattlePower(eUserInfoType.Normal, Formation.InUse) ?? 0;

    public void ConfirmChosenMembers()
    {
        SoundManager.PlayButtonClick();
        int[] chosenMembers = [.. memberToggles.Where(member => member.Toggle.IsOn).Select(member => member.UserNo)];
        if (chosenMembers.Length != ChosenMemberCount)
            Toast.Show("길드 정예전 멤버 {0}명을 선택해주세요.", ChosenMemberCount);
        else
            RequestSquad([Guild.guildMasterNo, .. chosenMembers]);
    }

    void RequestSquad(int[] squad)
    {
        confirmButton.IsLocked = true;
        squadRequest = new() { guildNo = Guild.guildNo, squad = squad };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestSetGuildBattleEliteSquad, squadRequest.ToJson());
    }
}
