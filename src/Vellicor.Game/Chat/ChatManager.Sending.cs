namespace Vellicor.Game;

/// <summary>Sends the messages that the player writes.</summary>
public sealed partial class ChatManager : iWWWResult
{
    /// <summary>The number of letters that the server accepts in a message. A line break counts as four letters.</summary>
    const int MaxLetters = 500;

    /// <summary>A line break in a sent message.</summary>
    const string LineBreak = "<br>";

    /// <summary>Takes the place of line breaks while a text is converted, because the conversion would remove them.</summary>
    const string LineBreakPlaceholder = "\u2028";

    /// <summary>Seconds for which the player counts as active after each typed letter. Meanwhile, the power-saving mode doesn't begin.</summary>
    const float AwakeTime = 30f;

    /// <summary>The text that was in the input field when the player sent it.</summary>
    string sentText = "";

    /// <summary>The kind of chat channel to which the text was sent.</summary>
    eChatType sentType;

    public void OnClick_Send()
    {
        SoundManager.PlayButtonClick();
        string message = ToMessage(messageInput.Text);
        if (message.Length == 0 || sendButton.IsLocked)
            return;

        HideToastAndCountPlayerAsActive();
        if (message.Length > MaxLetters)
        {
            Toast.Show("메시지가 너무 깁니다({0}/{1}).", message.Length, MaxLetters);
            return;
        }

        sentText = messageInput.Text;
        sentType = GetOpenChatType();
        sendButton.IsLocked = true;
        FollowNewMessages();
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendChatMessage, new SendChatMessageInfoClass
        {
            chatType = sentType,
            language = GetChosenLanguage(),
            message = message,
            guildNo = sentType == eChatType.Guild ? OwnGuild.guildInfo.guildNo : 0,
        }.ToJson());
    }

    /// <summary>
    /// Called when the server has received the message, or when sending it has failed. After a success, removes the sent text from the input field, but not
    /// what the player has typed behind it in the meantime.
    /// </summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        sendButton.IsLocked = false;
        if (data is not SendChatMessageResultInfoClass answer)
        {
            bool isOnline = ServerAddress.IsReachable(DataManager.URL);
            if (isOnline)    // otherwise WWWManager says that a connection is needed
                Toast.Show("메시지를 보내지 못했습니다.");
            return;
        }

        RemoveSentText();
        MarkAsRead(sentType, answer.no);
        UIManager.Instance.MarkChatAtNextMessage();
        if (IsShown())
            UpdateOpenChannel();
    }

    void RemoveSentText()
    {
        if (messageInput.Text.StartsWith(sentText, StringComparison.Ordinal))
            messageInput.Text = messageInput.Text[sentText.Length..];
    }

    /// <summary>Removes markup from a text, but keeps its line breaks.</summary>
    public static string TextToPlain(string text)
    {
        string singleLine = text.ReplaceLineEndings(LineBreakPlaceholder);
        return Util.ToPlainText(singleLine).Replace(LineBreakPlaceholder, "\r\n");
    }

    static string ToMessage(string text) => TextToPlain(text.Trim()).Trim().Replace("\r\n", LineBreak);

    /// <summary>Sends the message and leaves the cursor in the field, so that the player can go on typing.</summary>
    void SendAndFocus()
    {
        OnClick_Send();
        messageInput.Focus();
    }

    /// <summary>Lets the player count as active while he writes, and hides the toast, which would cover the text.</summary>
    static void HideToastAndCountPlayerAsActive()
    {
        Toast.Instance.Hide(hideAll: false);
        UIManager.Instance.CountPlayerAsActive(AwakeTime);
    }
}
