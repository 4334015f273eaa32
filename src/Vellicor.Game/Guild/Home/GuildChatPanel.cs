namespace Vellicor.Game;

/// <summary>The guild's channel below its yard, with a field to write in. New lines come every ten seconds while it is seen.</summary>
public sealed class GuildChatPanel : Component, iWWWResult
{
    const float AskingTime = 10f;

    /// <summary>Seconds for which new lines leave a list alone that the player has moved.</summary>
    const float ReadingTime = 10f;

    /// <summary>Seconds during which the game isn't paused while the player writes.</summary>
    const float AwakeTime = 30f;

    LongList list = null!;    // bound by Build
    InputField input = null!;
    KitButton sendButton = null!;
    RequestChatListInfo? shown;
    string sentText = "";
    float sumTimeForUpdateChat, sinceMoved, shownOffset;
    int shownChatNo;

    static GuildChatManager Chat => GuildChatManager.Instance;

    public static GuildChatPanel Build(SceneObject parent, Rect box)
    {
        const float inputHeight = 56f, gap = 8f, sendWidth = 64f;
        SceneObject root = Kit.Container(parent, "talk", box);
        GuildChatPanel talk = root.AddComponent<GuildChatPanel>();
        talk.list = Kit.LongList(root, new Rect(0f, 0f, box.Width, box.Height - inputHeight - gap), GuildChatItem.Height, place =>
        {
            GuildChatItem line = GuildChatItem.Build(place, box.Width - 24f);
            return index => line.Init(Chat.GetChatList()[index]);
        });
        float y = box.Height - inputHeight;
        talk.input = Kit.Input(root, new Rect(0f, y, box.Width - sendWidth - gap, inputHeight), "메시지를 입력하세요.");
        talk.input.Submitted = talk.SendAndGoOn;
        talk.input.ChangedByPlayer = _ => UIManager.Instance.SetDontPause(AwakeTime);
        talk.sendButton = Kit.SquareButton(root, new Rect(box.Width - sendWidth, y, sendWidth, inputHeight), "chat", talk.SendAndGoOn, "button price");
        Chat.Answered += talk.TakeAnswer;
        return talk;
    }

    /// <summary>Begins with the newest lines.</summary>
    public void Show()
    {
        (sumTimeForUpdateChat, sinceMoved, shownChatNo) = (0f, ReadingTime, -1);
        if (shown != Chat.GetChannel())
        {
            shown = Chat.GetChannel();
            list.EmptyNote = "";
            list.IsLoading = shown.chatList.Count == 0;
        }
        AddChatItem();
    }

    /// <summary>New lines come into view, unless the player reads older ones.</summary>
    public void AddChatItem()
    {
        int newest = Chat.GetChannel().lastChatNo;
        bool stays = newest == shownChatNo || list.Scroll.Offset < list.Scroll.MaxOffset - 1f && sinceMoved < ReadingTime;
        shownChatNo = newest;
        list.Show(Chat.GetChatList().Count);
        if (WorldMapGuild.Instance.IsShowGuildMenuMain())
            ChatManager.MarkAsRead(eChatType.Guild, newest);
        if (stays)
            return;
        list.Scroll.JumpTo(list.Scroll.MaxOffset);
        shownOffset = list.Scroll.Offset;
    }

    public void OnClick_SendChat()
    {
        SoundManager.PlayButtonClick();
        if (sendButton.IsLocked)
            return;
        if (string.IsNullOrWhiteSpace(input.Text))
        {
            input.Focus();
            return;
        }
        (sentText, sendButton.IsLocked) = (input.Text, true);
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildChatSend, new RequestGuildChatSendClass
        {
            userID = DataManager.GetUserID(),
            guildNo = DataManager.Instance.userData.userGuildData.guildInfo.guildNo,
            message = sentText,
        }.ToJson());
    }

    /// <summary>What couldn't be sent stays in the field, and so does what was written meanwhile.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        sendButton.IsLocked = false;
        if (result != eServerResult.OK)
        {
            if (ServerAddress.IsReachable(DataManager.URL))
                Toast.Show("메시지를 보내지 못했습니다.");
            return;
        }
        if (input.Text.StartsWith(sentText, StringComparison.Ordinal))
            input.Text = input.Text[sentText.Length..];
        (sumTimeForUpdateChat, sinceMoved) = (0f, ReadingTime);
        Chat.UpdateChatList();
    }

    protected override void OnFixedStep()
    {
        sinceMoved = list.Scroll.Offset == shownOffset ? sinceMoved + World.DeltaTime : 0f;
        shownOffset = list.Scroll.Offset;
        sumTimeForUpdateChat += World.DeltaTime;
        if (sumTimeForUpdateChat < AskingTime)
            return;
        sumTimeForUpdateChat = 0f;
        Chat.UpdateChatList();
    }

    void TakeAnswer(bool isOk)
    {
        list.IsLoading = false;
        list.EmptyNote = ChatManager.GetEmptyNote(isOk);
        AddChatItem();
    }

    /// <summary>The next line can be typed at once.</summary>
    void SendAndGoOn()
    {
        OnClick_SendChat();
        input.Focus();
    }
}
