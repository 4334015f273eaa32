using Roveru77;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Desktop;

/// <summary>Measures frames in which a long chat scrolls. No other screen of the game shows as much text.</summary>
static class ChatBenchmark
{
    const int LineCount = 100;
    const int FrameCount = 300;

    // How many different players, portraits and lengths the chat lines have. They vary as in a real chat.
    const int UserCount = 7;
    const int PortraitCount = 20;
    const int MaxSentences = 5;

    public static void Run(ProgramWindow window)
    {
        WindowManager.Instance.CloseAll();
        ChatManager chat = ChatManager.Instance;
        var answer = new ChatListClass { chatList = [.. Enumerable.Range(1, LineCount).Select(CreateLine)] };
        string chosenLanguage = chat.GetChosenLanguage();
        NormalChatManager.Instance.GetChannel(chosenLanguage).OnResult(eServerAPIType.RequestChatList, eServerResult.OK, answer);
        chat.ShowOrHide(show: true, (int)eChatType.Normal);
        SceneObject parentOfOpenChat = MainMenu.Instance.ParentOfCoveringScreens;
        ScrollPanel list = parentOfOpenChat.GetComponentsInChildren<ScrollPanel>().First();
        window.RunWithoutWaiting(frames: 1);

        double[] frameTimes = new double[FrameCount];
        for (int frame = 0; frame < FrameCount; frame++)
        {
            list.JumpTo(list.MaxOffset * frame / FrameCount);
            frameTimes[frame] = Benchmark.MeasureFrame(window);
        }
        string title = $"A frame of a chat with {LineCount} lines that scroll takes";
        Benchmark.Print(title, Benchmark.GetMedian(frameTimes), "milliseconds", max: Benchmark.MaxFrameTime);
        chat.OnClick_Close();
    }

    static ChatInfo CreateLine(int lineNumber) => new()
    {
        // The chat only accepts messages whose number is higher than that of its newest one. So these lines get the highest possible numbers.
        chatNo = int.MaxValue - LineCount + lineNumber,
        userNo = lineNumber % UserCount,
        userNickname = $"Hero {lineNumber}",
        mainServer = DataManager.GetMainServer(),
        ranking = lineNumber,
        portraitIndex = 1 + lineNumber % PortraitCount,
        date = Util.Now(),
        message = string.Concat(Enumerable.Repeat($"Two shields in front, and patience {lineNumber}. ", 1 + lineNumber % MaxSentences)),
    };
}
