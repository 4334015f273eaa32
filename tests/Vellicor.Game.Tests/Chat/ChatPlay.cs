using static Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

/// <summary>A base for tests of the chat screen. The player is in no guild at first, and the test answers all requests to the server.</summary>
public abstract class ChatPlay : GuildWindowPlay
{
    /// <summary>All texts that have been written in a test. Their order gives the messages their numbers.</summary>
    readonly List<string> writtenTexts = [];

    protected static ChatManager Chat => ChatManager.Instance;

    /// <summary>The screen with the chat.</summary>
    protected static SceneObject Screen => MainMenu.Instance.ParentOfCoveringScreens;

    protected static InputField TextField => Screen.GetComponentsInChildren<InputField>().First();

    protected static IEnumerable<ChatRow> ShownRows => Screen.GetComponentsInChildren<ChatRow>().Where(row => !row.Object.IsDestroyed);

    /// <summary>The texts of the messages that the chat shows, the oldest first.</summary>
    protected static IEnumerable<string> ShownMessages => ShownRows.Select(row => row.Chat.message!);

    /// <summary>Opens the chat with the channels of the community, and not with the one of the player's guild.</summary>
    protected static void OpenChat() => Chat.ShowOrHide(show: true, (int)eChatType.Normal);

    protected static void OpenGuildChat() => Chat.ShowOrHide(show: true, (int)eChatType.Guild);

    /// <summary>Types a message into the text field, and presses Enter.</summary>
    protected static void SendMessage(string text)
    {
        TextField.Text = text;
        TextField.Press(EditKey.Enter);
    }

    /// <summary>Answers the last request for messages.</summary>
    protected void AnswerMessages(params string[] texts) => AnswerMessages(FindLastRequest(RequestChatList), texts);

    /// <summary>Answers the last request for messages of the guild.</summary>
    protected void AnswerGuildMessages(params string[] texts) => AnswerMessages(FindLastRequest(RequestGuildChatList), texts);

    /// <param name="request">The index of a request for messages, see <see cref="FindLastRequest"/>.</param>
    /// <inheritdoc cref="AnswerMessages(string[])"/>
    protected void AnswerMessages(int request, params string[] texts) => play.Server.Answer(Json.Write(CreateMessages(texts)).ToZip(), request: request);

    /// <summary>The index of the last request of a kind.</summary>
    protected int FindLastRequest(eServerAPIType mode) => play.Server.Requests.FindLastIndex(request => request.IsFor(mode));

    /// <summary>Reads the last request of a kind.</summary>
    protected T ReadLastRequest<T>(eServerAPIType mode) where T : class => Json.Read<T>(play.Server.Requests.Last(request => request.IsFor(mode)).Data);

    /// <summary>The number of a message, which is the same in all answers that contain it.</summary>
    protected int GetNumber(string text)
    {
        if (!writtenTexts.Contains(text))
            writtenTexts.Add(text);
        return writtenTexts.IndexOf(text) + 1;
    }

    /// <summary>The user number of the player who has written a message. Each message has a sender of its own.</summary>
    protected int GetSender(string text) => 1000 + GetNumber(text);

    protected ChatListClass CreateMessages(string[] texts) => new()
    {
        chatList = [.. texts.Select(text => new ChatInfo { chatNo = GetNumber(text), userNo = GetSender(text), userNickname = "Mirael", message = text, date = "2026-03-01 11:00:00" })],
    };
}
