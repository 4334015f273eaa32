namespace Vellicor.Game;

/// <summary>The messages of the title screen when the game can't start or can't read some of its files.</summary>
public sealed partial class StartManager
{
    internal const string NoServer = "게임 서버에 연결하지 못했습니다.", NotLoaded = "저장된 게임을 불러오지 못했습니다.";
    const string TryAgainCaption = "다시 시도";
    const string ContinueCaption = "계속";
    const string BeginAnewCaption = "새로 시작";

    /// <summary>The message that the game's window can't be opened. The operating system shows this message, because the game has no window.</summary>
    public static string NoWindow => Locale.Text("게임 창을 열 수 없습니다.\r\n폴더 전체의 압축을 풀고 그 안에서 게임을 시작하세요.\r\n그래도 안 되면 그래픽 드라이버를 업데이트하세요.");

    /// <summary>The message that the machine has no desktop on which a window could open. It is written to the terminal.</summary>
    public static string NoDesktop => Locale.Text("게임 창을 열 수 있는 데스크톱 화면이 없습니다.");

    /// <summary>Shows a message that the game can't start. The player can try again or quit.</summary>
    /// <param name="reason">The Korean text of the reason.</param>
    /// <returns>The object that contains the message.</returns>
    internal SceneObject ShowFailure(string reason, Action tryAgain) => StartFailure.Show(Object, reason, TryAgainCaption, tryAgain);

    /// <summary>Tells the player that some files can't be read, and that the game starts without them.</summary>
    public void ShowClosedFiles(IReadOnlyList<string> files, Action continueStart) =>
        StartFailure.Show(Object, "읽을 수 없는 파일이 있습니다.\r\n파일은 그대로 두고, 그 내용 없이 시작합니다.", ContinueCaption, continueStart, string.Join('\n', files));

    /// <summary>Tells the player that his world was damaged and is restored from the latest backup.</summary>
    /// <param name="time">The time to which his game has gone back. After a clean end, this is the time at which he last played.</param>
    public void ShowRestored(string time, Action continueStart) =>
        StartFailure.Show(Object, "저장된 게임이 손상되어 백업으로 복구했습니다.\r\n다음 시각 이후의 진행 내용은 사라졌습니다.", ContinueCaption, continueStart, Phrase.DateAndTime(time));

    /// <summary>Shows why the server couldn't start.</summary>
    /// <param name="startAgain">Called when the player wants to start the server again.</param>
    void ShowFailure(ServerStart failedStart, Action startAgain)
    {
        switch (failedStart.Trouble)
        {
            case eServerTrouble.InUse:
                ShowFailure("게임이 이미 실행 중입니다.", startAgain);
                break;
            case eServerTrouble.Damaged:
                const string damaged = "저장된 게임이 손상되어 열 수 없습니다.\r\n새로 시작할까요?\r\n손상된 파일은 보관됩니다.";
                StartFailure.Show(Object, damaged, BeginAnewCaption, startAgain);
                break;
            case eServerTrouble.Newer:
                ShowFailure("저장된 게임은 더 새로운 버전에서 만들어졌습니다.\r\n게임을 업데이트하면 이어서 할 수 있습니다.", startAgain);
                break;
            case eServerTrouble.FileCannotBeOpened:
                const string closed = "지금은 저장된 게임을 열 수 없습니다.\r\n디스크에 여유 공간이 있고 이 폴더에 쓸 수 있는지 확인하세요.";
                StartFailure.Show(Object, closed, TryAgainCaption, startAgain, failedStart.FilePath);
                break;
            default:
                ShowFailure(NoServer, startAgain);
                break;
        }
    }
}
