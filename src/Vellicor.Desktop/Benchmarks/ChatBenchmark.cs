using Roveru77;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Desktop;

/// <summary>Scrolls through a long talk, the fullest page of the running game.</summary>
static class ChatBenchmark
{
    const int Lines = 100, Frames = 300;

    public static void Run(ProgramWindow window)
    {
        MessageBoxManager.Instance.CloseAll();
        ChatManager chat = ChatManager.Instance;
        NormalChatManager.Instance.GetChannel(chat.GetActiveLanguage(false))
            .OnResult(eServerAPIType.RequestChatList, eServerResult.OK, new ChatListClass { chatList = [.. Enumerable.Range(1, Lines).Select(Line)] });
        chat.SetShow(show: true, (int)eChatType.Normal);
        ScrollPanel list = MainMenu.Instance.Cover.GetComponentsInChildren<ScrollPanel>().First();
        window.RunWithoutWaiting(1);
        double[] frames = [.. Enumerable.Range(0, Frames).Select(frame =>
        {
            list.JumpTo(list.MaxOffset * frame / Frames);
            return Benchmark.MeasureFrame(window);
        })];
        Benchmark.Print($"A frame of a chat with {Lines} lines that scroll takes", Benchmark.GetMedian(frames), "milliseconds", most: Benchmark.MaxFrameTime);
        chat.OnClick_Close();
    }

    static ChatInfo Line(int number) => new()
    {
        chatNo = int.MaxValue - Lines + number, userNo = number % 7, userNickname = $"Hero {number}",
        mainServer = DataManager.GetMainServer(), ranking = number, portraitIndex = 1 + number % 20,
        date = Util.Now(), message = string.Concat(Enumerable.Repeat($"Two shields in front, and patience {number}. ", 1 + number % 5)),
    };
}
