/*
 * Shows one guild member as a row and carries out leaving, expelling and handing over the guild. A
 * click first asks a question; its confirmation leads to Send, which locks the row's buttons and
 * calls the server. OnResult then changes the shared guild data, but only after the server has
 * agreed, and has the parent window refresh its members or closes it.
 */
namespace Vellicor.Game;

/// <summary>A member, with the ways to leave the guild; the master can also send members away, or make one of them the next master.</summary>
public sealed class GuildMemberItem : Component, iWWWResult
{
    /// <summary>Two buttons leave the line some room.</summary>
    internal const float ButtonWidth = 96f;

    readonly List<KitButton> buttons = [];
    GuildUserInfo userInfo = null!;    // bound by Build
    GuildManage parent = null!;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    /// <summary>
    /// Decides whether the same button, question, request and result mean leaving or expelling.
    /// </summary>
    bool IsOwn => userInfo.userNo == DataManager.GetUserNo();

    public static GuildMemberItem Build(ListPanel list, GuildManage parent, GuildUserInfo userInfo)
    {
        bool isGuildMaster = userInfo.userNo == Guild.guildInfo.guildMasterNo;
        PersonRow row = list.AddPerson(userInfo);
        GuildMemberItem item = row.Object.AddComponent<GuildMemberItem>();
        (item.userInfo, item.parent) = (userInfo, parent);
        if (Guild.IsImMaster() && !item.IsOwn)
            item.buttons.Add(row.AddButton("길드마스터\r\n위임", item.OnClick_SetGuildMasterButton, width: ButtonWidth));
        KitButton leaveButton = row.AddButton(item.IsOwn ? "탈퇴" : "추방", item.OnClick_Button, "button danger", ButtonWidth);
        // The master gets two buttons on another member's row. An ordinary member sees a single,
        // disabled one there, and an enabled one on the own row.
        leaveButton.IsEnabled = item.IsOwn || Guild.IsImMaster();
        item.buttons.Add(leaveButton);
        string presence = userInfo.GetPresenceText(isGuildMaster);
        row.Line = item.IsOwn ? presence : $"{presence}\n{userInfo.GetStageText()}";
        return item;
    }

    public void OnClick_Button()
    {
        SoundManager.PlayButtonClick();
        Question.Ask(IsOwn ? LeavingQuestion() : Named("해당 길드원을 추방할까요?"), Leave);
    }

    public void OnClick_SetGuildMasterButton()
    {
        SoundManager.PlayButtonClick();
        Question.Ask(Named("해당 길드원에게 길드 마스터 권한을 위임할까요?"), () => Send(eServerAPIType.RequestSetGuildMaster,
            new RequestSetGuildMaster { guildNo = Guild.guildInfo.guildNo, userNo = userInfo.userNo }.ToJson()));
    }

    /// <summary>What has happened holds, also when the row is gone by now.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        // A failure changes no guild data and unlocks the buttons for another try. After a success
        // they stay locked.
        if (result != eServerResult.OK)
        {
            SetLocked(isLocked: false);
            Toast.Show(eToastMessage.OccurError);
        }
        else if (apiType == eServerAPIType.RequestSetGuildMaster)
        {
            // Has to be set before the refresh, because Build compares each member with this
            // number.
            Guild.guildInfo.guildMasterNo = userInfo.userNo;
            Toast.Show("길드 마스터가 변경되었습니다.");
            parent.RefreshGuildMember();
        }
        else if (IsOwn)
        {
            Guild.Leave();
            Toast.Show("길드 탈퇴를 완료했습니다.");
            // Saves after Guild.Leave, so that the save is made from the changed state.
            DataManager.Instance.SaveNow();
            MessageBoxManager.Instance.CloseMessageBox(eMessageBoxType.GuildManage, eMessageBoxResult.Confirm);
        }
        else
        {
            Guild.guildInfo.guildMemerList = [.. Guild.GetGuildMemberList().Where(member => member.userNo != userInfo.userNo)];
            Toast.Show("길드원을 추방했습니다.");
            parent.RefreshGuildMember();
        }
    }

    /// <summary>The question lies over the row that tells who is meant.</summary>
    string Named(string question) => $"[b]{Markup.Escape(userInfo.userNickName ?? "")}[/b]\r\n{Locale.Text(question)}";

    /// <summary>Says what becomes of the guild, too.</summary>
    static string LeavingQuestion()
    {
        string question = Locale.Text("길드를 탈퇴할까요?\r\n길드를 탈퇴하면 {0}시간 동안 길드 개설 및 가입이 불가능합니다.", UserGuildData.RejoinDelayHours);
        // The member count is checked first: a master who is alone reads that the guild
        // disappears, a master of five that the strongest member takes over, and an ordinary
        // member of five just the plain question.
        return Guild.GetGuildMemberList().Length <= 1 ? $"{question}\r\n{Locale.Text("마지막 길드원이 탈퇴하면 길드가 사라집니다.")}"
            : Guild.IsImMaster() ? $"{question}\r\n{Locale.Text("가장 강한 길드원이 새 길드 마스터가 됩니다.")}" : question;
    }

    /// <summary>
    /// When leaving, the player is named by userID and userNo is 0. When expelling, userID is null
    /// and userNo names the member, while commanderUserID is the player in both cases.
    /// </summary>
    void Leave() => Send(eServerAPIType.RequestLeaveGuild, new RequestLeaveGuild
    {
        guildNo = Guild.guildInfo.guildNo,
        leaveGuildType = IsOwn ? eLeaveGuildType.Self : eLeaveGuildType.Banishment,
        commanderUserID = DataManager.GetUserID(),
        userID = IsOwn ? DataManager.GetUserID() : null,
        userNo = IsOwn ? 0 : userInfo.userNo,
    }.ToJson());

    void Send(eServerAPIType mode, string request)
    {
        // Locks before the call, so that no second request starts from this row while the answer
        // is pending.
        SetLocked(isLocked: true);
        WWWManager.Instance.CallServerAPI(this, mode, request);
    }

    void SetLocked(bool isLocked)
    {
        // The list may have been rebuilt before the answer arrives, so destroyed buttons are
        // skipped.
        foreach (KitButton button in buttons)
            if (button.Exists())
                button.IsLocked = isLocked;
    }
}
