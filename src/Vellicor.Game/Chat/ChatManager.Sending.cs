namespace Vellicor.Game;

/// <summary>What the player says.</summary>
public sealed partial class ChatManager : iWWWResult
{
    /// <summary>The server takes no longer lines; a line break counts as four letters.</summary>
    const int MaxLetters = 500;

    const string LineBreak = "<br>";

    /// <summary>Stands for a line break while the rest becomes plain text.</summary>
    const string LineMark = "\u2028";

    /// <summary>Seconds during which the game isn't paused while the player writes.</summary>
    const float AwakeTime = 30f;

    string sentText = "";
    eChatType sentType;

    public void OnClick_Send()
    {
        SoundManager.PlayButtonClick();
        string message = ToMessage(chatText.Text);
        if (message.Length == 0 || sendButton.IsLocked)
            return;
        KeepAwake();
        if (message.Length > MaxLetters)
        {
            Toast.Show("메시지가 너무 깁니다({0}/{1}).", message.Length, MaxLetters);
            return;
        }
        (sentText, sentType, sendButton.IsLocked, reaminTimeForResetToTop) = (chatText.Text, GetCurrentSelectedChatType(), true, 0f);
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendChatMessage, new SendChatMessageInfoClass
        {
            chatType = sentType,
            language = GetActiveLanguage(justCheckInList: false),
            message = message,
            guildNo = sentType == eChatType.Guild ? MyGuild.guildInfo.guildNo : 0,
        }.ToJson());
    }

    /// <summary>The text stays in the field until the server has it, and what was written meanwhile after that.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        sendButton.IsLocked = false;
        if (data is not SendChatMessageResultInfoClass sent)
        {
            if (ServerAddress.IsReachable(DataManager.URL))
                Toast.Show("메시지를 보내지 못했습니다.");
            return;
        }
        if (chatText.Text.StartsWith(sentText, StringComparison.Ordinal))
            chatText.Text = chatText.Text[sentText.Length..];
        MarkAsRead(sentType, sent.no);
        UIManager.Instance.ExpectAnswer();
        if (IsShow())
            UpdateChatList();
    }

    /// <summary>Without markup, but in its lines.</summary>
    public static string TextToPlain(string text) => Util.ToPlainText(text.ReplaceLineEndings(LineMark)).Replace(LineMark, "\r\n");

    static string ToMessage(string text) => TextToPlain(text.Trim()).Trim().Replace("\r\n", LineBreak);

    /// <summary>The next line can be typed at once.</summary>
    void SendAndGoOn()
    {
        OnClick_Send();
        chatText.Focus();
    }

    static void KeepAwake()
    {
        Toast.Instance.Hide(hideAll: false);
        UIManager.Instance.SetDontPause(AwakeTime);
    }
}
