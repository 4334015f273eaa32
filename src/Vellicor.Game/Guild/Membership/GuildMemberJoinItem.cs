/*
 * Puts a person who asks to join into a list, as a row with one button to refuse and one to
 * accept. Build creates the row and ties it to its person and window. A click goes on only if
 * CheckMaster agrees and, for an acceptance, if the guild has a free place; Decide then locks both
 * buttons and sends the decision. The answer comes back to OnResult, which has the window remove
 * the applicant, or reports an error and unlocks the buttons.
 */
namespace Vellicor.Game;

/// <summary>Somebody who asks to join. The master lets them in, or not.</summary>
public sealed class GuildMemberJoinItem : Component, iWWWResult
{
    KitButton buttonAccept = null!, buttonDenial = null!;    // bound by Build
    GuildUserInfo userInfo = null!;
    GuildManage parent = null!;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    public static GuildMemberJoinItem Build(ListPanel list, GuildManage parent, GuildUserInfo userInfo)
    {
        PersonRow row = list.AddPerson(userInfo);
        GuildMemberJoinItem item = row.Object.AddComponent<GuildMemberJoinItem>();
        (item.userInfo, item.parent) = (userInfo, parent);
        item.buttonDenial = row.AddButton("거부", item.OnClick_Denial, width: GuildMemberItem.ButtonWidth);
        item.buttonAccept = row.AddButton("승인", item.OnClick_Accept, "button price", GuildMemberItem.ButtonWidth);
        row.Line = $"{userInfo.GetStageText()}\n{userInfo.GetLastSeenText()}";
        item.buttonAccept.IsEnabled = item.buttonDenial.IsEnabled = Guild.IsImMaster();
        // A player who isn't the master sees disabled buttons, but a click still reaches the
        // handlers, where CheckMaster decides.
        item.buttonAccept.Button.IsClickableWhenDisabled = item.buttonDenial.Button.IsClickableWhenDisabled = true;
        return item;
    }

    public void OnClick_Accept()
    {
        SoundManager.PlayButtonClick();
        if (!GuildManage.CheckMaster())
            return;
        if (Guild.GetGuildMemberList().Length >= UserGuildData.MaxMembers)
            Toast.Show("길드원 정원 초과.(최대 길드원 수: {0}명)", UserGuildData.MaxMembers);
        else
            Decide(accept: true);
    }

    public void OnClick_Denial()
    {
        SoundManager.PlayButtonClick();
        if (GuildManage.CheckMaster())
            Decide(accept: false);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        // A status of OK isn't enough: the data must also be a decision whose own result isn't
        // Error. Otherwise the applicant stays in the list.
        if (result == eServerResult.OK
            && data is RequestGuildRequestJoinDecisionResultClass { result: not eRequestGuildRequestJoinDecisionResult.Error } decision)
        {
            // Accepting changes the guild's members, so its data is requested again. A refusal
            // leaves them as they are.
            if (decision.result == eRequestGuildRequestJoinDecisionResult.SuccessAccept)
                Guild.RequestGuildInfo(needToForceUpdate: true);
            parent.RemoveApplicant(userInfo);
            return;
        }
        Toast.Show(eToastMessage.OccurError);
        // The row may be destroyed before the answer arrives.
        if (buttonAccept.Exists())
            SetLocked(isLocked: false);
    }

    void Decide(bool accept)
    {
        SetLocked(isLocked: true);
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildRequestJoinDecision,
            new RequestGuildRequestJoinDecisionClass { accept = accept, guildNo = Guild.guildInfo.guildNo, userNo = userInfo.userNo }.ToJson());
    }

    void SetLocked(bool isLocked) => buttonAccept.IsLocked = buttonDenial.IsLocked = isLocked;
}
