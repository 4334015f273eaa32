namespace Vellicor.Game;

/// <summary>
/// A row of the management window with a member. The player's own row has a button to leave the guild. In the other rows, the master can expel the
/// member or make the member the new master.
/// </summary>
public sealed class GuildMemberRow : Component, iWWWResult
{
    /// <summary>Width of the buttons. It leaves enough space for the texts beside two of them.</summary>
    internal const float ButtonWidth = 96f;

    readonly List<KitButton> buttons = [];
    GuildUserInfo member = null!;    // assigned by Build
    GuildManage window = null!;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    bool IsOwn => member.userNo == DataManager.GetUserNo();

    public static GuildMemberRow Build(ListPanel list, GuildManage window, GuildUserInfo member)
    {
        PersonRow row = list.AddPerson(member);
        GuildMemberRow memberRow = row.Object.AddComponent<GuildMemberRow>();
        memberRow.member = member;
        memberRow.window = window;
        memberRow.AddButtons(row);

        bool isGuildMaster = member.userNo == Guild.guildInfo.guildMasterNo;
        string presence = member.GetPresenceText(isGuildMaster);
        row.Line = memberRow.IsOwn ? presence : $"{presence}\n{member.GetStageText()}";
        return memberRow;
    }

    void AddButtons(PersonRow row)
    {
        if (Guild.IsPlayerMaster() && !IsOwn)
            buttons.Add(row.AddButton("길드 마스터\r\n위임", OnClick_MakeMaster, width: ButtonWidth));

        KitButton leaveOrExpelButton = row.AddButton(IsOwn ? "탈퇴" : "추방", AskToLeaveOrExpel, "button danger", ButtonWidth);
        leaveOrExpelButton.IsEnabled = IsOwn || Guild.IsPlayerMaster();
        buttons.Add(leaveOrExpelButton);
    }

    public void AskToLeaveOrExpel()
    {
        SoundManager.PlayButtonClick();
        string question = IsOwn ? GetLeavingQuestion() : GetExpellingQuestion();
        Question.Ask(question, onConfirmed: IsOwn ? RequestToLeave : RequestToExpelMember);
    }

    public void OnClick_MakeMaster()
    {
        SoundManager.PlayButtonClick();
        var request = new RequestSetGuildMaster { guildNo = Guild.guildInfo.guildNo, userNo = member.userNo };
        string question = AddNickname("해당 길드원에게 길드 마스터 권한을 위임할까요?");
        string consequence = Locale.Text("새 길드 마스터만 권한을 되돌려줄 수 있습니다.");
        Question.Ask($"{question}\r\n{consequence}", onConfirmed: () => SendRequest(eServerAPIType.RequestSetGuildMaster, request.ToJson()));
    }

    /// <summary>
    /// Handles the answer to the request to make this member the guild's master, to expel the member, or to leave the guild. When the answer arrives, the
    /// window may be closed and this row destroyed.
    /// </summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (result != eServerResult.OK)
        {
            SetLocked(false);
            Toast.Show(eToastMessage.OccurError);
        }
        else if (apiType == eServerAPIType.RequestSetGuildMaster)
        {
            SetNewMaster();
        }
        else if (IsOwn)
        {
            LeaveGuild();
        }
        else
        {
            RemoveExpelledMember();
        }
    }

    void SetNewMaster()
    {
        Guild.guildInfo.guildMasterNo = member.userNo;
        Toast.Show("길드 마스터가 변경되었습니다.");
        window.RefreshMembers();
    }

    static void LeaveGuild()
    {
        Guild.Leave();
        Toast.Show("길드 탈퇴를 완료했습니다.");
        DataManager.Instance.SaveNow();
        WindowManager.Instance.CloseWindow(eWindowType.GuildManage, eWindowResult.Confirm);
    }

    void RemoveExpelledMember()
    {
        Guild.guildInfo.guildMemerList = [.. Guild.GetGuildMemberList().Where(other => other.userNo != member.userNo)];
        Toast.Show("길드원을 추방했습니다.");
        window.RefreshMembers();
    }

    /// <summary>Puts the member's name above a question, because the window with the question covers the row in which the name stands.</summary>
    string AddNickname(string question) => $"[b]{Markup.Escape(member.userNickName ?? "")}[/b]\r\n{Locale.Text(question)}";

    /// <summary>Asks whether the member shall be expelled. For a member of the elite squad, says how many can fight on until the season ends.</summary>
    string GetExpellingQuestion()
    {
        string question = AddNickname("해당 길드원을 추방할까요?");
        int[] squad = Guild.guildInfo.eliteSquad ?? [];
        if (!squad.Contains(member.userNo))
            return question;

        int remainingFighters = squad.Count(userNo => userNo != member.userNo && Guild.GetGuildMember(userNo) is not null);
        return $"{question}\r\n{Locale.Text("추방하면 이번 시즌 길드 정예전에는 {0}명만 출전할 수 있습니다.", remainingFighters)}";
    }

    /// <summary>Asks whether the player wants to leave, and says what that means for the player and for the guild.</summary>
    static string GetLeavingQuestion()
    {
        string wait = Locale.Text("길드를 탈퇴할까요?\r\n길드를 탈퇴하면 {0}시간 동안 길드 개설 및 가입이 불가능합니다.", UserGuildData.RejoinDelayHours);
        string losses = Locale.Text("길드 보너스와 진행 중인 시즌의 보상을 잃습니다.");
        string price = Locale.Text("새 길드를 창설하려면 보석 {0}개가 필요합니다.", CreateGuild.GetPrice().ToNumberFormat());
        string question = $"{wait}\r\n{losses}\r\n{price}";
        bool isLastMember = Guild.GetGuildMemberList().Length <= 1;
        if (isLastMember)
            return $"{question}\r\n{Locale.Text("마지막 길드원이 탈퇴하면 길드가 사라집니다.")}";
        if (Guild.IsPlayerMaster())
            return $"{question}\r\n{Locale.Text("가장 강한 길드원이 새 길드 마스터가 됩니다.")}";
        return question;
    }

    void RequestToLeave()
    {
        string playerID = DataManager.GetUserID();
        SendRequest(eServerAPIType.RequestLeaveGuild, new RequestLeaveGuild
        {
            guildNo = Guild.guildInfo.guildNo,
            leaveGuildType = eLeaveGuildType.Self,
            commanderUserID = playerID,
            userID = playerID,
        }.ToJson());
    }

    /// <summary>
    /// Requests that the member is expelled from the guild. The request names the member by number, because the game doesn't know the userID of other players.
    /// </summary>
    void RequestToExpelMember() => SendRequest(eServerAPIType.RequestLeaveGuild, new RequestLeaveGuild
    {
        guildNo = Guild.guildInfo.guildNo,
        leaveGuildType = eLeaveGuildType.Banishment,
        commanderUserID = DataManager.GetUserID(),
        userNo = member.userNo,
    }.ToJson());

    void SendRequest(eServerAPIType apiType, string request)
    {
        SetLocked(true);
        WWWManager.Instance.CallServerAPI(this, apiType, request);
    }

    void SetLocked(bool isLocked)
    {
        foreach (KitButton button in buttons)
            if (button.Exists())
                button.IsLocked = isLocked;
    }
}
